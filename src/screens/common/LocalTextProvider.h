#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_ENUM(LocalTextKey, int, MenuList, TextCreate, TextCopy, TextEdit, TextDelete, TextDeleteUnable, TextCopyPick, TextDeleteCheck,
    MenuCustomizing, TextName, TextNameGuide, TextGenderMale, TextGenderFemale, TextSave, TextUnableChooseItem, TextNotSaved,
    ErrorNameEmpty, ErrorNameNotRequired);

// The wording of the character screens, which whoever opens them chooses.
class ILocalTextProvider
{
public:
    virtual ~ILocalTextProvider() = default;

    // Empty for a role that this wording lacks.
    virtual std::string_view GetLocalKey(LocalTextKey) const = 0;

    template<class... A>
    std::string GetText(LocalTextKey key, A const&... args) const
    {
        return UIService::GetString(GetLocalKey(key), args...);
    }
};

class CustomizingLocalTextProvider final : public ILocalTextProvider
{
public:
    std::string_view GetLocalKey(LocalTextKey) const override;
};

class WorkshopLocalTextProvider final : public ILocalTextProvider
{
public:
    std::string_view GetLocalKey(LocalTextKey) const override;
};

}
