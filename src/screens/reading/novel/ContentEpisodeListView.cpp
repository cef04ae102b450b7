/*
 * Draws the episodes of a novel as rows below a description and a list header. The list gives a
 * row its episode, and the row passes it on to the summary, the play icon and the licence text,
 * whose words and colour LicenseLabel::Of picks. Taps go to the callback in the parameter that the
 * rows share with the list. The space kept above the first row is measured anew in LateUpdate, and
 * the description's part of it also tells ScrollToFirstEpisode how far back to go.
 */
#include "screens/reading/novel/ContentEpisodeListView.h"

#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Text.h"
#include "screens/common/ContentUtility.h"
#include "screens/common/lists/AdapterContentDecorator.h"
#include "screens/reading/novel/EpisodeSummary.h"
#include "ui/UIService.h"
#include "ui/controls/lists/StickyHeader.h"

namespace Plumvine::Screens
{

enum class PlayIconType
{
    None,
    Download,
    Play,
    Continue,
};

// Its layout shows the state On for an episode that was read.
class ContentEpisodeListItemView final : public SimpleListItemView<Shared<ContentEpisodeModel>>
{
public:
    void OnSetup(UIParameter const&) override;

private:
    struct PlayIconWidget
    {
        Ref<SceneObject> m_downloadIcon;
        Ref<SceneObject> m_playIcon;
        Ref<SceneObject> m_continueIcon;

        void Set(PlayIconType) const;

        TRELLIS_DESCRIBE(PlayIconWidget, m_downloadIcon, m_playIcon, m_continueIcon);
    };

    struct LicenseStateWidget
    {
        Ref<Text> m_text;

        void Set(ContentLicenseStateModel const&) const;

        TRELLIS_DESCRIBE(LicenseStateWidget, m_text);
    };

    void UpdateUI() override;

    Ref<Button> m_button;
    Ref<EpisodeSummary> m_summary;
    PlayIconWidget m_playIcon;
    LicenseStateWidget m_licenseState;

    TRELLIS_DESCRIBE(ContentEpisodeListItemView, m_button, m_summary, m_playIcon, m_licenseState);
};

using ContentEpisodeListAdapter = SimpleListAdapter<Shared<ContentEpisodeModel>>;

TRELLIS_COMPONENT(ContentEpisodeListItemView);
TRELLIS_COMPONENT(ContentEpisodeListAdapter);
TRELLIS_COMPONENT(ContentEpisodeListView);

std::optional<LicenseLabel> LicenseLabel::Of(ContentLicenseStateModel const& license)
{
    // Tested before the kind, so a licence that counts as a rental shows its remaining time
    // whatever Kind says.
    if (license.IsRental())
    {
        auto const [key, value] = ContentUtility::GetRemainingRentalPeriodLocalKey(license.ExpiredAt - DateTimeOffset::UtcNow());
        return LicenseLabel{LocalKey(key, value), "cyan"};
    }
    switch (license.Kind)
    {
    case LicenseKind::Free: return LicenseLabel{"COMMON_TEXT_FREE", "muted"};
    // Free with ads is labelled only once it has expired. The label is wrapped in std::optional by
    // hand because it has no common type with std::nullopt in a conditional expression.
    case LicenseKind::FreeAds: return license.IsExpired() ? std::optional(LicenseLabel{"COMMON_TEXT_FREE_ADS", "muted"}) : std::nullopt;
    case LicenseKind::Possession: return LicenseLabel{"COMMON_TEXT_OWN", "accent"};
    case LicenseKind::RentedPremiumPass:
        return license.IsExpired() ? LicenseLabel{"COMMON_TEXT_RENTAL_PERIOD_END", "muted"} : LicenseLabel{"COMMON_TEXT_RENTAL", "cyan"};
    default: return std::nullopt;
    }
}

void ContentEpisodeListItemView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    // Reads m_item at the tap, not at the setup, so a row that has been given another episode
    // opens the one it shows now.
    m_button->OnClick(this, [this] { ParameterAs<UserEpisodeListItemViewParameter>().OnClick(*m_item); });
}

void ContentEpisodeListItemView::UpdateUI()
{
    // A valid record counts as read here, which gives the row the On state and the continue icon
    // instead of the play icon.
    auto const isRead = m_item->Record.IsValid();
    ShowState(Node(), ControlState::On, isRead);
    m_summary->SetEpisode(*m_item);
    m_playIcon.Set(isRead ? PlayIconType::Continue : PlayIconType::Play);
    m_licenseState.Set(m_item->LicenseState);
}

void ContentEpisodeListItemView::PlayIconWidget::Set(PlayIconType type) const
{
    // All three icons are set each time, so nothing remains from the episode the row showed
    // before, and None hides them all.
    m_downloadIcon->SetActive(type == PlayIconType::Download);
    m_playIcon->SetActive(type == PlayIconType::Play);
    m_continueIcon->SetActive(type == PlayIconType::Continue);
}

void ContentEpisodeListItemView::LicenseStateWidget::Set(ContentLicenseStateModel const& license) const
{
    auto const label = LicenseLabel::Of(license);
    // Switched on as well as off, since the row may have hidden the text for its former episode.
    m_text->Node().SetActive(label.has_value());
    if (!label)
        return;
    m_text->SetText(UIService::GetString(label->Text));
    m_text->SetColour(StyleSheet::Colour(label->Colour));
}

void ContentEpisodeListView::OnSetup(UIParameter const& parameter)
{
    m_decorator->OnSetup(*m_adapter);
    SimpleListView::OnSetup(parameter);
}

void ContentEpisodeListView::ScrollToFirstEpisode()
{
    // A list that still glides could otherwise move on from the position set next.
    m_adapter->StopMovement();
    // With a description 600 high, a position of 1500 goes back to 600, where the first episode
    // lies right below the header, while a position of 200 stays.
    m_adapter->SetPosition(std::min<double>(m_adapter->Position(), DescriptionHeight()));
}

// The description changes its height by itself, as when the synopsis unfolds.
void ContentEpisodeListView::LateUpdate()
{
    if (m_adapter->IsInitialized())
        m_adapter->SetTopPaddingItemSize(ContentsHeaderHeight());
}

float ContentEpisodeListView::ContentsHeaderHeight() const
{
    // A description of 600 and a header of 80 keep 680 free above the first row. After scrolling
    // by 600, the 80 for the header are left.
    return DescriptionHeight() + m_listHeader->Height();
}

float ContentEpisodeListView::DescriptionHeight() const
{
    // Measured at the list's present width, on which the height can depend, and rounded up: 599.2
    // gives 600, so the space is not too small for the description.
    return std::ceil(m_decorator->Node().MeasureHeight(Node().Size().X));
}

}
