#pragma once

#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class WeightedInputLimit;

struct CommentInputBarParameter
{
    // True when the server has taken the text. One that it refuses stays in the field.
    std::function<Task<bool>(std::string text)> Post;
    Callback<> OnStartWriting;
};

// Where a comment is written. It refuses an empty one, a forbidden word, and one that follows too soon on the reader's last anywhere.
class CommentInputBar final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Empties the field for another list; a closed one takes no text.
    void Reset(bool isClosed);

private:
    void LateUpdate() override;
    Task<> SendComment();

    Ref<Text> m_nameText;
    Ref<InputField> m_inputField;
    Ref<WeightedInputLimit> m_limit;
    Ref<Button> m_sendButton;
    Ref<Image> m_sendBackground;
    std::optional<bool> m_looksReady;
    bool m_isSending = false;

    TRELLIS_DESCRIBE(CommentInputBar, m_nameText, m_inputField, m_limit, m_sendButton, m_sendBackground);
};

}
