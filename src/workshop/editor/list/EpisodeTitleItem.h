#pragma once

#include "screens/common/lists/AdapterContentDecorator.h"
#include "ui/kit/LatestLoad.h"
#include "workshop/editor/script/EpisodeTitle.h"

namespace Plumvine::Screens
{
class WorkshopDataCheckIcon;
}

namespace Plumvine::Workshop
{

// The title card and the title, above the lines and scrolling with them.
class EpisodeTitleItem final : public Screens::AdapterContentDecorator
{
public:
    // The callback is for a tap on the card.
    void Initialize(Ref<UIService>, Ref<EpisodeTitle>, int part, Callback<> onClick);

private:
    void Render(EpisodeTitle::Value const&);
    void ShowThumbnail(int titleId);
    void BeginEdit();
    void OnEndEdit(std::string text);
    void OnMessage(bool isWarning, std::string_view text);

    Ref<RawImage> m_titleThumbnail;
    Ref<Button> m_thumbnailButton;
    Ref<Screens::WorkshopDataCheckIcon> m_dataCheckIcon;
    Ref<SceneObject> m_textField;
    Ref<Text> m_text;
    Ref<Button> m_InputButton;
    Ref<Button> m_resetButton;
    Ref<InputField> m_inputField;
    Ref<Text> m_notice;
    Ref<SceneObject> m_warning;
    Ref<Text> m_warningText;
    Ref<Text> m_countText;

    Ref<UIService> m_uiService;
    Ref<EpisodeTitle> m_title;
    int m_part = 0;
    LatestLoad m_thumbnailLoad{this};

    TRELLIS_DESCRIBE(EpisodeTitleItem, m_titleThumbnail, m_thumbnailButton, m_dataCheckIcon, m_textField, m_text, m_InputButton,
        m_resetButton, m_inputField, m_notice, m_warning, m_warningText, m_countText)
};

}
