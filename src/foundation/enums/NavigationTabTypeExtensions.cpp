#include "foundation/enums/NavigationTabTypeExtensions.h"

namespace Plumvine
{

std::string GetIcon(NavigationTabType type, bool isActive)
{
    std::string const state = isActive ? "Active" : "Disable";
    switch (type)
    {
    case NavigationTabType::HOME: return "icHudHome68_" + state;
    case NavigationTabType::PREMIUM: return "icHudPremium68_" + state;
    case NavigationTabType::LIBRARY: return "icHudLibrary68_" + state;
    case NavigationTabType::WORKSHOP: return "icHudWork68_" + state;
    case NavigationTabType::CUSTOMIZING: return "icHudCustom68_" + state;
    case NavigationTabType::USER: return "icHudUser68_" + state;
    }
    return {};
}

std::string GetLocalKey(NavigationTabType type)
{
    return "COMMON_TEXT_NAVIGATION_" + ToString(type);
}

}
