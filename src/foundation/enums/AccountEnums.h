#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

namespace Plumvine
{

TRELLIS_ENUM(SocialType, int, Email, Google, Kakao, Naver, Apple);

TRELLIS_ENUM(EmailValidationState, int, Blank, InvalidFormat, NotChanged, Duplicated, Valid, Checked);

TRELLIS_ENUM(RegisterLoginEmailResult, int, Ok, EmailDuplicationCheckRequired, DuplicatedEmail, UnknownError);

}
