#pragma once

#include "screens/account/UserUtility.h"

namespace Plumvine::Screens
{

// What a form tells the user about a state; empty when there is nothing to mend.
std::string WarningOf(EmailValidationState);
std::string WarningOf(PasswordState);
std::string WarningOf(PasswordCheckState);

}
