/*
 * Turns the story files into the novels, episodes, scripts and characters of a state. AddStories
 * makes each author and novel first, as AddEpisodes needs the novel's id and dates, then the
 * episodes with their lines, and last the characters, which name their novel by key. One Keys
 * object serves all stories, so a key table loaded for one is there for the next. Script ids come
 * from the state's counter, so they depend on the order of the stories.
 */
#include "server/seed/Stories.h"

#include "engine/crypto/Crypto.h"
#include "engine/json/Serialize.h"
#include "engine/storage/Files.h"
#include "server/rules/Secrets.h"
#include "server/seed/LibraryFile.h"

#include <fmt/format.h>

#include <cmath>

namespace Plumvine::Server
{

namespace
{

// One entry of stories/novels.json. Key is also the name of the story's folder, and Statistic
// holds totals that AddEpisodes shares out.
struct Story
{
    int64_t Id = 0;
    std::string Key;
    std::string Title;
    std::string Author;
    Plumvine::AuthorType AuthorType = AuthorType::Normal;
    std::string Publisher;
    Plumvine::Category Category = Category::None;
    std::string Synopsis;
    std::vector<std::string> Hashtags;
    int TemplateCoverId = 0;
    bool IsAdultContent = false;
    bool IsCompleted = false;
    NovelPaymentMethod PaymentMethod = NovelPaymentMethod::Free;
    NovelSettingPacket Setting;
    NovelStatisticPacket Statistic;
    // Both count back from now. This one must not be the smaller, since the episodes are spread
    // from the opening to the update.
    double PublishedDaysAgo = 0;
    double UpdatedDaysAgo = 0;
    std::vector<std::string> Episodes;

