#include "app/services/CharacterPartService.h"
#include "app/services/CharacterService.h"
#include "app/services/CoinService.h"
#include "app/services/ContentService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/SharedTicketService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/TicketService.h"
#include "app/services/WorkshopService.h"
#include "tests/app/support/TestServices.h"
#include "tests/engine/support/Frames.h"

#include <gmock/gmock.h>

#include <atomic>
#include <random>

namespace Plumvine::Services
{

namespace
{

using namespace Testing;
using Trellis::Testing::Await;

constexpr auto gender = CharacterGenderType::Female;
constexpr std::array readNovels{Sample::rainNovel, Sample::palaceNovel, Sample::roofNovel};

List<ManagedEpisodeScriptModel> OpeningLine()
{
    return {{.State = EpisodeScriptState::ADDED, .Script = BackgroundScriptModel()}};
}

// What a user is told, as text. Empty when the question could not be answered.
std::string Tell(auto const& result, auto const& text)
{
    return result.IsOk() ? fmt::format("{}", text(result.Value())) : "";
}

std::string TellAll(auto const& records, auto const& text)
{
    std::vector<std::string> texts;
    for (auto const& record : records)
        texts.push_back(text(record));
    return fmt::format("[{}]", fmt::join(texts, ", "));
}

std::string TellNovel(Shared<WorkshopNovelModel> const& novel)
{
    return fmt::format("{} {} {} {} {}", novel->Id, novel->Title, novel->IsCompleted, novel->Publish.IsPublished, novel->EpisodeCount);
}

// Random acts of one user, on this device and on another one, while replies are lost. Whatever the services then say without asking must
// be what services say that remember nothing.
class RandomLife
{
public:
    explicit RandomLife(unsigned seed)
        : m_random(seed)
    {
    }

    void Live(int acts)
    {
        for (int act = 0; act < acts && !testing::Test::HasFailure(); ++act)
        {
            if (Chance(8))
            {
                auto const device = m_app.MakeServices();
                m_acts += " | elsewhere";
                Act(device, false);
                AdvanceWallClock(TimeSpan::FromHours(2));
            }
            Act(m_app, true);
            AskEverything();
        }
    }

private:
    int Pick(size_t count) { return static_cast<int>(m_random() % count); }
    bool Chance(int oneIn) { return Pick(static_cast<size_t>(oneIn)) == 0; }
    template<class T>
    typename T::value_type Any(T const& choices)
    {
        return choices[static_cast<size_t>(Pick(std::size(choices)))];
    }

    void Act(ServiceSet const& services, bool inTheRealWorld)
    {
        m_losesReply = inTheRealWorld && Chance(3);
        if (inTheRealWorld && Chance(4))
            m_app.Server.FailNext(Any(std::array{"GET /workshop/novel", "GET /workshop/episode", "GET /content/novels/favorite",
                "GET /content/novel/record", "GET /user/coin", "GET /user/pass"}));
        auto const& act = m_actions[static_cast<size_t>(Pick(m_actions.size()))];
        m_acts += fmt::format(" | {}{}", act.first, m_losesReply ? ", reply lost" : "");
        act.second(services);
        m_losesReply = false;
        m_app.Server.StopFailing();
    }

    void AskEverything()
    {
        for (auto const& [question, ask] : m_questions)
        {
            m_app.Server.TakeRequests();
            auto const answer = ask(m_app);
            if (m_app.Server.TakeRequests().empty())
                EXPECT_EQ(answer, ask(m_app.MakeServices())) << question << " after" << m_acts;
        }
    }

    // Picked from what the server has, since the act may be aimed at something that this device does not know.
    int64_t AnyNovel(ServiceSet const& services)
    {
        auto const novels = Await(services.Workshop->GetNovels(0, 50));
        return novels.IsOk() && !novels.Value().Items.empty() ? Any(novels.Value().Items.Items())->Id : 0;
    }

    Shared<WorkshopEpisodeModel> AnyEpisode(ServiceSet const& services)
    {
        auto const episodes = Await(services.Workshop->GetEpisodes(AnyNovel(services), 0, 50));
        return episodes.IsOk() && !episodes.Value().Items.empty() ? Any(episodes.Value().Items.Items()) : nullptr;
    }

    int64_t AnyCharacter(ServiceSet const& services)
    {
        auto const characters = Await(services.Characters->FetchCharacters(0));
        return characters.IsOk() && !characters.Value().empty() ? Any(characters.Value().Items())->Id : 0;
    }

    CancellationToken AnyToken() { return Chance(3) ? CancellationToken::Cancelled() : CancellationToken(); }

    void Ignoring(auto const& act) const
    {
        try
        {
            act();
        }
        catch (OperationCanceled const&)
        {
        }
    }

