/*
 * Shows popups through the fixture's UI service and checks what a user would meet: sizes,
 * clipping, the order of callbacks and which popups are still open. The tests act by back key,
 * tap, token or page message, and many then step frames or seconds, because layout and the
 * movements of opening and closing need time to run. A Ref to a popup turns false once the popup
 * is gone. World rects measure Y upward from the bottom edge of the screen.
 */
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/Slider.h"
#include "engine/drawing/Clip.h"
#include "engine/drawing/ScreenRecorder.h"
#include "engine/layout/Instantiate.h"
#include "engine/layout/LayoutGroup.h"
#include "engine/platform/Platform.h"
#include "engine/text/Text.h"
#include "foundation/net/WebService.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Touch.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/dialogs/BottomToastPopup.h"
#include "ui/dialogs/BrowserPane.h"
#include "ui/dialogs/DefaultButtonGroupView.h"
#include "ui/dialogs/DefaultTextContentView.h"
#include "ui/dialogs/DialogPopup.h"
#include "ui/dialogs/DialogPopupUtility.h"
#include "ui/dialogs/RatingPopup.h"
#include "ui/dialogs/WebViewPopup.h"
#include "ui/dialogs/WorkshopOptionPopup.h"

namespace Corvelle::UI
{

using namespace Testing;

namespace
{

class Dialogs : public UIFixture
{
protected:
    size_t OpenCount() const { return m_service->Popups().size(); }

