/*
 * Builds a row of items from pairs of key and content and keeps their state in step with a shared
 * controller. Set-up gives each item the controller's present answer and subscribes to its signal
 * last; from then on the signal drives changes. A click goes only as far as the OnClick callback,
 * and the row itself never calls the controller's SetSelected.
 */
#pragma once

#include "engine/layout/Instantiate.h"
#include "ui/controls/SelectableItemView.h"
#include "ui/controls/ToggleGroupController.h"

#include <vector>

namespace Corvelle::UI
{

// Declared ahead because the parameter names the item in its callback, while the item reads the
// parameter.
template<class TKey>
class ToggleGroupItemView;

template<class TKey>
struct ToggleGroupItemViewParameter
{
    TKey Key{};
    Callback<ToggleGroupItemView<TKey>&> OnClick;
    Ref<UIBase> Content;
};

template<class TKey>
class ToggleGroupItemView : public SelectableItemView
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIBase::OnSetup(parameter);
        // The callback looks its settings up at the click, so it needs only the item itself.
        Adopt(Settings().Content, [this] { Settings().OnClick(*this); });
    }

    TKey const& Key() const { return Settings().Key; }

private:
    auto const& Settings() const { return ParameterAs<ToggleGroupItemViewParameter<TKey>>(); }
};

template<class TKey>
struct ToggleGroupViewParameter
{
    using Contents = std::vector<std::pair<TKey, Ref<UIBase>>>;

    std::shared_ptr<IToggleGroupController<TKey>> Controller;
    std::function<Contents(UIService&)> ContentsBuilder;
    Callback<ToggleGroupItemView<TKey>&> OnClick;
};

// A short row of items that mirrors the selection of a controller.
template<class TKey>
class ToggleGroupView : public UIBase
{
public:
    using ItemView = ToggleGroupItemView<TKey>;

    // Throws InvalidOperation without a controller, and when two contents have one key.
    void OnSetup(UIParameter const& parameter) override
    {
        UIBase::OnSetup(parameter);
        auto const& settings = ParameterAs<ToggleGroupViewParameter<TKey>>();
        if (!settings.Controller)
            throw InvalidOperation("a toggle group needs a controller");

        for (auto const& [key, content] : settings.ContentsBuilder(Service()))
        {
            // Looks through the items made so far, so the second of two equal keys throws before
            // an item is made for it.
            if (ItemWith(key))
                throw InvalidOperation("two items of a toggle group have the same key");
            auto const item = Instantiate<ItemView>(m_toggleGroupItemPrefab, m_toggleGroupItemsContainer.Get());
            item->OnSetup(ToggleGroupItemViewParameter<TKey>{key, settings.OnClick, content});
            // The opening state passes false where a later change, in the handler below, passes
            // true.
            item->SetSelected(settings.Controller->IsSelected(key), false);
            m_items.push_back(item);
        }
        settings.Controller->OnValueChanged.Connect(this,
            [this](TKey const& key, bool isOn)
            {
                // A selected value may have no item: with keys 1 and 2, a change from 1 to 5
                // switches item 1 off and finds nothing for 5.
                if (auto const item = ItemWith(key))
                    item->SetSelected(isOn, true);
            });
    }

    std::vector<Ref<ItemView>> const& Items() const { return m_items; }
    // Needs a finished OnSetup, which has refused a null controller; the pointer is not tested
    // again here.
    IToggleGroupController<TKey>& Controller() const { return *ParameterAs<ToggleGroupViewParameter<TKey>>().Controller; }

private:
    Ref<ItemView> ItemWith(TKey const& key) const
    {
        // A reference that tests false is passed over before its key is read.
        auto const found = std::ranges::find_if(m_items, [&](auto const& item) { return item && item->Key() == key; });
        return found == m_items.end() ? nullptr : *found;
    }

    std::string m_toggleGroupItemPrefab;
    Ref<SceneObject> m_toggleGroupItemsContainer;

    std::vector<Ref<ItemView>> m_items;

    TRELLIS_DESCRIBE(ToggleGroupView, m_toggleGroupItemPrefab, m_toggleGroupItemsContainer)
};

using DefaultToggleGroupView = ToggleGroupView<int>;
using DefaultToggleGroupViewParameter = ToggleGroupViewParameter<int>;
using DefaultToggleGroupItemView = ToggleGroupItemView<int>;
using DefaultToggleGroupItemViewParameter = ToggleGroupItemViewParameter<int>;

}
