#include "screens/reading/novel/ContentEpisodeListView.h"

#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Text.h"
#include "screens/common/ContentUtility.h"
#include "screens/common/lists/AdapterContentDecorator.h"
#include "screens/reading/novel/EpisodeSummary.h"
#include "ui/controls/lists/StickyHeader.h"

namespace Plumvine::Screens
{

// Its layout shows the state On for an episode that was read.
class ContentEpisodeListItemView final : public SimpleListItemView<Shared<ContentEpisodeModel>>
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void UpdateUI() override;

    Ref<Button> m_button;
    Ref<EpisodeSummary> m_summary;
    Ref<Text> m_licenseState;

    TRELLIS_DESCRIBE(ContentEpisodeListItemView, m_button, m_summary, m_licenseState);
};

using ContentEpisodeListAdapter = SimpleListAdapter<Shared<ContentEpisodeModel>>;

TRELLIS_COMPONENT(ContentEpisodeListItemView);
TRELLIS_COMPONENT(ContentEpisodeListAdapter);
TRELLIS_COMPONENT(ContentEpisodeListView);

std::optional<LicenseLabel> LicenseLabel::Of(ContentLicenseStateModel const& license)
{
    if (license.IsRental())
    {
        auto const [key, value] = ContentUtility::GetRemainingRentalPeriodLocalKey(license.ExpiredAt - DateTimeOffset::UtcNow());
        return LicenseLabel{LocalKey(key, value), "cyan"};
    }
    switch (license.Kind)
    {
    case LicenseKind::Free: return LicenseLabel{"COMMON_TEXT_FREE", "muted"};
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
    m_button->OnClick(this, [this] { ParameterAs<UserEpisodeListItemViewParameter>().OnClick(*m_item); });
}

void ContentEpisodeListItemView::UpdateUI()
{
    m_summary->SetEpisode(*m_item);
    ShowState(Node(), ControlState::On, m_item->Record.IsValid());
    auto const label = LicenseLabel::Of(m_item->LicenseState);
    m_licenseState->Node().SetActive(label.has_value());
    if (!label)
        return;
    m_licenseState->SetText(GetString(label->Text));
    m_licenseState->SetColour(StyleSheet::Colour(label->Colour));
}

void ContentEpisodeListView::OnSetup(UIParameter const& parameter)
{
    m_decorator->OnSetup(*m_adapter);
    SimpleListView::OnSetup(parameter);
}

void ContentEpisodeListView::ScrollToFirstEpisode()
{
    m_adapter->StopMovement();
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
    return DescriptionHeight() + m_listHeader->Height();
}

float ContentEpisodeListView::DescriptionHeight() const
{
    return std::ceil(m_decorator->Node().MeasureHeight(Node().Size().X));
}

}
