/*
 * Answers questions about a recorded picture and its batches, and joins neighbouring batches so
 * that fewer draw calls are needed.
 */
#include "engine/drawing/DrawList.h"

#include <algorithm>

namespace Trellis
{

bool Batch::IsAnimated() const
{
    // The mere text counts, so a longer word with "time" in it also makes the effect animated.
    return PixelEffect && PixelEffect->Source.find("time") != std::string::npos;
}

bool Batch::TakeIn(Batch const& next)
{
    auto const sharesPicture = !Picture || !next.Picture || Picture == next.Picture;
    auto const sharesPaint = PixelEffect == next.PixelEffect && Blend == next.Blend && Stencil == next.Stencil && Clip == next.Clip;
    if (Does != Kind::Shapes || next.Does != Kind::Shapes || !sharesPicture || !sharesPaint)
        return false;
    if (!Picture)
        Picture = next.Picture;
    // FirstIndex stays, so the indices of next must follow this batch's directly.
    IndexCount += next.IndexCount;
    return true;
}

int DrawList::DrawCallCount() const
{
    return static_cast<int>(std::ranges::count_if(Batches, [](Batch const& batch) { return batch.IndexCount > 0; }));
}

bool DrawList::IsAnimated() const
{
    return std::ranges::any_of(Batches, &Batch::IsAnimated);
}

bool DrawList::UsesStencil() const
{
    return std::ranges::any_of(Batches, [](Batch const& batch) { return batch.Stencil != StencilTest{}; });
}

}
