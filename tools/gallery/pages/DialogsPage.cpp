/*
 * Opens sample popups from a page of buttons and writes what came of them into one text. Setup
 * links each action to buttons by node name. An action shows its popup through the UI service and
 * either awaits the answer in a task or hands over callbacks, mostly made by Report, that set the
 * text. The purchase sample is a popup defined here, whose parameter carries the callback for its
 * buy button.
 */
#include "engine/controls/Button.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/dialogs/BottomToastPopupParameter.h"
#include "ui/dialogs/DefaultButtonGroupView.h"
#include "ui/dialogs/DefaultTextContentView.h"
#include "ui/dialogs/DefaultTitleView.h"
#include "ui/dialogs/DialogPopup.h"
#include "ui/dialogs/DialogPopupUtility.h"
#include "ui/dialogs/EmptyPopup.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "ui/dialogs/OptionPopupParameter.h"
#include "ui/dialogs/PopupButton.h"
#include "ui/dialogs/RatingPopupParameter.h"
#include "ui/dialogs/UIWebViewParameter.h"

#include <fmt/format.h>

namespace Plumvine
{

namespace
{

struct PurchaseSampleParameter
{
    Callback<> OnBuy;
};

UI_VIEW(PurchaseSample, PurchaseSampleParameter, "Gallery/Frame/PurchaseSample");

class PurchaseSample final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIPopup::OnSetup(parameter);
        m_cancelButton->OnSetup(PopupButtonParameter{.ButtonText = "취소"});
        // The first inner braces fill the plain button's part of the parameter, the second the
        // icon with its atlas and colour, and the last value is the price text.
        m_buyButton->OnSetup(
            AdvancedPopupButtonParameter{{.ButtonText = "구매하기", .OnClick = ParameterAs<PurchaseSampleParameter>().OnBuy},
                {SpriteAtlas::Load("Icons/Icon32"), Icon32Type::COIN, UIColorType::COLOR_FE3967}, "90코인"});
    }

    // A close request from outside takes the same path as a click on close.
    void OnClose() override { OnClickClose(); }

private:
    Ref<PopupButton> m_cancelButton;
    Ref<AdvancedPopupButton> m_buyButton;

    TRELLIS_DESCRIBE(PurchaseSample, m_cancelButton, m_buyButton)
};

class DialogsPage final : public UIBase
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIBase::OnSetup(parameter);
        On("notice", [this] { Run(NoticeAsync("지금은 내용을 불러올 수 없어요.\n잠시 뒤에 다시 시도해 주세요.")); });
        On("confirm", [this] { Run(ConfirmAsync()); });
        On("long", [this] { Run(NoticeAsync(LongText())); });
        On("choice", [this] { ShowChoice(); });
        On("plain", [this] { ShowPlainNotice(); });
        On("input", [this] { ShowInputNotice(); });
        On("purchase", [this] { ShowPurchase(); });
        // The callback receives the popup itself, so it can close it without the page keeping a
        // reference.
        On("empty", [this] { Service().ShowPopupUI<EmptyPopup>({{this, [](EmptyPopup& popup) { popup.OnClickClose(); }}}); });
        On("rating", [this] { ShowRating(); });
        On("options", [this] { ShowOptions(); });
        On("toast",
            [this] { Service().ShowPopupUI<BottomToastPopup>({true, "대사를 지웠어요", "되돌리기", 2, 152, Report("되돌렸어요")}); });
        On("card", [this] { Service().ShowPopupUI<WebViewPopup>({.Title = "공지 사항"}); });
        On("full", [this] { Service().ShowPopupUI<WebViewPopup>({WebViewType::Full, "https://www.plumvine.example/terms", "이용 약관"}); });
    }

