#include "engine/reactive/ReactiveProperty.h"

#include "engine/reactive/Channel.h"
#include "tests/engine/support/Frames.h"

#include <gmock/gmock.h>

namespace Trellis::Testing
{

namespace
{

using testing::ElementsAre;

struct Recorder : Object
{
    std::vector<int> Seen;

    Connection Follow(Stream<int> const& stream)
    {
        return stream.Subscribe(this, [this](int value) { Seen.push_back(value); }, [this] { Seen.push_back(-1); });
    }
};

TEST(ReactiveProperty, GivesTheCurrentValueThenEverySetUntilItIsDisposed)
{
    ReactiveProperty<int> property(1);
    Recorder all, changes, left;
    all.Follow(property.Values());
    changes.Follow(property.WithoutCurrent());
    auto connection = left.Follow(property.Values());

    property.Set(1);
    connection.Disconnect();
    property.Set(2);
    property.Set(3);
    property.Dispose();
    property.Set(4);

    EXPECT_THAT(all.Seen, ElementsAre(1, 1, 2, 3, -1));
    EXPECT_THAT(changes.Seen, ElementsAre(1, 2, 3, -1));
    EXPECT_THAT(left.Seen, ElementsAre(1, 1));
}

TEST(ReactiveProperty, SubscriberMayDestroyThePropertyAndOtherOwners)
{
    auto property = std::make_unique<ReactiveProperty<int>>(0);
    auto retired = Make<Recorder>();
    Recorder first, last;
    property->WithoutCurrent().Subscribe(&first,
        [&](int)
        {
            property.reset();
            retired.Reset();
        });
    retired->Follow(property->Values());
    last.Follow(property->Values());
    property->Set(5);
    EXPECT_THAT(last.Seen, ElementsAre(0, 5));
}

TEST(Stream, CombineLatestWaitsForAllAndEndsWithTheLast)
{
    ReactiveProperty<int> tens(10);
    Subject<int> const ones;
    Recorder sums;
    sums.Follow(CombineLatest(tens.Values(), ones.Values()).Select([](auto const& pair) { return std::apply(std::plus(), pair); }));
    tens.Set(20);
    ones.Emit(1);
    tens.Set(30);
    tens.Dispose();
    ones.Emit(2);
    ones.End();
    EXPECT_THAT(sums.Seen, ElementsAre(21, 31, 32, -1));
}

TEST(Channel, KeepsAValueThatACancelledReadDidNotTake)
{
    Channel<int> const channel;
    CancellationTokenSource const source;
    auto const cancelled = channel.ReadAsync(source.Token());
    source.Cancel();
    channel.TryWrite(1);
    EXPECT_EQ(channel.ReadAsync().Take(), 1);

    auto waiting = channel.ReadAsync();
    channel.TryWrite(2);
    EXPECT_EQ(waiting.Take(), 2);

    channel.TryWrite(3);
    channel.Complete();
    EXPECT_FALSE(channel.TryWrite(4));
    EXPECT_EQ(channel.ReadAsync().Take(), 3);
    EXPECT_EQ(channel.ReadAsync().Take(), std::nullopt);
}

}

}
