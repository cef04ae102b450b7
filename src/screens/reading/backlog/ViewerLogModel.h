#pragma once

#include <cstdint>
#include <string>

namespace Plumvine::Screens
{

// One line in the back log. Name and message are rich text.
struct ViewerLogModel
{
    int64_t OrderId = -1;
    std::string Name;
    std::string Message;

    static ViewerLogModel Empty() { return {}; }

    bool operator==(ViewerLogModel const&) const = default;
};

}
