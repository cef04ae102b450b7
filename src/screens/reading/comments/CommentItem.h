#pragma once

#include "screens/reading/comments/CommentBoardPresenter.h"
#include "ui/controls/lists/SimpleListItemView.h"
#include "ui/controls/lists/SimpleListViewParameter.h"

namespace Plumvine::Screens
{

// The list's parameter, which its rows get too. A row is bound to other comments at any time, so it hands its own on and keeps nothing.
struct CommentItemParameter : SimpleListViewParameter
{
    Callback<CommentRow> OnClickItem;
    Callback<CommentRow, bool> OnVote; // True for the like.
    Callback<CommentRow> OnDelete;
    Callback<CommentRow> OnReport;
};

class CommentItem final : public SimpleListItemView<CommentRow>
{
public:
    static LocalKey GetTimeString(DateTimeOffset);

    void OnSetup(UIParameter const&) override;

private:
    struct Reaction
    {
        Ref<Toggle> m_toggle;
        Ref<Text> m_countText;

        void Show(bool isOn, int count) const;

        TRELLIS_DESCRIBE(Reaction, m_toggle, m_countText);
    };

    void UpdateUI() override;
    void ShowReactions() const;

    Ref<SceneObject> m_bestMarker;
    Ref<SceneObject> m_replyMarker;
    Ref<Text> m_nameText;
    Ref<Text> m_dateText;
    Ref<Button> m_deleteButton;
    Ref<Button> m_reportButton;
    Ref<Text> m_contentsText;
    Ref<Text> m_workText;
    Ref<Button> m_commentButton;
    Ref<Text> m_replyCountText;
    Reaction m_like;
    Reaction m_dislike;

    TRELLIS_DESCRIBE(CommentItem, m_bestMarker, m_replyMarker, m_nameText, m_dateText, m_deleteButton, m_reportButton, m_contentsText,
        m_workText, m_commentButton, m_replyCountText, m_like, m_dislike);
};

}
