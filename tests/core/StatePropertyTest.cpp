/*
 * Checks how properties and the message broker deliver values when readers change them in the
 * middle of a delivery. A value set during a delivery becomes the newest at once but waits in a
 * queue, so readers see the values one after another and in the same order. Updates and
 * comparisons work on the newest value, not on the one being delivered. The fixture's Seen list
 * records that order, and its Owner is the object the subscriptions are made for.
 */
#include "core/StateProperty.h"

#include "core/AsyncMessageBroker.h"

#include <gmock/gmock.h>

namespace Corvelle
{

namespace
{

using testing::ElementsAre;

struct Page
{
    bool IsLoading = false;
    int Number = 0;
};

struct StatePropertyTest : testing::Test
{
    void Record(Stream<int> const& values)
    {
        values.Subscribe(Owner.Get(), [this](int value) { Seen.push_back(value); });
    }

    Owned<Object> Owner = Make<Object>();
    std::vector<int> Seen;
};

}

TEST_F(StatePropertyTest, EachValueReachesAllReadersBeforeTheNext)
{
    StateProperty<int> state;
    state.WithoutCurrent().Subscribe(Owner.Get(),
        [&](int value)
        {
            if (value < 3)
                state.Update([](int& next) { ++next; });
        });
    // This reader comes second and would see 2 before 1 if the nested update were delivered on the
    // spot. The leading 0 is the current value, which Values() sends on subscribing.
    Record(state.Values());

    state.Set(1);

    EXPECT_THAT(Seen, ElementsAre(0, 1, 2, 3));
}

TEST_F(StatePropertyTest, ChangesDuringADeliveryBuildOnEachOther)
{
    StateProperty<Page> state;
    WithEqualityComparer(state, [](Page const& a, Page const& b) { return a.Number == b.Number && a.IsLoading == b.IsLoading; });
    std::vector<decltype(state.Hold(&Page::IsLoading))> requests;
    requests.reserve(2);
    // Looks at the newest value. The first call has already set the flag there, although no reader
    // has been told yet, so the second call adds no request.
    auto const fetch = [&]
    {
        if (!state->IsLoading)
            requests.push_back(state.Hold(&Page::IsLoading));
    };
    state.WithoutCurrent().Subscribe(Owner.Get(),
        [&](Page const& page)
        {
            // The sign carries the loading flag: -1 is page 1 while it loads.
            Seen.push_back(page.IsLoading ? -page.Number : page.Number);
            if (Seen.size() > 1)
                return;
            // From page 1 the queue gets 11, then 1, then 1 with the flag set. The step back to 1
            // counts as a change because it is compared with 11, not with the 1 being delivered.
            state.Update([](Page& next) { next.Number += 10; });
            state.Update([](Page& next) { next.Number -= 10; });
            fetch();
            fetch();
        });

    state.Update([](Page& next) { next.Number = 1; });
    EXPECT_EQ(requests.size(), 1);
    // Destroying the hold clears the flag, which sends the last 1.
    requests.clear();

    EXPECT_THAT(Seen, ElementsAre(1, 11, 1, -1, 1));
}

TEST_F(StatePropertyTest, AFailingReaderLeavesQueuedValuesForTheNextSet)
{
    StateProperty<int> state;
    Record(state.WithoutCurrent());
    state.Subscribe(Owner.Get(),
        [&](int value)
        {
            if (value != 1)
                return;
            // Queued before the exception, so it must survive it: the next Set delivers 2 first
            // and then 3.
            state.Set(2);
            throw std::runtime_error("broken view");
        });

    EXPECT_THROW(state.Set(1), std::runtime_error);
    EXPECT_THAT(Seen, ElementsAre(1));
    state.Set(3);
    EXPECT_THAT(Seen, ElementsAre(1, 2, 3));
}

TEST_F(StatePropertyTest, AHeldFlagIsReleasedEvenDuringADeliveryOrAfterThePropertyIsGone)
{
    auto state = std::make_unique<StateProperty<Page>>();
    std::optional busy = state->Hold(&Page::IsLoading);
    EXPECT_TRUE(state->Value().IsLoading);
    state->Subscribe(Owner.Get(),
        [&](Page const& page)
        {
            if (page.Number != 1)
                return;
            // The release and the update both happen inside a delivery. The update must start from
            // the value with the flag already cleared, or it would bring the flag back.
            busy.reset();
            state->Update([](Page& next) { next.Number = 2; });
        });

    state->Update([](Page& next) { next.Number = 1; });
    EXPECT_EQ(state->Value().Number, 2);
    EXPECT_FALSE(state->Value().IsLoading);

    ReadOnlyProperty<Page> const view = *state;
    busy.emplace(state->Hold(&Page::IsLoading));
    // The property goes before the hold does. Releasing the hold must still work, and the view
    // still reads the value and sees the flag cleared.
    state.reset();
    busy.reset();
    EXPECT_FALSE(view->IsLoading);
}

TEST_F(StatePropertyTest, TheStepAddedLastActsFirst)
{
    ReactiveProperty<int> count;
    WithAfterSetValue(count, Owner.Get(), [&](int value) { Seen.push_back(-value); });
    WithEqualityComparer(count);
    WithBeforeSetValue(count, [](int, int value) { return std::clamp(value, 0, 10); });
    // Added last, so it acts first and drops -1 before the clamp could turn it into 0. Then 15 is
    // clamped to 10, and 12 also becomes 10 and is dropped as equal.
    WithFilter(count, [](int value) { return value < 0; });
    Record(count.WithoutCurrent());

    for (auto const value : {15, 12, -1, 3})
        count.Set(value);

    EXPECT_THAT(Seen, ElementsAre(10, -10, 3, -3));
}

TEST_F(StatePropertyTest, AChainOfStepsStillComparesWithTheNewestValue)
{
    StateProperty<int> state;
    WithEqualityComparer(WithFilter(state, [](int value) { return value < 0; }));
    state.WithoutCurrent().Subscribe(Owner.Get(),
        [&](int value)
        {
            Seen.push_back(value);
            if (Seen.size() > 1)
                return;
            state.Set(2);
            // Equal to the value being delivered but not to the queued 2, so it has to go through.
            state.Set(1);
        });

    state.Set(1);

    EXPECT_THAT(Seen, ElementsAre(1, 2, 1));
}

TEST_F(StatePropertyTest, ABrokerKeepsTheOrderAndNeverReplays)
{
    AsyncMessageBroker<int> broker;
    // Nobody listens yet, so this message is lost and never shows up in Seen.
    broker.Publish(9);
    broker.Subscribe(Owner.Get(),
        [&](int message)
        {
            if (message == 1)
                broker.Publish(2);
        });
    Record(broker.Subscribe());

    broker.Publish(1);
    broker.Dispose();
    broker.Publish(3);

    EXPECT_THAT(Seen, ElementsAre(1, 2));
    auto hasEnded = false;
    // Subscribing to a disposed broker reports the end straight away.
    broker.Subscribe().Subscribe(Owner.Get(), [](int) {}, [&] { hasEnded = true; });
    EXPECT_TRUE(hasEnded);
}

}
