/*
 * Finds the characters that have a visual feature, by id or as all that show now, and stores the
 * tints for others to apply.
 */
#include "player/stage/CharacterManager.h"

namespace Plumvine::Episode
{

IVisualCharacterFeature* CharacterManager::VisualOf(int64_t id) const
{
    auto const character = Get(id);
    return character ? character->GetFeature<IVisualCharacterFeature>() : nullptr;
}

std::vector<CharacterManager::Figure> CharacterManager::Visible() const
{
    std::vector<Figure> figures;
    for (auto const& character : All())
    {
        // Keeps the order of All(), and the raw pointer is good only while its character lives.
        if (auto* const visual = character->GetFeature<IVisualCharacterFeature>(); visual && visual->IsVisible())
            figures.push_back({character->Metadata().Id, visual});
    }
    return figures;
}

void CharacterManager::SetTintColor(Color colorToActive, Color colorToDeactive)
{
    m_colorToActive = colorToActive;
    m_colorToDeactive = colorToDeactive;
}

}
