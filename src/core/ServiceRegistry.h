#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"

#include <string>
#include <string_view>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace Corvelle
{

// Binds a type and a tag to one implementation. A look-up finds the first live entry that was registered as the type asked for or as a
// class derived from it.
class ServiceRegistry
{
public:
    ServiceRegistry() = default;
    ServiceRegistry(ServiceRegistry const&) = delete;
    ServiceRegistry& operator=(ServiceRegistry const&) = delete;
    ~ServiceRegistry() { Clear(); }

    // The entry keeps the owner, if there is one. A duplicate of a live entry is logged and dropped.
    template<class T>
    void Register(Ref<T> service, Ref<Object> life, Owned<Object> owner, std::string_view tag)
    {
        auto const raise = [](void* pointer) { throw static_cast<T*>(pointer); };
        Add({typeid(T), std::string(tag), service.Get(), std::move(life), std::move(owner), raise});
    }

    template<class T>
    Ref<T> Get(std::string_view tag = {})
    {
        auto const match = Find(typeid(T), &CastTo<T>, tag);
        return match.Entry ? Ref<T>(static_cast<T*>(match.Pointer), *match.Entry->Life) : nullptr;
    }

    template<class T>
    void Unregister(std::string_view tag = {})
    {
        Remove(Find(typeid(T), &CastTo<T>, tag).Entry);
    }

    // The newest entry goes first, so that each service can still reach those it was built from.
    void Clear();

private:
    struct Service
    {
        std::type_index Type;
        std::string Tag;
        void* Implementation = nullptr;
        Ref<Object> Life;
        Owned<Object> Owner;
        void (*Raise)(void*) = nullptr;
        int64_t Serial = 0;
        std::unordered_map<std::type_index, void*> Casts{};
    };

    struct Match
    {
        Service* Entry = nullptr;
        void* Pointer = nullptr;
    };

    using Cast = void* (*)(Service const&);

    // A handler is the only place where C++ converts between two types that no one function knows both of. The answer is remembered.
    template<class T>
    static void* CastTo(Service const& service)
    {
        try
        {
            service.Raise(service.Implementation);
        }
        catch (T* base)
        {
            return base;
        }
        catch (...)
        {
            return nullptr;
        }
        return nullptr;
    }

    void Add(Service);
    Match Find(std::type_index, Cast, std::string_view tag);
    void Remove(Service*);

    std::vector<Service> m_serviceList;
    int64_t m_lastSerial = 0;
};

}
