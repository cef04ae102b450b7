#pragma once

#include "core/Namespaces.h"
#include "engine/drawing/RawImage.h"

#include <string>

namespace Plumvine::Workshop
{

// The picture of a part, which it loads and holds for as long as it shows it.
class PartThumbnail final : public RawImage
{
public:
    // The picture that is shown already stays, without a blink.
    void SetThumbnail(std::string const& resourceId);

private:
    std::string m_resourceId;
};

}
