#include "models/account/AuthorType.h"

#include "engine/base/Ascii.h"
#include "engine/text/TextKeys.h"

namespace Plumvine
{

std::string GetLocalKey(AuthorType type)
{
    return "USER_ENUM_GRADE_" + ToUpper(ToString(type));
}

std::string GetName(AuthorType type)
{
    return TextKeys::Resolve(GetLocalKey(type));
}

}
