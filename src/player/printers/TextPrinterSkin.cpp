/*
 * Drives the variants of a printer's template. Setup, autoplay state, asynchronous printing and
 * dimming go to each variant, shown or not, whereas the plain Print of the two derived skins
 * reaches only the active one. The switcher is built in OnCreated from the described list, so that
 * has to run before a skin is chosen or read.
 */
#include "player/printers/TextPrinterSkin.h"

#include "engine/drawing/Graphic.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Combinators.h"
#include "player/printers/DialogueSkinData.h"

#include <algorithm>

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(TextPrinterSkin);
TRELLIS_COMPONENT(DialogueTextPrinterSkin);
TRELLIS_COMPONENT(NarrationTextPrinterSkin);

void TextPrinterSkin::OnCreated()
{
    m_skinDataSwitcher = ObjectSwitcher<SkinData>(m_skinDatas);
}

void TextPrinterSkin::Setup(Engine const& engine)
{
    for (auto const& variant : m_skinDatas)
        variant->Setup(engine);
}

std::string TextPrinterSkin::CurrentSkin() const
{
    auto const variant = ActiveSkinData();
    return variant ? variant->Name() : std::string();
}

void TextPrinterSkin::SetCurrentSkin(std::string_view name)
{
    // Names must match exactly, case included, and the first of two equal names wins.
    auto const found = std::ranges::find_if(m_skinDatas, [&](auto const& variant) { return variant->Name() == name; });
    m_skinDataSwitcher.SetActiveObject(found == m_skinDatas.end() ? nullptr : *found);
}

void TextPrinterSkin::SetAutoplayVisible(bool autoPlay)
{
    m_autoPlay = autoPlay;
    for (auto const& variant : m_skinDatas)
        variant->SetAutoPlay(autoPlay);
}

void TextPrinterSkin::SetVisibility(bool isVisible)
{
    // Only the opacity changes; the node is not disabled, so hiding a printer is no signal to end
    // its typing.
    Node().SetOpacity(isVisible ? 1 : 0);
}

Task<> TextPrinterSkin::PrintAsync(std::string const& text, CancellationToken const& token)
{
    std::vector<Task<>> prints;
    for (auto const& variant : m_skinDatas)
        prints.push_back(variant->PrintAsync(text, token));
    // Ends when the slowest variant has finished, and hidden ones count too.
    return WhenAll(std::move(prints));
}

void TextPrinterSkin::DimBackground() const
{
    for (auto const& variant : m_skinDatas)
        variant->DimBackground();
}

void DialogueTextPrinterSkin::SetSpeakerName(std::string_view text, std::optional<Color> colour, std::optional<Color> backgroundColour)
{
    for (auto const& variant : SkinDatas())
    {
        // Hidden dialogue variants get the name as well, so it is right after a switch. Variants
        // of another kind are skipped.
        if (auto const dialogue = variant.As<DialogueSkinData>())
            dialogue->SetSpeakerName(text, colour, backgroundColour);
    }
}

void DialogueTextPrinterSkin::Print(std::string_view text)
{
    if (auto const variant = ActiveSkinData())
        variant->Print(text);
}

void NarrationTextPrinterSkin::Print(std::string_view text, Color colour)
{
    auto const variant = ActiveSkinData();
    // With no active variant both the colour and the text are dropped, and a later switch does not
    // bring them back.
    if (!variant)
        return;
    variant->Label().SetColour(colour);
    variant->Print(text);
}

}
