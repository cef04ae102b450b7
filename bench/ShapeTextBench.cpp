/*
 * Measures the layout of a thousand story lines, either with the shaped texts forgotten before
 * each pass or with those of earlier passes kept.
 */
#include "engine/base/Shutdown.h"
#include "engine/text/ShapedText.h"
#include "engine/text/TextLayout.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

namespace Trellis
{

namespace
{

// Shapes and wraps 1 000 different lines of a story.
void ShapeText(benchmark::State& state, bool isCold)
{
    std::vector<std::string> lines;
    for (int number = 0; number < 1000; ++number)
        lines.push_back(fmt::format("{}번째 여름, 우리는 바닷가 작은 책방에서 다시 만났고 아무도 먼저 말을 꺼내지 않았다.", number));
    {
        // The layout lives in a block of its own, so that it is gone before Shutdown.
        TextLayout layout;
        auto const layOutAll = [&]
        {
            for (auto const& line : lines)
                layout.Generate(line, {.LineHeight = 56, .Extents = {952, 180}});
        };
        // A pass outside the timing, so that the cached case has something to reuse from its first
        // iteration on.
        layOutAll();
        for ([[maybe_unused]] auto const iteration : state)
        {
            if (isCold)
                ShapedText::ForgetAll();
            layOutAll();
        }
    }
    state.SetItemsProcessed(state.iterations() * std::ssize(lines));
    Shutdown();
}

BENCHMARK_CAPTURE(ShapeText, cold, true)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ShapeText, cached, false)->Unit(benchmark::kMillisecond);

}

}