private:
    static std::string LongText()
    {
        // Twelve lines, each ending in a line break, and a closing one without: thirteen in all.
        std::string text;
        for (int day = 1; day <= 12; ++day)
            text += fmt::format("{}일 새벽 2시부터 4시까지 더 편하게 읽을 수 있도록 서버를 점검해요.\n", day);
        return text + "기다려 주셔서 고마워요.";
    }

    void On(std::string_view name, std::function<void()> action)
    {
        // The search does not stop at the first match, so buttons that share a name share the
        // action, which is why it is passed on without being moved. A name that no button has is
        // passed over silently, so a renamed node in the layout loses its action without an error.
        for (auto const& button : Node().FindAllDown<Button>())
        {
            if (button->Node().Name() == name)
                button->OnClick(this, action);
        }
    }

    Callback<> Report(std::string outcome)
    {
        // The text moves into the closure, so it is still there when the popup answers, after the
        // caller's argument is gone.
        return {this, [this, outcome = std::move(outcome)] { m_outcomeText->SetText(outcome); }};
    }

    // The message is taken by value because the task goes on after the caller returns. A reference
    // to a temporary, such as the result of LongText, would dangle after the first suspension.
    Task<> NoticeAsync(std::string message)
    {
        // Clears the last outcome, so the text changes again even when the same notice is read
        // twice.
        m_outcomeText->SetText("-");
        co_await DialogPopupUtility::ShowNoticePopup(Service(), message, DestroyToken());
        m_outcomeText->SetText("읽었어요");
    }

    Task<> ConfirmAsync()
    {
        // Unlike NoticeAsync, this leaves the previous outcome on view until the answer arrives.
        auto const answer
            = co_await DialogPopupUtility::ShowConfirmPopup(Service(), "〈비가 그친 뒤〉 대여권 10장을\n구매할까요?", DestroyToken());
        m_outcomeText->SetText(ToString(answer));
    }

    void ShowChoice()
    {
        using Choice = DefaultButtonGroupView::TwoLinesTextButton;
        // Makes the callback for one way of leaving the dialog: it closes the dialog it is given,
        // then reports. The report is built right away and captured by value, so the closure keeps
        // no reference to the outcome string.
        auto const closeWith = [this](std::string const& outcome)
        {
            return Callback<DialogPopup&>(this,
                [report = Report(outcome)](DialogPopup& dialog)
                {
                    dialog.OnClickClose();
                    report();
                });
        };
        // A click on the background has its own outcome, so leaving without a choice also shows in
        // the text.
        Service().ShowPopupUI<DialogPopup>({
            .TopGroupBuilder = DefaultTitleView::CreateBuilder("COMMON_TEXT_NOTICE"),
            .ContentGroupBuilder = DefaultTextContentView::CreateBuilder(
                832, DialogText::Plain("대여 기간이 끝났어요.\n〈15화 서점의 겨울〉을\n어떤 이용권으로 볼까요?")),
            .BottomGroupBuilder = DefaultButtonGroupView::CreateBuilder({
                Choice::Create(DialogText::Plain("대여 (1)"), "#B3B3C0", "iconAD", "#25C6D4", DialogText::Plain("무료 대여권 1장"),
                    "#25C6D4", closeWith("대여")),
                Choice::Create(
                    DialogText::Plain("소장 (1)"), "#B3B3C0", "", "", DialogText::Plain("소장권 12장"), "#FE3967", closeWith("소장")),
            }),
            .OnClickBackground = closeWith("고르지 않았어요"),
        });
    }

    void ShowPlainNotice()
    {
        Service().ShowPopupUI<NoticePopup>({
            .MessageText = "새 버전이 나왔어요.\n업데이트한 뒤에 이어서 읽어 주세요.",
            .OnClickConfirm = Report("확인했어요"),
            .OnClickCancel = Report("닫았어요"),
            .EnableBackgroundCancelButton = false,
        });
    }

    void ShowInputNotice()
    {
        // The message asks for the work's title to be typed exactly. The field's values begin with
        // that title and end with the text for a mismatch.
        Service().ShowPopupUI<NoticePopup>({
            .TitleText = "작품 삭제",
            .MessageText = "삭제하면 되돌릴 수 없어요.\n작품 제목을 똑같이 적어 주세요.",
            .Cancelable = true,
            .ConfirmButtonText = "WORKSHOP_TEXT_DELETE",
            .OnClickConfirm = Report("삭제했어요"),
            .OnClickCancel = Report("그만뒀어요"),
            .InputField = {{"비가 그친 뒤", 20, "작품 제목", "작품 제목이 달라요"}},
        });
    }

    void ShowPurchase()
    {
        // The notice is started by this page and waits on the page's token, so it does not depend
        // on the life of the purchase popup.
        Service().ShowPopupUI<PurchaseSample>({{this, [this] { Run(NoticeAsync("패스를 구매했어요.")); }}});
    }

    void ShowRating()
    {
        // A score of 4 is written as "4점"; cancelling has a text of its own, so it can't be taken
        // for a score.
        Service().ShowPopupUI<RatingPopup>({
            .OnCanceled = Report("점수 없음"),
            .OnRated = {this, [this](int score) { m_outcomeText->SetText(fmt::format("{}점", score)); }},
        });
    }

    void ShowOptions()
    {
        // The first two options leave the style at its default; the third sets it to white.
        Service().ShowPopupUI<WorkshopOptionPopup>({{
            {Report("한 줄"), "WORKSHOP_TEXT_PREVIEW_ONLY"},
            {Report("여기부터"), "WORKSHOP_TEXT_PREVIEW_FROM_NOW_ON"},
            {Report("처음부터"), "WORKSHOP_TEXT_PREVIEW_ALL", OptionPopupParameter::ButtonStyle::WHITE},
        }});
    }

    Ref<Text> m_outcomeText;

    TRELLIS_DESCRIBE(DialogsPage, m_outcomeText)
};

TRELLIS_COMPONENT(PurchaseSample);
TRELLIS_COMPONENT(DialogsPage);

}

}
