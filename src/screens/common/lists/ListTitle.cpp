/*
 * Fills the header of a list with its titles and wires the control beside them. The overloads of
 * UpdateUI share SetTitles, and those with a control also share ShowOnly, so a later call can
 * switch the header from one control to another. InitToggle works through the handlers of the
 * toggles, so it comes after the UpdateUI that connects them.
 */
#include "screens/common/lists/ListTitle.h"

#include "engine/controls/Button.h"
#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Stack.h"
#include "engine/text/Text.h"
#include "ui/controls/Switch.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ListTitle);

namespace
{

constexpr float roomAboveTwoLines = 8;

void SetOnTurnedOn(Toggle& toggle, Callback<> action)
{
    // A header can be set up again, and the handlers of the earlier call would then run beside the
    // new one.
    toggle.ValueChanged.DisconnectAll();
    toggle.ValueChanged.Connect(&toggle,
        [action](bool isOn)
        {
            // The signal also comes when the toggle is turned off, and the action must not run
            // then.
            if (isOn)
                action();
        });
}

}

void ListTitle::UpdateUI(std::string_view title, std::string_view subtitle)
{
    SetTitles(title, subtitle);
    m_toggleGroup->SetActive(false);
    m_switchButton->Node().SetActive(false);
}

void ListTitle::UpdateUI(std::string_view title, std::string_view subtitle, Callback<> onDesc, Callback<> onAsc)
{
    SetTitles(title, subtitle);
    ShowOnly(*m_toggleGroup);
    SetOnTurnedOn(*m_newestToggle, std::move(onDesc));
    SetOnTurnedOn(*m_oldestToggle, std::move(onAsc));
}

void ListTitle::UpdateUI(std::string_view title, std::string_view subtitle, std::string_view toggleText1, std::string_view toggleText2,
    Callback<> onToggle1, Callback<> onToggle2)
{
    m_newestText->SetText(toggleText1);
    m_oldestText->SetText(toggleText2);
    UpdateUI(title, subtitle, std::move(onToggle1), std::move(onToggle2));
}

void ListTitle::UpdateUI(std::string_view title, std::string_view subtitle, Callback<bool> onToggle, bool initializeToggle)
{
    SetTitles(title, subtitle);
    ShowOnly(m_switchButton->Node());
    // The start state is not reported: onToggle is called from the click alone.
    m_switch->SetOn(initializeToggle);
    m_switchButton->SetOnClick(this,
        [this, onToggle]
        {
            // Flipped first, so that onToggle gets the new state: a click on a switch that is off
            // passes true.
            m_switch->SetOn(!m_switch->IsOn());
            onToggle(m_switch->IsOn());
        });
}

void ListTitle::UpdateUI(std::string_view title, std::string_view subtitle, std::string_view arrowText, Callback<> onClick)
{
    SetTitles(title, subtitle);
    ShowOnly(m_sideButton->Node());
    m_sideText->SetText(arrowText);
    m_sideButton->SetOnClick(this, std::move(onClick));
}

void ListTitle::InitToggle(InitializeToggle toggle)
{
    (toggle == InitializeToggle::Toggle1 ? m_newestToggle : m_oldestToggle)->SetOn(true);
}

void ListTitle::SetActvieSideButton(bool isActive)
{
    m_sideButton->Node().SetActive(isActive);
}

void ListTitle::SetTitles(std::string_view title, std::string_view subtitle)
{
    m_titleText->SetText(title);
    m_subtitleText->SetText(subtitle);
    // An empty subtitle is hidden and the room above goes with it: the top padding is 0 for a
    // title alone and 8 for two lines.
    m_subtitleText->Node().SetActive(!subtitle.empty());
    m_textLayoutGroup->SetPadding({.Top = subtitle.empty() ? 0 : roomAboveTwoLines});
}

void ListTitle::ShowOnly(SceneObject const& control)
{
    // Compared by address, so the control has to be one of these three; with another object all
    // three would be hidden.
    for (auto* const each : {m_toggleGroup.Get(), &m_switchButton->Node(), &m_sideButton->Node()})
        each->SetActive(each == &control);
}

}
