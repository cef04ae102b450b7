#include "ui/controls/TabController.h"

#include <algorithm>

namespace Corvelle::UI
{

DefaultTabController::DefaultTabController(int tabCount, int initialTabIndex)
    : m_tabActivities(std::max(tabCount, 0), true)
    , m_tabIndex(HasTab(initialTabIndex) ? initialTabIndex : noTab)
{
}

int DefaultTabController::ActiveTabCount() const
{
    return static_cast<int>(std::ranges::count(m_tabActivities, true));
}

void DefaultTabController::SetTabIndex(int index)
{
    index = std::max(index, noTab);
    if (index == m_tabIndex || (index != noTab && !IsTabActive(index)))
        return;
    m_previousTabIndex = std::exchange(m_tabIndex, index);
    OnTabIndexChanged(index);
}

void DefaultTabController::SetTabActive(int tabIndex, bool isActive)
{
    if (!HasTab(tabIndex) || m_tabActivities[tabIndex] == isActive)
        return;
    m_tabActivities[tabIndex] = isActive;
    (isActive ? OnTabActivated : OnTabInactivated)(tabIndex);

    if (isActive && m_tabIndex == noTab)
        SetTabIndex(tabIndex);
    else if (!isActive && m_tabIndex == tabIndex)
        SetTabIndex(noTab);
}

}