    TRELLIS_DESCRIBE(Story, Id, Key, Title, Author, AuthorType, Publisher, Category, Synopsis, Hashtags, TemplateCoverId, IsAdultContent,
        IsCompleted, PaymentMethod, Setting, Statistic, PublishedDaysAgo, UpdatedDaysAgo, Episodes)
};

// Stories name rows of the app's tables by readable keys.
class Keys
{
public:
    int IdOf(std::string const& kind, Json const& key)
    {
        // The first use of a kind makes an empty table here, which is the sign to load its file.
        auto& table = m_tables[kind];
        if (table.empty())
            FromJson(ReadLibraryFile("stories/keys/" + kind + ".json"), table);
        return table.at(key.get_ref<std::string const&>());
    }

private:
    std::map<std::string, std::map<std::string, int>> m_tables;
};

EpisodeScriptPacket ToScript(Json const& line, Keys& keys)
{
    auto const& kind = line.at("line").get_ref<std::string const&>();
    if (kind == "background")
    {
        return {
            .CommandType = EpisodeScriptCommandType::Background,
            .BackgroundId = keys.IdOf("backgrounds", line.at("background")),
            .BgmId = keys.IdOf("music", line.at("music")),
            .EffectId = keys.IdOf("effects", line.at("effect")),
            .KeepCharacter = line.at("keepCharacters").get<bool>(),
            .IsTransition = line.at("fade").get<bool>(),
        };
    }
    if (kind == "illustration")
    {
        return {
            .CommandType = EpisodeScriptCommandType::Illustration,
            .IllustType = ImageSourceType::Template,
            .IllustId = keys.IdOf("illustrations", line.at("illustration")),
        };
    }
    // What gets this far needs a printer and a text. It starts as narration and turns into a
    // character line only for that kind.
    EpisodeScriptPacket script{
        .CommandType = EpisodeScriptCommandType::Narration,
        .TextPrinterId = keys.IdOf("printers", line.at("printer")),
        .Text = line.at("text").get<std::string>(),
    };
    if (kind == "character")
    {
        script.CommandType = EpisodeScriptCommandType::Character;
        script.CharId = keys.IdOf("characters", line.at("character"));
        // The cast checks nothing, so the table's numbers must be those of CharacterPosition.
        script.Position = static_cast<CharacterPosition>(keys.IdOf("positions", line.at("position")));
        script.MotionId = keys.IdOf("motions", line.at("motion"));
        script.FacialId = keys.IdOf("expressions", line.at("expression"));
        script.IsVisible = line.value("visible", true);
        script.IsSilent = script.Text->empty();
    }
    return script;
}

List<EpisodeScriptPacket> ToScripts(State& state, Json const& lines, Keys& keys)
{
    std::vector<EpisodeScriptPacket> scripts;
    scripts.reserve(lines.size());
    for (int64_t orderId = 0; auto const& line : lines)
    {
        auto& script = scripts.emplace_back(ToScript(line, keys));
        script.ScriptId = state.NewId();
        script.OrderId = orderId++;
        // By now orderId has moved on. Three lines get the orders 0, 1, 2 and the next orders 1,
        // 2, -1, where -1 marks the end.
        script.NextOrderId = orderId < std::ssize(lines) ? orderId : -1;
    }
    return scripts;
}

// Of a total, the part of one among several: the earlier ones get more.
int64_t ShareOf(int64_t total, int64_t index, int64_t count)
{
    // Each item weighs 2 * count - index, and this sums the weights before end. For 3 items they
    // are 6, 5 and 4, so weightBefore(3) is 15. The halving leaves no remainder, as one of the two
    // factors is even.
    auto const weightBefore = [&](int64_t end) { return end * (4 * count - end + 1) / 2; };
    // Differences of rounded running totals add up to the total exactly: 100 over 3 items gives
    // 40, 73 - 40 = 33 and 100 - 73 = 27. The count must not be 0.
    return total * weightBefore(index + 1) / weightBefore(count) - total * weightBefore(index) / weightBefore(count);
}

void AddEpisodes(State& state, Story const& story, Novel const& novel, Keys& keys)
{
    auto const count = std::ssize(story.Episodes);
    for (int64_t index = 0; index < count; ++index)
    {
        auto const name = Path("stories") / story.Key / story.Episodes[index];
        auto const file = ReadLibraryFile(name);
        auto const part = file.at("part").get<int>();
        // Part 12 of novel 7 gets 712. A part has to stay below 100, or it runs into the ids of
        // the next novel.
        auto const id = novel.Id * 100 + part;
        // Spreads the openings evenly: five episodes over 40 days open on days 0, 10, 20, 30 and
        // 40. The max keeps a single episode from dividing by zero.
        auto const openedAt
            = novel.OpenedAt + TimeSpan::FromTicks((novel.UpdatedAt - novel.OpenedAt).Ticks() * index / std::max<int64_t>(count - 1, 1));
        // RatingSum below holds twice the mean times this count, so a rating of 4.5 given 10 times
        // makes 90.
        auto const ratingCount = ShareOf(story.Statistic.RatingCount, index, count);
        state.Episodes[id] = {
            .Id = id,
            .NovelId = novel.Id,
            .Part = part,
            .Title = file.at("title"),
            .TitleTransitionId = keys.IdOf("titles", file.at("titleCard")),
            .IsOpen = true,
            .OpenedAt = openedAt,
            .ScriptUpdatedAt = openedAt,
            .DataSize = static_cast<int>(Files::Size(LibraryFolder() / name).value_or(0)),
            .ViewCount = ShareOf(story.Statistic.ViewCount, index, count),
            .RatingSum = std::llround(story.Statistic.Rating * 2 * static_cast<double>(ratingCount)),
            .RatingCount = ratingCount,
        };
        state.Scripts[id] = ToScripts(state, file.at("lines"), keys);
    }
}

Novel ToNovel(Story const& story, User const& author, DateTimeOffset now)
{
    return {
        .Id = story.Id,
        .UserId = author.Id,
        .Title = story.Title,
        .Synopsis = story.Synopsis,
        .Category = story.Category,
        .Tags = fmt::to_string(fmt::join(story.Hashtags, "|")),
        .TemplateCoverId = story.TemplateCoverId,
        .IsAdultContent = story.IsAdultContent,
        .IsOpen = true,
        .IsCompleted = story.IsCompleted,
        .OpenedAt = now - TimeSpan::FromDays(story.PublishedDaysAgo),
        .UpdatedAt = now - TimeSpan::FromDays(story.UpdatedDaysAgo),
        .PaymentMethod = story.PaymentMethod,
        .Setting = story.Setting,
        .ViewCount = story.Statistic.ViewCount,
    };
}

Character ToCharacter(Json const& member, Novel const& novel)
{
    std::vector<CharacterPartPacket> parts;
    for (auto const& part : member.at("parts"))
        parts.push_back({part.at(0), part.at(1), part.at(2), part.at(3)});
    // Filled by position: the base CharacterFields, then the members in the order Character
    // declares them. SamplePictureFile must accept the picture's name, so the key may hold only
    // small letters, digits and hyphens.
    return {{.Name = member.at("name"), .GenderType = FromJson<CharacterGenderType>(member.at("gender")), .PartsList = parts},
        member.at("id"), novel.UserId, novel.Id, fmt::format("portrait-{}.png", member.at("key").get<std::string>()), novel.OpenedAt};
}

}

User& SampleUser(State& state, std::string const& nickname)
{
    // The spelling counts exactly: the same name in other capitals gives another id.
    auto const id = Secrets::ToUuid(Crypto::Sha256(AsBytes(nickname)));
    return state.Users.try_emplace(id, User{.Id = id, .Nickname = nickname}).first->second;
}

void AddStories(State& state, DateTimeOffset now)
{
    Keys keys;
    std::map<std::string, Novel const*> novelsByKey;
    for (auto const& story : FromJson<std::vector<Story>>(ReadLibraryFile("stories/novels.json")))
    {
        auto& author = SampleUser(state, story.Author);
        // With several stories by one author, the last one read decides these two.
        author.AuthorType = story.AuthorType;
        author.PublisherName = story.Publisher;
        auto const& novel = state.Novels[story.Id] = ToNovel(story, author, now);
        AddEpisodes(state, story, novel, keys);
        // The pointer stays good while more novels are added, as a std::map does not move its
        // elements.
        novelsByKey[story.Key] = &novel;
    }
    for (auto const& member : ReadLibraryFile("stories/characters.json"))
        state.Characters[member.at("id")] = ToCharacter(member, *novelsByKey.at(member.at("novel")));
}

}
