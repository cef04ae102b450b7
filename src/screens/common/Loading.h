#pragma once

#include "engine/base/Guards.h"
#include "engine/reactive/ReactiveProperty.h"
#include "engine/tasks/Combinators.h"
#include "screens/common/LoadingParameter.h"
#include "ui/UIPopup.h"

namespace Plumvine::Screens
{

// Covers the screen while long work runs, all but the arrow of its top bar: that and the back key leave the screen. The work must report 1
// at its end, for that is what closes the overlay; when it fails or the token is cancelled, the overlay closes at once and the caller gets
// the error.
//     co_await Loading::Run([this](auto progress, auto token) { return LoadAsync(progress, token); }, DestroyToken());
class Loading final : public UIPopup, public IUIControlHandler
{
public:
    template<class T = void>
    using Work = std::function<Task<T>(Callback<float> progress, float completeDelay, CancellationToken)>;

    // Without work nothing is shown.
    template<class T = void>
    static Task<T> Run(std::type_identity_t<Work<T>> work, float completeDelay, CancellationToken token)
    {
        return work ? Cover<T>(std::move(work), completeDelay, std::move(token)) : Task<T>::Completed();
    }

    static Task<> Run(std::function<Task<>(Callback<float> progress, CancellationToken)>, CancellationToken);

    void OnSetup(UIParameter const&) override;
    bool CanHandleClose() const override { return false; }

    ReactiveProperty<float>& Progress() { return m_fillAmount; }

private:
    template<class T>
    static Task<T> Cover(Work<T> work, float completeDelay, CancellationToken token)
    {
        auto const overlay = co_await Open(completeDelay);
        try
        {
            co_return co_await WithCancellation(work(overlay->Reporter(), completeDelay, token), token);
        }
        catch (...)
        {
            if (overlay)
                overlay->OnClickClose();
            throw;
        }
    }

    static Task<Ref<Loading>> Open(float completeDelay);

    void Update() override;
    void OnDestroyed() override { m_fillAmount.Dispose(); }

    Callback<float> Reporter();
    void SetFill(float fillAmount);

    Ref<Image> m_iconEffect;
    Ref<SceneObject> m_lightIcon;
    Ref<Text> m_text;
    Ref<SceneObject> m_orbitTransform;
    float m_degreesPerSec = 180;

    ReactiveProperty<float> m_fillAmount;
    std::vector<float> m_reports;
    float m_delaySeconds = 0;
    float m_currentDelay = 0;

    TRELLIS_DESCRIBE(Loading, m_iconEffect, m_lightIcon, m_text, m_orbitTransform, m_degreesPerSec)
};

}
