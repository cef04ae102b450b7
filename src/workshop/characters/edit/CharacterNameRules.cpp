#include "workshop/characters/edit/CharacterNameRules.h"

#include "engine/text/Utf16.h"
#include "foundation/settings/AppSettings.h"
#include "screens/common/ComponentUtility.h"

namespace Plumvine::Workshop::CharacterNameRules
{

Accepted Accept(std::string_view typed)
{
    auto text = Utf16Prefix(typed, AppSettings::NicknameMaxLength());
    while (!text.empty() && !Screens::ComponentUtility::IsValidCharacterName(text))
        text = Utf16Prefix(text, Utf16Length(text) - 1);
    if (IsEmptyOrWhiteSpace(text))
        return {};

    auto const length = Utf16Length(text);
    if (length >= AppSettings::NicknameMaxLength())
        return {std::string(text), Warning::LimitReached};
    return {std::string(text), length < AppSettings::NicknameMinLength() ? Warning::TooShort : Warning::None};
}

bool HasRequiredLength(CharacterFullName const& fullName)
{
    auto const isLongEnough = [](std::string const& text) { return Utf16Length(text) >= AppSettings::NicknameMinLength(); };
    return isLongEnough(fullName.Name) && (fullName.Nickname.empty() || isLongEnough(fullName.Nickname));
}

bool CanConfirm(CharacterFullName const& fullName)
{
    return HasRequiredLength(fullName)
        && std::max(Utf16Length(fullName.Name), Utf16Length(fullName.Nickname)) <= AppSettings::NicknameMaxLength();
}

}
