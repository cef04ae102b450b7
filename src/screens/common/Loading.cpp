#include "screens/common/Loading.h"

#include "core/App.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "ui/UIService.h"

#include <cmath>

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(Loading);

Task<> Loading::Run(std::function<Task<>(Callback<float>, CancellationToken)> work, CancellationToken token)
{
    if (!work)
        return Task<>::Completed();
    return Run([work](Callback<float> progress, float, CancellationToken given) { return work(std::move(progress), std::move(given)); }, 0,
        std::move(token));
}

Task<Ref<Loading>> Loading::Open(float completeDelay)
{
    return App::Get<UIService>()->AsyncShowPopupUI<Loading>({.CompleteDelay = completeDelay});
}

void Loading::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    m_delaySeconds = ParameterAs<LoadingParameter>().CompleteDelay;
    m_fillAmount.Subscribe(this, [this](float amount) { SetFill(amount); });
}

// Reports take effect in the next update, so nothing happens to the screen inside the work's own call.
Callback<float> Loading::Reporter()
{
    return {this, [this](float progress) { m_reports.push_back(Clamp01(progress)); }};
}

void Loading::SetFill(float fillAmount)
{
    constexpr float tolerance = 1e-6f;
    if (std::abs(fillAmount - 1) < tolerance)
        m_lightIcon->SetActive(true);
    m_text->SetText(fmt::format("{}%", std::lrint(Clamp01(fillAmount) * 100))); // Halves go to the even neighbour.
    m_iconEffect->SetFillAmount(fillAmount);
}

void Loading::Update()
{
    for (auto const report : std::exchange(m_reports, {}))
        m_fillAmount.Set(report);
    m_orbitTransform->SetRotation(std::fmod(m_orbitTransform->Rotation() - m_degreesPerSec * Time::Delta(), 360.0f));

    if (m_fillAmount.Value() < 1)
        return;
    m_currentDelay += Time::Delta();
    if (m_currentDelay > m_delaySeconds)
        OnClickClose();
}

}
