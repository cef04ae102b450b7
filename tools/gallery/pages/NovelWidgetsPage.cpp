/*
 * Fills the app's novel widgets with fixed sample data. The services are registered before any
 * widget is filled, so that the widgets can find them. Then come the covers, a list row, the
 * rankings and the parts of a novel's own page. Cover updates run as tasks that setup does not
 * await. Clicks are answered with a toast in place of the app's own screens.
 */
#include "app/services/AccountService.h"
#include "app/services/images/AssetResourceProvider.h"
#include "core/App.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "foundation/settings/ServiceTag.h"
#include "models/account/ServerSettingModel.h"
#include "screens/common/content/CategoryAndTagsView.h"
#include "screens/common/content/SynopsisView.h"
#include "screens/common/covers/NovelCoverAdultIcon.h"
#include "screens/common/covers/NovelCoverView.h"
#include "screens/common/covers/NovelCoverWidget.h"
#include "screens/common/navigation/BottomNavigationView.h"
#include "screens/common/novel/ConnectedObjectPresenter.h"
#include "screens/common/novel/NovelAlertInfoWidget.h"
#include "screens/common/novel/NovelContinueReadWidget.h"
#include "screens/common/novel/NovelFactWidgets.h"
#include "screens/common/novel/NovelPlayButtonWidget.h"
#include "screens/common/novel/NovelRankingWidget.h"
#include "screens/common/novel/NovelTabViewWidget.h"
#include "screens/common/novel/NovelTitleWidget.h"
#include "screens/common/novel/NovelWriterWidget.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

namespace
{

class SampleCovers final : public Services::AssetImageProvider<int>
{
public:
    using AssetResourceProvider::AssetResourceProvider;

private:
    // Ids count from 1, so 1 gives "Covers/rain" and 4 gives "Covers/moon". The id for an
    // unverified cover is handled first, as it has an image of its own. Any other id makes at()
    // throw: for 0 the subtraction gives -1, which becomes a huge index.
    std::string GetAssetPath(int const& id) const override
    {
        constexpr std::array paths{"Covers/rain", "Covers/forest", "Covers/sea", "Covers/moon"};
        return id == CoverSource::NOT_VERIFY_COVER_ID ? "Covers/unverified" : paths.at(static_cast<size_t>(id - 1));
    }
};

CoverSource Template(int id, bool isAdult = false)
{
    return {ImageSourceType::Template, id, "", isAdult};
}

class NovelWidgetsPage final : public UIBase
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIBase::OnSetup(parameter);
        RegisterServices();
        FillCovers();
        FillRow();
        FillRankings();
        FillNovelPage();
        m_navigation->OnSetup(BottomNavigationViewParameter{NavigationTabType::LIBRARY});
    }

