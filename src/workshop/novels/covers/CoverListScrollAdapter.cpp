#include "workshop/novels/covers/CoverListScrollAdapter.h"

#include "engine/controls/Button.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "ui/kit/LatestLoad.h"

namespace Plumvine::Workshop
{

// A cell of the grid: the upload entry or a cover, and empty until it is one of them. The author's own cover has two buttons while it is
// marked.
class CoverScrollItem final : public Component
{
public:
    void Setup(CoverPictures pictures, Callback<> onClick, Callback<> onChange, Callback<> onDelete)
    {
        m_pictures = std::move(pictures);
        m_button->SetOnClick(this, std::move(onClick));
        m_changeButton->SetOnClick(this, std::move(onChange));
        m_deleteButton->SetOnClick(this, std::move(onDelete));
    }

    void UpdateUI(ICoverItemModel const& entry)
    {
        auto const* const cover = std::get_if<SelectableCover>(&entry);
        m_emptyWidget->SetActive(false);
        m_uploadWidget->SetActive(!cover);
        m_coverWidget->SetActive(cover != nullptr);
        if (!cover)
            return;
        ShowState(*m_coverWidget, ControlState::On, cover->IsSelected);
        m_buttonWidget->SetActive(cover->IsSelected && !cover->As<TemplateCover>());
        m_load.LoadPicture(m_image, [this, cover](CancellationToken token) { return m_pictures.FetchTexture(*cover, std::move(token)); });
    }

private:
    Ref<Button> m_button;
    Ref<SceneObject> m_emptyWidget;
    Ref<SceneObject> m_uploadWidget;
    Ref<SceneObject> m_coverWidget;
    Ref<RawImage> m_image;
    Ref<SceneObject> m_buttonWidget;
    Ref<Button> m_changeButton;
    Ref<Button> m_deleteButton;
    CoverPictures m_pictures;
    LatestLoad m_load{this};

    TRELLIS_DESCRIBE(
        CoverScrollItem, m_button, m_emptyWidget, m_uploadWidget, m_coverWidget, m_image, m_buttonWidget, m_changeButton, m_deleteButton);
};

TRELLIS_COMPONENT(CoverScrollItem);
TRELLIS_COMPONENT(CoverListScrollAdapter);

void CoverListScrollAdapter::SetItemListener(Callback<int> onSelect, Callback<> onBrowse, Callback<int> onDelete)
{
    m_onSelect = std::move(onSelect);
    m_onBrowse = std::move(onBrowse);
    m_onDelete = std::move(onDelete);
}

void CoverListScrollAdapter::ResetItems(List<ICoverItemModel> const& items)
{
    if (std::exchange(m_items, items) == items)
        return;
    ResetCells(items.Count());
    for (auto index = 0; index < items.Count(); ++index)
    {
        if (auto const* const cover = std::get_if<SelectableCover>(&items[static_cast<size_t>(index)]); cover && cover->IsSelected)
            ScrollToCell(index, 0.5f, 0);
    }
}

void CoverListScrollAdapter::OnCellViewsHolderCreated(CoverItemViewsHolder& holder)
{
    holder.Item = holder.Root().Find<CoverScrollItem>();
    holder.Item->Setup(m_pictures, {&holder, [this, &holder] { Select(holder.ItemIndex()); }}, {this, [this] { m_onBrowse(); }},
        {&holder, [this, &holder] { m_onDelete(holder.ItemIndex()); }});
}

void CoverListScrollAdapter::UpdateCellViewsHolder(CoverItemViewsHolder& holder)
{
    holder.Item->UpdateUI(m_items[static_cast<size_t>(holder.ItemIndex())]);
}

void CoverListScrollAdapter::Select(int index) const
{
    if (index < 0 || index >= m_items.Count())
        return;
    if (std::holds_alternative<UploadItemModel>(m_items[static_cast<size_t>(index)]))
        m_onBrowse();
    else
        m_onSelect(index);
}

}
