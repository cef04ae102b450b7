#pragma once

#include "ui/UIBase.h"
#include "ui/kit/LatestLoad.h"
#include "workshop/novels/form/NovelEditorPresenter.h"

namespace Corvelle::UI
{
class AlertMessageContainer;
}

namespace Plumvine::Screens
{
class EventNotificationToggleItem;
}

namespace Plumvine::Workshop
{

class NovelEditInputContainer;

// The form of a novel. Its parameter is the screen's.
class NovelEditorView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    NovelEditorPresenter& Presenter() const { return *m_presenter; }

private:
    void BindRows(NovelEditorViewParameter::NovelState const&);
    void OnTitleChanged(std::string const&);
    void Alert(std::string const& message);
    void Render(NovelEditorState const&);
    void RenderCover(SelectableCover const&);

    Ref<NovelEditInputContainer> m_titleContainer;
    Ref<NovelEditInputContainer> m_synopsisContainer;
    Ref<NovelEditInputContainer> m_categoryContainer;
    Ref<NovelEditInputContainer> m_hashtagContainer;
    Ref<Screens::EventNotificationToggleItem> m_isAdultContentContainer;
    Ref<AlertMessageContainer> m_alertMessageTop;
    Ref<AlertMessageContainer> m_alertMessageBottom;
    Ref<Button> m_coverButton;
    Ref<RawImage> m_coverImage;
    Ref<Text> m_coverGuideText;

    Owned<NovelEditorPresenter> m_presenter;
    std::optional<SelectableCover> m_shownCover;
    LatestLoad m_coverLoad{this};

    TRELLIS_DESCRIBE(NovelEditorView, m_titleContainer, m_synopsisContainer, m_categoryContainer, m_hashtagContainer,
        m_isAdultContentContainer, m_alertMessageTop, m_alertMessageBottom, m_coverButton, m_coverImage, m_coverGuideText);
};

}
