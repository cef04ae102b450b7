#pragma once

#include "core/Namespaces.h"
#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "player/TypeName.h"

#include <algorithm>
#include <typeindex>
#include <vector>

namespace Plumvine::Episode
{

// Finds a service by exactly the type that it was registered under. It owns nothing, and a retired service counts as absent.
template<class T>
class ServiceRegistry
{
public:
    // A second live service of one type is refused, with a line in the log.
    template<std::derived_from<T> Service>
    void Register(std::type_identity_t<Ref<Service>> const& service)
    {
        if (Get<Service>())
        {
            Log::Error("{} 타입에 대한 서비스를 중복 등록할 수 없습니다.", SimpleNameOf(typeid(Service)));
            return;
        }
        Unregister<Service>();
        m_serviceList.push_back({typeid(Service), service});
    }

    template<class Service>
    Ref<Service> Get() const
    {
        auto const found = std::ranges::find(m_serviceList, std::type_index(typeid(Service)), &Entry::Type);
        return found == m_serviceList.end() ? nullptr : found->Implementation.template As<Service>();
    }

    template<class Service>
    Ref<Service> Unregister()
    {
        auto const removed = Get<Service>();
        std::erase_if(m_serviceList, [](Entry const& entry) { return entry.Type == typeid(Service); });
        return removed;
    }

    void Clear() { m_serviceList.clear(); }

    // In the order of registration.
    std::vector<Ref<T>> All() const
    {
        std::vector<Ref<T>> all;
        for (auto const& entry : m_serviceList)
            all.push_back(entry.Implementation);
        return all;
    }

private:
    struct Entry
    {
        std::type_index Type;
        Ref<T> Implementation;
    };

    std::vector<Entry> m_serviceList;
};

}
