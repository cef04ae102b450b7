#pragma once

#include "engine/controls/Button.h"
#include "engine/layout/Instantiate.h"
#include "ui/controls/lists/SimpleListView.h"

namespace Corvelle::UI
{

// Shows the item of a toggle row.
template<class TItem>
class ToggleListItemContentView : public UIBase
{
public:
    virtual TItem const& Item() const = 0;
    virtual void SetItem(TItem) = 0;
};

template<class TContentView>
struct ToggleListItemViewParameter
{
    Callback<int> OnClick;
    Ref<TContentView> Content;
};

// A button around a content view. A class for a layout is an alias of it, or names it in TRELLIS_DESCRIBE_DERIVED.
template<class TKey, class TContentItem, class TContentView>
class ToggleListItemView : public SimpleListItemView<TContentItem>
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIBase::OnSetup(parameter);
        auto const& settings = parameter.As<ToggleListItemViewParameter<TContentView>>();
        m_content = settings.Content;
        m_content->Node().SetParent(m_contentContainer.Get());
        m_button->OnClick(this, [this, onClick = settings.OnClick] { onClick(this->Index()); });
    }

    TContentItem const& Item() const override { return m_content->Item(); }
    void SetItem(TContentItem item) override { m_content->SetItem(std::move(item)); }

    TKey const& Key() const { return m_key; }
    void SetKey(TKey key) { m_key = std::move(key); }
    TContentView& Content() const { return *m_content; }

    // Shows the state On, which is all that a row needs whose layout has looks for it.
    virtual void SetSelected(bool isOn, bool /*animate*/) { ShowState(this->Node(), ControlState::On, isOn); }

private:
    void UpdateUI() final {}

    Ref<SceneObject> m_contentContainer;
    Ref<Button> m_button;

    TKey m_key{};
    Ref<TContentView> m_content;

    TRELLIS_DESCRIBE(ToggleListItemView, m_contentContainer, m_button)
};

template<class TKey, class TContentItem>
struct ToggleListViewParameter : SimpleListViewParameter
{
    // With keys, a row that is bound again to the item that it shows animates a change of its state.
    std::function<TKey(TContentItem const&)> KeyProvider;
    std::function<bool(List<TContentItem> const& items, int index)> ToggleStateProvider;
    Callback<List<TContentItem> const&, int, bool> OnClick; // With the items, the index and the row's present state.
};

// A list of selectable rows that stores no selection: it asks for the state of each row, and only reports clicks.
template<class TKey, class TContentItem, class TItemView, class TContentView>
class ToggleListView : public SimpleListView<TContentItem, TItemView>
{
protected:
    // A content view that is set up; by default from the layout that its UI_VIEW names, with the list's parameter.
    virtual Ref<TContentView> CreateContentView()
    {
        auto content = Instantiate<TContentView>(viewInfoOf<TContentView>.Path);
        static_cast<UIBase&>(*content).OnSetup(this->Parameter());
        return content;
    }

    virtual void UpdateContentView(TContentView&, List<TContentItem> const& /*items*/, int /*index*/) {}

    void OnCreateView(TItemView& view) override
    {
        view.OnSetup(ToggleListItemViewParameter<TContentView>{{this, [this](int index) { OnClick(index); }}, CreateContentView()});
    }

    void OnUpdateView(TItemView& view, TContentItem const& item) override
    {
        auto animate = false;
        if (auto const& keyOf = Settings().KeyProvider)
        {
            auto key = keyOf(item);
            animate = key == view.Key() && view.State() == SimpleListItemViewState::Appeared;
            view.SetKey(std::move(key));
        }
        view.SetSelected(IsOn(view.Index()), animate);
        UpdateContentView(view.Content(), this->Adapter().Items(), view.Index());
    }

private:
    auto const& Settings() const { return this->template ParameterAs<ToggleListViewParameter<TKey, TContentItem>>(); }

    bool IsOn(int index) const
    {
        auto const& stateOf = Settings().ToggleStateProvider;
        return stateOf && stateOf(this->Adapter().Items(), index);
    }

    void OnClick(int index) const
    {
        // The owner may give the list other items while it still reads these.
        auto const items = this->Adapter().Items();
        Settings().OnClick(items, index, IsOn(index));
    }
};

}
