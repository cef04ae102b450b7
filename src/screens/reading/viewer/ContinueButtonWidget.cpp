#include "screens/reading/viewer/ContinueButtonWidget.h"

#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "player/ending/EpisodeLastSceneCommand.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ContinueButtonWidget);

void ContinueButtonWidget::Setup(bool isCompleted)
{
    m_groups = ObjectSwitcher<ButtonGroup>({&m_normalGroup, &m_autoPlayGroup, &m_lastSceneGroup, &m_lastautoSceneGroup});
    m_lastSceneGroup.m_text->SetKey(isCompleted ? "NOVEL_TEXT_NEXT_LAST_EPISODE" : "NOVEL_TEXT_NEXT_EPISODE");
    m_lastautoSceneGroup.SetSliderValue(0);
    SetState(ContinueButtonState::Normal);
}

void ContinueButtonWidget::SetState(ContinueButtonState state)
{
    m_groups.SetActiveObjectIndex(static_cast<int>(state));
    SetInteractable(state != ContinueButtonState::AutoPlay);
}

void ContinueButtonWidget::ButtonGroup::SetActive(bool isActive) const
{
    m_container->SetActive(isActive);
}

void ContinueButtonWidget::Button_Slider::SetSliderValue(float rate)
{
    constexpr auto seconds = Episode::EpisodeLastSceneCommand::MAX_COUNT_SECOND;
    m_slider->SetFillAmount(rate);
    auto const left = std::clamp(static_cast<int>((1 - rate) * seconds) + 1, 1, static_cast<int>(seconds));
    if (std::exchange(m_secondsLeft, left) != left)
        m_text->SetText(UIService::GetString("NOVEL_TEXT_PROGRESS_IN", left));
}

}
