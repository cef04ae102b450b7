#include "foundation/tables/LocalizationMgr.h"

#include "engine/platform/Platform.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/Resources.h"
#include "engine/text/Utf16.h"

namespace Plumvine
{

LocalizationMgr::LocalizationMgr(Ref<AssetManagement::IAssetMgr> assetMgr)
    : TableMgrBase(std::move(assetMgr))
    , m_currentCulture(Platform::Get().SystemLanguage())
{
}

void LocalizationMgr::SetLanguage(eSupportedLanguages language)
{
    m_currentLanguage = language;
    m_currentCulture = SupportedLanguages::ToCultureCode(language);
    Preferences::SetString(PREFS_KEY_LANGUAGE, SupportedLanguages::ToCode(language));
    Preferences::Save();
}

LocalizedString LocalizationMgr::GetString(std::string_view key, std::string_view version, eSupportedLanguages language) const
{
    return m_localizationTable.GetString(key, version, language);
}

void LocalizationMgr::PreLoad(bool append)
{
    LoadLanguage();
    PreLoadFromAsset(append);
}

void LocalizationMgr::PreLoadFromAsset(bool append)
{
    if (!append)
        m_localizationTable.Clear(CurrentVersion);
    for (auto const& path : Resources::List(PRELOAD_LOCALIZATION_PATH, ".json"))
        Load(m_localizationTable, path, Resources::ReadText(path), append);
}

void LocalizationMgr::LoadLanguage()
{
    auto const code = Preferences::GetString(PREFS_KEY_LANGUAGE);
    SetLanguage(IsEmptyOrWhiteSpace(code) ? SupportedLanguages::FromSystem() : SupportedLanguages::FromCode(code));
}

Task<> LocalizationMgr::LoadTableAsync(std::string)
{
    throw InvalidOperation("loading the localisation as content is not implemented: it is only preloaded");
    co_return;
}

}
