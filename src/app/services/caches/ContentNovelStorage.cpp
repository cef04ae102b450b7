#include "app/services/caches/ContentNovelStorage.h"

#include <algorithm>

namespace Plumvine::Services
{

namespace
{

bool WasReadLater(Shared<ContentNovelModel> const& first, Shared<ContentNovelModel> const& second)
{
    return first->LastReadEpisode.ReadAt > second->LastReadEpisode.ReadAt;
}

}

NovelGradeType GradeOf(ContentNovelModel const& novel)
{
    return novel.PaymentMethod == NovelPaymentMethod::PremiumPass ? NovelGradeType::PREMIUM : NovelGradeType::FREE;
}

ContentNovelStorage::Novels& ContentNovelStorage::Library(LibraryType type, NovelGradeType grade)
{
    return GetOrMake(m_libraries, {type, type == LibraryType::RECORDED ? grade : NovelGradeType::ALL}, WasReadLater);
}

int64_t ContentNovelStorage::LibraryCount(LibraryType type)
{
    auto const all = Library(type, NovelGradeType::ALL).Count();
    if (type == LibraryType::FAVORITE)
        return all;
    return std::max(all, Library(type, NovelGradeType::FREE).Count() + Library(type, NovelGradeType::PREMIUM).Count());
}

void ContentNovelStorage::ClearLibrary(LibraryType type)
{
    for (auto const grade : {NovelGradeType::ALL, NovelGradeType::FREE, NovelGradeType::PREMIUM})
        Library(type, grade).Clear();
}

void ContentNovelStorage::ExpireLibrary(LibraryType type)
{
    for (auto const grade : {NovelGradeType::ALL, NovelGradeType::FREE, NovelGradeType::PREMIUM})
        Library(type, grade).Expire();
}

void ContentNovelStorage::StartHistoryWith(ContentNovelsModel const& free, ContentNovelsModel const& premium, Network::ReadMark mark)
{
    Library(LibraryType::RECORDED, NovelGradeType::FREE).StartWith(free, mark);
    Library(LibraryType::RECORDED, NovelGradeType::PREMIUM).StartWith(premium, mark);

    std::vector<Shared<ContentNovelModel>> both;
    std::ranges::merge(free.Items, premium.Items, std::back_inserter(both), WasReadLater);

    // Beyond the last row of a grade that has more, rows of that grade may be missing between the others.
    for (auto const* const grade : {&free, &premium})
    {
        if (grade->HasNext)
            std::erase_if(both, [&](auto const& novel) { return grade->Items.empty() || WasReadLater(grade->Items.back(), novel); });
    }
    Library(LibraryType::RECORDED, NovelGradeType::ALL)
        .StartWith({.Items = std::move(both), .Count = free.Count + premium.Count, .HasNext = free.HasNext || premium.HasNext}, mark);
}

Shared<ContentNovelModel> ContentNovelStorage::Find(int64_t novelId) const
{
    for (auto const& [category, novels] : m_updates)
    {
        if (auto novel = novels->Find(novelId))
            return novel;
    }
    return nullptr;
}

Shared<ContentNovelModel> ContentNovelStorage::FindKnown(int64_t novelId) const
{
    for (auto const& [category, novels] : m_updates)
    {
        if (auto novel = novels->FindKnown(novelId))
            return novel;
    }
    return nullptr;
}

void ContentNovelStorage::Update(Shared<ContentNovelModel> const& novel, Network::ReadMark mark)
{
    auto const grade = GradeOf(*novel);
    for (auto const& [category, novels] : m_updates)
        novels->PutIfKnown(novel, mark);
    if (grade == NovelGradeType::FREE)
        Updates(novel->Category).Put(novel, mark);

    NewNovels(grade).PutIfKnown(novel, mark);
    UpdateRecommends(novel);
    for (auto const& [type, novels] : m_ranks)
    {
        if (auto const ranked = novels->FindKnown(novel->Id))
            novels->Put(novel.With([&](auto& copy) { copy.Ranking = ranked->Ranking; }), mark);
    }

    for (auto const& [key, novels] : m_libraries)
        novels->PutIfKnown(novel, mark);
    if (novel->LastReadEpisode.Id > 0)
    {
        Library(LibraryType::RECORDED, grade).Put(novel, mark);
        Library(LibraryType::RECORDED, NovelGradeType::ALL).Put(novel, mark);
    }
}

void ContentNovelStorage::UpdateRecommends(Shared<ContentNovelModel> const& novel)
{
    auto const isSameNovel = [&](auto const& other) { return other->Id == novel->Id; };
    Recommends(GradeOf(*novel))
        .Amend(
            [&](List<RecommendContent>& recommends)
            {
                auto groups = recommends.Items();
                for (auto& group : groups)
                {
                    if (std::ranges::any_of(group.Items, isSameNovel))
                        group.Items = group.Items.With([&](auto& novels) { std::ranges::replace_if(novels, isSameNovel, novel); });
                }
                recommends = std::move(groups);
            });
}

}
