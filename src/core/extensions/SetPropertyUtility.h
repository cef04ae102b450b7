#pragma once

#include "core/Optional.h"

#include <type_traits>
#include <utility>

namespace Corvelle
{

namespace SetPropertyUtility
{

// Stores the value when it differs, and says whether it did. It serves colours and references as well.
template<class T>
bool SetEquatableStruct(T& field, std::type_identity_t<T> value)
{
    if (field == value)
        return false;
    field = std::move(value);
    return true;
}

// Nothing leaves the field as it is.
template<class T>
bool SetEquatableStruct(T& field, Optional<T> value)
{
    return value && SetEquatableStruct(field, std::move(*value));
}

}

}
