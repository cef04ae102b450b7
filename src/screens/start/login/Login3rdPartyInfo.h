#pragma once

#include "foundation/enums/AccountEnums.h"

#include <string_view>

namespace Plumvine::Screens
{

struct Login3rdPartyInfo
{
    static Login3rdPartyInfo const Kakao;
    static Login3rdPartyInfo const Naver;
    static Login3rdPartyInfo const Google;
    static Login3rdPartyInfo const Apple;

    Plumvine::SocialType SocialType = SocialType::Email;
    std::string_view SpriteName; // In Icons/Login.atlas.
};

inline constexpr Login3rdPartyInfo Login3rdPartyInfo::Kakao{SocialType::Kakao, "LoginBtn_Kakao144"};
inline constexpr Login3rdPartyInfo Login3rdPartyInfo::Naver{SocialType::Naver, "LoginBtn_Naver144"};
inline constexpr Login3rdPartyInfo Login3rdPartyInfo::Google{SocialType::Google, "LoginBtn_Google144"};
inline constexpr Login3rdPartyInfo Login3rdPartyInfo::Apple{SocialType::Apple, "LoginBtn_Apple144"};

}
