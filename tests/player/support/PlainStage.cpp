/*
 * Supplies a stage whose content is small and predictable, with short ways to write script lines
 * for it. Registries fills the lists from which the managers make their objects, and Says,
 * Narration and Picture build lines that refer to the same ids. The printers are NotingPrinters,
 * so a test can read what was typed instead of looking at pixels.
 */
#include "tests/player/support/PlainStage.h"

#include "engine/tasks/Frame.h"
#include "player/printers/TextPrinterManager.h"
#include "player/stage/BGEffect.h"
#include "player/stage/BGM.h"
#include "player/stage/CharacterManager.h"
#include "player/stage/ColorBackground.h"
#include "player/stage/Illustration.h"
#include "player/stage/SpriteCharacter.h"

namespace Plumvine::Testing
{

using namespace Episode;

namespace
{

BackgroundMetadata Room(int64_t id, Color colour)
{
    BackgroundMetadata room(id, "Room", ClassOf<ColorBackground>());
    room.ColorTrait = ColorBackgroundTrait{colour};
    room.ColorToDeactive = colour;
    return room;
}

}

Task<> NotingPrinter::ChangeVisibilityAsync(bool isVisible, CancellationToken)
{
    m_isVisible = isVisible;
    return Task<>::Completed();
}

// Notes the text before the delay starts, so a line that is cancelled halfway is in Typed as well.
Task<> NotingPrinter::PrintAsync(std::string text, CancellationToken token)
{
    Typed.push_back(std::move(text));
    return Delay(secondsPerLine, std::move(token));
}

StageRegistries PlainStage::Registries()
{
    StageRegistries all;
    all.BackgroundRegistry.Add(Room(redRoom, {1, 0, 0, 1}));
    all.BackgroundRegistry.Add(Room(blueRoom, {0, 0, 1, 1}));
    // The first element spells out std::pair because the compiler cannot deduce the element type
    // from bare braces; the others convert to it.
    for (auto const& [id, path] : {std::pair{silence, ""}, {dayMusic, "Music/daily"}, {nightMusic, "Music/night"}})
        all.BGMRegistry.Add(BGMMetadata(id, "", ClassOf<BGM>(), SingleResourceRegistry{.Path = path}));
    for (auto const& [id, path] : {std::pair{0, ""}, {1, "Effects/rain"}})
        all.BGEffectRegistry.Add(BGEffectMetadata(id, "", ClassOf<BGEffect>(), SingleResourceRegistry{.Path = path}));
    for (auto const id : {dialogueBox, narrationBox})
        all.TextPrinterRegistry.Add(TextPrinterMetadata(id, "", ClassOf<NotingPrinter>()));
    // The four share one sprite, so tests tell them apart by id or name and not by their look.
    for (auto const& [id, name] : {std::pair{ann, "Ann"}, {ben, "Ben"}, {cid, "Cid"}, {dot, "Dot"}})
        all.CharacterRegistry.Add(CharacterMetadata(id, name, ClassOf<SpriteCharacter>(), SingleResourceRegistry{.Path = "Shop/coin"}));
    // Registered as templates only, which leaves the same ids free for uploaded pictures.
    for (auto const id : {1, 2})
    {
        all.IllustrationRegistry.Add(
            IllustrationMetadata({ImageSourceType::Template, id}, ClassOf<Illustration>(), SingleResourceRegistry{.Path = smallPicture}));
    }
    return all;
}

// Dereferences without a check: the printer must have been loaded, and as a NotingPrinter.
// Registries that name other printer classes rule this call out.
NotingPrinter& PlainStage::Printer(int64_t id) const
{
    return *Get<ITextPrinterManager>()->Get(id).As<NotingPrinter>();
}

std::string PlainStage::Music() const
{
    auto const& clip = Sound->Source().Clip();
    return clip ? clip->Name : "";
}

std::vector<int64_t> PlainStage::VisibleCharacters() const
{
    std::vector<int64_t> ids;
    for (auto const& figure : Get<ICharacterManager>()->Visible())
        ids.push_back(figure.Id);
    return ids;
}

// Without a position the field stays empty and is not replaced by a default.
CharacterEpisodeScript Says(int64_t character, std::optional<CharacterPosition> position, std::string text)
{
    return {.Id = character, .Position = position, .TextPrinterId = PlainStage::dialogueBox, .Text = std::move(text)};
}

NarrationEpisodeScript Narration(std::string text)
{
    return {.TextPrinterId = PlainStage::narrationBox, .Text = std::move(text)};
}

IllustrationEpisodeScript Picture(int64_t id, ImageSourceType type)
{
    return {.Type = type, .Id = id};
}

}
