#include "app/OwnSharedTicketsFloatingButtonVisibleHandler.h"

#include "core/App.h"
#include "models/account/ServerSettingModel.h"
#include "screens/wallet/floating/OwnSharedTicketsFloatingButtonPopupParameter.h"
#include "ui/UIPopup.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

#include <algorithm>

namespace Plumvine
{

namespace
{

constexpr Vec2 OFFSET_1{-53, 177}; // Above a bar at the bottom.
constexpr Vec2 OFFSET_2{-53, 49};

struct Place
{
    std::string_view Scene;
    Vec2 Offset;
};

constexpr std::array BUTTON_VISIBLE_SCENES{
    Place{"MainScreen", OFFSET_1},
    Place{"PremiumScreen", OFFSET_1},
    Place{"NovelListScreen_Category", OFFSET_2},
    Place{"NovelListScreen_Ranking", OFFSET_2},
    Place{"NovelListScreen_Library", OFFSET_1},
    Place{"ContentNovelScreen", OFFSET_1},
    Place{"SearchNovelListScreen", OFFSET_2},
};

Ref<UIPopup> OpenPopup(UIService& service)
{
    service.ShowPopupUI<Screens::OwnSharedTicketsFloatingButtonPopup>();
    for (auto const& popup : service.Popups())
    {
        if (popup.As<IFloatingButtonPopup>())
            return popup;
    }
    return nullptr;
}

}

void OwnSharedTicketsFloatingButtonVisibleHandler::Follow(UIService& service, UIScene const& scene)
{
    if (auto const place = std::ranges::find(BUTTON_VISIBLE_SCENES, scene.ClassName(), &Place::Scene); place != BUTTON_VISIBLE_SCENES.end())
        Show(service, place->Offset);
    else
        Hide();
}

void OwnSharedTicketsFloatingButtonVisibleHandler::Show(UIService& service, Vec2 offset)
{
    auto const setting = App::Get<ServerSettingModel>();
    if (!setting || setting->TicketUseMethod == TicketUseMethod::None || setting->TicketUseMethod == TicketUseMethod::PremiumPass)
        return;
    if (!m_popup)
        m_popup = OpenPopup(service);
    else if (!m_popup->Node().IsActive())
        m_popup->Show();
    if (auto const button = m_popup.As<IFloatingButtonPopup>())
        button->SetOffset(offset);
}

void OwnSharedTicketsFloatingButtonVisibleHandler::Hide()
{
    if (m_popup && m_popup->Node().IsActive())
        m_popup->Hide();
}

}
