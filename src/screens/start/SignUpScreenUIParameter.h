#pragma once

#include "foundation/enums/AccountEnums.h"
#include "ui/UIParameter.h"

namespace Plumvine::Screens
{

struct SignUpViewUIParameter
{
    Plumvine::SocialType SocialType = SocialType::Email;
    std::string SocialToken; // From the provider, for any other type.
};

struct SignUpScreenUIParameter
{
    SignUpViewUIParameter SignUpViewParam;
};

UI_VIEW(SignUpScreen, SignUpScreenUIParameter, "Screens/Login/SignUpScreen");

}
