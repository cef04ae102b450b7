/*
 * Ties the local history to one stored user id, and erases that history or an account's drafts
 * from preferences and files. File errors are caught and logged, so they do not stop a sign-in.
 */
#include "app/services/AccountTraces.h"

#include "app/services/SaveLocalData.h"
#include "core/App.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/PlayerPrefsKey.h"
#include "foundation/settings/RecentUseKeys.h"
#include "foundation/storage/LocalStorageMgr.h"

namespace Plumvine::Services
{

void AccountTraces::KeepHistoryOf(std::string_view userId)
{
    using Const::PlayerPrefsKey::Account::USER_ID;
    if (Preferences::GetString(USER_ID) == userId)
        return;
    ForgetHistory();
    // Has to follow ForgetHistory, which deletes this key as well.
    Preferences::SetString(USER_ID, userId);
    Preferences::Save();
}

void AccountTraces::ForgetHistory()
{
    Preferences::DeleteKey(Const::PlayerPrefsKey::Account::USER_ID);
    for (auto const key : Const::RecentUseKeys::ALL)
        Preferences::DeleteKeysStartingWith(key);
    Preferences::Save();
    auto const localData = App::Get<SaveLocalData>();
    if (!localData)
        return;
    try
    {
        // Emptied before the file is deleted, so the data in memory is gone even if the deletion
        // fails.
        localData->MyGameData() = {};
        localData->DeleteFile();
    }
    catch (FileError const& error)
    {
        Log::Warning("{}", error.what());
    }
}

void AccountTraces::ForgetDrafts(std::string_view userId)
{
    auto const prefix = std::string(userId) + "-";
    try
    {
        for (auto const& file : Files::List(Paths::Data()))
        {
            // For user 12, the file 12-ab.dat gives the key 12-ab. The search for the dot starts
            // after the prefix, so a dot in the id does not cut the key short.
            if (file.starts_with(prefix))
                App::Get<LocalStorage::LocalStorageMgr>()->Remove(file.substr(0, file.find('.', prefix.size())));
        }
    }
    catch (FileError const& error)
    {
        Log::Warning("{}", error.what());
    }
}

}
