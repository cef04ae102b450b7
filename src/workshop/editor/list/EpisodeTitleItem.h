#pragma once

#include "app/services/images/IAssetProvider.h"
#include "core/ObjectSwitcher.h"
#include "screens/common/lists/AdapterContentDecorator.h"
#include "ui/kit/LatestLoad.h"
#include "workshop/editor/list/EpisodeTitleWidgets.h"

namespace Corvelle::UI
{
class UIService;
}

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
    void KeepTyped();
    void OnValueChanged(std::string_view text);
    void ShowTextCount(std::string_view text);

    Ref<RawImage> m_titleThumbnail;
    Ref<Button> m_thumbnailButton;
    Ref<Screens::WorkshopDataCheckIcon> m_dataCheckIcon;
    TitleRow::MessageWidget m_message;
    TitleRow::TextFieldWidget m_textField;
    TitleRow::InputFieldWidget m_inputField;
    Ref<Text> m_countText;

    Ref<UIService> m_uiService;
    Ref<EpisodeTitle> m_title;
    Ref<Services::IImageProvider<int>> m_thumbnailProvider;
    ObjectSwitcher<TitleRow::FieldWidget> m_widgetSwitcher;
    LatestLoad m_thumbnailLoad{this};

    TRELLIS_DESCRIBE(
        EpisodeTitleItem, m_titleThumbnail, m_thumbnailButton, m_dataCheckIcon, m_message, m_textField, m_inputField, m_countText)
};

}
