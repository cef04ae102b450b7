#pragma once

#include "engine/base/Color.h"
#include "ui/controls/TextBuilder.h"

#include <concepts>

namespace Corvelle::UI
{

// A text of a dialog, worked out when its view is filled: a localisation key, with or without arguments, or a function.
class DialogText
{
public:
    DialogText() = default;

    template<std::convertible_to<LocalKey> Key>
    DialogText(Key const& key)
        : m_builder(CreateTextBuilder(key))
    {
    }

    template<std::invocable<UIService&> Builder>
    DialogText(Builder builder)
        : m_builder(std::move(builder))
    {
    }

    // A text that shows as it stands.
    static DialogText Plain(std::string text)
    {
        return [text = std::move(text)](UIService&) { return text; };
    }

    std::string Build(UIService& service) const { return BuildText(m_builder, service); }

private:
    TextBuilder m_builder;
};

// A colour, or one written as "#RRGGBB". A text that is no colour gives white.
struct DialogColor
{
    DialogColor(Color value = Color::White())
        : Value(value)
    {
    }

    template<std::convertible_to<std::string_view> Html>
    DialogColor(Html const& html)
        : Value(Color::Parse(html).value_or(Color::White()))
    {
    }

    Color Value;
};

}
