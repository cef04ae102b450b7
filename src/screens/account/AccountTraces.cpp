/*
 * Clears what a user left in preferences and local files. File errors are logged and go no
 * further, so a caller carries on.
 */
#include "screens/account/AccountTraces.h"

#include "app/services/SaveLocalData.h"
#include "core/App.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/RecentUseKeys.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "screens/browse/search/KeywordListViewPresenter.h"

namespace Plumvine::Screens
{

void AccountTraces::ForgetHistory()
{
    KeywordListViewPresenter::ForgetSaved();
    // Each entry is a prefix, and every preference that begins with it goes.
    for (auto const key : Const::RecentUseKeys::ALL)
        Preferences::DeleteKeysStartingWith(key);
    Preferences::Save();
    try
    {
        auto const localData = App::Get<Services::SaveLocalData>();
        // Emptied before the file is deleted, so the data in memory is cleared even if the
        // deletion throws.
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
    // The dash keeps user 12 from matching the files of user 123.
    auto const prefix = std::string(userId) + "-";
    try
    {
        for (auto const& file : Files::List(Paths::Data()))
        {
            // The storage key is the file name up to the first dot after the prefix:
            // "12-draft.a.b" gives "12-draft".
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
