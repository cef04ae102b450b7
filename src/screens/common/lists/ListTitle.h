#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Corvelle::UI
{
class Switch;
}

namespace Plumvine::Screens
{

UI_VIEW(ListTitle, DefaultParameter, "UI/Widget/ListTitle");

// The header of a list, with at most one control at its right: a pair of toggles, a switch or a button.
class ListTitle final : public CorvelleBehaviour
{
public:
    enum class InitializeToggle
    {
        Toggle1,
        Toggle2,
    };

    void UpdateUI(std::string_view title, std::string_view subtitle = {});
    void UpdateUI(std::string_view title, std::string_view subtitle, Callback<> onDesc, Callback<> onAsc);
    void UpdateUI(std::string_view title, std::string_view subtitle, std::string_view toggleText1, std::string_view toggleText2,
        Callback<> onToggle1, Callback<> onToggle2);
    void UpdateUI(std::string_view title, std::string_view subtitle, Callback<bool> onToggle, bool initializeToggle);
    void UpdateUI(std::string_view title, std::string_view subtitle, std::string_view arrowText, Callback<> onClick);

    // Runs the toggle's action unless it was on already. The first one is on at the start.
    void InitToggle(InitializeToggle);
    void SetActvieSideButton(bool);

private:
    void SetTitles(std::string_view title, std::string_view subtitle);
    void ShowOnly(SceneObject const& control);

    Ref<Column> m_textLayoutGroup;
    Ref<Text> m_titleText;
    Ref<Text> m_subtitleText;
    Ref<SceneObject> m_toggleGroup;
    Ref<Toggle> m_newestToggle;
    Ref<Text> m_newestText;
    Ref<Toggle> m_oldestToggle;
    Ref<Text> m_oldestText;
    Ref<Switch> m_switch;
    Ref<Button> m_switchButton;
    Ref<Button> m_sideButton;
    Ref<Text> m_sideText;

    TRELLIS_DESCRIBE(ListTitle, m_textLayoutGroup, m_titleText, m_subtitleText, m_toggleGroup, m_newestToggle, m_newestText, m_oldestToggle,
        m_oldestText, m_switch, m_switchButton, m_sideButton, m_sideText)
};

}
