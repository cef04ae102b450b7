#pragma once

#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Signal.h"
#include "workshop/editor/script/EpisodeTitle.h"

// The pieces of the title row.
namespace Plumvine::Workshop::TitleRow
{

// One of the two ways to show the title.
class FieldWidget
{
public:
    virtual ~FieldWidget() = default;

    virtual void SetActive(bool);

private:
    Ref<SceneObject> m_root;

    TRELLIS_DESCRIBE(FieldWidget, m_root)
};

class TextFieldWidget final : public FieldWidget
{
public:
    void Initialize(Ref<EpisodeTitle>, int part, Callback<> onIconClick);
    // The episode's number stands in for a blank title.
    void SetText(std::string const&);

private:
    void OnReset() { m_title->SetText({}); }

    Ref<Text> m_text;
    Ref<Button> m_InputButton;
    Ref<Button> m_resetButton;
    Ref<EpisodeTitle> m_title;
    int m_part = 0;

    TRELLIS_DESCRIBE_DERIVED(TextFieldWidget, FieldWidget, m_text, m_InputButton, m_resetButton)
};

class InputFieldWidget final : public FieldWidget
{
public:
    // It takes the keyboard when it appears.
    void SetActive(bool) override;
    // A title that is too long already is not cut.
    void SetText(std::string const&);

    InputField& Field() const { return *m_inputField; }

private:
    Ref<InputField> m_inputField;

    TRELLIS_DESCRIBE_DERIVED(InputFieldWidget, FieldWidget, m_inputField)
};

// The line below the title: a guide, or a warning in its place.
class MessageWidget
{
public:
    void OnLocalize();
    // A forbidden word is always named. Otherwise the warning is that of the length.
    void OnMessage(bool isWarning, std::string_view text);

private:
    Ref<Text> m_notice;
    Ref<SceneObject> m_warning;
    Ref<Text> m_warningText;

    TRELLIS_DESCRIBE(MessageWidget, m_notice, m_warning, m_warningText)
};

// The words that refuse a title; empty for one that may be used.
std::string ObjectionTo(std::string_view title);

}
