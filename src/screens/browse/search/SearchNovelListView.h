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
    // Asks again for the first page of the last keyword.
    void RepeatSearch();

private:
    Task<> SearchAsync(CancellationToken);

    Ref<NovelSearchListScrollContainer> m_results;
    std::string m_keyword;
    CancellationTokenSource m_search;

    TRELLIS_DESCRIBE(SearchNovelListView, m_results);
};

}
