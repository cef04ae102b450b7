#pragma once

#include <string_view>

// What an account leaves on the device besides its stored login.
namespace Plumvine::Services::AccountTraces
{

// The history is the keywords that were searched and what was picked last in the editor. It outlasts a sign-out, and is not for others to
// see: whoever signs in names themselves here, and finds only their own.
void KeepHistoryOf(std::string_view userId);
void ForgetHistory();

// Unsaved work outlasts a sign-out, so this is for an account that is gone.
void ForgetDrafts(std::string_view userId);

}
