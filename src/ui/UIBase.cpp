#include "ui/UIBase.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "ui/UIService.h"
#include "ui/kit/ChangeSpinner.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(UIBase);

void UIBase::OnSetup(UIParameter const& parameter)
{
    m_service = parameter.m_service ? parameter.m_service : UIService::Instance();
    m_uiParameter = parameter;
}

void UIBase::Show()
{
    if (std::exchange(m_isShown, true))
        m_shownScope.Reset();
    Node().SetActive(true);
    if (!IsDestroyed())
        OnShow();
}

void UIBase::Hide()
{
    Finally const deactivate(
        [this]
        {
            m_isShown = false;
            m_shownScope.Reset();
            if (!IsDestroyed())
                Node().SetActive(false);
        });
    OnHide();
}

UIService& UIBase::Service() const
{
    if (!m_service)
        throw InvalidOperation("Service");
    return *m_service;
}

UIParameter const& UIBase::Parameter() const
{
    if (!m_uiParameter)
        throw InvalidOperation("UIParameter");
    return *m_uiParameter;
}

std::string UIBase::GetString(LocalKey const& key) const
{
    return m_service ? UIService::GetString(key) : key.Value();
}

Object* UIBase::WhileShown()
{
    if (!m_shownScope)
        m_shownScope = MakePresenter<Object>();
    return m_shownScope.Get();
}

void UIBase::SetBusy(bool isBusy)
{
    m_isBusy = isBusy;
    RefreshBusyWheel();
}

void UIBase::CountTask(int change)
{
    m_tasksUnderWay += change;
    RefreshBusyWheel();
}

void UIBase::RefreshBusyWheel()
{
    auto const isBusy = m_isBusy || m_tasksUnderWay > 0;
    if (IsDestroyed() || isBusy == (m_busyWheel && m_busyWheel->IsActive()))
        return;
    if (!m_busyWheel)
        m_busyWheel = Instantiate("Controls/BusyWheel", &Node());
    m_busyWheel->SetActive(isBusy);
    m_busyWheel->SetAsLastSibling();
}

void UIBase::SetChanging(bool isChanging, SpinnerType type)
{
    if (!IsDestroyed() && (isChanging || Node().Find<ChangeSpinner>()))
        Node().GetOrAdd<ChangeSpinner>()->Set(&Service(), isChanging ? std::optional(type) : std::nullopt);
}

void UIBase::RetireWithView(Ref<Object> dependant)
{
    std::erase_if(m_dependants, [](auto const& entry) { return !entry.first; });
    auto registration = DestroyToken().Register(
        [dependant]
        {
            if (dependant)
                dependant->Retire();
        });
    m_dependants.emplace_back(std::move(dependant), std::move(registration));
}

}
