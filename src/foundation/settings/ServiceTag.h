/*
 * Names the tags once, so that the code that registers a value and the code that asks for it share
 * one spelling. The groups are namespaces only: the group's name is no part of the text, so a new
 * tag must differ from those of the other groups too if they are registered for the same type.
 */
#pragma once

#include <string_view>

// The tags under which values and providers are registered with App.
namespace Plumvine::Const::ServiceTag
{

namespace Constants
{
inline constexpr std::string_view APP_VERSION = "app-version";
inline constexpr std::string_view CATALOG_VERSION = "catalog-version";
inline constexpr std::string_view BUILD_NUMBER = "build-number";
inline constexpr std::string_view BUILD_CONFIGURATION = "build-configuration";
}

namespace ImageProvider
{
inline constexpr std::string_view CHARACTER_PORTRAIT = "character-portrait";
inline constexpr std::string_view NOVEL_COVER = "novel-cover";
inline constexpr std::string_view NOVEL_COVER_TEMPLATE = "novel-cover-template";
inline constexpr std::string_view NOVEL_COVER_FILE = "novel-cover-file";
inline constexpr std::string_view EPISODE_ILLUSTRATION = "episode-illustration";
inline constexpr std::string_view EPISODE_ILLUSTRATION_TEMPLATE = "episode-illustration-template";
inline constexpr std::string_view EPISODE_ILLUSTRATION_FILE = "episode-illustration-file";
inline constexpr std::string_view EVENT_BANNER = "event-banner";
// The capital P breaks the pattern of the other tags, so use the constant and not text typed from
// memory.
inline constexpr std::string_view EPISODE_TEXT_PRINTER = "episode-textPrinter";
inline constexpr std::string_view EPISODE_TITLE = "episode-title";
}

namespace AssetResourceProvider
{
inline constexpr std::string_view EPISODE_BACKGROUND_EFFECT = "episode-background-effect";
}

}
