#pragma once

#include "app/services/images/IAssetProvider.h"
#include "engine/lists/RecyclingGrid.h"
#include "ui/kit/LatestLoad.h"
#include "workshop/editor/pickers/EpisodeScriptIllustrationSelectPresenter.h"

namespace Plumvine::Workshop
{

// Fetches the picture of an upload by its address, and that of a template from this provider.
LatestLoad::PictureLoad PictureOf(ISelectableIllustScrollItemModel const&, Ref<Services::IImageProvider<int64_t>> const& templates);

class EpisodeScriptIllustrationItemGridScrollAdapter final : public RecyclingGrid
{
public:
    struct Actions
    {
        Callback<ISelectableIllustScrollItemModel const&> OnSelect;
        Callback<IIllustScrollItemModel const&> OnBrowse; // With the cell that uploads, or the upload to replace.
        Callback<UserIllustScrollItemModel const&> OnDelete;
    };

    void Setup(Owned<Services::IImageProvider<int64_t>> templateThumbnails, Actions);

    // Other items than before are scrolled to the selected one.
    void UpdateList(IllustrationSelectState const&);

private:
    void BindCell(ViewsHolder&) override;
    void Mark(ViewsHolder const&) const;

    Owned<Services::IImageProvider<int64_t>> m_templateIllustrationThumbnailImageProvider;
    Actions m_actions;
    IllustrationSelectState m_state;
};

}
