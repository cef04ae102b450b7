#pragma once

#include "screens/browse/lists/IBaseViewPresenter.h"
#include "screens/browse/pages/NovelPagePresenter.h"
#include "screens/reading/flow/ContentNovelScreenSideEffectChannel.h"

namespace Plumvine::Screens
{

// The recent reads or the favourites. While the reading of one of them is being started, the list is left as it is.
class LibraryScreenPresenter final : public NovelPagePresenter, public IBaseViewPresenter
{
public:
    LibraryScreenPresenter(ReadingServices const&, LibraryType);

    Task<> Fetch() override;
    void FetchMore(Callback<> onCompleted) override;
    // Always all that was read, whatever the count: a return to the library must lose no row.
    void Refetch(int count) override;
    void Read(int64_t novelId, int64_t episodeId, bool continueRead) override;

private:
    bool IsStartingToRead() const { return m_isSelecting || m_isUsingLicense; }
    Task<std::optional<NovelSelection>> SelectAsync(int64_t novelId);

    ReadingServices m_services;
    bool m_isSelecting = false;
    bool m_isUsingLicense = false;
    Owned<ContentNovelScreenSideEffectChannel> m_sideEffectChannel;
};

}
