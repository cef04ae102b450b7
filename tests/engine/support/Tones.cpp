/*
 * Builds a stereo 16-bit WAV file in memory, header first and then the same level in each sample,
 * and returns it as the encoded data of a clip.
 */
#include "tests/engine/support/Tones.h"

namespace Trellis::Testing
{

std::shared_ptr<AudioClip> Tone(int16_t level, double seconds)
{
    constexpr uint32_t rate = 44100;
    constexpr uint32_t frameBytes = 4;
    auto const frames = static_cast<uint32_t>(seconds * rate);

    auto clip = std::make_shared<AudioClip>(AudioClip{.Name = "tone"});
    auto const chunk = [&file = clip->Encoded](std::string_view tag, std::initializer_list<uint32_t> words)
    {
        file.insert(file.end(), tag.begin(), tag.end());
        for (auto const word : words)
        {
            // WAV numbers are little-endian, so the lowest byte goes first.
            for (int shift = 0; shift < 32; shift += 8)
                file.push_back(static_cast<uint8_t>(word >> shift));
        }
    };
    auto const pair = [](uint16_t low, uint16_t high) { return uint32_t{low} | uint32_t{high} << 16; };

    // 36 counts the header bytes after this field. Half a second has 22050 frames, so 88200 data
    // bytes and 88236 here.
    chunk("RIFF", {36 + frames * frameBytes});
    chunk("WAVEfmt ", {16, pair(1, 2), rate, rate * frameBytes, pair(frameBytes, 16)});
    chunk("data", {frames * frameBytes});
    for (uint32_t frame = 0; frame < frames; ++frame)
        chunk("", {pair(level, level)});
    return clip;
}

}
