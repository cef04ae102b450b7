#pragma once

#include "engine/tasks/Task.h"
#include "screens/common/navigation/SideTextButtonWidget.h"
#include "ui/UIBase.h"

#include <functional>
#include <vector>

namespace Plumvine::Screens
{

struct CommonTopViewUIParameter
{
    struct BackButtonProps
    {
        bool Enable = true; // Whether it shows; Back works without it.
        Callback<> OnClick; // In place of leaving the scene.
    };

    struct IconButtonProps
    {
        Icon68Type Type = Icon68Type::SHOP;
        Callback<> OnClick;
    };

    std::string TitleText;
    bool NeedLocalizeTitle = true;
    BackButtonProps BackButton;
    // Asked before every back, which happens on true alone.
    std::function<Task<bool>()> OnWillBack;
    // A view of the scene's own, already set up. The bar moves it to its right end, and shows and hides it.
    std::function<Ref<UIBase>(UIService&)> RightButtonGroupBuilder;
    std::vector<IconButtonProps> LeftButtons;
    std::vector<IconButtonProps> RightButtons;
    std::optional<SideTextButtonWidgetParameter> SideTextButtonParam;
};

UI_VIEW(CommonTopView, CommonTopViewUIParameter, "Screens/Common/TopView");

// The top bar of a scene; see TopBarScene.
class CommonTopView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void Show() override;
    void Hide() override;

    // As it stands: neither a key nor markup.
    std::string const& Title() const;
    void SetTitle(std::string_view);

    void Back();

private:
    Task<> ConfirmBackAsync();
    void GoBack();

    Ref<Button> m_backButton;
    Ref<Text> m_titleField;
    Ref<SceneObject> m_leftButtonGroupViewParent;
    Ref<Row> m_rightButtonGroupViewParent;
    Ref<UIBase> m_rightButtonGroupView;
    std::optional<Callback<>> m_onClickBack;
    std::function<Task<bool>()> m_onWillBack;
    bool m_isWaitingResponseForBack = false;

    TRELLIS_DESCRIBE(CommonTopView, m_backButton, m_titleField, m_leftButtonGroupViewParent, m_rightButtonGroupViewParent)
};

}
