#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Signal.h"

#include <vector>

namespace Corvelle::UI
{

// Owns which tab is selected and which tabs are active; the bar and the contents follow its events.
class ITabController
{
public:
    using TabEvent = Signal<int>;

    static constexpr int noTab = -1;

    virtual ~ITabController() = default;

    virtual int TabCount() const = 0;
    virtual int ActiveTabCount() const = 0;
    virtual int TabIndex() const = 0;
    virtual void SetTabIndex(int) = 0;
    virtual int PreviousTabIndex() const = 0;
    virtual void SetTabActive(int tabIndex, bool isActive) = 0;
    virtual bool IsTabActive(int tabIndex) const = 0;

    TabEvent OnTabIndexChanged;
    TabEvent OnTabActivated;
    TabEvent OnTabInactivated;
};

// The selected tab is an active one, or none.
class DefaultTabController final : public ITabController
{
public:
    DefaultTabController(int tabCount, int initialTabIndex);

    int TabCount() const override { return static_cast<int>(m_tabActivities.size()); }
    int ActiveTabCount() const override;
    int TabIndex() const override { return m_tabIndex; }
    void SetTabIndex(int) override;
    int PreviousTabIndex() const override { return m_previousTabIndex; }
    void SetTabActive(int tabIndex, bool isActive) override;
    bool IsTabActive(int tabIndex) const override { return HasTab(tabIndex) && m_tabActivities[tabIndex]; }

private:
    bool HasTab(int tabIndex) const { return tabIndex >= 0 && tabIndex < TabCount(); }

    std::vector<bool> m_tabActivities;
    int m_tabIndex;
    int m_previousTabIndex = noTab;
};

}
