/*
 * Runs a list that switches between comments and the replies to one of them. What the reader does
 * goes to the presenter; its state comes back through the subscription, and Render redraws the
 * header, the list and the input bar from it. Set-up creates the presenter and the controls first,
 * then subscribes, and loads the first page last. m_shownListType remembers which list was
 * rendered last, so that a switch can be told from a mere update.
 */
#include "screens/reading/comments/CommentBoard.h"

#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/PullToRefresh.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "screens/reading/comments/CommentInputBar.h"
#include "screens/reading/comments/CommentItem.h"
#include "screens/reading/report/ReportParameter.h"
#include "ui/UIService.h"
#include "ui/controls/SortingButtonGroupView.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::Screens
{

using CommentListView = SimpleListView<CommentRow>;
using CommentItemListAdapter = SimpleListAdapter<CommentRow>;

TRELLIS_COMPONENT(CommentBoard);
TRELLIS_COMPONENT(CommentListView);
TRELLIS_COMPONENT(CommentItemListAdapter);

namespace
{

// String keys for the four outcomes of a vote: refused on the reader's own comment, refused
// because the opposite vote stands, given, and withdrawn.
struct VoteTexts
{
    std::string_view OwnComment;
    std::string_view Opposed;
    std::string_view Given;
    std::string_view TakenBack;
};

constexpr VoteTexts likeTexts{
    "NOVEL_TEXT_COMMENT_UP_SELF_UNABLE", "NOVEL_TEXT_COMMENT_UP_UNABLE", "NOVEL_TEXT_COMMENT_UP_COMPLETE", "NOVEL_TEXT_COMMENT_UP_CANCEL"};
constexpr VoteTexts dislikeTexts{"NOVEL_TEXT_COMMENT_DOWN_SELF_UNABLE", "NOVEL_TEXT_COMMENT_DOWN_UNABLE",
    "NOVEL_TEXT_COMMENT_DOWN_COMPLETE", "NOVEL_TEXT_COMMENT_DOWN_CANCEL"};

}

void CommentBoard::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& board = ParameterAs<CommentBoardParameter>();
    m_presenter
        = MakePresenter<CommentBoardPresenter>(App::Get<Services::AccountService>(), App::Get<Services::ContentService>(), board.Subject);
    // While replies are on view, the button leads back to the comments. The callback is called
    // without a check, since RenderHeader disables the button when there are neither replies nor a
    // callback.
    m_countButton->OnClick(this,
        [this, &board]
        {
            if (!CloseReplies())
                board.OnClickCommentCount();
        });
    // The index of an option is cast to CommentSortType, so the order of the two keys must match
    // the enumeration.
    m_sortingButtons->OnSetup(SortingButtonGroupViewParameter{
        .OptionsBuilder
        = SortingButtonGroupViewParameter::CreateOptionsBuilder({"NOVEL_TEXT_COMMENT_ARRAY_POPULAR", "NOVEL_TEXT_COMMENT_ARRAY_NEW"}),
        .OnClick = {this, [this](int index) { Run(SortAsync(static_cast<CommentSortType>(index))); }},
    });
    m_inputBar->OnSetup(CommentInputBarParameter{[this](std::string text) { return PostAsync(std::move(text)); }, board.OnBeginChange});
    SetUpList();
    // Comes after the controls are set up, because Render works on the list, the input bar and the
    // sorting buttons.
    m_presenter->State().Subscribe(this, [this](auto const& state) { Render(state); });
    ResetCommentList();
}

// Rows that are there are read again; without rows the first page is requested, unless a load is
// already under way, in which case nothing is done.
void CommentBoard::ReadAgain()
{
    auto const& state = m_presenter->State();
    if (state->Rows)
        Run(m_presenter->ReadAgain());
    else if (!state->IsLoading)
        ResetCommentList();
}

Task<> CommentBoard::LoadFirstAsync()
{
    co_await m_presenter->ResetCommentList();
    auto const& state = m_presenter->State().Value();
    // Missing rows are no failure while another load is running, as that one may still bring them.
    if (!state.Rows && !state.IsLoading)
        ParameterAs<CommentBoardParameter>().OnFailed();
}

void CommentBoard::SetUpList()
{
    CommentItemParameter list;
    list.OnPullToRefresh = [this](PullToRefreshDirection direction, CancellationToken const&) { return ListRefreshSign(direction); };
    list.Empty = EmptyData{EmptyDataIcon::Comment};
    list.OnClickItem = {this, [this](CommentRow const& row) { OnClickItem(row); }};
    list.OnVote = {this, [this](CommentRow row, bool isLike) { Run(VoteAsync(std::move(row), isLike)); }};
    list.OnDelete = {this, [this](CommentRow const& row) { ConfirmDeletion(row.Packet.commentId); }};
    list.OnReport = {this, [this](CommentRow const& row) { OpenReport(row); }};
    m_list->OnSetup(std::move(list));
}

void CommentBoard::Render(CommentBoardState const& state)
{
    // Sending has its own spinner on the next line, so it is kept out of the busy state.
    SetBusy(state.IsLoading && !state.IsSending);
    SetChanging(state.IsSending, SpinnerType::IconOnly);
    RenderHeader(state);
    // The exchange stores the new type and yields the old one, so the input bar is reset on a
    // switch between comments and replies, not on each render.
    if (std::exchange(m_shownListType, state.CurrentListType) != state.CurrentListType)
        m_inputBar->Reset(state.IsClosed);
    m_pull->SetPullsAtEnd(state.HasNextPage);
    auto const* const emptyKey
        = state.CurrentSortType == CommentSortType::Best ? "NOVEL_TEXT_COMMENT_EMPTY_BEST" : "NOVEL_TEXT_COMMENT_EMPTY";
    m_list->EmptyData()->SetTextBuilder(EmptyDataViewParameter::CreateTextBuilder(emptyKey));
    // Until there are rows, the adapter keeps the items it had.
    if (state.Rows)
        m_list->Adapter().SetItems(*state.Rows);
}

