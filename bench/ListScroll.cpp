/*
 * Measures frames of a recycling list whose rows differ in height, for lists of three lengths.
 * ShowList builds the list and starts it in the middle; ListScroll then runs one frame function,
 * first as warm-up and then under measurement. Besides the time it reports allocations and newly
 * bound rows per frame.
 */
#include "bench/AllocationCounter.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/ScreenRecorder.h"
#include "engine/layout/Instantiate.h"
#include "engine/lists/RecyclingList.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"

#include <benchmark/benchmark.h>

#include <array>

namespace Trellis::Bench
{
namespace
{

constexpr float frameSeconds = 1.0f / 60;
constexpr double pixelsPerFrame = 60;

// Texts from one short line to several, so that rows have to be measured one by one.
constexpr std::array<std::string_view, 4> comments{
    "다음 화가 너무 기다려져요.",
    "서윤이가 책방 문을 여는 장면에서 저도 모르게 숨을 참았어요. 비 오는 날마다 다시 읽게 될 것 같아요.",
    "작가님, 오늘도 잘 읽었습니다. 도현이가 왜 그런 말을 했는지 이제야 알겠네요. 처음부터 다시 읽어 보니 복선이 정말 많았어요. "
    "주말에 한 번 더 정주행하려고 합니다.",
    "배경 음악이 장면과 정말 잘 어울려요. 이어폰을 끼고 읽는 걸 추천합니다.",
};

Ref<RecyclingList> ShowList(int rows)
{
    DefineLayout("Bench/Row", R"(
        <Column padding="32 64" spacing="16">
          <Text literal="달빛독자" fontSize="30" lineHeight="44" bold=""/>
          <Text fontSize="36" lineHeight="56"/>
          <Image height="2" colour="#2F2F37"/>
        </Column>)");
    DefineLayout("Bench/List", R"(<Canvas><List row="Bench/Row" fill=""/></Canvas>)");
    auto const list = Instantiate("Bench/List")->FindDown<RecyclingList>();
    // Mixes the texts in a fixed order that repeats every 11 rows. Row 1 gives 7 % 11 % 4 = 3, row
    // 3 gives 21 % 11 % 4 = 2, row 6 gives 42 % 11 % 4 = 1. Children()[1] is the second text of
    // the row layout, so the two must change together.
    list->RowBound.Connect(list.Get(),
        [](ViewsHolder& row) { row.Root().Children()[1]->Find<Text>()->SetText(comments[row.ItemIndex() * 7 % 11 % comments.size()]); });
    Scene::LayOutNow();
    list->ResetItems(rows);
    list->SetNormalizedPosition(0.5);
    return list;
}

// One frame of a list that runs from end to end and back: moving, binding, measuring, laying out and recording the drawing.
void ListScroll(benchmark::State& state)
{
    auto const list = ShowList(static_cast<int>(state.range(0)));
    int64_t rowsBound = 0;
    // Runs beside the handler that sets the text, and counts from here on only.
    list->RowBound.Connect(list.Get(), [&](ViewsHolder&) { ++rowsBound; });
    ScreenRecorder recorder;
    double direction = -1;
    auto const frame = [&]
    {
        if (list->Position() <= 0 || list->DistanceToEnd() <= 0)
            direction = list->Position() <= 0 ? 1 : -1;
        list->ScrollBy(direction * pixelsPerFrame);
        Frame::Step(frameSeconds);
        benchmark::DoNotOptimize(recorder.Record());
    };
    // 1000 frames of 60 pixels ask for 60,000 pixels of travel, so that what is allocated once is
    // in place before counting starts.
    for (int warmUp = 0; warmUp < 1000; ++warmUp)
        frame();

    // Drops the rows bound during the warm-up.
    rowsBound = 0;
    AllocationCounter const counter;
    for (auto _ : state)
        frame();
    // Taken before the counters are set, because storing them may allocate.
    auto const allocations = counter.Count();
    state.counters["allocations"] = {static_cast<double>(allocations), benchmark::Counter::kAvgIterations};
    state.counters["rows bound"] = {static_cast<double>(rowsBound), benchmark::Counter::kAvgIterations};
    Shutdown();
}

BENCHMARK(ListScroll)->Arg(20)->Arg(1000)->Arg(10000)->Unit(benchmark::kMicrosecond);

}
}
