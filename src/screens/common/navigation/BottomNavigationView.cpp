/*
 * Builds a bar with a tab for each navigation type and opens the matching scene on a tap. OnSetup
 * loads the tabs in the order of EnumValues and marks the one that the parameter names.
 * MoveToScreen compares the tapped type with that same parameter, to tell a change of scene from a
 * tap on the current tab.
 */
#include "screens/common/navigation/BottomNavigationView.h"

#include "app/SceneRefresh.h"
#include "core/App.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "models/account/ServerSettingModel.h"
#include "screens/account/UserScreenParameter.h"
#include "screens/browse/home/MainScreenParameter.h"
#include "screens/browse/lists/NovelListScreenUIParameter.h"
#include "screens/common/LocalTextProvider.h"
#include "screens/common/navigation/BottomNavigationTabWidget.h"
#include "workshop/characters/library/CharacterManagementScreenParameter.h"
#include "workshop/novels/list/WorkshopNovelListScreenParameter.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(BottomNavigationView);

void BottomNavigationView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    // May be null, and the premium tab is then left out.
    auto const serverSetting = App::Get<ServerSettingModel>();
    auto const hasPremiumTab = serverSetting && serverSetting->TicketUseMethod == TicketUseMethod::PremiumPass;
    for (auto const type : EnumValues<NavigationTabType>())
    {
        if (type == NavigationTabType::PREMIUM && !hasPremiumTab)
            continue;
        auto const tab = UIService::Load<BottomNavigationTabWidget>(m_rootRectTransform.Get());
        tab->OnSetup(m_iconAtlas, type, {this, [this](NavigationTabType tapped) { MoveToScreen(tapped); }});
        tab->SetActive(type == ParameterAs<BottomNavigationViewParameter>().TabType);
    }
}

void BottomNavigationView::MoveToScreen(NavigationTabType type)
{
    // A tap on the current tab, such as HOME on the home scene, refreshes the scene instead of
    // opening it again. Without a registered SceneRefresh the switch below shows it anew.
    if (auto const refresh = App::Get<SceneRefresh>(); refresh && type == ParameterAs<BottomNavigationViewParameter>().TabType)
        return refresh->Retry(Service());
    // A new type needs a case here: OnSetup makes a tab for it without further change, and a tap
    // on it would do nothing.
    switch (type)
    {
    case NavigationTabType::HOME: return Service().ShowSceneUI<MainScreen>();
    case NavigationTabType::PREMIUM: return Service().ShowSceneUI<PremiumScreen>();
    case NavigationTabType::LIBRARY: return Service().ShowSceneUI<NovelListScreen_Library>();
    case NavigationTabType::WORKSHOP: return Service().ShowSceneUI<Workshop::WorkshopNovelListScreen>();
    case NavigationTabType::CUSTOMIZING:
        return Service().ShowSceneUI<Workshop::CharacterManagementScreen>(
            {.LocalTextProvider = std::make_shared<CustomizingLocalTextProvider>()});
    case NavigationTabType::USER: return Service().ShowSceneUI<UserScreen>();
    }
}

}
