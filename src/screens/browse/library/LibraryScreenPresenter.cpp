#include "screens/browse/library/LibraryScreenPresenter.h"

#include "app/services/ContentService.h"

namespace Plumvine::Screens
{

namespace
{

NovelPageSource NovelsOf(Ref<Services::ContentService> const& content, LibraryType type)
{
    return [=](int64_t cursor)
    { return content->GetLibraryContentNovels(type, cursor, NovelGradeType::ALL, NovelPagePresenter::pageSize, false); };
}

}

LibraryScreenPresenter::LibraryScreenPresenter(ReadingServices const& services, LibraryType type)
    : NovelPagePresenter(static_cast<int>(type), NovelsOf(services.Content, type), AfterFailedPage::Stop)
    , m_services(services)
    , m_sideEffectChannel(
          Make<ContentNovelScreenSideEffectChannel>(this, m_services, [this](bool isLoading) { m_isUsingLicense = isLoading; }))
{
}

Task<> LibraryScreenPresenter::Fetch()
{
    if (!IsStartingToRead())
        co_await NovelPagePresenter::Fetch();
}

void LibraryScreenPresenter::FetchMore(Callback<> onCompleted)
{
    if (IsStartingToRead())
        onCompleted();
    else
        NovelPagePresenter::FetchMore(std::move(onCompleted));
}

void LibraryScreenPresenter::Refetch(int)
{
    Run(Fetch());
}

void LibraryScreenPresenter::Read(int64_t novelId, int64_t episodeId, bool continueRead)
{
    m_sideEffectChannel->Read(
        [this, novelId] { return SelectAsync(novelId); }, episodeId, continueRead ? ReadMode::Continue : ReadMode::Open);
}

Task<std::optional<NovelSelection>> LibraryScreenPresenter::SelectAsync(int64_t novelId)
{
    m_isSelecting = true;
    auto const selection = co_await NovelSelection::FetchAsync(m_services, novelId);
    m_isSelecting = false;
    m_token.ThrowIfCancelled();
    co_return selection && !CheckAdultContent(m_services, *selection->Novel) ? selection : std::nullopt;
}

}
