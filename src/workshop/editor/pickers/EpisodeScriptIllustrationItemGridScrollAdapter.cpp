#include "workshop/editor/pickers/EpisodeScriptIllustrationItemGridScrollAdapter.h"

#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/settings/WorkshopLimits.h"
#include "screens/common/Coloured.h"
#include "workshop/editor/pickers/PickerCell.h"

#include <algorithm>

namespace Plumvine::Workshop
{

using Services::IImageProvider;

class IllustrationGridScrollItemHolder final : public Component
{
public:
    void Setup(EpisodeScriptIllustrationItemGridScrollAdapter::Actions const& actions)
    {
        m_imageWidget->SetOnClick(this, [this, select = actions.OnSelect] { select(m_itemModel); });
        m_deleteButton->SetOnClick(this, [this, remove = actions.OnDelete] { remove(m_itemModel); });
        for (auto const& button : {m_uploadWidget, m_changeButton})
            button->SetOnClick(this, [this, browse = actions.OnBrowse] { browse(m_itemModel); });
    }

    void UpdateItem(IIllustScrollItemModel const& model, Ref<IImageProvider<int64_t>> const& templateThumbnails)
    {
        m_itemModel = model;
        m_uploadWidget->Node().SetActive(model.IsUploadButton());
        m_imageWidget->Node().SetActive(!model.IsUploadButton());
        m_imageWidget->LoadThumbnail(PictureOf(model, templateThumbnails));
    }

    void SetSelected(bool enabled)
    {
        m_imageWidget->SetSelected(enabled);
        m_buttonGroup->SetActive(enabled && m_itemModel.IsUploaded());
    }

    void SetCount(int count)
    {
        using Const::Workshop::Editor::MAX_UPLOADABLE_ILLUSTRATION_COUNT;
        m_countText->SetText(fmt::format("{}/{}", Screens::Coloured(std::to_string(count), "white"), MAX_UPLOADABLE_ILLUSTRATION_COUNT));
    }

    void DataCheck(bool errorCheck) { m_imageWidget->DataCheck(errorCheck); }

private:
    Ref<Button> m_uploadWidget;
    Ref<Text> m_countText;
    Ref<PickerCell> m_imageWidget;
    Ref<SceneObject> m_buttonGroup;
    Ref<Button> m_changeButton;
    Ref<Button> m_deleteButton;
    IIllustScrollItemModel m_itemModel;

    TRELLIS_DESCRIBE(
        IllustrationGridScrollItemHolder, m_uploadWidget, m_countText, m_imageWidget, m_buttonGroup, m_changeButton, m_deleteButton)
};

TRELLIS_COMPONENT(IllustrationGridScrollItemHolder);
TRELLIS_COMPONENT(EpisodeScriptIllustrationItemGridScrollAdapter);

LatestLoad::PictureLoad PictureOf(ISelectableIllustScrollItemModel const& item, Ref<IImageProvider<int64_t>> const& templates)
{
    if (item.Source.Type == ImageSourceType::Template)
        return [templates, id = item.Source.Id](CancellationToken token) { return templates->Fetch(id, std::move(token)); };
    auto const uploads = App::Get<IImageProvider<std::string>>(Const::ServiceTag::ImageProvider::EPISODE_ILLUSTRATION);
    return [uploads, url = item.Url](CancellationToken token) { return uploads->Fetch(url, std::move(token)); };
}

void EpisodeScriptIllustrationItemGridScrollAdapter::Setup(Owned<IImageProvider<int64_t>> templateThumbnails, Actions actions)
{
    m_templateIllustrationThumbnailImageProvider = std::move(templateThumbnails);
    m_actions = std::move(actions);
}

void EpisodeScriptIllustrationItemGridScrollAdapter::UpdateList(IllustrationSelectState const& state)
{
    if (std::exchange(m_state, state).Items != state.Items)
    {
        ResetCells(state.Items.Count());
        ScrollToCell(static_cast<int>(std::ranges::find(state.Items, state.Selected) - state.Items.begin()));
    }
    for (auto const& holder : VisibleCells())
        Mark(*holder);
}

void EpisodeScriptIllustrationItemGridScrollAdapter::BindCell(ViewsHolder& holder)
{
    auto& cell = *holder.Root().Find<IllustrationGridScrollItemHolder>();
    cell.Setup(m_actions);
    cell.UpdateItem(m_state.Items[static_cast<size_t>(holder.ItemIndex())], m_templateIllustrationThumbnailImageProvider);
    cell.SetCount(m_state.UploadCount());
    Mark(holder);
}

void EpisodeScriptIllustrationItemGridScrollAdapter::Mark(ViewsHolder const& holder) const
{
    auto& cell = *holder.Root().Find<IllustrationGridScrollItemHolder>();
    auto const isSelected = m_state.Items[static_cast<size_t>(holder.ItemIndex())] == m_state.Selected;
    cell.SetSelected(isSelected);
    cell.DataCheck(isSelected && m_state.IsSubstitute);
}

}
