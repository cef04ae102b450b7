/*
 * Runs a small view and its presenter, together with the loading helpers, and answers their
 * requests by hand through a TaskSource. A fetch goes from the view to the presenter, which holds
 * a loading flag in its state while it waits. The subscription passes count and flag back to the
 * view, and the number of open popups tells whether the spinner shows. Later tests cover overtaken
 * pictures, view groups and content that survives a reload.
 */
#include "engine/controls/InputField.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/RawImage.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/tasks/TaskSource.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Touch.h"
#include "tests/ui/support/UIFixture.h"
#include "ui/Spinner.h"
#include "ui/UIBase.h"
#include "ui/kit/LatestLoad.h"
#include "ui/kit/Presenter.h"
#include "ui/kit/ViewGroups.h"

namespace Corvelle::UI::Testing
{

namespace
{

struct CountState
{
    bool IsLoading = false;
    int Count = 0;
};

class CountPresenter : public Presenter<CountState>
{
public:
    // The hold lasts as long as busy lives, so the flag also falls when the wait is cancelled
    // through m_token. The reply is taken by value because the coroutine can outlive the call;
    // copies of a TaskSource share one result.
    Task<> FetchAsync(TaskSource<int> reply)
    {
        auto const busy = m_state.Hold(&CountState::IsLoading);
        auto const count = co_await reply.Get(m_token);
        m_state.Update([&](auto& next) { next.Count = count; });
    }
};

class CountView : public UIBase
{
public:
    std::vector<int> Rendered;

    using UIBase::SetBusy;
    using UIBase::SetChanging;

    Task<> FetchAsync(TaskSource<int> reply) { co_await m_presenter->FetchAsync(reply); }

private:
    void OnCreated() override { m_presenter = MakePresenter<CountPresenter>(); }

    void OnShow() override
    {
        // Each showing subscribes anew, and a new subscriber is given the current state at once.
        m_presenter->State().Subscribe(WhileShown(),
            [this](CountState const& state)
            {
                Rendered.push_back(state.Count);
                SetChanging(state.IsLoading);
            });
    }

    Owned<CountPresenter> m_presenter;
};

class ScreenKitTest : public UIFixture
{
protected:
    ScreenKitTest()
    {
        m_view->OnSetup({});
        m_view->Show();
    }

