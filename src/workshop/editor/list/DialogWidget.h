#pragma once

#include "engine/objects/Component.h"
#include "ui/kit/LatestLoad.h"
#include "workshop/editor/script/ScriptDocument.h"

namespace Plumvine::Screens
{
class WorkshopDataCheckIcon;
}

namespace Plumvine::Workshop
{

class BackgroundPicture;
class CharacterPortrait;
class EditorAssets;
class EpisodeScriptItemPosition;
class EpisodeScriptValueField;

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

    struct CharacterSubWidget
    {
        Ref<Image> PortraitBackground;
        Ref<CharacterPortrait> PortraitImage;
        Ref<Screens::WorkshopDataCheckIcon> DataCheckIcon;
        Ref<Text> NameText;
        Ref<EpisodeScriptItemPosition> PositionDots;
        Ref<Text> MotionText;
        Ref<SceneObject> Pattern; // Marks a hidden character.

        TRELLIS_DESCRIBE(CharacterSubWidget, PortraitBackground, PortraitImage, DataCheckIcon, NameText, PositionDots, MotionText, Pattern)
    };

    struct TextPrinterWidget
    {
        Ref<SceneObject> Widget;
        Ref<BackgroundPicture> Background;
        Ref<RawImage> TextPrinterThumbnail;
        Ref<Text> Name;
        Ref<Screens::WorkshopDataCheckIcon> DataCheckIcon;

        TRELLIS_DESCRIBE(TextPrinterWidget, Widget, Background, TextPrinterThumbnail, Name, DataCheckIcon)
    };

    void ShowForm(DialogType);
    void ShowSpeaker(CharacterScriptModel const&, EditorAssets const&);
    void SetTextPrinterWidget(ScriptHistory, EpisodeTextPrinterType, int64_t textPrinterId);

    std::vector<Ref<SceneObject>> m_characterObjects;
    std::vector<Ref<SceneObject>> m_narrationObjects;
    CharacterSubWidget m_characterWidget;
    TextPrinterWidget m_textPrinterWidget;
    Ref<EpisodeScriptValueField> m_valueField;
    Ref<Text> m_messageText;
    Ref<Screens::WorkshopDataCheckIcon> m_dataCheckIcon;
    LatestLoad m_printerLoad{this};

    TRELLIS_DESCRIBE(DialogWidget, m_characterObjects, m_narrationObjects, m_characterWidget, m_textPrinterWidget, m_valueField,
        m_messageText, m_dataCheckIcon)
};

}
