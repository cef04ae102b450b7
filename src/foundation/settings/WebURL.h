/*
 * Hands out the addresses of the app's web pages, asking AppSettings at each call and keeping no
 * copy here.
 */
#pragma once

#include "foundation/settings/AppSettings.h"

#include <string>

namespace Plumvine::Const::WebURL
{

inline std::string TERMS()
{
    return AppSettings::WebPages().Terms;
}

inline std::string POLICY()
{
    return AppSettings::WebPages().Policy;
}

inline std::string NOTICE()
{
    return AppSettings::WebPages().Notice;
}

inline std::string HELP()
{
    return AppSettings::WebPages().Help;
}

}
