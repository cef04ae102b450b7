#include "ui/Toast_Mini.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Combinators.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "engine/tween/Tween.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(Toast_Mini);

namespace
{

constexpr float PADDING = 64;
constexpr float MARGIN = 32;
constexpr float CURVE_DURATION = 0.2f;

}

Task<> Toast_Mini::Show(bool visibleIcon, std::string message, std::string buttonText, float duration, Callback<> onClick)
{
    auto& bar = Node();
    m_iconGroup->SetActive(visibleIcon);
    bar.SetOffsets({PADDING, bar.OffsetMin().Y}, {-PADDING, bar.OffsetMax().Y});
    m_messageText->SetText(message);
    m_buttonText->SetText(buttonText);
    m_toastButton->SetOnClick(this,
        [this, onClick]
        {
            m_cancellationTokenSource.Cancel();
            onClick();
            Hide();
        });

    auto const token = m_cancellationTokenSource.Restart(DestroyToken());
    bar.SetActive(true);
    co_await SuppressCancellation(RunAsync(duration, token));
}

void Toast_Mini::Hide()
{
    if (!IsDestroyed())
        Node().SetActive(false);
}

Task<> Toast_Mini::RunAsync(float duration, CancellationToken token)
{
    co_await Frame::End(token);
    auto const destination = Node().Size().Y + MARGIN;
    co_await SlideAsync(0, destination, EasingFunctionType::ExpoOut, token);
    co_await Delay(std::trunc(duration), token);
    co_await SlideAsync(destination, 0, EasingFunctionType::ExpoIn, token);
    Hide();
}

Task<> Toast_Mini::SlideAsync(float from, float to, EasingFunctionType easing, CancellationToken token)
{
    return Tween::Value(
        from, to, CURVE_DURATION, [this](float y) { Node().SetAnchoredPosition({0, y}); }, easing)
        .Play(this, std::move(token));
}

}
