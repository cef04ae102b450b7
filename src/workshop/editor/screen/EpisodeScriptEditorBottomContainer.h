#pragma once

#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "ui/UIBase.h"

namespace Plumvine
{
class IEpisodeScriptModel;
}

namespace Plumvine::Workshop
{

class CharacterPortrait;
class EpisodeScriptEditorBottomPresenter;
class EpisodeScriptUsedCharacterListAdapter;
class WorkShopEpisodeScriptPresenter;
struct EpisodeScriptEditorBottomState;

struct EpisodeScriptEditorBottomParameter
{
    Ref<WorkShopEpisodeScriptPresenter> Editor;
    Callback<> OnScrollViewSizeChanged; // The bar has grown or shrunk with its text.
};

// The input bar, through which new lines go in above the cursor. It opens with the text that was left in it.
class EpisodeScriptEditorBottomContainer final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Whenever the characters have been fetched.
    void Load();

private:
    void OnRectChanged() override;

    void SetUpField();
    void Render(EpisodeScriptEditorBottomState const&);
    void RenderText();
    bool OnAddItem(IEpisodeScriptModel const&) const;
    void OnClickSend();
    void AddItem();
    Task<> MoveCharacterSelectScreen();
    Task<> MoveIllustrationScreen();

    Ref<Button> m_backgroundButton;
    Ref<Button> m_narrationButton;
    Ref<Button> m_illustrationButton;
    Ref<Button> m_createButton;
    Ref<Button> m_tellerButton;
    Ref<SceneObject> m_narrationTellerIcon;
    Ref<CharacterPortrait> m_portraitIcon;
    Ref<InputField> m_inputField;
    Ref<Button> m_sendButton;
    Ref<Text> m_countText;
    Ref<EpisodeScriptUsedCharacterListAdapter> m_usedCharacterListAdaptor;

    Ref<WorkShopEpisodeScriptPresenter> m_editor;
    Owned<EpisodeScriptEditorBottomPresenter> m_presenter;
    Callback<> m_onScrollViewSizeChanged;
    float m_height = 0;

    TRELLIS_DESCRIBE(EpisodeScriptEditorBottomContainer, m_backgroundButton, m_narrationButton, m_illustrationButton, m_createButton,
        m_tellerButton, m_narrationTellerIcon, m_portraitIcon, m_inputField, m_sendButton, m_countText, m_usedCharacterListAdaptor)
};

}
