#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Color.h"

#include <string>
#include <string_view>

namespace Plumvine::Screens::ComponentUtility
{

// A grey count, then a slash and the maximum in a darker grey.
std::string GetString_CountMax(int count, int max);

Color GetColor_Button_BG(bool enable);
Color GetColor_BasicButton_BG(bool enable);
Color GetColor_BasicButton_Text(bool enable);
Color GetColor_SortingButton_Icon(bool enable);
Color GetColor_SortingButton_Text(bool enable);
Color GetColor_DropDown(bool enable);
Color GetColor_CommentName(bool isMe);

void InitInputFieldPasswordChar(InputField&);

// Korean keyboards show a middle point while a vowel is being composed, so names may end in some until editing ends.
std::string RemoveMiddlePoint(std::string_view);
// A nickname has Latin letters, Hangul, white space and "+"; the name of a character may have digits too.
bool IsValidStr(std::string_view);
bool IsValidCharacterName(std::string_view);
// What a character's name may hold of the text, cut to the weighted length.
std::string GetValidCharacterName(std::string_view, int length);
// Has a digit, a Latin letter and something that is no word character.
bool IsValidPassword(std::string_view);

// The weighted length: 1 for ASCII, else 2 for each UTF-16 unit.
int GetStringLengthByte(std::string_view);
// The longest start within the weighted length. A character is never split.
std::string GetStringByLength(std::string_view, int length);

}
