#pragma once

#include "app/services/caches/PagedCache.h"
#include "models/novels/ContentNovelModel.h"
#include "models/novels/RecommendContent.h"

#include <map>

namespace Plumvine::Services
{

NovelGradeType GradeOf(ContentNovelModel const&);

// The lists of novels that readers see.
class ContentNovelStorage
{
public:
    using Novels = PagedCache<ContentNovelsModel>;

    Novels& Updates(ContentCategory category) { return ListOf(m_updates, category); }
    Novels& Ranks(NovelRankType type) { return ListOf(m_ranks, type); }
    Novels& Premiums() { return *m_premiums; }
    Novels& NewNovels(NovelGradeType grade) { return ListOf(m_newNovels, grade); }
    List<RecommendContent>& Recommends(NovelGradeType grade) { return m_recommends[grade]; }

    // The server counts the indices of the history within a grade, so each grade is a list of its own. Favourites have no grades.
    Novels& Library(LibraryType, NovelGradeType);
    int64_t LibraryCount(LibraryType);
    void ClearLibrary(LibraryType);
    void StartHistoryWith(ContentNovelsModel const& free, ContentNovelsModel const& premium);

    // From the lists of the categories alone.
    Shared<ContentNovelModel> Find(int64_t novelId) const;

    // Writes a fresh record into every list that holds the novel, but for the premium list. A novel that was read joins the history.
    void Update(Shared<ContentNovelModel> const&);

private:
    void UpdateRecommends(Shared<ContentNovelModel> const&);

    std::map<ContentCategory, Owned<Novels>> m_updates;
    std::map<NovelRankType, Owned<Novels>> m_ranks;
    std::map<std::pair<LibraryType, NovelGradeType>, Owned<Novels>> m_libraries;
    Owned<Novels> m_premiums = Make<Novels>();
    std::map<NovelGradeType, Owned<Novels>> m_newNovels;
    std::map<NovelGradeType, List<RecommendContent>> m_recommends;
};

}
