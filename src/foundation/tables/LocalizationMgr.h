#pragma once

#include "foundation/tables/LocalizationTable.h"
#include "foundation/tables/TableMgrBase.h"

namespace Plumvine
{

class LocalizationMgr : public TableMgrBase
{
public:
    static constexpr std::string_view PREFS_KEY_LANGUAGE = "SavedLanguage";
    static constexpr std::string_view PRELOAD_LOCALIZATION_PATH = "Localization";

    explicit LocalizationMgr(Ref<AssetManagement::IAssetMgr>);

    eSupportedLanguages CurrentLanguage() const { return m_currentLanguage; }
    std::string const& CurrentCulture() const { return m_currentCulture; }

    // Also stores the choice for later runs.
    void SetLanguage(eSupportedLanguages);

    LocalizedString operator[](std::string_view key) const { return GetString(key, CurrentVersion, m_currentLanguage); }
    LocalizedString GetString(std::string_view key, std::string_view version, eSupportedLanguages) const;
    LocalizationTable const& Table() const { return m_localizationTable; }

    // Without append each export replaces the one before it, so the app always appends.
    void PreLoad(bool append);
    void PreLoadFromAsset(bool append);

    // The stored language; on the first run the system's.
    void LoadLanguage();

    // Fails: the texts are built in.
    Task<> LoadTableAsync(std::string loadingMsg = {}) override;

private:
    LocalizationTable m_localizationTable;
    eSupportedLanguages m_currentLanguage = LocalizationTable::DEFAULT_LANGUAGE;
    std::string m_currentCulture;
};

}
