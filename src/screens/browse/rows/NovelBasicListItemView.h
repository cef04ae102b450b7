/*
 * Declares the basic novel row and ties it to its layout and to the list's parameter.
 */
#pragma once

#include "engine/Controls.h"
#include "screens/browse/rows/NovelRowView.h"

namespace Plumvine::Screens
{

class NovelPlayButtonWidget;
class NovelViewCountWidget;
struct NovelListViewParameter;

UI_VIEW(NovelBasicListItemView, NovelListViewParameter, "Screens/Main/Rows/NovelBasicListItemView");

/* Left open for derivation: the rows of the search results extend it to mark the keyword in title
   and writer. */
class NovelBasicListItemView : public NovelRowView
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void UpdateDetails() override;

    Ref<Text> m_completionAndPartsText;
    Ref<ConnectedObjectPresenter> m_ratingAndViewCountConnectedObjectPresenter;
    Ref<NovelViewCountWidget> m_viewCountWidget;
    Ref<NovelPlayButtonWidget> m_playButtonWidget;

    TRELLIS_DESCRIBE(NovelBasicListItemView, m_completionAndPartsText, m_ratingAndViewCountConnectedObjectPresenter, m_viewCountWidget,
        m_playButtonWidget);
};

}
