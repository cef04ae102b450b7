#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "screens/start/signup/TermInfo.h"

namespace Plumvine::Screens
{

// The check box of one term, or the one above them all.
class SignUpTermToggle final : public Component
{
public:
    static constexpr std::string_view REQUIRED = "REGISTER_TEXT_REQUIRED";
    static constexpr std::string_view OPTIONAL = "REGISTER_TEXT_OPTIONAL";

    Toggle& CheckBox() const { return *m_toggle; }
    bool IsOn() const;

    void SetTermInfo(TermInfo const&);

    // This one then switches all its children, and is on exactly while they all are.
    void AddChild(Ref<SignUpTermToggle>);
    std::vector<Ref<SignUpTermToggle>> const& GetChildren() const { return m_children; }

private:
    void SetParent(SignUpTermToggle&);
    void SetToggleFromParent(bool isOn);
    void SetToggleFromChild();

    Ref<Toggle> m_toggle;
    Ref<Text> m_text;
    OptionalRef<Button> m_rightButton;
    std::vector<Ref<SignUpTermToggle>> m_children;

    TRELLIS_DESCRIBE(SignUpTermToggle, m_toggle, m_text, m_rightButton)
};

}
