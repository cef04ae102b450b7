#pragma once

#include <string>

namespace Plumvine::Screens
{

// Something that a new user is asked to agree to. The texts are localisation keys.
struct TermInfo
{
    std::string text;
    bool required = false;
    std::string webViewTitleLocalKey;
    std::string optionalLink; // The address of its page, if it has one.
};

}
