#pragma once

#include "engine/base/Bytes.h"

#include <string>

namespace Trellis
{

// Any asset as the bytes of its file.
struct TextAsset
{
    std::string Name; // The last part of its key.
    Bytes Content;

    std::string_view Text() const { return AsText(Content); }
};

}
