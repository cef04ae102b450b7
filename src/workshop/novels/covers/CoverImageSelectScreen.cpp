#include "app/services/images/TableAssetProviders.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/tables/AppTableMgr.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "workshop/novels/covers/CoverImageSelectScreenPresenter.h"
#include "workshop/novels/covers/CoverListScrollAdapter.h"

namespace Plumvine::Workshop
{

namespace
{

constexpr int thumbnailCapacity = 50;

std::string ThumbnailPathOf(CoverImageTableRowData const& row)
{
    return row.path.empty() ? std::string() : row.path + "_Thumbnail";
}

using TemplateCoverThumbnailImageProvider = Services::TableAssetProvider<CoverImageTable, ThumbnailPathOf>;

}

// Chooses a template, the uploaded cover or a part of a photo. The novel's form uploads the photo when it saves.
class CoverImageSelectScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;
    bool HasUnsavedChanges() const override { return m_presenter->State()->Modified(); }

private:
    void OnShow() override;
    void SetUpTopView();
    void SetUpGrid(CoverImageTable const&);
    void Save();
    Task<> FetchAsync();
    void Close();
    void LeaveWithCurrentCover() { Leave(m_presenter->State()->CurrentCover()); }

    Ref<CoverListScrollAdapter> m_grid;
    Owned<CoverImageSelectScreenPresenter> m_presenter;
    Owned<TemplateCoverThumbnailImageProvider> m_thumbnails;
    bool m_isFetching = false;

    TRELLIS_DESCRIBE(CoverImageSelectScreen, m_grid);
};

TRELLIS_COMPONENT(CoverImageSelectScreen);

void CoverImageSelectScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    auto const& table = App::Get<AppTableMgr>()->CoverImageTable();
    auto const files = App::Get<Services::IImageProvider<std::string>>(Const::ServiceTag::ImageProvider::NOVEL_COVER_FILE);
    m_presenter = MakePresenter<CoverImageSelectScreenPresenter>(&Service(), table, files, ParameterAs<CoverImageSelectScreenParameter>());
    SetUpTopView();
    SetUpGrid(table);
}

// The global dialog has told of a failure.
Task<> CoverImageSelectScreen::FetchAsync()
{
    auto const fetching = Hold(m_isFetching);
    if (co_await ShowBusy(m_presenter->FetchCovers()) != FetchCoverResult::OK)
        LeaveUnloaded();
}

void CoverImageSelectScreen::SetUpTopView()
{
    auto const buttonState = [](CoverChoice const& choice) { return Screens::SideTextButtonState{.Enabled = choice.Modified()}; };
    m_topView->OnSetup(Screens::CommonTopViewUIParameter{
        .TitleText = "WORKSHOP_TEXT_COVER_REGISTRATION",
        .BackButton = {.OnClick = {this, [this] { Close(); }}},
        .SideTextButtonParam = {{
            .ButtonText = GetString("WORKSHOP_TEXT_SAVE"),
            .Binder = m_presenter->State().Values().Select(buttonState),
            .OnClick = {this, [this] { Save(); }},
        }},
    });
}

void CoverImageSelectScreen::SetUpGrid(CoverImageTable const& table)
{
    m_thumbnails = MakePresenter<TemplateCoverThumbnailImageProvider>(table, App::Get<AssetManagement::IAssetMgr>(), thumbnailCapacity);
    m_grid->Setup({m_thumbnails, CoverPictures::OfApp().Uploads});
    m_grid->SetItemListener({this, [this](int index) { m_presenter->Select(index); }}, {this, [this] { Run(m_presenter->OnBrowseFile()); }},
        {this, [this](int index) { m_presenter->Delete(index); }});
}

void CoverImageSelectScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](CoverChoice const& choice) { m_grid->ResetItems(choice.Covers()); });
    if (!m_isFetching && m_presenter->State()->Covers().empty())
        Run(FetchAsync());
}

void CoverImageSelectScreen::Save()
{
    m_presenter->ApplyCover();
    LeaveWithCurrentCover();
}

void CoverImageSelectScreen::Close()
{
    LeaveOrAsk(GetString("WORKSHOP_TEXT_COVER_NOT_SAVED"), {this, [this] { LeaveWithCurrentCover(); }});
}

}
