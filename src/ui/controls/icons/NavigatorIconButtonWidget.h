/*
 * Pairs a button with a set of icons that each know their own type. The button never picks one by
 * index: it offers the wanted type to all of them, and each compares it with its own.
 */
#pragma once

#include "engine/Controls.h"
#include "engine/objects/Signal.h"
#include "foundation/enums/UIEnums.h"
#include "ui/controls/icons/IconWidget.h"

namespace Corvelle::UI
{

class IconButtonWidget final : public IconWidget<Plumvine::Icon68Type>
{
public:
    Plumvine::Icon68Type Type() const override { return m_type; }

private:
    // Has no setter; a layout supplies it through the description below.
    Plumvine::Icon68Type m_type = Plumvine::Icon68Type::SHOP;

    TRELLIS_DESCRIBE(IconButtonWidget, m_type)
};

UI_VIEW(NavigatorIconButtonWidget, DefaultParameter, "UI/Screen/TopNavigator/Widget/TopNavigationIconButtonWidget");

// An icon button of the top bar. It holds every icon and shows one.
class NavigatorIconButtonWidget final : public CorvelleBehaviour
{
public:
    void OnSetup(Plumvine::Icon68Type, Callback<> onClick);
    void UpdateUI(Plumvine::Icon68Type);

private:
    std::vector<Ref<IconButtonWidget>> m_icons;
    Ref<Button> m_button;

    TRELLIS_DESCRIBE(NavigatorIconButtonWidget, m_icons, m_button)
};

}
