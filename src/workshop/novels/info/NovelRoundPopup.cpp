/*
 * Shows a dropdown of episode numbers and reports the chosen one to the caller's callback. Setup
 * turns the used and free numbers into an offer, labels each entry and starts on the last; the
 * dropdown then only changes an index, which is turned back into a number on confirmation.
 * Cancelling or tapping the background closes the popup without calling back.
 */
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/UIPopup.h"
#include "ui/controls/DropdownView.h"
#include "workshop/novels/info/EpisodeNumbers.h"
#include "workshop/novels/info/NovelRoundParameter.h"

namespace Plumvine::Workshop
{

// Asks which number an episode shall have.
class NovelRoundPopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override { OnClickClose(); }

private:
    int SelectRound() const { return m_roundList[static_cast<size_t>(m_selectRoundIndex)]; }
    std::vector<std::string> Labels() const;
    void Confirm();

    Ref<Button> m_backgroundButton;
    Ref<Button> m_cancelButton;
    Ref<Button> m_okButton;
    Ref<Text> m_messageText;
    Ref<DropdownView> m_dropdown;
    std::vector<int> m_roundList;
    // An index into m_roundList, not an episode number.
    int m_selectRoundIndex = 0;

    TRELLIS_DESCRIBE(NovelRoundPopup, m_backgroundButton, m_cancelButton, m_okButton, m_messageText, m_dropdown);
};

TRELLIS_COMPONENT(NovelRoundPopup);

void NovelRoundPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    auto const& settings = ParameterAs<NovelRoundParameters>();
    m_messageText->SetText(settings.MessageText);
    m_roundList = EpisodeNumbers{settings.EpisodeList, settings.AvailableList}.Offer(settings.SelectEpisode);
    // Offer puts the proposal last and never returns an empty list, so this index is valid and
    // confirming at once takes the proposal.
    m_selectRoundIndex = static_cast<int>(m_roundList.size()) - 1;
    m_dropdown->OnSetup(DropdownViewParameter{
        .OptionsBuilder = [labels = Labels()](UIService&) { return labels; },
        .OnValueChanged = {this, [this](int index) { m_selectRoundIndex = index; }},
        .InitialValue = m_selectRoundIndex,
        .SetFontSizeFromText = true,
    });

    m_backgroundButton->OnClick(this, [this] { OnClickClose(); });
    m_cancelButton->OnClick(this, [this] { OnClickClose(); });
    m_okButton->OnClick(this, [this] { Confirm(); });
}

std::vector<std::string> NovelRoundPopup::Labels() const
{
    std::vector<std::string> labels;
    for (auto const part : m_roundList)
    {
        auto const label = GetString("LIBRARY_TEXT_EPISODE_PLAY", part);
        // For a new episode SelectEpisode is empty and equals no number, so no label is marked as
        // the present one.
        auto const isOwn = part == ParameterAs<NovelRoundParameters>().SelectEpisode;
        labels.push_back(isOwn ? fmt::format("{} {}", GetString("WORKSHOP_TEXT_EPISODE_NUMBER_NOW"), label) : label);
    }
    return labels;
}

void NovelRoundPopup::Confirm()
{
    // Reports before closing, while the parameter and the choice are still at hand.
    ParameterAs<NovelRoundParameters>().OnClickOK(SelectRound());
    OnClickClose();
}

}
