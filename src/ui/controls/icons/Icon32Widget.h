#pragma once

#include "engine/Controls.h"
#include "ui/controls/icons/IconWidget.h"
#include "ui/controls/icons/IconWidgetParameter.h"

namespace Corvelle::UI
{

UI_VIEW(Icon32Widget, IconWidgetParameter<Plumvine::Icon32Type>, "UI/Widget/Icon32Widget");

// A small icon, hidden while its atlas has no sprite for its type. The atlas of all types is "Icons/Icon32".
class Icon32Widget final : public IconWidget<Plumvine::Icon32Type>
{
public:
    void OnSetup(UIParameter const&) override;
    Plumvine::Icon32Type Type() const override { return m_type; }

    void UpdateUI_Icon(Plumvine::Icon32Type);
    // Without a colour the present one stays.
    void UpdateUI_Color(std::optional<Plumvine::UIColorType>);

private:
    Ref<Image> m_icon;
    std::shared_ptr<SpriteAtlas> m_spriteAtlas;
    Plumvine::Icon32Type m_type = Plumvine::Icon32Type::NONE;

    TRELLIS_DESCRIBE(Icon32Widget, m_icon, m_spriteAtlas, m_type)
};

}
