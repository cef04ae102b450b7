#pragma once

#include "engine/base/Guards.h"
#include "ui/SpinnerPopupParameter.h"
#include "ui/UIPopup.h"
#include "ui/UIService.h"

namespace Corvelle::UI
{

// Takes all touches and the back key while something runs.
class SpinnerPopup final : public UIPopup, public IUIControlHandler
{
public:
    // Runs the call behind a spinner that closes however the call ends. A cancelled token, or a spinner that cannot be made, keeps the
    // call from starting; a token that is cancelled meanwhile drops its result.
    //     auto const result = co_await SpinnerPopup::Run(Service(), [=](auto token) { return shop->BuyAsync(id, token); }, DestroyToken());
    template<std::invocable<CancellationToken> Call>
    static auto Run(UIService& service, Call call, CancellationToken token, SpinnerType type = SpinnerType::Default)
    {
        return RunAsync(&service, std::move(call), std::move(token), type);
    }

    template<std::invocable Call>
    static auto Run(UIService& service, Call call, SpinnerType type = SpinnerType::Default)
    {
        return Run(service, [call = std::move(call)](CancellationToken const&) mutable { return call(); }, {}, type);
    }

    void OnSetup(UIParameter const&) override;

private:
    template<class Call, class Awaited = std::invoke_result_t<Call&, CancellationToken>>
    static Awaited RunAsync(Ref<UIService> service, Call call, CancellationToken token, SpinnerType type)
    {
        token.ThrowIfCancelled();
        auto const spinner = co_await service->AsyncShowPopupUI<SpinnerPopup>({.Type = type});
        Finally const close([&] { service ? service->ClosePopupUI(spinner) : void(); });
        if constexpr (std::same_as<Awaited, Task<>>)
        {
            co_await call(token);
            token.ThrowIfCancelled();
        }
        else
        {
            auto result = co_await call(token);
            token.ThrowIfCancelled();
            co_return result;
        }
    }

    Ref<SceneObject> m_defaultSpinner;
    Ref<SceneObject> m_iconOnlySpinner;
    Ref<SceneObject> m_invisibleSpinner;

    TRELLIS_DESCRIBE(SpinnerPopup, m_defaultSpinner, m_iconOnlySpinner, m_invisibleSpinner);
};

}
