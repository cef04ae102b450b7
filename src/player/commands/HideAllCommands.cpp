/*
 * Hides everything that a manager shows, side by side in one StepGroup. HideAsync takes the items
 * from the manager, finds the part of each that can be visible, and starts a change only for those
 * that are visible and not excluded.
 */
#include "player/commands/HideAllCommands.h"

#include "player/Engine.h"
#include "player/StepGroup.h"
#include "player/printers/TextPrinterManager.h"
#include "player/stage/CharacterManager.h"
#include "player/stage/IllustrationManager.h"

#include <algorithm>

namespace Plumvine::Episode
{

namespace
{

template<class Item>
Item* VisiblePartOf(Item& item)
{
    return &item;
}

// Chosen over the template for characters, whose visibility lies in a feature. One without it
// gives null and is passed over.
IVisualCharacterFeature* VisiblePartOf(ICharacter& character)
{
    return character.GetFeature<IVisualCharacterFeature>();
}

}

template<class Manager>
Task<> HideAllCommand<Manager>::HideAsync(Engine const& engine, CancellationToken const& token, std::span<int64_t const> excluded)
{
    auto const manager = engine.GetService<Manager>();
    if (!manager)
        return Task<>::Completed();

    StepGroup steps;
    for (auto const& item : manager->All())
    {
        auto* const part = VisiblePartOf(*item);
        if (part && part->IsVisible() && std::ranges::find(excluded, item->Metadata().Id) == excluded.end())
            steps.Add(part->ChangeVisibilityAsync(false, token));
    }
    return steps.WhenDone();
}

// The body of HideAsync is only in this file, so another manager needs a line here to link.
template class HideAllCommand<TextPrinterManager>;
template class HideAllCommand<IllustrationManager>;
template class HideAllCommand<CharacterManager>;

}
