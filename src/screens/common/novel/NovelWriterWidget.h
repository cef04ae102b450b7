#pragma once

#include "engine/objects/Signal.h"
#include "models/account/AuthorType.h"
#include "screens/common/novel/IConnectedObject.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct NovelWriterWidgetParameter
{
    int FontSize = 30;
    Callback<> OnClick; // Without it, a tap goes to the row around the widget.
};

UI_VIEW(NovelWriterWidget, NovelWriterWidgetParameter, "UI/Widget/NovelWriterWidget");

class NovelWriterWidget final : public UIBase, public IConnectedObject
{
public:
    void OnSetup(UIParameter const&) override;
    // The name shows as it stands; SetMarkup then replaces it by one with tags, such as a highlighted keyword.
    void UpdateUI(std::string_view writerName, AuthorType);
    void SetMarkup(std::string_view writerName);

    bool HasInfo() const override { return m_hasInfo; }
    void SetActive() override;

private:
    Ref<SceneObject> m_icon;
    Ref<Text> m_text;
    Ref<Button> m_button;
    Ref<SceneObject> m_moreIcon;
    bool m_hasInfo = false;
    bool m_hasIcon = false;

    TRELLIS_DESCRIBE(NovelWriterWidget, m_icon, m_text, m_button, m_moreIcon)
};

}
