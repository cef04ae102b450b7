#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Corvelle::UI
{
class AlertMessageContainer;
}

namespace Plumvine::Screens
{

struct SearchInputContainerParameter
{
    Callback<bool> OnKeywordsView; // Whether the saved keywords are to show.
    Callback<std::string const&> OnAddKeyword;
    Callback<std::string const&> OnSearch;
};

class SearchInputContainer final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // The field gets the focus too: there is no search button, so Enter has to reach it.
    void SetTextWithoutNotify(std::string_view);

private:
    void Search(std::string_view text);
    void ShowLengthAlert();

    Ref<AlertMessageContainer> m_alertMessage;
    Ref<InputField> m_inputField;

    TRELLIS_DESCRIBE(SearchInputContainer, m_alertMessage, m_inputField);
};

}
