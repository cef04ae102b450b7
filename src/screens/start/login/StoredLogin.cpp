/*
 * Keeps one address in the preferences and its password in the secure store. Either is changed or
 * erased only when the given address matches the stored one, whatever the letter case.
 */
#include "screens/start/login/StoredLogin.h"

#include "core/Namespaces.h"
#include "engine/base/Ascii.h"
#include "engine/storage/Preferences.h"
#include "engine/storage/SecureStore.h"
#include "foundation/settings/PlayerPrefsKey.h"

namespace Plumvine::Screens
{

namespace Key = Const::PlayerPrefsKey::Account;

namespace
{

bool IsStored(std::string_view email)
{
    // An empty address is refused first, or it would match an empty stored one.
    return !email.empty() && EqualsIgnoringCase(Preferences::GetString(Key::EMAIL), email);
}

}

void StoredLogin::Remember(std::string_view email, std::string password)
{
    Preferences::SetString(Key::EMAIL, email);
    // Started without being awaited, so this may return before the password is written.
    Run(SecureStore::WriteAsync(std::string(Key::PASSWORD), std::move(password)));
}

void StoredLogin::ChangeEmail(std::string_view email, std::string_view newEmail)
{
    if (!IsStored(email))
        return;
    Preferences::SetString(Key::EMAIL, newEmail);
    Preferences::Save();
}

void StoredLogin::ChangePassword(std::string_view email, std::string newPassword)
{
    if (IsStored(email))
        Run(SecureStore::WriteAsync(std::string(Key::PASSWORD), std::move(newPassword)));
}

void StoredLogin::Forget(std::string_view email)
{
    if (IsStored(email))
    {
        Preferences::DeleteKey(Key::EMAIL);
        Run(SecureStore::EraseAsync(std::string(Key::PASSWORD)));
    }
    // Outside the check: the last login method goes even when another account's address is stored.
    Preferences::DeleteKey(Key::LAST_LOGIN_METHOD);
    Preferences::Save();
}

}
