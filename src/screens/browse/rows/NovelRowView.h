#pragma once

#include "screens/browse/rows/NovelListItemView.h"

namespace Plumvine::Screens
{

class ConnectedObjectPresenter;
class NovelCategoryWidget;
class NovelRatingWidget;
class NovelWriterWidget;

// A row across the screen, which has room for category, writer and rating beside the cover.
class NovelRowView : public NovelListItemView
{
public:
    void OnSetup(UIParameter const&) override;

protected:
    void UpdateDetails() override;

    Ref<NovelWriterWidget> m_writerInfoWidget;
    Ref<NovelRatingWidget> m_ratingWidget;

private:
    Ref<ConnectedObjectPresenter> m_categoryAndWriterConnectedObjectPresenter;
    Ref<NovelCategoryWidget> m_categoryWidget;

    TRELLIS_DESCRIBE(NovelRowView, m_writerInfoWidget, m_ratingWidget, m_categoryAndWriterConnectedObjectPresenter, m_categoryWidget);
};

}