private:
    void RegisterServices()
    {
        // The account service is registered last, so finding it means that the others are there
        // too. This keeps a second visit to the page from registering everything again.
        if (App::Get<Services::AccountService>())
            return;
        auto const assets = App::Register(Make<AssetManagement::ContentAssetMgr>());
        // Registered under the interface and a tag, so a lookup needs both and not the sample
        // class. The provider shares the asset manager registered just before.
        App::Register<Services::IImageProvider<int>>(
            Make<SampleCovers>(assets, 10), Const::ServiceTag::ImageProvider::NOVEL_COVER_TEMPLATE);
        App::Register(ServerSettingModel{.TicketUseMethod = TicketUseMethod::PremiumPass});
        // The expiry is set one day ahead of this moment, so the identity counts as verified
        // during a normal session. A gallery left running for longer passes it, and a new visit
        // does not renew it because of the check above.
        App::Register(Make<Services::AccountService>(nullptr, nullptr))
            ->SetAccount({.IsVerifiedIdentity = true, .VerifyIdentityExpiredAt = DateTimeOffset::UtcNow() + TimeSpan::FromDays(1)});
    }

    void FillCovers()
    {
        // The covers show different cases: no source at all, the unverified cover, an adult cover
        // with the premium pass, and one with the optional last argument set to false.
        Run(m_covers[0]->UpdateUIAsync(std::nullopt, NovelPaymentMethod::Free));
        Run(m_covers[1]->UpdateUIAsync(Template(CoverSource::NOT_VERIFY_COVER_ID), NovelPaymentMethod::Free));
        Run(m_covers[2]->UpdateUIAsync(Template(2, true), NovelPaymentMethod::PremiumPass));
        Run(m_covers[3]->UpdateUIAsync(Template(3), NovelPaymentMethod::Free, false));
        // This view takes the cover id directly rather than a source, and its adult icon is added
        // by a separate call.
        Run(m_episodeCover->SetTextureAsync(4, "", true));
        NovelCoverAdultIcon::AddAdultIcon(m_episodeCover->Node(), true);
    }

    void FillRow()
    {
        Run(m_cover->UpdateUIAsync(Template(1), NovelPaymentMethod::Free));
        // Where a widget here has both calls, OnSetup comes before UpdateUI.
        m_title->OnSetup(NovelTitleParameter{});
        m_title->UpdateUI("푸른 궁의 기록관, 그리고 사라진 마지막 장에 관한 긴 이야기", ContentStateType::UPDATED);
        m_category->UpdateUI("현대 로맨스");
        m_writer->OnSetup(NovelWriterWidgetParameter{});
        m_writer->UpdateUI("윤슬", AuthorType::Pro);
        // Must follow the updates of both widgets, since HasInfo is asked at this moment and the
        // answers are passed on as plain values. A later change to either widget needs this call
        // again.
        m_categoryAndWriter->UpdateUI(m_category->HasInfo(), m_writer->HasInfo());
        m_rating->UpdateUI("4.8");
        m_viewCount->UpdateUI("842,310");
        m_playButton->OnSetup(true);
        m_playButton->UpdateUI("12화", Toast("12화 재생"));
    }

    void FillRankings()
    {
        // The tabs are described by an enum type, but a click reports a plain int, which is cast
        // back to NovelRankType to get its name for the toast.
        m_tabs->OnSetup(NovelTabViewParameter{.Enable = true,
            .EnumType = NovelTabViewParameter::Of<NovelRankType>(),
            .LocalKey = "HOME_TEXT_RANKING_{0}",
            .OnClick = {this, [this](int type) { Service().ShowToast(ToString(static_cast<NovelRankType>(type))); }}});
        // The samples have ranks of one, two and three digits, with second values that are
        // greater, zero, smaller and equal.
        m_rankings[0]->UpdateUI(1, 3);
        m_rankings[1]->UpdateUI(2, 0);
        m_rankings[2]->UpdateUI(30, 18);
        m_rankings[3]->UpdateUI(100, 100);
        m_continueRead->UpdateUI("이어보기 12화", Toast("이어보기"));
    }

    void FillNovelPage()
    {
        // The same widget type as in the row, here with a font size and a click action of its own.
        m_pageWriter->OnSetup(NovelWriterWidgetParameter{.FontSize = 36, .OnClick = Toast("작가의 작품")});
        m_pageWriter->UpdateUI("은하담", AuthorType::Pro);
        m_synopsis->OnSetup(SynopsisViewParameter{});
        // Adjacent literals join into one string, so the space at the end of the first keeps the
        // sentences apart.
        m_synopsis->SetSynopsis("우산을 함께 쓴 그날 밤, 그는 이름도 묻지 않고 떠났다. 그리고 삼 년 뒤, 같은 골목 서점에서 다시 만났다. "
                                "비가 그치기 전에 하지 못한 말을 이번에는 할 수 있을까.");
        // The tag is put in front of the word for search, so "서점" shows "서점 검색".
        m_chips->OnSetup(
            CategoryAndTagsViewParameter{.OnClickHashTag = {this, [this](auto const& tag) { Service().ShowToast(tag + " 검색"); }}});
        m_chips->SetCategoryAndTags(
            ContentCategory::RomanceModern, {"재회", "서점", "직진남", "힐링", "첫사랑", "계절", "비 오는 날", "골목"});
        m_alert->OnSetup(
            NovelAlertInfoWidgetParameter{{SpriteAtlas::Load("Icons/Icon32"), Icon32Type::INFORMATION, UIColorType::COLOR_FE3967}});
        m_alert->UpdateUI(true, "총 86화 중 5화 무료");
    }

    Callback<> Toast(std::string text)
    {
        // The closure holds its own copy of the text, so the callback can run long after this call
        // and more than once.
        return {this, [this, text] { Service().ShowToast(text); }};
    }

    // FillCovers uses the indices 0 to 3 without a check, so the layout must supply at least four.
    std::vector<Ref<NovelCoverWidget>> m_covers;
    Ref<NovelCoverView> m_episodeCover;
    Ref<NovelCoverWidget> m_cover;
    Ref<NovelTitleWidget> m_title;
    Ref<ConnectedObjectPresenter> m_categoryAndWriter;
    Ref<NovelCategoryWidget> m_category;
    Ref<NovelWriterWidget> m_writer;
    Ref<NovelRatingWidget> m_rating;
    Ref<NovelViewCountWidget> m_viewCount;
    Ref<NovelPlayButtonWidget> m_playButton;
    Ref<NovelTabViewWidget> m_tabs;
    // FillRankings likewise needs at least four entries.
    std::vector<Ref<NovelRankingWidget>> m_rankings;
    Ref<NovelContinueReadWidget> m_continueRead;
    Ref<NovelWriterWidget> m_pageWriter;
    Ref<SynopsisView> m_synopsis;
    Ref<CategoryAndTagsView> m_chips;
    Ref<NovelAlertInfoWidget> m_alert;
    Ref<BottomNavigationView> m_navigation;

    TRELLIS_DESCRIBE(NovelWidgetsPage, m_covers, m_episodeCover, m_cover, m_title, m_categoryAndWriter, m_category, m_writer, m_rating,
        m_viewCount, m_playButton, m_tabs, m_rankings, m_continueRead, m_pageWriter, m_synopsis, m_chips, m_alert, m_navigation)
};

TRELLIS_COMPONENT(NovelWidgetsPage);

}

}
