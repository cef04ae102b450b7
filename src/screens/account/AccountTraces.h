#pragma once

#include <string_view>

// What an account leaves on the device besides its stored login.
namespace Plumvine::Screens::AccountTraces
{

// The keywords that were searched and what was picked last in the editor, which are not for the next user to see.
void ForgetHistory();

// Unsaved work outlasts a sign-out, so this is for an account that is gone.
void ForgetDrafts(std::string_view userId);

}
