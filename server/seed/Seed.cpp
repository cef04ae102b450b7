/*
 * Builds a sample state from the library's JSON files. The base comes from service.json; stories,
 * accounts, views and comments are added on top in that order, because views need the novels and
 * comments the episodes. One moment serves as now for all of them, so their times keep their
 * distances.
 */
#include "server/seed/Seed.h"

#include "api/NetworkUtility.h"
#include "engine/json/Serialize.h"
#include "server/rules/Secrets.h"
#include "server/seed/LibraryFile.h"
#include "server/seed/Stories.h"

namespace Plumvine::Server
{

namespace
{

void AddAccounts(State& state, DateTimeOffset now)
{
    auto const file = ReadLibraryFile("accounts.json", now);
    auto const sentPassword = NetworkUtility::HashPassword(file.at("password").get<std::string>());
    for (auto const& account : file.at("users"))
    {
        // Finds the author if a story already made one of that name, so an author can get a
        // password too.
        auto& user = SampleUser(state, account.at("nickname"));
        FromJson(account, user);
        // Each call draws its own salt, so equal passwords get different hashes.
        user.Password = Secrets::HashPassword(sentPassword);
    }
}

void AddViews(State& state)
{
    auto const file = ReadLibraryFile("views.json");
    auto const& hoursAgo = file.at("hoursAgo");
    for (auto const& [novelId, counts] : FromJson<std::map<int64_t, std::vector<int64_t>>>(file.at("novels")))
    {
        // Counts pair with hoursAgo by place: hours [5, 30] and counts [12, 7] mean 12 views 5
        // hours ago and 7 views 30 hours ago. More counts than hours throw.
        for (size_t i = 0; i < counts.size(); ++i)
            state.Novels.at(novelId).SampleViews.push_back({TimeSpan::FromHours(hoursAgo.at(i)), counts[i]});
    }
}

// A reply takes its novel and episode from the comment that holds it.
void AddComments(State& state, Json const& entries, Comment const& parent)
{
    for (auto const& entry : entries)
    {
        // The first call passes an empty parent, so top comments start with ParentId 0.
        Comment comment{.Id = state.NewId(), .NovelId = parent.NovelId, .EpisodeId = parent.EpisodeId, .ParentId = parent.Id};
        FromJson(entry, comment);
        comment.UserId = SampleUser(state, entry.at("by")).Id;
        if (comment.EpisodeId != 0)
            comment.NovelId = state.Episodes.at(comment.EpisodeId).NovelId;
        state.Comments[comment.Id] = comment;
        if (entry.contains("replies"))
            AddComments(state, entry.at("replies"), comment);
    }
}

}

State MakeSampleState()
{
    auto const now = DateTimeOffset::UtcNow();
    auto state = State::FromSaved(ReadLibraryFile("service.json", now));
    AddStories(state, now);
    AddAccounts(state, now);
    AddViews(state);
    AddComments(state, ReadLibraryFile("comments.json", now), {});
    return state;
}

std::string SamplePassword()
{
    return ReadLibraryFile("accounts.json").at("password");
}

std::optional<Path> SamplePictureFile(std::string const& name)
{
    constexpr std::string_view portrait = "portrait-";
    constexpr size_t maxLength = 100;
    // The first character outside the set must be the dot of ".png". In "banner-1.png" it stands
    // at 8, which is 12 - 4; a slash or another dot would come earlier and refuse the name.
    if (name.size() > maxLength || !name.ends_with(".png")
        || name.find_first_not_of("abcdefghijklmnopqrstuvwxyz0123456789-") != name.size() - 4)
        return std::nullopt;
    return name.starts_with(portrait) ? Paths::Content() / "Portraits" / name.substr(portrait.size()) : LibraryFolder() / "banners" / name;
}

}
