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

std::string_view WorkshopLocalTextProvider::GetLocalKey(LocalTextKey key) const
{
    using enum LocalTextKey;
    switch (key)
    {
    case MenuList: return "WORKSHOP_TEXT_ACTOR_PICK";
    case TextCreate: return "WORKSHOP_TEXT_ACTOR_CREATE";
    case TextCopy: return "WORKSHOP_TEXT_ACTOR_COPY";
    case TextEdit: return "WORKSHOP_TEXT_ACTOR_EDIT";
    case TextDelete: return "WORKSHOP_TEXT_ACTOR_DELETE";
    case TextDeleteUnable: return "WORKSHOP_TEXT_ACTOR_DELETE_UNABLE";
    case TextCopyPick: return "WORKSHOP_TEXT_ACTOR_COPY_PICK";
    case TextDeleteCheck: return "WORKSHOP_TEXT_ACTOR_DELETE_CHECK";
    case MenuCustomizing: return "WORKSHOP_MENU_ACTOR_CUSTOMIZING";
    case TextName: return "WORKSHOP_TEXT_ACTOR_NAME";
    case TextNameGuide: return "WORKSHOP_TEXT_ACTOR_NAME_GUIDE";
    case TextGenderMale: return "WORKSHOP_TEXT_ACTOR_GENDER_MALE";
    case TextGenderFemale: return "WORKSHOP_TEXT_ACTOR_GENDER_FEMALE";
    case TextSave: return "WORKSHOP_TEXT_ACTOR_SAVE";
    case TextUnableChooseItem: return "WORKSHOP_TEXT_ACTOR_UNABLE_CHOOSE_ITEM";
    case TextNotSaved: return "WORKSHOP_TEXT_ACTOR_NOT_SAVED";
    case ErrorNameNotRequired: return "WORKSHOP_TEXT_ACTOR_NAME_LENGTH";
    default: return {};
    }
}

}