void CommentBoard::RenderHeader(CommentBoardState const& state)
{
    auto const showsReplies = state.CurrentListType == CommentListType::Reply;
    auto const leadsOn = !showsReplies && ParameterAs<CommentBoardParameter>().OnClickCommentCount;
    m_subjectText->SetText(GetString(showsReplies ? "NOVEL_TEXT_COMMENT_COUNT_REPLY" : "NOVEL_TEXT_COMMENT_COUNT_EPISODE", state.Count));
    m_backIcon->SetActive(showsReplies);
    m_moreIcon->SetActive(leadsOn);
    m_countButton->SetInteractable(showsReplies || leadsOn);
    m_sortingButtons->Node().SetActive(!showsReplies);
    m_sortingButtons->SetSelectedValue(static_cast<int>(state.CurrentSortType));
}

void CommentBoard::ScrollTo(int64_t commentId)
{
    auto& adapter = m_list->Adapter();
    auto const& rows = adapter.Items();
    // A comment that is not among the loaded items leaves the position as it is. The adapter
    // scrolls by row, so the index of the item is converted first.
    if (auto const row = std::ranges::find(rows, commentId, [](auto const& each) { return each.Packet.commentId; }); row != rows.end())
        adapter.ScrollTo(adapter.RowOfItem(static_cast<int>(row - rows.begin())));
}

void CommentBoard::OnClickItem(CommentRow const& row)
{
    m_presenter->OpenReplies(row.Packet.commentId);
    ScrollTo(row.Packet.commentId);
}

bool CommentBoard::CloseReplies()
{
    if (m_shownListType != CommentListType::Reply)
        return false;
    m_presenter->CloseReplies();
    // The id is read after closing, so the presenter must still hold it then for the list to
    // return to that comment.
    ScrollTo(m_presenter->SelectedCommentId());
    return true;
}

Task<> CommentBoard::ListRefreshSign(PullToRefreshDirection direction)
{
    if (direction == PullToRefreshDirection::TopToBottom)
        Run(m_presenter->Refresh());
    else
        m_presenter->FetchMore();
    // Waiting for the state rather than for a request serves both directions. The request has to
    // come first, or a board at rest would end the wait at once.
    return WaitUntil([this] { return !m_presenter->State()->IsLoading; }, DestroyToken());
}

Task<> CommentBoard::SortAsync(CommentSortType sortType)
{
    // The list jumps to its start only when the presenter reports success; otherwise the reader
    // keeps their place.
    if (co_await m_presenter->SortBy(sortType))
        m_list->Adapter().SetNormalizedPosition(1);
}

// A new comment will stand first in its list, a reply last.
Task<bool> CommentBoard::PostAsync(std::string text)
{
    auto const isPosted = co_await m_presenter->Post(std::move(text));
    // Position 1 is the start of the list and 0 its end, so in both lists the new entry comes into
    // view. After a failure the position stays.
    if (isPosted)
        m_list->Adapter().SetNormalizedPosition(m_shownListType == CommentListType::Reply ? 0.0 : 1.0);
    co_return isPosted;
}

Task<> CommentBoard::VoteAsync(CommentRow row, bool isLike)
{
    auto const& texts = isLike ? likeTexts : dislikeTexts;
    auto const former = row.Packet.ClientLiked();
    // An empty former means no vote, true a like and false a dislike. For a tap on like, a former
    // false is refused as opposed, a former true sends nullopt to take the like back, and an empty
    // one sends true. The later tests of former ask whether there is a vote, not which one.
    if (row.IsOwn || former == !isLike)
        co_return Service().ShowToast(GetString(row.IsOwn ? texts.OwnComment : texts.Opposed));
    if (co_await m_presenter->CommentLike(row.Packet.commentId, former ? std::nullopt : std::optional(isLike)))
        Service().ShowToast(GetString(former ? texts.TakenBack : texts.Given));
}

// Nothing is removed until the popup is confirmed. OnBeginChange comes before the popup, so it is
// called even if the reader then cancels. The popup's callback keeps the id by value, as it runs
// after this method has returned.
void CommentBoard::ConfirmDeletion(int64_t commentId)
{
    ParameterAs<CommentBoardParameter>().OnBeginChange();
    Service().ShowPopupUI<NoticePopup>({
        .MessageText = GetString("NOVEL_TEXT_COMMENT_DELETE_CHECK"),
        .Cancelable = true,
        .OnClickConfirm = {this, [this, commentId] { Run(DeleteAsync(commentId)); }},
    });
}

Task<> CommentBoard::DeleteAsync(int64_t commentId)
{
    // The notice follows only a removal that the presenter reports as done.
    if (co_await m_presenter->RemoveComment(commentId))
        Service().ShowPopupUI<NoticePopup>({.MessageText = GetString("NOVEL_TEXT_COMMENT_DELETE_COMPLETE")});
}

// The name of the work comes from the row itself, the other details from its packet.
void CommentBoard::OpenReport(CommentRow const& row)
{
    auto const& comment = row.Packet;
    Service().ShowSceneUI<ReportScreen>({.Type = ReportedType::COMMENT,
        .Id = comment.commentId,
        .NovelName = row.WorkName,
        .WriterName = comment.nickname,
        .Contents = comment.message});
}

}
