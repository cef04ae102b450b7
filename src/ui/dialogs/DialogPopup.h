#pragma once

#include "ui/UIPopup.h"
#include "ui/UIService.h"
#include "ui/dialogs/DialogPopupParameter.h"

namespace Corvelle::UI
{

// A panel with three slots that its caller fills. It never closes itself.
class DialogPopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClickBackground();
    void OnClose() override { OnClickBackground(); }

    // For builders: a view from its layout, set up with this dialog's service.
    template<class View>
    Ref<View> CreateView(ParameterOf<View> values, SceneObject* parent = nullptr) const
    {
        UIParameter parameter(std::move(values));
        parameter.m_service = &Service();
        auto const view = UIService::Load<View>(parent ? parent : &Node());
        view->OnSetup(parameter);
        return view;
    }

private:
    void Fill(SceneObject& container, DialogViewBuilder const&);

    Ref<Button> m_backgroundButton;
    Ref<SceneObject> m_topGroupContainer;
    Ref<SceneObject> m_contentGroupContainer;
    Ref<SceneObject> m_bottomGroupContainer;

    TRELLIS_DESCRIBE(DialogPopup, m_backgroundButton, m_topGroupContainer, m_contentGroupContainer, m_bottomGroupContainer)
};

}
