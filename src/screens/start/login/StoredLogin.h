#pragma once

#include <string>
#include <string_view>

// The address and password that fill the login form. They may be those of another account than the one that is signed in, so each change
// names the address of the account that it is about, and leaves the login of any other alone.
namespace Plumvine::Screens::StoredLogin
{

void Remember(std::string_view email, std::string password);
void ChangeEmail(std::string_view email, std::string_view newEmail);
void ChangePassword(std::string_view email, std::string newPassword);

// Also forgets how the user signed in last.
void Forget(std::string_view email);

}
