#pragma once

#include "core/Namespaces.h"
#include "engine/json/Serialize.h"

#include <concepts>

namespace Corvelle
{

// The base of records with an after-load hook: ToObject calls the OnLoaded that the record itself declares, if it has one.
struct ModelBase
{
    void OnLoaded(Json const&) {}

    template<std::derived_from<ModelBase> T>
    static T ToObject(Json const& jsonObject)
    {
        auto record = FromJson<T>(jsonObject);
        record.OnLoaded(jsonObject);
        return record;
    }

    bool operator==(ModelBase const&) const = default;
};

}