    // Matches the whole text exactly and returns the first hit, or null when there is none, so a
    // caller that dereferences the result relies on the text being there.
    static Ref<Text> Label(Component const& view, std::string_view text)
    {
        auto const labels = view.Node().FindAllDown<Text>();
        auto const found = std::ranges::find(labels, text, [](auto const& label) { return std::string_view(label->GetText()); });
        return found == labels.end() ? nullptr : *found;
    }
};

}

TEST_F(Dialogs, AMessageIsPlainUnlessItIsAKeyAndItsCallbackRunsAfterTheClose)
{
    // BUY is the one known key; another would come out as "?". LocalKey with 대여권 is looked up and
    // becomes 대여권도 살까요?, while the plain message must stay BUY and not turn into the Korean
    // sentence.
    UIService::SetGetStringFunc(
        [](std::string_view key, auto args) { return key == "BUY" ? FormatWith(Culture::Korean, "{0}도 살까요?", args) : "?"; });
    std::vector<size_t> openAtCallback;
    Callback<> const record(m_service.Get(), [&] { openAtCallback.push_back(OpenCount()); });
    EXPECT_TRUE(Label(*DialogPopupUtility::ShowNoticePopup(*m_service, "BUY", record), "BUY"));
    EXPECT_TRUE(Label(*DialogPopupUtility::ShowNoticePopup(*m_service, LocalKey("BUY", "대여권"), record), "대여권도 살까요?"));
    m_service->OnClickBackKey();
    m_service->OnClickBackKey();
    // Two notices are open. The first back key closes one and its callback counts 1, the second
    // leaves 0. Callbacks that ran before the close would record 2 and 1.
    EXPECT_THAT(openAtCallback, testing::ElementsAre(1, 0));
}

TEST_F(Dialogs, CancellingTheTokenClosesAnAwaitedConfirmation)
{
    CancellationTokenSource source;
    auto answer = DialogPopupUtility::ShowConfirmPopup(*m_service, "?", source.Token());
    source.Cancel();
    EXPECT_EQ(OpenCount(), 0);
    EXPECT_THROW(Await(std::move(answer)), OperationCanceled);
}

TEST_F(Dialogs, TheMessageSetsTheWidthAndIsBetween127And720High)
{
    for (auto const [lines, height] : {std::pair(1, 127.0f), {9, 504.0f}, {18, 720.0f}})
    {
        // A count of n lines comes from n - 1 line breaks before one glyph. Nine lines need 504,
        // but twice as many stop at 720 rather than reach 1008.
        auto const text = DialogText::Plain(std::string(lines - 1, '\n') + "가");
        auto const dialog = m_service->ShowPopup<DialogPopup>({.ContentGroupBuilder = DefaultTextContentView::CreateBuilder(832, text)});
        StepFrames();
        EXPECT_EQ(dialog->Node().FindDown<DefaultTextContentView>()->Node().Size(), (Vec2{832, height}));
    }
    m_service->OnClickBackKey();
    EXPECT_EQ(OpenCount(), 3);
}

TEST_F(Dialogs, MoreButtonsGetLessPaddingAndSeparatorsBetweenThem)
{
    for (auto const [count, padding] : {std::pair(1, 64), {2, 32}, {3, 16}})
    {
        std::vector const buttons(count, DefaultButtonGroupView::TextButton::Create("OK", "no colour", {}));
        auto const dialog = m_service->ShowPopup<DialogPopup>({.BottomGroupBuilder = DefaultButtonGroupView::CreateBuilder(buttons)});
        auto const& item = dialog->Node().FindDown<DefaultButtonGroupItemView>()->Node();
        EXPECT_EQ(item.Find<LayoutGroup>()->Padding().Left, padding);
        // Buttons and separators are siblings: 3 buttons with 2 separators make 5 active children.
        EXPECT_EQ(std::ranges::count_if(item.Parent()->Children(), &SceneObject::IsActive), 2 * count - 1);
        EXPECT_EQ(Label(*dialog, "OK")->Colour(), Color::White());
    }
}

TEST_F(Dialogs, ARatingClampsItsParameterAndRoundsHalvesToEven)
{
    struct Case
    {
        RatingPopupParameter Parameter;
        std::optional<float> SlideTo;
        int Score;
        size_t Icons = 5;
    };

    // Exact halves go to the even neighbour, so 4.5 gives 4 and 5.5 gives 6. Without a slide, the
    // clamped Value is confirmed: 15 becomes 10 and 0 becomes 1. The icon count is held to 1 to 10
    // as well.
    Case const cases[] = {
        {{}, 0.3f, 1},
        {{}, 4.5f, 4},
        {{}, 5.5f, 6},
        {{.IconCount = 12, .Value = 15}, std::nullopt, 10, 10},
        {{.IconCount = 0, .Value = 0}, std::nullopt, 1, 1},
        {{.MinValue = 12, .Value = 15}, std::nullopt, 10},
        {{.MinValue = 12}, 11.7f, 12},
    };
    for (auto [parameter, slideTo, score, icons] : cases)
    {
        int rated = 0;
        parameter.OnRated = {m_service.Get(), [&](int value) { rated = value; }};
        auto const popup = m_service->ShowPopup<RatingPopup>(parameter);
        StepSeconds(0.3);
        if (slideTo)
            popup->Node().FindDown<Slider>()->SetValue(*slideTo);
        auto const mask = popup->Node().FindDown<Clip>();
        EXPECT_EQ(mask->Node().Children().size(), icons);
        // The uncovered share is measured against 10 or a larger MinValue: with MinValue 12, a
        // score of 10 uncovers 10/12, about 0.833, and a score of 12 uncovers everything.
        EXPECT_NEAR(mask->ClipRect().Width / mask->Node().Size().X, score / std::max(10.0, 1.0 * parameter.MinValue), 0.001);
        Tap(Label(*popup, "COMMON_TEXT_CONFIRM")->Node());
        EXPECT_EQ(rated, score);
    }
}

TEST_F(Dialogs, AnOptionRunsOnceWhateverIsPressedWhileTheSheetMoves)
{
    int runs = 0;
    auto const sheet = m_service->ShowPopup<WorkshopOptionPopup>({{{{m_service.Get(), [&] { ++runs; }}, "FIRST"}}});
    auto const option = Label(*sheet, "FIRST")->Node().FindUp<Button>();
    option->Click();
    EXPECT_EQ(runs, 0);

    StepSeconds(0.3);
    Tap(option->Node());
    option->Click();
    m_service->OnClickBackKey();
    // The tap has run the option; the click and the back key after it must not run it again,
    // although the sheet still exists while it moves out.
    EXPECT_EQ(runs, 1);
    EXPECT_TRUE(sheet);
    StepSeconds(0.25);
    EXPECT_FALSE(sheet);
}

TEST_F(Dialogs, ABottomToastRisesAboveTheBarLetsTheBackKeyPassAndGoesByItself)
{
    LogCapture const log;
    auto notice = DialogPopupUtility::ShowNoticePopup(*m_service, "below");
    auto const toast = m_service->ShowPopup<BottomToastPopup>({.Message = "deleted", .Duration = 2.7f, .BottomHeight = 120});
    m_service->OnClickBackKey();
    EXPECT_TRUE(notice.IsDone());
    StepSeconds(2.2);
    EXPECT_FLOAT_EQ(Label(*toast, "deleted")->Node().Parent()->WorldRect().Y, 152);
    StepSeconds(0.4);
    EXPECT_FALSE(toast);

    // A toast closed by hand must stay quiet when its own time would have run out, so three more
    // seconds may log nothing.
    m_service->ClosePopup(m_service->ShowPopup<BottomToastPopup>());
    StepSeconds(3);
    EXPECT_THAT(log.Lines(), testing::IsEmpty());
}

TEST_F(Dialogs, AWebPageLiesUnderTheTitleAndClosesOnAMessageThatStaysOutOfTheLog)
{
    auto const card = m_service->ShowPopup<WebViewPopup>({.Url = " "});
    StepSeconds(0.3);
    // The card is 900 by 1600 and centred, which on 1080 by 1920 gives x 90 and y 160. The title
    // takes 144 off the top, so the page loses height but keeps the card's lower edge.
    EXPECT_EQ(card->Node().FindDown<BrowserPane>()->Node().WorldRect(), (Rect{90, 160, 900, 1600 - 144}));
    EXPECT_TRUE(Label(*card, "https://www.plumvine.example/"));

    Platform::Get().SetScreenSize({1280, 1920});
    StepFrames();
    EXPECT_EQ(card->Node().FindDown<BrowserPane>()->Node().WorldRect(), (Rect{190, 160, 900, 1600 - 144}));

    Platform::Get().SetScreenSize({1080, 1920});
    Platform::Get().SetSafeAreaInsets({.Top = 80});
    auto const full = m_service->ShowPopup<WebViewPopup>({.Type = WebViewType::Full});
    StepSeconds(0.3);
    auto const page = full->Node().FindDown<BrowserPane>();
    EXPECT_EQ(page->Node().WorldRect(), (Rect{0, 0, 1080, 1920 - 80 - 144}));

    LogCapture const log(LogLevel::Debug);
    // Text that is not JSON, and JSON that is not an object, leave the page open; the object with
    // a msg closes it. Capturing from Debug upward lets the last check cover low levels too.
    page->MessageReceived("secret");
    page->MessageReceived("[]");
    EXPECT_TRUE(full);
    page->MessageReceived(R"({"msg": "secret"})");
    EXPECT_FALSE(full);
    EXPECT_THAT(log.Lines(), testing::Each(testing::Not(testing::HasSubstr("secret"))));
}

TEST_F(Dialogs, NothingBelowAFullWebPageIsDrawn)
{
    ScreenRecorder recorder;
    m_service->ShowPopup<WebViewPopup>({.Type = WebViewType::Full});
    StepSeconds(0.3);
    recorder.Record();
    auto const verticesOfThePage = recorder.List().Vertices.size();

    DefineLayout("Test/Below", R"(<Text literal="가려진 화면"/>)");
    Instantiate("Test/Below", &m_service->SceneRoot());
    // The new text gets frames to be laid out before the second recording; otherwise an equal
    // vertex count could just mean that it was not ready to draw.
    StepFrames();
    recorder.Record();
    EXPECT_EQ(recorder.List().Vertices.size(), verticesOfThePage);
}

TEST_F(Dialogs, NoticePagesFollowEachOtherUntilTheTokenIsCancelled)
{
    App::Register<Network::WebService>(Make<Network::WebService>())->SetHost("https://api.example");
    CancellationTokenSource source;
    auto series = WebViewPopup::CreateNoticePopupAync(source.Token(), m_service, {"/one", "/{two", "/three"});
    m_service->OnClickBackKey();
    StepSeconds(0.5);
    // The next page keeps a pause after the first closes: none is open at 0.5 seconds, the second
    // is there by 3.5. Its lone brace shows that a path is not read as a format pattern.
    EXPECT_EQ(OpenCount(), 0);
    StepSeconds(3);
    ASSERT_EQ(OpenCount(), 1);
    EXPECT_TRUE(Label(*m_service->Popups()[0], "https://api.example/{two"));

    source.Cancel();
    m_service->OnClickBackKey();
    // The cancelled series ends normally, without throwing, and the third page does not open.
    Await(std::move(series));
    EXPECT_EQ(OpenCount(), 0);
}

}
