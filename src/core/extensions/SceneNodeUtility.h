#pragma once

#include "core/extensions/CollectionExtensions.h"
#include "engine/layout/Instantiate.h"

namespace Corvelle
{

namespace SceneNodeUtility
{

// Keeps so many children with a T in the container, copying the template for new ones, then activates and sets each. The template may
// be one of the children and is left alone. onItemDestroyed takes the place of destroying a surplus item.
template<std::derived_from<Component> T>
std::vector<Ref<T>> SetChildItems(SceneObject& container, int count, T const& itemTemplate,
    std::type_identity_t<std::function<void(int, T&)>> const& setItem,
    std::type_identity_t<std::function<void(T&)>> const& onItemCreated = nullptr,
    std::type_identity_t<std::function<void(T&)>> const& onItemDestroyed = nullptr)
{
    std::vector<Ref<T>> items;
    for (auto const& child : container.Children())
    {
        if (auto item = child->Find<T>(); item && item.Get() != &itemTemplate)
            items.push_back(std::move(item));
    }
    while (GetSafeCount(items) < count)
    {
        auto const item = items.emplace_back(Duplicate(itemTemplate, &container));
        item->Node().SetActive(true);
        if (onItemCreated)
            onItemCreated(*item);
    }
    for (; GetSafeCount(items) > std::max(count, 0); items.pop_back())
    {
        if (onItemDestroyed)
            onItemDestroyed(*items.back());
        else
            items.back()->Node().Destroy();
    }
    for (int index = 0; auto const& item : items)
    {
        item->Node().SetActive(true);
        setItem(index++, *item);
    }
    return items;
}

}

}
