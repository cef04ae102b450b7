#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/common/navigation/TopBarScene.h"
#include "workshop/editor/settings/CharacterPositionSelectScreenParameter.h"

namespace Plumvine::Workshop
{

class CharacterSettingPositionObject final : public Button
{
public:
    bool IsActive() const { return m_onOff; }

    void SetButtonListener(Callback<CharacterPosition> onClick)
    {
        SetOnClick(this, [this, onClick = std::move(onClick)] { onClick(m_position); });
    }

    void UpdateUI(CharacterPosition chosen) { ShowState(Node(), ControlState::On, chosen == m_position); }

private:
    bool m_onOff = true; // A place that is off is only scenery.
    CharacterPosition m_position = CharacterPosition::Center;

    TRELLIS_DESCRIBE(CharacterSettingPositionObject, m_onOff, m_position)
};

// Going back answers with the place that is marked.
class CharacterPositionSelectScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        TopBarScene::OnSetup(parameter);
        m_topView->OnSetup(Screens::CommonTopViewUIParameter{
            .TitleText = "WORKSHOP_MENU_ACTOR_CONFIG", .BackButton = {.OnClick = {this, [this] { Leave(m_position); }}}});
        std::erase_if(m_positionObjects, [](auto const& object) { return !object->IsActive(); });
        for (auto const& object : m_positionObjects)
            object->SetButtonListener({this, [this](CharacterPosition position) { Select(position); }});
        Select(ParameterAs<CharacterPositionSelectScreenParameter>().Position);
    }

private:
    void Select(CharacterPosition position)
    {
        m_position = position;
        for (auto const& object : m_positionObjects)
            object->UpdateUI(position);
    }

    std::vector<Ref<CharacterSettingPositionObject>> m_positionObjects;
    CharacterPosition m_position = CharacterPosition::Center;

    TRELLIS_DESCRIBE(CharacterPositionSelectScreen, m_positionObjects)
};

TRELLIS_COMPONENT(CharacterSettingPositionObject);
TRELLIS_COMPONENT(CharacterPositionSelectScreen);

}
