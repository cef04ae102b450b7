#pragma once

#include <array>
#include <string_view>

// Where the preferences keep what a user searched, and picked last in the script editor. ALL is not for the next user to see.
namespace Plumvine::Const::RecentUseKeys
{

inline constexpr std::string_view SEARCHES = "SavedSearchKeywords";
inline constexpr std::string_view BACKGROUND = "SavedUsedBackgroundIds";
inline constexpr std::string_view BG_EFFECT = "SavedUsedBGEffectIds";
inline constexpr std::string_view BGM = "SavedLatestUseBGMIds";
inline constexpr std::string_view DIALOG_TEXT_PRINTER = "SavedUsedDialogTextPrinterIds";
inline constexpr std::string_view NARRATION_TEXT_PRINTER = "SavedUsedNarrationTextPrinterIds";
inline constexpr std::string_view PREFS_KEY_MOTION = "SavedLatestMotionIds";
inline constexpr std::string_view PREFS_KEY_FACIAL = "SavedLatestFacialIds";
inline constexpr std::string_view SPEAKERS = "SavedLatestUseCharIds"; // An episode's id follows it.

inline constexpr std::array ALL{
    SEARCHES, BACKGROUND, BG_EFFECT, BGM, DIALOG_TEXT_PRINTER, NARRATION_TEXT_PRINTER, PREFS_KEY_MOTION, PREFS_KEY_FACIAL, SPEAKERS};

}
