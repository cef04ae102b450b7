#pragma once

#include "core/ObjectSwitcher.h"
#include "engine/Controls.h"
#include "engine/objects/Component.h"
#include "workshop/editor/script/ScriptDocument.h"

namespace Plumvine::Screens
{
class WorkshopDataCheckIcon;
}

namespace Plumvine::Workshop
{

class CharacterPortrait;
class EditorAssets;
class EpisodeScriptItemPosition;
class EpisodeScriptItemRightButton;
class EpisodeScriptValueField;
class TextPrinterWidget;

// A character line or a narration line in its row.
class DialogWidget final : public Component
{
public:
    void UpdateUI(CharacterScriptModel const&, ScriptHistory, EditorAssets const&);
    void UpdateUI(NarrationScriptModel const&, ScriptHistory);

    EpisodeScriptValueField& Field() const { return *m_valueField; }

private:
    enum class DialogType
    {
        CHARACTER,
        NARRATION,
    };

    // Who speaks. The two forms share the tile of the portrait.
    struct SubWidgetBase
    {
        std::vector<Ref<SceneObject>> InfoObjects;
        Ref<Image> PortraitBackground;

        void SetActive(bool) const;

        TRELLIS_DESCRIBE(SubWidgetBase, InfoObjects, PortraitBackground)
    };

    struct NarrationSubWidget : SubWidgetBase
    {
        void UpdateUI() const;

        TRELLIS_DESCRIBE_DERIVED(NarrationSubWidget, SubWidgetBase)
    };

    struct CharacterSubWidget : SubWidgetBase
    {
        Ref<CharacterPortrait> PortraitImage;
        Ref<Screens::WorkshopDataCheckIcon> DataCheckIcon;
        Ref<Text> NameText;
        Ref<EpisodeScriptItemPosition> PositionDots;
        Ref<Text> MotionText;
        Ref<SceneObject> Pattern; // Marks a hidden character.

        void UpdateUI(CharacterScriptModel const&, EditorAssets const&) const;

        TRELLIS_DESCRIBE_DERIVED(
            CharacterSubWidget, SubWidgetBase, PortraitImage, DataCheckIcon, NameText, PositionDots, MotionText, Pattern)
    };

    void OnCreated() override;
    void ShowForm(DialogType);
    void SetTextPrinterWidget(ScriptHistory, EpisodeTextPrinterType, int64_t textPrinterId);

    NarrationSubWidget m_narrationWidget;
    CharacterSubWidget m_characterWidget;
    Ref<TextPrinterWidget> m_textPrinterWidget;
    Ref<EpisodeScriptValueField> m_valueField;
    Ref<Text> m_messageText;
    Ref<EpisodeScriptItemRightButton> m_settingsButton;
    ObjectSwitcher<SubWidgetBase> m_subWidgetSwitcher;

    TRELLIS_DESCRIBE(DialogWidget, m_narrationWidget, m_characterWidget, m_textPrinterWidget, m_valueField, m_messageText, m_settingsButton)
};

}
