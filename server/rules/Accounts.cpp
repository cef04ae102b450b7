/*
 * Checks emails, nicknames and social tokens, finds the user behind a social id and shows a user
 * as a packet. Refusals go through Require. SocialToken and SocialIdIn are inverse: one writes a
 * token, the other reads the id back.
 */
#include "server/rules/Accounts.h"

#include "core/ValidatorJs.h"
#include "engine/base/Ascii.h"
#include "engine/text/Utf16.h"

#include <ranges>

namespace Plumvine::Server::Accounts
{

constexpr int maxNicknameLength = 16;

AccountPacket ToPacket(Call const& call, User const& user)
{
    return {user.Id, user.Nickname, user.Email, user.IsEmailVerified, user.AuthorType, user.PublisherName,
        call.Now < user.IdentityExpiredAt, user.IdentityExpiredAt, user.EditorCode};
}

List<SocialType> SocialTypesOf(User const& user)
{
    return ToList(std::views::keys(user.Socials));
}

void RequireFreeEmail(Call& call, std::string const& email)
{
    Require(ValidatorJs::IsEmail(email));
    Require(!call.Store.FindUserByEmail(email), ErrorCode::DUPLICATED_EMAIL);
}

void RequireFreeNickname(Call& call, std::string const& nickname)
{
    // The length counts UTF-16 units: 16 Hangul syllables fit, but only 8 emoji of two units each.
    Require(!IsEmptyOrWhiteSpace(nickname) && Utf16Length(nickname) <= maxNicknameLength, ErrorCode::INVALID_NICKNAME);
    Require(!call.Store.FindUserByNickname(nickname), ErrorCode::DUPLICATED_NICKNAME);
}

std::string ProviderName(SocialType type)
{
    return ToLower(ToString(type));
}

std::string SocialToken(SocialType type, std::string const& socialId)
{
    return "dev:" + ProviderName(type) + ":" + socialId;
}

std::string SocialIdIn(SocialType type, std::string const& token)
{
    // An empty id gives the bare prefix, such as "dev:google:". From "dev:google:42" the id is
    // then 42, while the prefix alone or the token of another provider is refused.
    auto const start = SocialToken(type, "");
    Require(type >= SocialType::Google && type <= SocialType::Naver, ErrorCode::INVALID_SOCIAL_TOKEN);
    Require(token.starts_with(start) && token.size() > start.size(), ErrorCode::INVALID_SOCIAL_TOKEN);
    return token.substr(start.size());
}

User* FindBySocialId(Call& call, SocialType type, std::string const& socialId)
{
    // Walks the users one by one. The pointer leads into the store, so a change through it is
    // kept.
    for (auto& [id, user] : call.Store.Users)
    {
        if (auto const* const linked = Find(user.Socials, type); linked && *linked == socialId)
            return &user;
    }
    return nullptr;
}

}
