#pragma once

#include "app/services/caches/GetOrMake.h"
#include "app/services/caches/Held.h"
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
    using Novels = PagedCache<ContentNovelsModel, &ContentNovelsModel::HasNext, &ContentNovelsModel::Count>;

    Novels& Updates(ContentCategory category) { return GetOrMake(m_updates, category); }
    Novels& Ranks(NovelRankType type) { return GetOrMake(m_ranks, type); }
    Novels& Premiums() { return *m_premiums; }
    Novels& NewNovels(NovelGradeType grade) { return GetOrMake(m_newNovels, grade); }
    Held<List<RecommendContent>>& Recommends(NovelGradeType grade) { return GetOrMake(m_recommends, grade); }

    // The server counts the indices of the history within a grade, so each grade is a list of its own. Favourites have no grades.
    Novels& Library(LibraryType, NovelGradeType);
    int64_t LibraryCount(LibraryType);
    void ClearLibrary(LibraryType);
    void ExpireLibrary(LibraryType);
    void StartHistoryWith(ContentNovelsModel const& free, ContentNovelsModel const& premium, Network::ReadMark);

    // From the lists of the categories alone: a record that counts, and one however old.
    Shared<ContentNovelModel> Find(int64_t novelId) const;
    Shared<ContentNovelModel> FindKnown(int64_t novelId) const;

    // Writes a record into every list that holds the novel, but for the premium list. A novel that was read joins the history. A record
    // that was worked out here has no mark.
    void Update(Shared<ContentNovelModel> const&, Network::ReadMark);

private:
    void UpdateRecommends(Shared<ContentNovelModel> const&);

    std::map<ContentCategory, Owned<Novels>> m_updates;
    std::map<NovelRankType, Owned<Novels>> m_ranks;
    std::map<std::pair<LibraryType, NovelGradeType>, Owned<Novels>> m_libraries;
    Owned<Novels> m_premiums = Make<Novels>();
    std::map<NovelGradeType, Owned<Novels>> m_newNovels;
    std::map<NovelGradeType, Owned<Held<List<RecommendContent>>>> m_recommends;
};

}
