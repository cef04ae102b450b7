#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Plumvine::Const::Workshop
{

namespace Novel
{

// The mobile forms also allow the dots and marks that phone keyboards insert while a syllable is being composed.
inline constexpr std::string_view NOT_ALLOWED_HASHTAG_LIST_PATTERN = "[^a-zA-Z0-9ㄱ-ㅎㅏ-ㅣ가-힣_]";
inline constexpr std::string_view NOT_ALLOWED_HASHTAG_PATTERN_MOBILE
    = R"([^a-zA-Z0-9ㄱ-ㅎㅏ-ㅣ가-힣_\u00b7\u0387\u05bc\u119e\u16eb\u2002\u2024\u2027\u2219\u22c5\u30fb\u318d\uff65\u2025\uFE55\u119d\u11A2])";
inline constexpr std::string_view ONE_OFF_ALLOWED_HASHTAG_PATTERN_MOBILE = "[ㆍᆢ]";

inline constexpr int HASHTAG_CHARACTER_LIMIT_COUNT = 8;
inline constexpr int TAG_MAX_COUNT = 10;
inline constexpr int MAX_TITLE_CHARACTER_COUNT = 20;
inline constexpr int MAX_SYNOPSIS_CHARACTER_COUNT = 400;

}

namespace Editor
{

inline constexpr int MAX_TITLE_CHARACTER_COUNT = 20;
inline constexpr int MAX_SCRIPT_COUNT = 999;
inline constexpr int OMIT_CHARACTER_NAME_COUNT = 3;
inline constexpr float BASE_ITEM_HEIGHT = 132;
inline constexpr int MAX_MESSAGE_CHARACTER_COUNT = 78;
inline constexpr int SINGLE_LINE_CHARACTER_COUNT = 26;
inline constexpr int MAX_TEXT_LINE = 3;
inline constexpr int HANGUL_CHARACTER_BYTE = 3;
inline constexpr int MAX_UPLOADABLE_ILLUSTRATION_COUNT = 5;

// The name of the local record that holds an episode's draft.
inline std::string LocalScriptFileName(std::string_view userId, int64_t episodeId)
{
    return std::string(userId) + "-script-" + std::to_string(episodeId);
}

inline std::string LocalTitleFileName(std::string_view userId, int64_t episodeId)
{
    return std::string(userId) + "-title-" + std::to_string(episodeId);
}

}

}
