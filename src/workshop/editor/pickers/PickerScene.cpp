#include "workshop/editor/pickers/PickerScene.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/common/lists/ListTitle.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(PickerScene);

void PickerScene::SetUpTopView(std::string_view titleKey, Callback<> onBack)
{
    m_topView->OnSetup(Screens::CommonTopViewUIParameter{.TitleText = std::string(titleKey), .BackButton = {.OnClick = std::move(onBack)}});
}

}
