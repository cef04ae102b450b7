#include "foundation/tables/SupportedLanguages.h"

#include "engine/base/Ascii.h"
#include "engine/platform/Platform.h"

#include <algorithm>
#include <array>

namespace Corvelle::SupportedLanguages
{

namespace
{

using enum eSupportedLanguages;

struct Names
{
    eSupportedLanguages Language;
    std::string_view Code;
    std::string_view Culture;
};

constexpr auto languages = std::to_array<Names>({
    {Korean, "ko", "ko-KR"},
    {English, "en", "en-US"},
    {Japanese, "ja", "ja-JP"},
    {ChineseTraditional, "zh_cht", "zh-TW"},
    {ChineseSimplified, "zh_chs", "zh-CN"},
    {Thai, "th", "th-TH"},
    {Spanish, "es", "es-ES"},
    {Vietnamese, "vi", "vi-VN"},
    {Russian, "ru", "ru-RU"},
    {Indonesian, "id", "id-ID"},
    {French, "fr", "fr-FR"},
    {Italian, "it", "it-IT"},
    {Turkish, "tr", "tr-TR"},
    {Portuguese, "pt", "pt-PT"},
    {German, "de", "de-DE"},
});

Names const& NamesOf(eSupportedLanguages language)
{
    auto const found = std::ranges::find(languages, language, &Names::Language);
    return found != languages.end() ? *found : NamesOf(English);
}

// Chinese that names neither a script nor a region is not supported.
eSupportedLanguages ChineseOf(std::string_view scriptOrRegion)
{
    if (scriptOrRegion == "Hant" || scriptOrRegion == "TW" || scriptOrRegion == "HK" || scriptOrRegion == "MO")
        return ChineseTraditional;
    if (scriptOrRegion == "Hans" || scriptOrRegion == "CN" || scriptOrRegion == "SG")
        return ChineseSimplified;
    return English;
}

}

eSupportedLanguages FromCode(std::string_view code)
{
    auto const found = std::ranges::find(languages, code, &Names::Code);
    return found != languages.end() ? found->Language : English;
}

std::string_view ToCode(eSupportedLanguages language)
{
    return NamesOf(language).Code;
}

std::string_view ToCultureCode(eSupportedLanguages language)
{
    return NamesOf(language).Culture;
}

eSupportedLanguages FromSystem()
{
    auto const tag = Platform::Get().SystemLanguage();
    auto const parts = Split(tag, '-');
    return parts.size() > 1 && parts[0] == "zh" ? ChineseOf(parts[1]) : FromCode(parts[0]);
}

}
