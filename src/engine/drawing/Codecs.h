#pragma once

#include "engine/base/Bytes.h"

#include <SDL_rwops.h>
#include <SDL_surface.h>

#include <memory>
#include <string_view>

// The way to SDL's picture codecs, from any thread.
namespace Trellis::Codecs
{

struct Release
{
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
    void operator()(SDL_RWops* source) const { SDL_RWclose(source); }
};

using Surface = std::unique_ptr<SDL_Surface, Release>;
using Source = std::unique_ptr<SDL_RWops, Release>;

void StartCodecs();
Source Open(ByteSpan);

// RGBA, not premultiplied. The codec keeps the drawing's own proportions, and may round a side up by one pixel.
Surface RasteriseSvg(std::string_view svg, int width, int height);

// The codecs give the four bytes of a pixel with straight alpha.
inline void Premultiply(uint8_t* pixel)
{
    auto const alpha = pixel[3];
    for (int channel = 0; alpha != 255 && channel < 3; ++channel)
        pixel[channel] = static_cast<uint8_t>((pixel[channel] * alpha + 127) / 255);
}

}
