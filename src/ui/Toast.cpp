#include "ui/Toast.h"

#include "engine/controls/Button.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "engine/tween/Tween.h"
#include "ui/SafeArea.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(Toast);

Task<> Toast::Show(std::string text, float duration)
{
    auto const token = m_cancellationTokenSource.Restart(DestroyToken());
    m_safeAreaSpacerLayout->ChangeHints([this](LayoutHints& hints) { hints.MinSize.Y = CalculateSafeAreaHeight(); });
    m_text->SetText(text);
    m_toastGroupLayoutRect->SetActive(true);
    co_await SuppressCancellation(RunAsync(duration, token));
}

float Toast::CalculateSafeAreaHeight() const
{
    auto const screenHeight = Platform::Get().ScreenSize().ToVec2().Y;
    auto const canvas = Node().FindUp<Canvas>();
    return canvas && screenHeight > 0 ? (1 - SafeAreaUtility::GetSafeArea().Top() / screenHeight) * canvas->Node().Size().Y : 0;
}

void Toast::OnCreated()
{
    m_backButton->OnClick(this, [this] { Dismiss(); });
    Dismiss();
}

Task<> Toast::RunAsync(float duration, CancellationToken token)
{
    co_await Frame::Next(token);
    co_await SlideAsync(0, 1, token);
    co_await Delay(duration, token);
    co_await SlideAsync(1, 0, token);
    m_toastGroupLayoutRect->SetActive(false);
}

Task<> Toast::SlideAsync(float from, float to, CancellationToken token)
{
    auto const setPivot = [this](float y) { m_toastGroupLayoutRect->SetPivot({0.5f, y}); };
    return Tween::Value(from, to, m_fadeDuration, setPivot, EasingFunctionType::ExpoOut).Play(this, std::move(token));
}

void Toast::Dismiss()
{
    m_toastGroupLayoutRect->SetActive(false);
    m_toastGroupLayoutRect->SetPivot({0.5f, 0});
    m_cancellationTokenSource.Cancel();
}

}
