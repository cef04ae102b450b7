#pragma once

#include "screens/common/navigation/TopBarScene.h"
#include "workshop/editor/pickers/PickerHeading.h"

namespace Plumvine::Workshop
{

// A page with a list to pick from. It has no way to cancel: going back answers with what is selected.
class PickerScene : public Screens::TopBarScene
{
protected:
    void SetUpTopView(std::string_view titleKey, Callback<> onBack);

    Ref<Screens::ListTitle> m_listTitle;

private:
    TRELLIS_DESCRIBE(PickerScene, m_listTitle)
};

}
