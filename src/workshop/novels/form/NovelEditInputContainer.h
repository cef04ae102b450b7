#pragma once

#include "core/CorvelleBehaviour.h"
#include "core/ObjectSwitcher.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Signal.h"

#include <optional>

namespace Plumvine::Workshop
{

class ScrollRectWidget;
class TextFieldWidget;

// A labelled row of the novel's form: a text field, or a button that shows a choice. Its label may hold markup.
class NovelEditInputContainer final : public CorvelleBehaviour
{
public:
    class WidgetBase : public Component
    {
    public:
        void SetActive(bool);
        virtual void UpdateWidget(std::string_view text) = 0;
    };

    struct Field
    {
        bool EnabledMultiLine = false;
        bool EnabledClearButton = false;
        std::string HolderText;
        int CharacterLimit = 0;
        Callback<std::string const&> OnValueChanged;
        std::string DefaultText;
    };

    // The message that names a forbidden word of the text.
    static std::optional<std::string> ForbiddenWordMessage(std::string_view text);

    void Bind(std::string_view title, Field);
    void Bind(std::string_view title, Callback<> onClick);
    void UpdateContainer(std::string_view text);

private:
    void OnCreated() override;

    Ref<Text> m_titleText;
    Ref<TextFieldWidget> m_textFieldWidget;
    Ref<ScrollRectWidget> m_scrollRectWidget;
    ObjectSwitcher<WidgetBase> m_objectSwitcher;

    TRELLIS_DESCRIBE(NovelEditInputContainer, m_titleText, m_textFieldWidget, m_scrollRectWidget);
};

}
