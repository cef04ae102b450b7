#pragma once

#include "core/List.h"
#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Corvelle::UI
{

class DropdownListView;

struct DropdownViewParameter
{
    std::function<std::vector<std::string>(UIService&)> OptionsBuilder;
    Callback<int> OnValueChanged;
    int InitialValue = 0;
    bool SetFontSizeFromText = false; // The rows take the font size of the dropdown's own label.
};

UI_VIEW(DropdownView, DropdownViewParameter, "Controls/Dropdown");

// A button with the chosen option, which opens the list of all above everything else. While that is open it shows the state On.
class DropdownView : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void OnLocalize();

    void ShowDropdownList();
    void HideDropdownList();

    // Reports the value like a pick. One that names no option shows no text.
    void SetValue(int);
    void SetValueWithoutNotify(int);

private:
    void OnDisabled() override;
    void OnClick(int index);
    void UpdateUI();

    Ref<Button> m_button;
    Ref<Text> m_selectedValueText;
    Ref<DropdownListView> m_dropdownList;

    List<std::string> m_items;
    int m_selectedItemIndex = 0;
    Ref<SceneObject> m_blocker;

    TRELLIS_DESCRIBE(DropdownView, m_button, m_selectedValueText, m_dropdownList)
};

}
