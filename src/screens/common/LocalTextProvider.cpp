#include "screens/common/LocalTextProvider.h"

namespace Plumvine::Screens
{

std::string_view CustomizingLocalTextProvider::GetLocalKey(LocalTextKey key) const
{
    using enum LocalTextKey;
    switch (key)
    {
    case MenuList: return "CUSTOMIZING_MENU_CHARACTER_LIST";
    case TextCreate: return "CUSTOMIZING_TEXT_CHARACTER_CREATE";
    case TextEdit: return "CUSTOMIZING_TEXT_CHARACTER_EDIT";
    case TextDelete: return "CUSTOMIZING_TEXT_CHARACTER_DELETE";
    case TextDeleteCheck: return "CUSTOMIZING_TEXT_CHARACTER_DELETE_CHECK";
    case MenuCustomizing: return "CUSTOMIZING_MENU_CHARACTER_CUSTOMIZING";
    case TextName: return "CUSTOMIZING_TEXT_CHARACTER_NAME_SUB";
    case TextNameGuide: return "CUSTOMIZING_TEXT_CHARACTER_NAME_GUIDE";
    case TextGenderMale: return "CUSTOMIZING_TEXT_CHARACTER_GENDER_MALE";
    case TextGenderFemale: return "CUSTOMIZING_TEXT_CHARACTER_GENDER_FEMALE";
    case TextSave: return "CUSTOMIZING_TEXT_CHARACTER_SAVE";
    case TextUnableChooseItem: return "CUSTOMIZING_TEXT_UNABLE_CHOOSE_ITEM";
    case TextNotSaved: return "CUSTOMIZING_TEXT_CHARACTER_NOT_SAVED";
    case ErrorNameNotRequired: return "CUSTOMIZING_ERROR_CHARACTER_NAME_REQUIRED_LENGTH";
    default: return {};
    }
}

}
