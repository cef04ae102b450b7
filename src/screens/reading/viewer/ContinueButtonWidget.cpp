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
    m_lastSceneText->SetKey(isCompleted ? "NOVEL_TEXT_NEXT_LAST_EPISODE" : "NOVEL_TEXT_NEXT_EPISODE");
    SetState(ContinueButtonState::Normal);
    SetSliderValue(0);
}

void ContinueButtonWidget::SetState(ContinueButtonState state)
{
    for (size_t index = 0; index < m_groups.size(); ++index)
        m_groups[index]->SetActive(index == static_cast<size_t>(state));
    SetInteractable(state != ContinueButtonState::AutoPlay);
}

void ContinueButtonWidget::SetSliderValue(float rate)
{
    constexpr auto seconds = Episode::EpisodeLastSceneCommand::MAX_COUNT_SECOND;
    m_slider->SetFillAmount(rate);
    auto const left = std::clamp(static_cast<int>((1 - rate) * seconds) + 1, 1, static_cast<int>(seconds));
    if (std::exchange(m_secondsLeft, left) != left)
        m_countdownText->SetText(UIService::GetString("NOVEL_TEXT_PROGRESS_IN", left));
}

}
