#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Signal.h"

#include <optional>

namespace Plumvine::Workshop
{

// A labelled row of the novel's form. Its label may hold markup.
class NovelEditInputContainer : public CorvelleBehaviour
{
public:
    virtual void UpdateContainer(std::string_view text) = 0;

protected:
    Ref<Text> m_titleText;

private:
    TRELLIS_DESCRIBE(NovelEditInputContainer, m_titleText);
};

// A field with a counter. A text with a forbidden word is taken back when editing ends.
class TextFieldWidget final : public NovelEditInputContainer
{
public:
    // The message that names a forbidden word of the text.
    static std::optional<std::string> ForbiddenWordMessage(std::string_view text);

    void Bind(std::string_view title, int characterLimit, Callback<std::string const&> onValueChanged, std::string defaultText);
    void UpdateContainer(std::string_view text) override;

private:
    void OnEndEdit(std::string const& text);

    Ref<InputField> m_inputField;
    Ref<Text> m_countText;
    std::string m_cachedText; // The last one without a forbidden word.

    TRELLIS_DESCRIBE(TextFieldWidget, m_inputField, m_countText);
};

// A button with one line of markup, which scrolls sideways and fades at an edge beyond which it goes on.
class ScrollRectWidget final : public NovelEditInputContainer
{
public:
    void Bind(std::string_view title, Callback<> onClick);
    void UpdateContainer(std::string_view text) override;

private:
    void UpdateGradients();

    Ref<Button> m_button;
    Ref<ScrollView> m_scrollRect;
    Ref<Text> m_text;
    Ref<SceneObject> m_leftGradient;
    Ref<SceneObject> m_rightGradient;

    TRELLIS_DESCRIBE(ScrollRectWidget, m_button, m_scrollRect, m_text, m_leftGradient, m_rightGradient);
};

}
