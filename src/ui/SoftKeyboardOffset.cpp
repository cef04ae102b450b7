#include "ui/SoftKeyboardOffset.h"

#include "engine/controls/InputField.h"
#include "engine/input/Input.h"
#include "engine/layout/ComponentRegistry.h"
#include "ui/SoftKeyboardArea.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(SoftKeyboardOffset);

// It lives on the container, and so stops listening with it.
class SoftKeyboardOffset::Handler final : public Component
{
public:
    explicit Handler(SoftKeyboardArea& area)
    {
        area.OnKeyboardRaised.Connect(this, [this] { RememberEditedField(); });
        area.OnKeyboardLowered.Connect(this, [this] { m_offset = nullptr; });
        area.OnKeyboardHeightChanged.Connect(this, [this](auto change) { Follow(change); });
    }

private:
    void RememberEditedField()
    {
        if (auto const selected = Input::Selected(); selected && selected->Find<InputField>())
            m_offset = selected->FindUp<SoftKeyboardOffset>();
    }

    void Follow(SoftKeyboardArea::KeyboardHeightChanged change) const
    {
        auto& container = Node();
        auto const pixelsPerUnit = container.Parent() ? container.Parent()->LocalToWorld().D : 1;
        if (!m_offset || pixelsPerUnit <= 0)
            return;
        auto const& element = m_offset->Node();
        auto const keyboardTop = static_cast<float>(change.CurrentHeight);
        auto const shortfall = std::trunc(m_offset->Value() * element.LocalToWorld().D) + keyboardTop - std::trunc(element.WorldRect().Y);

        auto position = container.AnchoredPosition();
        if (shortfall >= 1)
            position.Y += shortfall / pixelsPerUnit;
        else if (change.IsDown() && keyboardTop < std::trunc(container.WorldRect().Y))
            position.Y = std::min(position.Y, keyboardTop / pixelsPerUnit);
        container.SetAnchoredPosition(position);
    }

    Ref<SoftKeyboardOffset> m_offset;
};

void SoftKeyboardOffset::ApplyHandler(SceneObject* container)
{
    auto const area = container ? container->FindUp<SoftKeyboardArea>() : nullptr;
    if (area && !container->Find<Handler>())
        container->Add<Handler>(*area);
}

}
