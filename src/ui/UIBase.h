#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/base/Guards.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Task.h"
#include "ui/LocalKey.h"
#include "ui/SpinnerPopupParameter.h"
#include "ui/UIParameter.h"

#include <optional>

namespace Corvelle::UI
{

// The base of every scene, popup and embedded view. Show and Hide do not reach embedded views: their owner passes them on.
class UIBase : public CorvelleBehaviour
{
public:
    // An override calls this first.
    virtual void OnSetup(UIParameter const&);

    virtual void Show();
    virtual void Hide();

    // These throw InvalidOperation before OnSetup.
    UIService& Service() const;
    UIParameter const& Parameter() const;

    template<class P>
    P const& ParameterAs() const
    {
        return Parameter().As<P>();
    }

    // Before OnSetup the key stands for itself.
    std::string GetString(LocalKey const&) const;

    template<class First, class... A>
    std::string GetString(std::string_view key, First const& first, A const&... others) const
    {
        return GetString(LocalKey(key, first, others...));
    }

    // The wheel of SetBusy until the task ends: co_await ShowBusy(service->FetchAsync()).
    template<class T>
    Task<T> ShowBusy(Task<T> task)
    {
        CountTask(1);
        Finally const end([self = Ref<UIBase>(this)] { self ? self->CountTask(-1) : void(); });
        co_return co_await std::move(task);
    }

protected:
    virtual void OnShow() {}
    virtual void OnHide() {}

    // The owner for what is subscribed in OnShow: it is retired by Hide, and its DestroyToken is cancelled there.
    Object* WhileShown();

    // Like Make, but the object is retired together with this view, also while a coroutine still keeps the view's memory.
    template<class P, class... A>
    Owned<P> MakePresenter(A&&... arguments)
    {
        auto presenter = Make<P>(std::forward<A>(arguments)...);
        RetireWithView(presenter);
        return presenter;
    }

    // A wheel over the view while it loads. It is no popup: touches, the back key and the keyboard go on to the view.
    void SetBusy(bool);

    // The spinner popup, which holds the screen while a change is made that the user asked for. At most one for this view, open while the
    // view is active.
    void SetChanging(bool, SpinnerType = SpinnerType::Default);

private:
    void RetireWithView(Ref<Object>);
    void CountTask(int change);
    void RefreshBusyWheel();

    Ref<UIService> m_service;
    std::optional<UIParameter> m_uiParameter;
    Ref<SceneObject> m_busyWheel;
    int m_tasksUnderWay = 0; // Those of ShowBusy.
    bool m_isBusy = false;
    Owned<Object> m_shownScope;
    std::vector<std::pair<Ref<Object>, CancellationRegistration>> m_dependants;
    bool m_isShown = false;
};

namespace UIBaseUtility
{

// The view of the object, set up with the parameter; empty when it has none.
template<std::derived_from<UIBase> T>
Ref<T> TryGetComponent(SceneObject const& object, UIParameter const& parameter)
{
    auto const view = object.Find<T>();
    if (view)
        static_cast<UIBase&>(*view).OnSetup(parameter);
    return view;
}

}

}
