#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

namespace Plumvine
{

TRELLIS_ENUM(NavigationTabType, int, HOME, PREMIUM, LIBRARY, WORKSHOP, CUSTOMIZING, USER);

TRELLIS_ENUM(Icon68Type, int, SHOP, PLAY, INFORMATION, SEARCH, REPORT, OPTION);

TRELLIS_ENUM(Icon32Type, int, NONE, AD, ALERT, PIN, ARROW_RIGHT, ARROW_DOWN, CHECK, CHOICE_LINK, COIN, COLOR, COMMENT, COMMON_TICKET,
    CUSTOM_SAVE, DELAY, DELETE, DISLIKE, PROHIBITION, INFORMATION, LIKE, LOCK, MENU, MINUS, MOVE_VERTICAL, MOVE_HORIZONTAL, TWO_TICKETS,
    NAME, PLUS, PREMIUM, PRO_WRITER, REPLY, REPORT, SEARCH, SETTINGS, STAR, TICKET, TIME, VIEW, FAST_SPEED, WRITE, WRITER, ZOOM_OUT);

// Each name spells its colour.
TRELLIS_ENUM(UIColorType, int, COLOR_FDFDFD, COLOR_0E0F11, COLOR_FE3967, COLOR_25C6D4, COLOR_82828E, COLOR_4E4E56, COLOR_2F2F37,
    COLOR_222227, COLOR_2B2B33, COLOR_B3B3C0, COLOR_656577, COLOR_17171C);

// The main screens, named as their classes are. Start and LoginScreen are the same value.
TRELLIS_ENUM(UISceneType, int, None = -1, Start, LoginScreen = Start, MainScreen, NovelListScreen_Library, WorkshopNovelListScreen,
    CharacterManagementScreen, UserScreen, MAX);

TRELLIS_ENUM(UIForbiddenType, int, None = -1, SENSATIONAL, VIOLENCE, DIFFERENTIATION, ETC, MAX);

// Bit flags.
TRELLIS_ENUM(Direction, int, None = 0, Left = 1, Top = 2, Right = 4, Bottom = 8);

TRELLIS_ENUM(SafeAreaDeviceType, int, Android, IOS);

}
