/*
 * Parses attributes with state prefixes into looks and applies those that fit the states that
 * hold. Load comes first: it tries the looks out and keeps just the attributes that some state
 * changes. Show then updates a bit mask of states, and Winner decides for each attribute which
 * look counts.
 */
#include "engine/controls/StateLooks.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/layout/XmlElement.h"

#include <fmt/format.h>

namespace Trellis
{

TRELLIS_COMPONENT(StateLooks);

namespace
{

unsigned BitOf(ControlState state)
{
    return 1u << static_cast<unsigned>(state);
}

// Gives nothing for a name without a dot, or with a first part that is not a state.
std::optional<ControlState> LeadingState(std::string_view name)
{
    auto const dot = name.find('.');
    return dot == std::string_view::npos ? std::nullopt : ParseEnumIgnoringCase<ControlState>(name.substr(0, dot));
}

}

bool StateLooks::IsLook(std::string_view attributeName)
{
    return LeadingState(attributeName).has_value();
}

void StateLooks::Load(std::span<XmlAttribute const* const> attributes)
{
    // These defaults let a layout write a state look for either attribute without a plain one. A
    // plain one from the layout comes later in the list and wins the tie in Winner.
    m_looks = {{0, "active", "true"}, {0, "opacity", "1"}};
    for (auto const* const attribute : attributes)
        m_looks.push_back(Parse(*attribute));

    std::vector<std::string> changing;
    for (auto const& look : m_looks)
    {
        if (look.States == 0)
            continue;
        auto const* const plain = Winner(look.Attribute, 0);
        if (!plain)
            throw InvalidOperation(fmt::format("has a {0} for a state, but no plain {0} to go back to", look.Attribute));
        changing.push_back(look.Attribute);

        // Trying each value now makes a bad one an error of the layout. Activating would run hooks before their time.
        if (look.Attribute != "active")
        {
            Apply(look);
            Apply(*plain);
        }
    }
    // Attributes without a state look are dropped, defaults included, so Show does not touch them.
    std::erase_if(m_looks, [&](Look const& look) { return std::ranges::find(changing, look.Attribute) == changing.end(); });
}

void StateLooks::Show(ControlState state, bool holds)
{
    auto const before = std::exchange(m_states, holds ? m_states | BitOf(state) : m_states & ~BitOf(state));
    for (auto const& look : m_looks)
    {
        // Applying a look can run hooks that destroy this component, so that is asked again before
        // each look. A look is applied when it wins now and did not win before.
        if (!IsDestroyed() && Winner(look.Attribute, m_states) == &look && Winner(look.Attribute, before) != &look)
            Apply(look);
    }
}

StateLooks::Look StateLooks::Parse(XmlAttribute const& attribute)
{
    std::string_view name = attribute.Name;
    unsigned states = 0;
    // Two prefixes set two bits, and the look then needs both states at once. Their order makes no
    // difference.
    while (auto const state = LeadingState(name))
    {
        states |= BitOf(*state);
        name.remove_prefix(name.find('.') + 1);
    }
    return {states, std::string(name), attribute.Value};
}

StateLooks::Look const* StateLooks::Winner(std::string_view attribute, unsigned states) const
{
    Look const* winner = nullptr;
    for (auto const& look : m_looks)
    {
        // A look fits when it needs no state that is missing. The larger mask wins: with states 7,
        // mask 4 beats mask 3, though 3 names more states. Among equal masks the later look wins.
        if (look.Attribute == attribute && (look.States & ~states) == 0 && (!winner || look.States >= winner->States))
            winner = &look;
    }
    return winner;
}

void StateLooks::Apply(Look const& look) const
{
    try
    {
        if (look.Attribute == "active")
            Node().SetActive(look.Value != "false");
        else if (!ApplyAttribute(Node(), look.Attribute, look.Value))
            throw InvalidOperation("a state cannot change this attribute");
    }
    catch (std::exception const& error)
    {
        // The new message names the attribute and the value, which the inner error may lack.
        throw InvalidOperation(fmt::format("{}=\"{}\" for a state: {}", look.Attribute, look.Value, error.what()));
    }
}

}
