#pragma once

#include "core/Shared.h"
#include "engine/Controls.h"
#include "engine/objects/Signal.h"
#include "models/novels/ContentNovelModel.h"
#include "ui/controls/lists/SimpleListItemView.h"

namespace Plumvine::Screens
{

class IBaseViewPresenter;
class NovelCoverWidget;
class NovelTitleWidget;

// What every row and tile of a novel has: a cover, a title, and a tap that opens the novel's page. It is set up with the list's
// NovelListViewParameter, and keeps what it shows when it is given no novel.
class NovelListItemView : public SimpleListItemView<Shared<ContentNovelModel>>
{
public:
    void OnSetup(UIParameter const&) override;

protected:
    void UpdateUI() override;

    // For the rest of the row. There is a novel when it is called.
    virtual void UpdateDetails() {}

    virtual void OnClick();

    // For a button that goes on with the episode that was read last. It does nothing in a list without a presenter.
    Callback<> ContinueReading();

    Ref<NovelTitleWidget> m_titleWidget;

private:
    Ref<Button> m_button;
    Ref<NovelCoverWidget> m_coverWidget;

    Ref<IBaseViewPresenter> m_presenter;

    TRELLIS_DESCRIBE(NovelListItemView, m_titleWidget, m_button, m_coverWidget);
};

}