    void BuyTicket(ServiceSet const& services)
    {
        auto const catalog = Await(services.Tickets->GetTicketCatalog(Sample::rainNovel, TicketProductType::Rental));
        if (catalog.IsOk())
            Await(services.Tickets->Purchase(
                PurchaseTicketModel::Builder(Sample::rainNovel, TicketProductType::Rental, catalog.Value().Version)
                    .AddPackage(catalog.Value().RentalTicketProducts[0], 1)
                    .Build()));
    }

    void BuySharedTicket(ServiceSet const& services)
    {
        auto const catalog = Await(services.SharedTickets->GetSharedTicketProductCatalog());
        if (catalog.IsOk())
            Await(services.SharedTickets->Purchase({catalog.Value().Version, catalog.Value().Products[0]}));
    }

    void BuyPass(ServiceSet const& services)
    {
        auto const passes = Await(services.Coins->GetSubscriptionPassCatalog());
        if (passes.IsOk())
            Await(services.Coins->PurchaseSubscriptionPass(passes.Value().front()));
    }

    std::atomic<bool> m_losesReply = false;
    TestServices m_app{Sample::haru,
        {.DeliversReply = [this](std::string const& line)
            { return m_losesReply && !line.starts_with("GET") ? Server::Delivery::Nothing : Server::Delivery::Whole; }}};
    std::mt19937 m_random;
    std::string m_acts;

    using Action = std::function<void(ServiceSet const&)>;
    std::vector<std::pair<std::string, Action>> m_actions{
        {"create novel", [this](auto const& all)
            { Await(all.Workshop->CreateNovel(fmt::format("소설 {}", Pick(100)), Category::Sports, "", {}, 3, false, nullptr)); }},
        {"delete novel", [this](auto const& all) { Await(all.Workshop->DeleteNovel(AnyNovel(all))); }},
        {"complete novel", [this](auto const& all) { Await(all.Workshop->CompleteNovel(AnyNovel(all), Chance(2))); }},
        {"publish novel", [this](auto const& all) { Await(all.Workshop->PublishNovel(AnyNovel(all), Chance(2))); }},
        {"rename novel",
            [this](auto const& all)
            {
                Await(all.Workshop->UpdateNovel(
                    AnyNovel(all), fmt::format("제목 {}", Pick(100)), Category::Sports, "", {}, true, 3, false, nullptr));
            }},
        {"create episode", [this](auto const& all) { Await(all.Workshop->CreateEpisode(AnyNovel(all), Pick(6) + 1, 1, OpeningLine())); }},
        {"delete episode",
            [this](auto const& all)
            {
                if (auto const episode = AnyEpisode(all))
                    Await(all.Workshop->DeleteEpisode(episode->NovelId, episode->Id));
            }},
        {"release episode",
            [this](auto const& all)
            {
                if (auto const episode = AnyEpisode(all))
                    Await(all.Workshop->ReleaseEpisode(episode->Id, Chance(2)));
            }},
        {"move episode",
            [this](auto const& all)
            {
                if (auto const episode = AnyEpisode(all))
                    Await(all.Workshop->ChangeEpisodePart(episode->Id, Pick(9) + 1));
            }},
        {"create character",
            [this](auto const& all)
            {
                Ignoring(
                    [&]
                    {
                        Await(all.Characters->CreateCharacter(
                            0, fmt::format("인물 {}", Pick(100)), "", gender, m_app.Parts->GetDefaultParts(gender), nullptr, AnyToken()));
                    });
            }},
        {"rename character",
            [this](auto const& all)
            {
                Ignoring(
                    [&]
                    {
                        Await(all.Characters->UpdateCharacter(AnyCharacter(all), fmt::format("이름 {}", Pick(100)), "", gender,
                            m_app.Parts->GetDefaultParts(gender), nullptr, AnyToken()));
                    });
            }},
        {"delete character",
            [this](auto const& all) { Ignoring([&] { Await(all.Characters->DeleteCharacter(AnyCharacter(all), AnyToken())); }); }},
        {"like", [this](auto const& all) { Await(all.Favorites->RegisterFavorite(Any(readNovels))); }},
        {"dislike", [this](auto const& all) { Await(all.Favorites->UnregisterFavorite(Any(readNovels))); }},
        {"notify", [this](auto const& all) { Await(all.Favorites->RegisterNotification(Any(readNovels))); }},
        {"do not notify", [this](auto const& all) { Await(all.Favorites->UnregisterNotification(Any(readNovels))); }},
        {"buy coins", [](auto const& all) { Await(all.Coins->Purchase({.Id = 3})); }},
        {"buy a pass", [this](auto const& all) { BuyPass(all); }},
        {"buy a ticket", [this](auto const& all) { BuyTicket(all); }},
        {"buy a shared ticket", [this](auto const& all) { BuySharedTicket(all); }},
        {"use a ticket", [](auto const& all) { Await(all.Tickets->Use(TicketCategory::Rental, Sample::Episode(Sample::rainNovel, 4))); }},
        {"use a shared ticket",
            [](auto const& all) { Await(all.Tickets->Use(TicketCategory::Rental, Sample::Episode(Sample::palaceNovel, 4))); }},
    };

