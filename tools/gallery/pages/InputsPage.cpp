/*
 * Sets up a text field with a width limit and fills two containers with one icon widget for each
 * value of an enum. The limit's warning goes to the alert, and the alert's visibility in turn sets
 * the error state of the field.
 */
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "ui/UIService.h"
#include "ui/controls/AlertMessageContainer.h"
#include "ui/controls/icons/Icon32Widget.h"
#include "ui/controls/icons/NavigatorIconButtonWidget.h"
#include "ui/controls/inputs/InputFieldValidator.h"

namespace Plumvine
{

namespace
{

class InputsPage final : public Component
{
protected:
    void OnCreated() override
    {
        auto const warn = [this] { m_alert->UpdateMessage(UIService::GetString("COMMON_ERROR_WORD_LIMIT_GUIDE")); };
        // With 2 for each syllable from 가 to 힣 and a limit of 16, eight such syllables fill the
        // field.
        m_limitedField->Strategies().push_back(LimitWidthStrategy::Create({{"가-힣", 2}}, 16, {}, {this, warn}));
        // Follows the alert both ways: when it disappears, the error state is cleared too.
        m_alert->ShownChanged.Connect(this, [this](bool isShown) { ShowState(m_limitedField->Node(), ControlState::Error, isShown); });

        // A value added to the enum appears here without a change to the page.
        for (auto const type : EnumValues<Icon68Type>())
            UIService::Load<NavigatorIconButtonWidget>(m_iconButtons.Get())->OnSetup(type, {});
        auto const atlas = SpriteAtlas::Load("Icons/Icon32");
        for (auto const type : EnumValues<Icon32Type>())
            UIService::Load<Icon32Widget>(m_smallIcons.Get())->OnSetup(ParameterOf<Icon32Widget>{atlas, type, UIColorType::COLOR_B3B3C0});
    }

private:
    Ref<InputFieldValidator> m_limitedField;
    Ref<AlertMessageContainer> m_alert;
    Ref<SceneObject> m_iconButtons;
    Ref<SceneObject> m_smallIcons;

    TRELLIS_DESCRIBE(InputsPage, m_limitedField, m_alert, m_iconButtons, m_smallIcons)
};

TRELLIS_COMPONENT(InputsPage);

}

}
