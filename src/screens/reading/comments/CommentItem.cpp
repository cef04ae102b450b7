/*
 * Shows one CommentRow as a list row and passes the reader's presses on to the callbacks of the
 * list's parameter. UpdateUI fills the widgets from m_item, so the same row can serve one comment
 * after another. A vote changes nothing here: it goes out through OnVote, and the toggles follow
 * when an updated row comes back.
 */
#include "screens/reading/comments/CommentItem.h"

#include "core/extensions/TimeUtility.h"
#include "engine/controls/Button.h"
#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Text.h"
#include "foundation/settings/AppSettings.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(CommentItem);

LocalKey CommentItem::GetTimeString(DateTimeOffset time)
{
    // Under a minute, an hour or a day the elapsed time is given in one unit, cut down: 3 hours 20
    // minutes gives 3 hours. Anything older gets the date itself, with month 3 as 03.
    auto const elapsed = DateTimeOffset::UtcNow() - time;
    // A time ahead of this clock gives a negative span, which counts as 0 seconds.
    if (elapsed < TimeSpan::FromMinutes(1))
        return {"NOVEL_TEXT_COMMENT_INDICATE_SECOND", std::max(elapsed, TimeSpan::Zero()).Seconds()};
    if (elapsed < TimeSpan::FromHours(1))
        return {"NOVEL_TEXT_COMMENT_INDICATE_MINUTE", elapsed.Minutes()};
    if (elapsed < TimeSpan::FromDays(1))
        return {"NOVEL_TEXT_COMMENT_INDICATE_HOUR", elapsed.Hours()};
    auto const at = time.Calendar();
    auto const padded = [](int value) { return fmt::format("{:02}", value); };
    return {
        "NOVEL_TEXT_COMMENT_MOMENT", fmt::format("{:04}", at.Year), padded(at.Month), padded(at.Day), padded(at.Hour), padded(at.Minute)};
}

void CommentItem::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& actions = ParameterAs<CommentItemParameter>();
    // The handlers read m_item at the press and not at setup, so they send the comment the row
    // shows then. They hold the parameter by reference, so it must outlive them.
    m_commentButton->OnClick(this, [this, &actions] { actions.OnClickItem(m_item); });
    m_deleteButton->OnClick(this, [this, &actions] { actions.OnDelete(m_item); });
    m_reportButton->OnClick(this, [this, &actions] { actions.OnReport(m_item); });
    for (auto const isLike : {true, false})
    {
        // The toggles show what the server has accepted, and nothing else.
        (isLike ? m_like : m_dislike)
            .m_toggle->ValueChanged.Connect(this,
                [this, &actions, isLike](bool)
                {
                    // The press has already flipped the toggle, so it is set back before the vote
                    // goes out.
                    ShowReactions();
                    actions.OnVote(m_item, isLike);
                });
    }
}

void CommentItem::UpdateUI()
{
    auto const& comment = m_item.Packet;
    auto const isDeleted = comment.deletedAt >= 1;
    m_bestMarker->SetActive(m_item.Kind == KindObjectType::Best);
    m_replyMarker->SetActive(m_item.Kind == KindObjectType::Reply);
    if (isDeleted || comment.nickname.empty())
        m_nameText->SetText(GetString(isDeleted ? "NOVEL_TEXT_COMMENT_ITEM_DELETED" : "NOVEL_TEXT_NICKNAME_SECESSION"));
    else
        m_nameText->SetText(comment.nickname);
    m_nameText->SetColour(StyleSheet::Colour(m_item.IsOwn && !isDeleted ? "accent" : "soft"));
    m_dateText->SetText(GetString(GetTimeString(TimeUtility::ConvertToDateTime(isDeleted ? comment.deletedAt : comment.createdAt))));
    m_deleteButton->Node().SetActive(m_item.Action == ActionObjectType::Delete);
    m_reportButton->Node().SetActive(m_item.Action == ActionObjectType::Report);

    m_contentsText->Node().SetActive(!isDeleted);
    m_contentsText->SetText(comment.message);
    m_workText->Node().SetActive(m_item.Kind != KindObjectType::Reply && !m_item.WorkName.empty());
    m_workText->SetText(m_item.WorkName);
    m_commentButton->Node().SetActive(m_item.OpensReplies);
    m_replyCountText->SetText(comment.replyCount != 0 ? std::to_string(comment.replyCount) : GetString("NOVEL_TEXT_COMMENT_REPLY"));
    ShowReactions();
}

void CommentItem::ShowReactions() const
{
    auto const& comment = m_item.Packet;
    m_like.Show(comment.ClientLiked() == true, comment.likeCount);
    m_dislike.Show(comment.ClientLiked() == false, comment.dislikeCount);
}

void CommentItem::Reaction::Show(bool isOn, int count) const
{
    // With a maximum of 999, a count of 1200 shows as + and 999, while 999 itself has no plus. The
    // toggle is set without notice, or ValueChanged would call back here and send a vote.
    auto const max = AppSettings::RecommendCountMax();
    m_toggle->SetOnWithoutNotify(isOn);
    m_countText->SetText((count > max ? "+" : "") + UIService::GetString("COMMON_TEXT_INTEGER_NUMBER", std::min(count, max)));
}

}
