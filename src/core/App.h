#pragma once

#include "core/ServiceRegistry.h"

#include <memory>
#include <type_traits>

namespace Corvelle
{

// Where screens, presenters and views find the services. Shutdown empties it after the scene is gone.
//
// Register takes the type of the entry as its argument, Register<IAssetMgr>(Make<ContentAssetMgr>()), or else uses the type of what
// it is given. It returns a reference to that.
class App
{
public:
    // Empty when nothing is registered, and from the moment an owned entry is removed: copy a value that may be replaced.
    template<class T>
    static Ref<T> Get(std::string_view tag = {})
    {
        return Registry().Get<T>(tag);
    }

    // An object that the registry owns from now on.
    template<class T = void, class U>
    static Ref<U> Register(Owned<U> service, std::string_view tag = {})
    {
        Ref<U> const reference = service;
        Registry().Register<TypeOr<T, U>>(reference, reference, std::move(service), tag);
        return reference;
    }

    // An object that lives elsewhere, such as a component.
    template<class T = void, class U>
    static Ref<U> Register(Ref<U> service, std::string_view tag = {})
    {
        Registry().Register<TypeOr<T, U>>(service, service.template As<Object>(), nullptr, tag);
        return service;
    }

    // Something shared that is no Object.
    template<class T = void, class U>
        requires(!std::is_const_v<U> && !std::derived_from<U, Object>)
    static Ref<U> Register(std::shared_ptr<U> service, std::string_view tag = {})
    {
        auto holder = service ? Make<Holder>(service) : nullptr;
        auto const reference = holder ? Ref<U>(service.get(), *holder) : nullptr;
        Ref<Object> const life = holder;
        Registry().Register<TypeOr<T, U>>(reference, life, std::move(holder), tag);
        return reference;
    }

    // A plain value, such as a text or a record.
    template<class T = void, class U>
        requires(!std::is_pointer_v<U>)
    static Ref<U> Register(U value, std::string_view tag = {})
    {
        return Register<T>(std::make_shared<U>(std::move(value)), tag);
    }

    template<class T>
    static void Unregister(std::string_view tag = {})
    {
        Registry().Unregister<T>(tag);
    }

private:
    template<class T, class Fallback>
    using TypeOr = std::conditional_t<std::is_void_v<T>, Fallback, T>;

    // Gives a plain value the lifetime that a Ref needs.
    struct Holder : Object
    {
        explicit Holder(std::shared_ptr<void> value)
            : Value(std::move(value))
        {
        }

        std::shared_ptr<void> Value;
    };

    static ServiceRegistry& Registry();
};

}
