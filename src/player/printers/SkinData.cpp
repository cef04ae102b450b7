/*
 * Types lines through the typewriter effect and keeps the indicators and the wait icon in step.
 * The icon depends on two states, m_isWaiting and m_autoPlay, so both setters end in SetWaiting.
 * Setup must come before the first line, as it gives the effect its clock.
 */
#include "player/printers/SkinData.h"

#include "core/extensions/GraphicExtensions.h"
#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Text.h"
#include "player/Engine.h"
#include "player/printers/TypeWriterEffect.h"

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(SkinData);

std::string const& SkinData::Name() const
{
    return Node().Name();
}

void SkinData::Setup(Engine const& engine)
{
    m_typeWriterEffect->SetTimeProvider(engine.DefaultClock());
    SetAutoPlay(false);
}

void SkinData::SetActive(bool isActive)
{
    Node().SetOpacity(isActive ? 1 : 0);
}

void SkinData::SetAutoPlay(bool autoPlay)
{
    m_autoPlay = autoPlay;
    m_autoPlayIndicator->SetActive(autoPlay);
    m_manualPlayIndicator->SetActive(!autoPlay);
    // The waiting state is unchanged, but the icon's alpha must follow the new mode.
    SetWaiting(m_isWaiting);
}

Task<> SkinData::PrintAsync(std::string text, CancellationToken token)
{
    SetWaiting(false);
    DimBackground();
    PlayIcon();
    // Placed before the await, so that the wait icon returns even when typing is cancelled or
    // throws.
    Finally const wait([this] { SetWaiting(true); });
    co_await m_typeWriterEffect->PlayAsync(text, token);
}

void SkinData::Print(std::string_view text)
{
    m_autoPlayIndicator->SetActive(false);
    m_manualPlayIndicator->SetActive(false);
    Run(m_typeWriterEffect->PlayAsync(text, {}));
}

Graphic& SkinData::Label() const
{
    return *m_typeWriterEffect->CachedText();
}

void SkinData::SetWaiting(bool isWaiting)
{
    m_isWaiting = isWaiting;
    // Waiting in manual mode gives 1; waiting in auto play gives 0.
    SetColorA(m_waitIcon, m_isWaiting && !m_autoPlay ? 1 : 0);
}

}
