#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Color.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

#include <optional>
#include <string_view>

namespace Plumvine::Episode
{

// The plate with the speaker's name. Its background is the image of its own object.
class NameObject final : public Component
{
public:
    // An empty name hides the plate. A colour that is not given stays as it is.
    void Set(std::string_view text, std::optional<Color> colour, std::optional<Color> backgroundColour);

private:
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(NameObject, m_text)
};

}
