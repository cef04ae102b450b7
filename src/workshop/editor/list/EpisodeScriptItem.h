#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/input/Handlers.h"
#include "engine/objects/Component.h"
#include "engine/objects/Signal.h"
#include "workshop/editor/script/ScriptDocument.h"

namespace Plumvine::Workshop
{

class BackgroundWidget;
class DialogWidget;
class EpisodeScriptValueField;
class IllustrationWidget;
class WorkShopEpisodeScriptPresenter;

// The part of a row that can be taken in hand. It leaves the margins to the list, where a tap moves the cursor.
class EpisodeScriptEventSystemHandler final : public Component, public ILongPressHandler, public IDragHandler
{
public:
    Signal<> LongPressed;

    // Infinite for a row that never lifts, so that a slow tap on it is still a tap.
    float LongClickTime = 0;

    // The list then moves the row, and must not scroll with the pointer.
    bool IsLifted = false;

    void OnLongPress(PointerEvent&) override { LongPressed(); }
    float LongPressSeconds() const override { return LongClickTime; }
    bool WantsDrag(PointerEvent const&) const override { return IsLifted; }
    void OnDrag(PointerEvent&) override {}
};

// A row of the script list: a line of any kind, the cursor, or the gap that a lifted row leaves.
class EpisodeScriptItem final : public Component
{
public:
    void Bind(Ref<WorkShopEpisodeScriptPresenter>, Callback<> onLongClick, Callback<int> onDelete);

    // The index counts in the document.
    void UpdateUI(int index);
    void ShowPlaceholder(float height);
    void SetLifted(bool);

    EpisodeScriptValueField& Field() const;

private:
    int Index() const;
    void Show(DefaultScriptModel const&, ScriptHistory) const;
    void Show(BackgroundScriptModel const&, ScriptHistory) const;
    void Show(IllustrationScriptModel const&, ScriptHistory) const;
    void Show(CharacterScriptModel const&, ScriptHistory) const;
    void Show(NarrationScriptModel const&, ScriptHistory) const;
    void Show(UnknownScriptModel const&, ScriptHistory) const;
    void ShowWidget(SceneObject const&) const;
    void Duplicate() const;

    Ref<EpisodeScriptEventSystemHandler> m_handler;
    Ref<SceneObject> m_emptyWidget;
    Ref<SceneObject> m_cursorWidget;
    Ref<SceneObject> m_unknownWidget;
    Ref<BackgroundWidget> m_bgWidget;
    Ref<DialogWidget> m_dialogWidget;
    Ref<IllustrationWidget> m_illustrationWidget;
    Ref<SceneObject> m_dragStateBackground;
    std::vector<Ref<Button>> m_pickButtons;
    std::vector<Ref<Button>> m_settingButtons;
    std::vector<Ref<Button>> m_deleteButtons;
    Ref<Button> m_textPrinterButton;
    Ref<Button> m_copyButton;

    Ref<WorkShopEpisodeScriptPresenter> m_presenter;
    int64_t m_orderId = -1;

    TRELLIS_DESCRIBE(EpisodeScriptItem, m_handler, m_emptyWidget, m_cursorWidget, m_unknownWidget, m_bgWidget, m_dialogWidget,
        m_illustrationWidget, m_dragStateBackground, m_pickButtons, m_settingButtons, m_deleteButtons, m_textPrinterButton, m_copyButton)
};

}
