#include "app/services/IllustrationService.h"
#include "app/services/images/TableAssetProviders.h"
#include "core/App.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/RecyclingGrid.h"
#include "engine/text/Text.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/tables/AppTableMgr.h"
#include "screens/common/Coloured.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "workshop/editor/pickers/EpisodeScriptIllustrationSelectPresenter.h"
#include "workshop/editor/pickers/PickerCell.h"
#include "workshop/editor/pickers/PickerScene.h"
#include "workshop/pictures/PhotoPicker.h"

namespace Plumvine::Workshop
{

using namespace Services;
using Const::Workshop::Editor::MAX_UPLOADABLE_ILLUSTRATION_COUNT;

struct IllustrationGridScrollItemHolder final : Component
{
    Ref<Button> UploadButton;
    Ref<Text> CountText;
    Ref<PickerCell> Picture;
    Ref<SceneObject> ButtonGroup;
    Ref<Button> ChangeButton;
    Ref<Button> DeleteButton;

    TRELLIS_DESCRIBE(IllustrationGridScrollItemHolder, UploadButton, CountText, Picture, ButtonGroup, ChangeButton, DeleteButton)
};

class EpisodeScriptIllustrationSelectScreen final : public PickerScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    using Item = IllustScrollItemModel;

    void OnShow() override;
    void Render(IllustrationSelectState const&);
    void SetPreviewImage(Item const&);
    void UpdateItem(ViewsHolder const&);
    void Mark(ViewsHolder const&) const;
    static LatestLoad::PictureLoad PictureOf(Item const&, Ref<IImageProvider<int64_t>> const& templates);

    Task<> OnBrowse(Item);
    void OnDelete(Item const&);
    void Refuse(LocalKey const& reason) { Service().ShowPopupUI<NoticePopup>({.MessageText = GetString(reason)}); }

    Ref<RecyclingGrid> m_scrollAdapter;
    Ref<RawImage> m_previewImage;
    Owned<EpisodeScriptIllustrationSelectPresenter> m_presenter;
    Owned<IImageProvider<int64_t>> m_templateIllustrationImageProvider;
    Owned<IImageProvider<int64_t>> m_templateIllustrationThumbnailImageProvider;
    Ref<IImageProvider<std::string>> m_fileImageProvider;
    IllustrationSelectState m_shown;
    LatestLoad m_previewLoad{this};

    TRELLIS_DESCRIBE(EpisodeScriptIllustrationSelectScreen, m_scrollAdapter, m_previewImage)
};

TRELLIS_COMPONENT(IllustrationGridScrollItemHolder);
TRELLIS_COMPONENT(EpisodeScriptIllustrationSelectScreen);

void EpisodeScriptIllustrationSelectScreen::OnSetup(UIParameter const& parameter)
{
    PickerScene::OnSetup(parameter);
    auto const& table = App::Get<AppTableMgr>()->IllustrationTable();
    auto const assets = App::Get<AssetManagement::IAssetMgr>();
    m_templateIllustrationImageProvider = Make<TemplateIllustrationImageProvider>(table, assets, 1);
    m_templateIllustrationThumbnailImageProvider = Make<TemplateIllustrationThumbnailImageProvider>(table, assets, 50);
    m_fileImageProvider = App::Get<IImageProvider<std::string>>(Const::ServiceTag::ImageProvider::EPISODE_ILLUSTRATION_FILE);
    m_presenter = MakePresenter<EpisodeScriptIllustrationSelectPresenter>(
        App::Get<IllustrationService>(), table, ParameterAs<EpisodeScriptIllustrationSelectParameter>());

    LocalKey const guide("WORKSHOP_TEXT_SELECT_ILLUSTRATION_GUIDE", MAX_UPLOADABLE_ILLUSTRATION_COUNT);
    SetUpHeadings({"WORKSHOP_TEXT_SELECT_ILLUSTRATION", "WORKSHOP_TEXT_ILLUSTRATION_LIST", guide},
        {this, [this] { Leave(m_presenter->Selected()); }});
    m_scrollAdapter->CellBound.Connect(this, [this](ViewsHolder const& holder) { UpdateItem(holder); });
    Node().LayOutNow();
}

void EpisodeScriptIllustrationSelectScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
}

