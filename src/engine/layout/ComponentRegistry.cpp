/*
 * Collects the component classes that static objects register and answers lookups by element name
 * or by a component's dynamic type. Register fills three tables, while Lineage fills the fourth on
 * demand. The tables hold pointers to the registering objects and views of their names, so both
 * have to live as long as lookups go on.
 */
#include "engine/layout/ComponentRegistry.h"

#include <fmt/format.h>

#include <typeindex>
#include <unordered_map>

namespace Trellis
{

namespace
{

// Filled before main, so it is no singleton that a shutdown would empty.
struct Registry
{
    std::vector<ComponentClass const*> All;
    std::unordered_multimap<std::string_view, ComponentClass const*> ByName;
    std::unordered_map<std::type_index, ComponentClass const*> ByType;
    std::unordered_map<std::type_info const*, std::vector<ComponentClass const*>> Lineages;
};

Registry& TheRegistry()
{
    // A local static is built on first use, so classes can register in whatever order their source
    // files are initialised.
    static Registry registry;
    return registry;
}

}

ComponentClass const* ComponentClass::Named(std::string_view nameOrAlias)
{
    auto const [first, last] = TheRegistry().ByName.equal_range(nameOrAlias);
    // A clash shows up when the name is looked up, since Register accepts duplicates.
    if (first != last && std::next(first) != last)
        throw InvalidOperation(fmt::format("two component classes are called {}", nameOrAlias));
    return first == last ? nullptr : first->second;
}

ComponentClass const* ComponentClass::Of(Component const& component)
{
    auto const& byType = TheRegistry().ByType;
    auto const found = byType.find(typeid(component));
    return found == byType.end() ? nullptr : found->second;
}

std::span<ComponentClass const* const> ComponentClass::Lineage(Component& component)
{
    auto& registry = TheRegistry();
    // The result is kept under the dynamic type; a class registered after the first call would be
    // missing from it.
    auto const [entry, isNew] = registry.Lineages.try_emplace(&typeid(component));
    if (isNew)
    {
        std::ranges::copy_if(registry.All, std::back_inserter(entry->second), [&](auto const* type) { return type->m_cast(component); });
        std::ranges::partition(entry->second, [own = Of(component)](auto const* type) { return type == own; });
    }
    return entry->second;
}

std::shared_ptr<Component> ComponentClass::Create() const
{
    // Null for a class without a default constructor, such as an abstract base.
    if (!m_create)
        throw InvalidOperation(fmt::format("{} cannot be made by name", m_name));
    return m_create();
}

void ComponentClass::Register() const
{
    auto& registry = TheRegistry();
    registry.All.push_back(this);
    registry.ByType.emplace(m_type, this);
    registry.ByName.emplace(m_name, this);
    if (!m_options.Alias.empty())
        registry.ByName.emplace(m_options.Alias, this);
}

}
