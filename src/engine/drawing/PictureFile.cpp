/*
 * Looks at the raw bytes of PNG and JPEG files without decoding them. It reads the number of
 * pixels that a header states, rebuilds a PNG from its picture chunks, and counts the scan markers
 * of a JPEG.
 */
#include "engine/drawing/PictureFile.h"

#include <string_view>

namespace Trellis
{

namespace
{

using namespace std::string_view_literals;

constexpr auto pngSignature = "\x89PNG\r\n\x1A\n"sv;
constexpr auto pngHeaderStart = "\0\0\0\x0DIHDR"sv;
constexpr auto pngEnd = "\0\0\0\0IEND\xAE\x42\x60\x82"sv;
constexpr size_t chunkFrameSize = 12; // Length, type and checksum.
constexpr auto jpegSignature = "\xFF\xD8"sv;

uint64_t BigEndianAt(ByteSpan bytes, size_t offset, size_t length)
{
    uint64_t number = 0;
    // Bytes past the end count as zero, so callers may read a header that is cut short.
    for (auto index = offset; index < offset + length; ++index)
        number = number << 8 | (index < bytes.size() ? bytes[index] : 0);
    return number;
}

// The size stands in the frame header. Like the decoder, this passes over stray bytes between the segments before it.
std::optional<uint64_t> StatedPixelsOfJpeg(ByteSpan jpeg)
{
    for (size_t offset = 0; offset + 1 < jpeg.size();)
    {
        auto const marker = jpeg[offset + 1];
        // These markers have no length after them, so the search moves on by one byte.
        if (jpeg[offset] != 0xFF || marker <= 0x01 || marker == 0xFF || (marker >= 0xD0 && marker <= 0xD9))
            ++offset;
        else if ((marker & 0xF0) == 0xC0 && marker != 0xC4 && marker != 0xCC)
            return BigEndianAt(jpeg, offset + 5, 2) * BigEndianAt(jpeg, offset + 7, 2);
        else
            offset += 2 + BigEndianAt(jpeg, offset + 2, 2);
    }
    return std::nullopt;
}

}

std::optional<uint64_t> PictureFile::StatedPixels(ByteSpan file)
{
    auto const text = AsText(file);
    // After the 8 bytes of the signature come the length and type of the first chunk, which puts
    // the width at 16 and the height at 20.
    if (text.starts_with(pngSignature) && text.substr(pngSignature.size()).starts_with(pngHeaderStart))
        return BigEndianAt(file, 16, 4) * BigEndianAt(file, 20, 4);
    return text.starts_with(jpegSignature) ? StatedPixelsOfJpeg(file) : std::nullopt;
}

Bytes PictureFile::BarePng(ByteSpan png)
{
    auto bare = ToBytes(pngSignature);
    auto const append = [&](ByteSpan bytes) { bare.insert(bare.end(), bytes.begin(), bytes.end()); };
    for (auto rest = png.subspan(std::min(png.size(), pngSignature.size())); rest.size() >= chunkFrameSize;)
    {
        // The sum has 64 bits, so even the largest stated length cannot wrap round and pass the
        // test below.
        auto const size = chunkFrameSize + BigEndianAt(rest, 0, 4);
        auto const type = AsText(rest.subspan(4, 4));
        if (size > rest.size() || type == "IEND")
            break;
        if (type == "IHDR" || type == "PLTE" || type == "tRNS" || type == "IDAT")
            append(rest.first(size));
        rest = rest.subspan(size);
    }
    // The end is added however the loop stopped, as the file's own is never copied.
    append(AsBytes(pngEnd));
    return bare;
}

// Encoders write about ten. The marker may also turn up by chance in what a camera has attached.
bool PictureFile::HasTooManyScans(ByteSpan jpeg)
{
    constexpr int mostScans = 500;
    constexpr auto scanMarker = "\xFF\xDA"sv;
    auto const text = AsText(jpeg);
    int count = 0;
    // Counting stops at 501, which is enough for the answer.
    for (auto at = text.find(scanMarker); at != text.npos && count <= mostScans; at = text.find(scanMarker, at + 1))
        ++count;
    return count > mostScans;
}

}
