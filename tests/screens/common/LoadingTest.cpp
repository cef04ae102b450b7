/*
 * Tests the overlay that shows progress while a task runs. The fixture's work hands out its
 * progress callback and a result that the test completes by hand, so each stage can be checked
 * without real work. The result reaches the caller first, and the overlay closes by its own delay.
 */
#include "screens/common/Loading.h"

#include "core/App.h"
#include "engine/text/Text.h"
#include "tests/ui/support/UIFixture.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Trellis::Testing;

namespace
{

class LoadingOverlay : public UI::Testing::UIFixture
{
protected:
    // The run call is given no service, so the fixture has to register its own before any test
    // starts one.
    LoadingOverlay() { App::Register(Ref<UIService>(m_service)); }

    Task<int> Start(float completeDelay)
    {
        auto const work = [this](Callback<float> progress, float, CancellationToken const&)
        {
            m_progress = std::move(progress);
            return m_result.Get();
        };
        return Loading::Run<int>(work, completeDelay, {});
    }

    bool IsOpen() const { return !m_service->Popups().empty(); }

    TaskSource<int> m_result;
    Callback<float> m_progress;
};

}

TEST_F(LoadingOverlay, ShowsTheProgressAndClosesAWhileAfterItIsComplete)
{
    auto task = Start(0.5f);
    auto const text = m_service->Popups().at(0)->Node().FindDown<Text>();
    EXPECT_EQ(text->GetText(), "0%");
    // Halves are rounded to the even number: 12.5 becomes 12 and 37.5 becomes 38. Values outside 0
    // to 1 are clamped.
    for (auto const& [report, shown] : {std::pair(0.125f, "12%"), {0.375f, "38%"}, {-1.0f, "0%"}, {1.5f, "100%"}})
    {
        m_progress(report);
        StepFrames();
        EXPECT_EQ(text->GetText(), shown);
    }
    m_result.TrySetResult(7);
    EXPECT_EQ(task.Take(), 7);

    StepSeconds(0.4);
    EXPECT_TRUE(IsOpen());
    StepSeconds(0.2);
    EXPECT_FALSE(IsOpen());
}

TEST_F(LoadingOverlay, AFailureClosesItAtOnceAndReachesTheCaller)
{
    auto task = Start(0.5f);
    m_result.TrySetError(std::make_exception_ptr(std::range_error("broken")));
    EXPECT_FALSE(IsOpen());
    EXPECT_THROW(task.Take(), std::range_error);
    // Progress that comes after the overlay has closed must not cause a failure, neither in the
    // call nor in the frames after it.
    m_progress(1);
    StepFrames();
}

TEST_F(LoadingOverlay, WithoutWorkNothingIsShown)
{
    EXPECT_EQ(Loading::Run(nullptr, {}).Status(), TaskStatus::Succeeded);
    EXPECT_EQ(Loading::Run<int>(nullptr, 1, {}).Take(), 0);
    EXPECT_FALSE(IsOpen());
}

}
