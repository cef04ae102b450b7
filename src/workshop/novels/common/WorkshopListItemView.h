#pragma once

#include "core/Shared.h"
#include "engine/controls/Button.h"
#include "engine/layout/StyleSheet.h"
#include "screens/common/covers/NovelCoverWidget.h"
#include "screens/common/novel/NovelTitleWidget.h"
#include "ui/controls/lists/SimpleListItemView.h"
#include "ui/controls/lists/SimpleListViewParameter.h"

namespace Plumvine::Workshop
{

template<class Model>
struct WorkshopListViewParameter : SimpleListViewParameter
{
    Callback<Shared<Model> const&> OnClick;
    Callback<Shared<Model> const&> OnClickRight;
    Callback<> OnCreate;
};

// The row of a novel or an episode: cover, title and option button. The list of each model defines its UpdateUI.
template<class Model>
class WorkshopListItemView final : public SimpleListItemView<Shared<Model>>
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIBase::OnSetup(parameter);
        auto const& list = parameter.As<WorkshopListViewParameter<Model>>();
        m_coverWidget->OnSetup();
        m_titleWidget->OnSetup(Screens::NovelTitleParameter{.Size = m_titleSize, .Color = StyleSheet::Colour("white")});
        m_button->SetOnClick(this, [this, onClick = list.OnClick] { onClick(this->Item()); });
        m_rightButton->SetOnClick(this, [this, onClick = list.OnClickRight] { onClick(this->Item()); });
    }

private:
    void UpdateUI() override;

    Ref<Button> m_button;
    Ref<Screens::NovelCoverWidget> m_coverWidget;
    Ref<Screens::NovelTitleWidget> m_titleWidget;
    Ref<Button> m_rightButton;
    int m_titleSize = 34;

    TRELLIS_DESCRIBE(WorkshopListItemView, m_button, m_coverWidget, m_titleWidget, m_rightButton, m_titleSize);
};

}