void EpisodeScriptIllustrationSelectScreen::Render(IllustrationSelectState const& state)
{
    auto const former = std::exchange(m_shown, state);
    SetBusy(state.IsLoading, SpinnerType::Default);
    if (former.Items != state.Items)
    {
        m_scrollAdapter->ResetCells(state.Items.Count());
        m_scrollAdapter->ScrollToCell(static_cast<int>(std::ranges::find(state.Items, state.Selected) - state.Items.begin()));
    }
    for (auto const& holder : m_scrollAdapter->VisibleCells())
        Mark(*holder);
    if (former.Selected != state.Selected)
        SetPreviewImage(state.Selected);
}

void EpisodeScriptIllustrationSelectScreen::SetPreviewImage(Item const& selected)
{
    m_previewLoad.LoadPicture(m_previewImage, PictureOf(selected, m_templateIllustrationImageProvider));
}

void EpisodeScriptIllustrationSelectScreen::UpdateItem(ViewsHolder const& holder)
{
    auto const& item = m_shown.Items[static_cast<size_t>(holder.ItemIndex())];
    auto const& cell = *holder.Root().Find<IllustrationGridScrollItemHolder>();
    cell.UploadButton->Node().SetActive(item.IsUploadButton());
    cell.Picture->Node().SetActive(!item.IsUploadButton());
    cell.CountText->SetText(
        fmt::format("{}/{}", Screens::Coloured(std::to_string(m_shown.UploadCount()), "white"), MAX_UPLOADABLE_ILLUSTRATION_COUNT));
    cell.Picture->LoadThumbnail(PictureOf(item, m_templateIllustrationThumbnailImageProvider));

    cell.Picture->SetOnClick(this, [this, item] { m_presenter->Select(item); });
    cell.DeleteButton->SetOnClick(this, [this, item] { OnDelete(item); });
    for (auto const& button : {cell.UploadButton, cell.ChangeButton})
        button->SetOnClick(this, [this, item] { Run(OnBrowse(item)); });
    Mark(holder);
}

void EpisodeScriptIllustrationSelectScreen::Mark(ViewsHolder const& holder) const
{
    auto const& item = m_shown.Items[static_cast<size_t>(holder.ItemIndex())];
    auto const& cell = *holder.Root().Find<IllustrationGridScrollItemHolder>();
    auto const isSelected = item == m_shown.Selected;
    cell.Picture->SetSelected(isSelected);
    cell.Picture->DataCheck(isSelected && m_shown.IsSubstitute);
    cell.ButtonGroup->SetActive(isSelected && item.IsUploaded());
}

LatestLoad::PictureLoad EpisodeScriptIllustrationSelectScreen::PictureOf(Item const& item, Ref<IImageProvider<int64_t>> const& templates)
{
    if (item.Source.Type == ImageSourceType::Template)
        return [templates, id = item.Source.Id](CancellationToken token) { return templates->Fetch(id, std::move(token)); };
    auto const uploads = App::Get<IImageProvider<std::string>>(Const::ServiceTag::ImageProvider::EPISODE_ILLUSTRATION);
    return [uploads, url = item.Url](CancellationToken token) { return uploads->Fetch(url, std::move(token)); };
}

Task<> EpisodeScriptIllustrationSelectScreen::OnBrowse(Item item)
{
    if (item.IsUploadButton() && m_presenter->IsFull())
        co_return Refuse({"WORKSHOP_TEXT_ILLUSTRATION_UPLOAD_UNABLE", MAX_UPLOADABLE_ILLUSTRATION_COUNT});
    if (m_presenter->IsUsed(item))
        co_return Refuse("WORKSHOP_TEXT_ILLUSTRATION_CHANGE_UNABLE");

    auto const size = AppSettings::IllustrationSettings();
    if (auto const photo = co_await PhotoPicker::PickAsync(&Service(), m_fileImageProvider, {size.Width, size.Height}, DestroyToken()))
        co_await m_presenter->StoreAsync(item, photo->Picture);
}

void EpisodeScriptIllustrationSelectScreen::OnDelete(Item const& item)
{
    if (m_presenter->IsUsed(item))
        return Refuse("WORKSHOP_TEXT_ILLUSTRATION_DELETE_UNABLE");
    Service().ShowPopupUI<NoticePopup>({
        .MessageText = GetString("WORKSHOP_TEXT_ILLUSTRATION_DELETE"),
        .Cancelable = true,
        .OnClickConfirm = {this, [this, item] { Run(m_presenter->DeleteAsync(item)); }},
    });
}

}
