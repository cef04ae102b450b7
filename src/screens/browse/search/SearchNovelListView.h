#pragma once

#include "screens/browse/lists/NovelListView.h"

namespace Plumvine::Screens
{

class NovelSearchListScrollContainer;

// The results of a search. They show once their first page has come; a blank keyword or a failure leaves them hidden.
class SearchNovelListView final : public NovelListView
{
public:
    void Search(std::string keyword);
    // Asks again for the last keyword, as far as its results were read.
    void RepeatSearch();

private:
    Task<> SearchAsync(CancellationToken);
    Task<> ReloadAsync(CancellationToken);

    Ref<NovelSearchListScrollContainer> m_results;
    std::string m_keyword;
    bool m_hasResults = false;
    CancellationTokenSource m_search;

    TRELLIS_DESCRIBE(SearchNovelListView, m_results);
};

}