    Ref<CountView> m_view = SceneObject::Create("view")->Add<CountView>();
    TaskSource<int> m_reply;
};

TEST_F(ScreenKitTest, SubscriptionsAndTheSpinnerLastWhileTheViewIsShown)
{
    Trellis::Run(m_view->FetchAsync(m_reply));
    m_view->Show();
    EXPECT_EQ(m_service->Popups().size(), 1u);

    m_view->Hide();
    EXPECT_EQ(m_service->Popups().size(), 0u);
    m_view->Rendered.clear();
    m_reply.TrySetResult(5);
    m_view->Show();
    // The answer came while the view was hidden. Exactly one 5 means that the old subscription
    // ended with Hide and only the new one reported.
    EXPECT_THAT(m_view->Rendered, testing::ElementsAre(5));
    EXPECT_EQ(m_service->Popups().size(), 0u);
}

TEST_F(ScreenKitTest, TheWheelOfALoadTakesNothingFromTheViewAndLastsAsLongAsAnybodyLoads)
{
    auto const view = ShowOnCanvas(R"(
        <Node fill="">
          <InputField width="400" height="100"><Text field="m_textComponent" fill="" hits="false"/></InputField>
        </Node>)")
                          ->Add<CountView>();
    view->OnSetup({});
    auto const field = view->Node().FindDown<InputField>();
    field->Focus();
    auto const isTurning = [&] { return view->Node().FindDown<Spinner>() && view->Node().FindDown<Spinner>()->IsActiveAndEnabled(); };

    // Two loads overlap, the flag and the request. Dropping the flag leaves the request, so the
    // wheel keeps turning until the reply comes.
    view->SetBusy(true);
    auto const request = view->ShowBusy(m_reply.Get());
    view->SetBusy(false);
    EXPECT_TRUE(isTurning() && field->IsFocused());
    EXPECT_TRUE(m_service->Popups().empty());
    EXPECT_EQ(Input::HitTest(view->Node().WorldRect().Center()), &field->Node());

    m_reply.TrySetResult(1);
    EXPECT_FALSE(isTurning());
}

TEST_F(ScreenKitTest, ThePresenterEndsWithItsViewThoughTheViewAwaitsIt)
{
    LogCapture const log;
    auto const fetch = m_view->FetchAsync(m_reply);
    m_view->Node().Destroy();
    // The reply is never given: destroying the view cancels the presenter's wait, and the view's
    // own task ends with it.
    EXPECT_EQ(fetch.Status(), TaskStatus::Cancelled);
    EXPECT_EQ(m_service->Popups().size(), 0u);
    EXPECT_THAT(log.Lines(), testing::IsEmpty());
}

TEST_F(ScreenKitTest, OnlyTheNewestPictureIsShown)
{
    using Reply = TaskSource<std::shared_ptr<Texture>>;
    auto const image = m_view->Node().Add<RawImage>();
    auto const old = Texture::Create(Bitmap(PixelSize{1, 1}));
    auto const fresh = Texture::Create(Bitmap(PixelSize{1, 1}));
    LatestLoad latest(m_view.Get());
    auto const load = [&]
    {
        Reply const reply;
        latest.LoadPicture(image, [reply](CancellationToken const&) { return reply.Get(); });
        return reply;
    };

    latest.SetPicture(image, old);
    auto const slow = load();
    // Starting a load clears the old picture at once. The newer load then answers first, and the
    // late result of the slower one must be dropped.
    EXPECT_FALSE(image->GetTexture());
    load().TrySetResult(fresh);
    slow.TrySetResult(old);
    EXPECT_EQ(image->GetTexture(), fresh);

    auto const overtaken = load();
    // A picture set directly overtakes a running load just as a newer load does.
    latest.SetPicture(image, fresh);
    overtaken.TrySetResult(old);
    EXPECT_EQ(image->GetTexture(), fresh);

    TaskSource<int> const late;
    // The callback fails the test if it is reached: a result that arrives after the view is gone
    // must go nowhere.
    latest.Start([&](CancellationToken const&) { return late.Get(); }, [](int) { ADD_FAILURE(); });
    m_view->Node().Destroy();
    late.TrySetResult(1);
}

TEST(ViewGroups, ShowOneGroupAndKeepHiddenContentActiveButUntouchable)
{
    DefineLayout("Groups", R"(<ViewGroups><Node field="m_loadingGroup"/><Node field="m_contentGroup"/></ViewGroups>)");
    auto const groups = Instantiate<ViewGroups>("Groups");
    // The child is named after its field without the leading m_.
    auto const loading = groups->Node().Child("loadingGroup");
    auto const content = groups->Node().Child("contentGroup");
    EXPECT_TRUE(loading->IsActive() && content->IsActive() && content->Opacity() == 0 && !content->ReceivesInput());
    groups->Show(ViewGroup::Content);
    EXPECT_TRUE(!loading->IsActive() && content->Opacity() == 1 && content->ReceivesInput());
    // This layout has no failed group, so asking for it merely hides the content.
    groups->Show(ViewGroup::Failed);
    EXPECT_EQ(content->Opacity(), 0);
}

TEST(Loadable, OnlyALoadWithoutContentShowsThatItFailed)
{
    struct Page
    {
        Loadable<int> Content;
    };

    DefineLayout(
        "Page", R"(<ViewGroups><Node field="m_loadingGroup"/><Node field="m_contentGroup"/><Node field="m_failedGroup"/></ViewGroups>)");
    auto const groups = Instantiate<ViewGroups>("Page");
    StateProperty<Page> state;
    // Content is hidden by its opacity and the loading group by being inactive, so a group counts
    // as shown only when both checks pass.
    auto const shows = [&](std::string_view group)
    {
        groups->Show(state->Content);
        auto const node = groups->Node().Child(group);
        return node->IsActive() && node->Opacity() == 1;
    };
    auto const load = [&](std::optional<int> answer, std::string_view shownMeanwhile)
    {
        // The hold ends with the lambda. A load without an answer by then has failed, but earlier
        // content stays: after 7, an empty reload still shows 7.
        auto const loading = state.Hold(&Page::Content);
        EXPECT_TRUE(state->Content.IsLoading() && shows(shownMeanwhile));
        EXPECT_EQ(state->Content.IsReloading(), shownMeanwhile == "contentGroup");
        if (answer)
            state.Update([&](Page& next) { next.Content = *answer; });
    };

    load(std::nullopt, "loadingGroup");
    EXPECT_TRUE(!state->Content.IsLoading() && shows("failedGroup"));
    load(7, "loadingGroup");
    load(std::nullopt, "contentGroup");
    EXPECT_TRUE(*state->Content == 7 && shows("contentGroup"));
    // Fail drops the content, unlike a reload that brings nothing.
    state.Update([](Page& next) { next.Content.Fail(); });
    EXPECT_TRUE(!state->Content && shows("failedGroup"));
}

}

}
