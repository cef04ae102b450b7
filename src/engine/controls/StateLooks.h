#pragma once

#include "engine/base/Describe.h"
#include "engine/controls/ControlState.h"
#include "engine/objects/Component.h"

#include <string>
#include <vector>

namespace Trellis
{

struct XmlAttribute;

// Holds the attributes that an element has for states, and applies them as the states change. Layouts add it where it is needed.
class StateLooks final : public Component
{
public:
    // True for "on.colour".
    static bool IsLook(std::string_view attributeName);

    // Takes all attributes of an element, the overruling ones last. Throws for a look that cannot be applied or undone.
    void Load(std::span<XmlAttribute const* const>);

    void Show(ControlState, bool holds);

private:
    struct Look
    {
        unsigned States = 0;
        std::string Attribute;
        std::string Value;

        TRELLIS_DESCRIBE(Look, States, Attribute, Value)
    };

    static Look Parse(XmlAttribute const&);
    Look const* Winner(std::string_view attribute, unsigned states) const;
    void Apply(Look const&) const;

    std::vector<Look> m_looks;
    unsigned m_states = 0;

    TRELLIS_DESCRIBE(StateLooks, m_looks, m_states)
};

}