    using Question = std::function<std::string(ServiceSet const&)>;
    std::vector<std::pair<std::string, Question>> m_questions{
        {"own novels", [](auto const& all)
            { return Tell(Await(all.Workshop->GetNovels(0, 50)), [](auto const& page) { return TellAll(page.Items, TellNovel); }); }},
        {"episodes",
            [](auto const& all)
            {
                std::string told;
                auto const novels = Await(all.Workshop->GetNovels(0, 50));
                for (auto const& novel : novels.IsOk() ? novels.Value().Items : List<Shared<WorkshopNovelModel>>())
                {
                    told += Tell(Await(all.Workshop->GetEpisodes(novel->Id, 0, 50)),
                        [](auto const& page)
                        {
                            auto parts = *page.AvailableParts;
                            std::ranges::sort(parts);
                            return fmt::format("{} free {}",
                                TellAll(page.Items, [](auto const& episode)
                                    { return fmt::format("{} {} {}", episode->Id, episode->PartNumber, episode->Publish.IsPublished); }),
                                fmt::join(parts, " "));
                        });
                }
                return told;
            }},
        {"characters",
            [](auto const& all)
            {
                return Tell(Await(all.Characters->FetchCharacters(0)), [](auto const& list)
                    { return TellAll(list, [](auto const& character) { return fmt::format("{} {}", character->Id, character->Name); }); });
            }},
        {"favourites",
            [](auto const& all)
            {
                return TellAll(
                    readNovels, [&](int64_t id) { return Tell(Await(all.Favorites->IsFavorite(id)), [](bool is) { return is; }); });
            }},
        {"notifications",
            [](auto const& all)
            {
                return TellAll(readNovels,
                    [&](int64_t id) { return Tell(Await(all.Favorites->AllowsNotification(id)), [](bool allows) { return allows; }); });
            }},
        {"library",
            [](auto const& all)
            {
                return Tell(Await(all.Content->GetLibraryContentNovels(LibraryType::FAVORITE, 0, NovelGradeType::ALL, 1, false)),
                    [](auto const& page) { return TellAll(page.Items, [](auto const& novel) { return fmt::format("{}", novel->Id); }); });
            }},
        {"pass",
            [](auto const& all)
            {
                return Tell(Await(all.Passes->GetSubscriptionPass(NovelPaymentMethod::PremiumPass)),
                    [](auto const& pass) { return pass.ExpiredAt.ToUnixTimeSeconds(); });
            }},
        {"tickets",
            [](auto const& all)
            {
                return Tell(Await(all.Tickets->ReadOwnTickets(Sample::rainNovel, Ask::IfOutdated)),
                    [](auto const& tickets) { return tickets.AllTicketsCount(); });
            }},
        {"shared tickets",
            [](auto const& all)
            {
                return Tell(Await(all.SharedTickets->ReadOwnSharedTickets(Ask::IfOutdated)),
                    [](auto const& tickets) { return tickets.PossessionTicketCount * 1000 + tickets.FreeRentalTicketCount; });
            }},
    };
};

TEST(Freshness, NothingIsSaidFromMemoryThatTheServerDoesNotHold)
{
    for (unsigned seed = 1; seed <= 12; ++seed)
    {
        SCOPED_TRACE(seed);
        RandomLife(seed).Live(12);
    }
}

TEST(Freshness, AnAnswerThatWasOnItsWayDuringADoubtfulChangeIsOutdated)
{
    TestServices app;
    auto const requestsAfter = [&](auto const& read, auto const& question)
    {
        auto answer = read();
        Network::Freshness::Doubt();
        Await(std::move(answer));
        app.Server.TakeRequests();
        Await(question());
        return app.Server.TakeRequests().size();
    };
    auto const readCoins = [&] { return app.Coins->ReadOwnCoinCount(Ask::IfOutdated); };
    EXPECT_EQ(requestsAfter(readCoins, readCoins), 1);
    auto const readFavorites = [&] { return app.Favorites->FetchFavoriteNovels(); };
    EXPECT_EQ(requestsAfter(readFavorites, [&] { return app.Favorites->IsFavorite(Sample::rainNovel); }), 1);
}

}

}
