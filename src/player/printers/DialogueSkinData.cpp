/*
 * Adds a name plate, dimming and an icon to the common skin. During an episode the base class's
 * PrintAsync calls DimBackground and PlayIcon; Print, for use outside one, shows the dimming
 * object itself and starts the icon.
 */
#include "player/printers/DialogueSkinData.h"

#include "engine/drawing/Graphic.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "player/Engine.h"
#include "player/printers/NameObject.h"
#include "player/printers/TweenIcon.h"
#include "player/stage/BackgroundManager.h"

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(DialogueSkinData);

void DialogueSkinData::Setup(Engine const& engine)
{
    SkinData::Setup(engine);
    m_backgroundManager = engine.GetService<IBackgroundManager>();
    if (m_dimmedObject)
        m_dimmedObject->Node().SetActive(false);
    // The empty name keeps the plate hidden until a speaker is set.
    SetSpeakerName({}, {}, {});
    if (auto const icon = Node().FindDown<ITweenIcon>())
        icon->Setup();
}

void DialogueSkinData::Print(std::string_view text)
{
    if (m_dimmedObject)
        m_dimmedObject->Node().SetActive(true);
    PlayIcon();
    SkinData::Print(text);
}

void DialogueSkinData::SetSpeakerName(std::string_view text, std::optional<Color> colour, std::optional<Color> backgroundColour)
{
    m_nameObject->Set(text, colour, backgroundColour);
}

void DialogueSkinData::DimBackground() const
{
    // An alpha of 0.4 gives a brightness of 0.6, and without a dimming object it is 1. The change
    // is not awaited, so typing need not wait for it.
    if (auto const background = m_backgroundManager->Current())
        Run(background->SetDimmedColor(1 - (m_dimmedObject ? m_dimmedObject->Colour().A : 0)));
}

void DialogueSkinData::PlayIcon()
{
    if (auto const icon = Node().FindDown<ITweenIcon>())
        Run(icon->PlayAsync());
}

}
