#include "workshop/novels/covers/CoverScrollItem.h"

#include "engine/controls/Button.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(CoverScrollItem);

void CoverScrollItem::WidgetBase::SetActive(bool isActive) const
{
    Root->SetActive(isActive);
}

void CoverScrollItem::ISelectable::SetSelected(bool isSelected)
{
    ShowState(*Root, ControlState::On, isSelected);
}

void CoverScrollItem::CoverWidget::SetSelected(bool isSelected)
{
    ISelectable::SetSelected(isSelected);
    Buttons.SetActive(isSelected && Type == CoverType::UPLOADED);
}

void CoverScrollItem::OnCreated()
{
    m_objectSwitcher = ObjectSwitcher<WidgetBase>({&m_emptyWidget, &m_uploadWidget, &m_coverWidget});
}

void CoverScrollItem::Setup(CoverPictures pictures, Callback<> onClick, Callback<> onChange, Callback<> onDelete)
{
    m_pictures = std::move(pictures);
    m_button->SetOnClick(this, std::move(onClick));
    m_coverWidget.Buttons.ChangeButton->SetOnClick(this, std::move(onChange));
    m_coverWidget.Buttons.DeleteButton->SetOnClick(this, std::move(onDelete));
}

void CoverScrollItem::UpdateUI(ICoverItemModel const& entry)
{
    auto const* const cover = std::get_if<SelectableCover>(&entry);
    if (!cover)
        m_objectSwitcher.SetActiveObject(&m_uploadWidget);
    else if (!cover->As<EmptyCover>())
        ShowCover(*cover);
}

void CoverScrollItem::ShowCover(SelectableCover const& cover)
{
    m_objectSwitcher.SetActiveObject(&m_coverWidget);
    m_coverWidget.Type = cover.As<TemplateCover>() ? CoverType::TEMPLATE : CoverType::UPLOADED;
    m_load.LoadPicture(
        m_coverWidget.Image, [this, cover](CancellationToken token) { return m_pictures.FetchTexture(cover, std::move(token)); });
}

void CoverScrollItem::SetSelected(bool isSelected)
{
    if (auto* const look = dynamic_cast<ISelectable*>(m_objectSwitcher.ActiveObject()))
        look->SetSelected(isSelected);
}

}
