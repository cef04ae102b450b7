#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIBase.h"
#include "ui/controls/TextBuilder.h"

namespace Corvelle::UI
{
class Switch;
}

namespace Plumvine::Screens
{
class DescriptionView;
}

namespace Plumvine::Workshop
{

struct UseMethodSettingsViewParameter
{
    std::string TitleLocalKey;
    std::vector<TextBuilder> DescriptionTextBuilders;
};

UI_VIEW(UseMethodSettingsView, UseMethodSettingsViewParameter, "Screens/WorkShop/NovelSetting/UseMethodSettingsView");

// A section of the selling settings: a title, lines that explain it, and the fields that its Include puts below them.
class UseMethodSettingsView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Ref<Text> m_titleText;
    Ref<Screens::DescriptionView> m_description;

    TRELLIS_DESCRIBE(UseMethodSettingsView, m_titleText, m_description);
};

// Folds a section to its heading. A tap only asks: the owner decides, and calls SetOn.
class UseMethodSettingsFoldout final : public CorvelleBehaviour
{
public:
    bool IsOn() const { return m_isOn; }
    void SetOn(bool, bool animate = true);

    Signal<bool> OnClick; // With the state that is asked for.

private:
    void OnCreated() override;

    Ref<Button> m_button;
    Ref<Switch> m_switch;
    Ref<SceneObject> m_foldingGroup;
    bool m_isOn = false;

    TRELLIS_DESCRIBE(UseMethodSettingsFoldout, m_button, m_switch, m_foldingGroup);
};

}
