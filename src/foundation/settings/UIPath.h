/*
 * Maps the screens, popups and one widget of the interface to the resource paths of their layouts.
 * The paths are relative, use forward slashes and carry no file extension. A layout that is moved
 * or renamed needs its line here changed with it, since the compiler cannot check the text.
 */
#pragma once

#include <string_view>

// Layouts among the built-in resources.
namespace Plumvine::Const::UI::Path
{

inline constexpr std::string_view MAIN_SCREEN_PATH = "Screens/Main/MainScreen";
// The category and ranking lists are separate layouts that differ in the suffix alone.
inline constexpr std::string_view NOVEL_LIST_SCREEN_CATEGORY_PATH = "Screens/Main/NovelListScreen_Category";
inline constexpr std::string_view NOVEL_LIST_SCREEN_RANKING_PATH = "Screens/Main/NovelListScreen_Ranking";
inline constexpr std::string_view WORKSHOP_NOVEL_EDITOR_SCREEN_PATH = "Screens/WorkShop/NovelEditorScreen";
inline constexpr std::string_view WORKSHOP_NOVEL_HASHTAG_EDITOR_SCREEN_PATH = "Screens/WorkShop/NovelHashtagScreen";
// The constant says genre where the layout says category; search for both words when changing this
// screen.
inline constexpr std::string_view WORKSHOP_NOVEL_GENRE_SELECT_SCREEN_PATH = "Screens/WorkShop/NovelCategorySelectScreen";
inline constexpr std::string_view WORKSHOP_EPISODE_SCRIPT_EDITOR_SCREEN_PATH = "Screens/WorkShop/WorkShopEpisodeScriptEditorScreen";
// Easily confused with the effect screen below: this path has BGSelect, the other BGEffectSelect.
inline constexpr std::string_view WORKSHOP_EPISODE_BG_SCRIPT_SELECT_SCREEN_PATH = "Screens/WorkShop/EpisodeScriptBGSelectScreen";
inline constexpr std::string_view WORKSHOP_EPISODE_TITLE_SELECT_SCREEN_PATH = "Screens/WorkShop/EpisodeTitleSelectScreen";
inline constexpr std::string_view WORKSHOP_EPISODE_BG_EFFECT_SCRIPT_SELECT_SCREEN_PATH
    = "Screens/WorkShop/EpisodeScriptBGEffectSelectScreen";
inline constexpr std::string_view WORKSHOP_EPISODE_BGM_SELECT_SCREEN_PATH = "Screens/WorkShop/EpisodeScriptBGMSelectScreen";
inline constexpr std::string_view WORKSHOP_PREVIEW_SCREEN_PATH = "Screens/WorkShop/PreviewScreen";
inline constexpr std::string_view WORKSHOP_COVER_IMAGE_SELECT_SCREEN_PATH = "Screens/WorkShop/CoverImageSelectScreen";
inline constexpr std::string_view WORKSHOP_BACKGROUND_SETTINGS_SCREEN_PATH = "Screens/WorkShop/BackgroundSettingsScreen";
inline constexpr std::string_view WORKSHOP_DIALOG_SETTINGS_SCREEN_PATH = "Screens/WorkShop/DialogSettingsScreen";
inline constexpr std::string_view WORKSHOP_CHARACTER_POSITION_SELECT_SCREEN_PATH = "Screens/WorkShop/CharacterPositionSelectScreen";
inline constexpr std::string_view WORKSHOP_CHARACTER_ANIMATION_SELECT_SCREEN_PATH = "Screens/WorkShop/CharacterAnimationSelectScreen";
// From the script editor down, many layouts carry the EpisodeScript prefix while their constants
// do not, so one name cannot be derived from the other.
inline constexpr std::string_view WORKSHOP_TEXT_PRINTER_SELECT_SCREEN_PATH = "Screens/WorkShop/EpisodeScriptTextPrinterSelectScreen";
inline constexpr std::string_view WORKSHOP_ILLUSTRATION_SELECT_SCREEN_PATH = "Screens/WorkShop/EpisodeScriptIllustrationSelectScreen";
// From here to the end of the screens the constants drop the _PATH ending, but they hold the same
// kind of path.
inline constexpr std::string_view USER_APPLICATIONINFO_SCREEN = "Screens/User/ApplicationInfoScreen";
inline constexpr std::string_view CHARACTER_EDIT_SCREEN = "Screens/Customizing/CharacterEditScreen";
inline constexpr std::string_view CHARACTER_MANAGEMENT_SCREEN = "Screens/Customizing/CharacterManagementScreen";
inline constexpr std::string_view NOVEL_COMMENT_SCREEN = "Screens/Comment/CommentScreen";
// Reporting shares the folder of the comment screen.
inline constexpr std::string_view NOVEL_REPORT_SCREEN = "Screens/Comment/ReportScreen";

inline constexpr std::string_view NOTICE_POPUP_PATH = "Popup/NoticePopup";
inline constexpr std::string_view SPINNER_POPUP_PATH = "Popup/SpinnerPopup";
inline constexpr std::string_view RATING_POPUP_PATH = "Popup/RatingPopup";
inline constexpr std::string_view CHARACTER_SELECTION_POPUP_PATH = "Popup/CharacterSelectionPopup";
inline constexpr std::string_view CHARACTER_PART_LIST_POPUP_PATH = "Popup/CharacterPartListPopup";
// This popup sits in a folder of its own, so its name appears twice in the path.
inline constexpr std::string_view NOVEL_ROUND_POPUP_PATH = "Popup/NovelRoundPopup/NovelRoundPopup";
// Lies among the popups, though neither the constant nor the layout has Popup in its name.
inline constexpr std::string_view LOADING_PATH = "Popup/Loading";
inline constexpr std::string_view VIEWER_LOG_POPUP_PATH = "Popup/ViewerLogPopup";
inline constexpr std::string_view CHARACTER_NAME_INPUT_POPUP_PATH = "Popup/CharacterNameInputPopup";

namespace Widget
{
// Starts at UI/, unlike the paths above, which start at Screens/ or Popup/.
inline constexpr std::string_view DOT_INDICATOR = "UI/Screen/Main/EventView/DotIndicator";
}

}
