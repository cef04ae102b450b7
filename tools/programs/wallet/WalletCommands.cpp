#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/json/Serialize.h"
#include "tools/programs/AppProgram.h"
#include "ui/UIService.h"
#include "workshop/novels/settlement/ApplyForPremiumWriterScreenParameter.h"

namespace Plumvine
{

using namespace Journeys;

namespace
{

// Gives the signed-in account so many purchases of 1, 2, 3 … coins, in place of its history.
void FillCoinHistory(Journey& journey, Step& step)
{
    auto& program = journey.ProgramAs<AppProgram>();
    auto rows = Json::array();
    for (auto coins = static_cast<int>(step.Number()); coins > 0; --coins)
        rows.push_back({{"historyType", "Buy"}, {"itemType", "PaidCoin"}, {"coin", coins}});
    program.Local().RunningServer().Set(fmt::format("/users/{}/wallet/coinHistory", program.Account()), rows);
}

// Gives the signed-in author so many settled statements of 1000, 2000, 3000 … points, the smallest being the newest.
void FillStatements(Journey& journey, Step& step)
{
    auto& program = journey.ProgramAs<AppProgram>();
    auto rows = Json::array();
    for (auto number = static_cast<int>(step.Number()); number > 0; --number)
        rows.push_back({{"billId", rows.size() + 1}, {"point", number * 1000}, {"isCompleted", true}});
    program.Local().RunningServer().Set(fmt::format("/users/{}/bills", program.Account()), rows);
}

// Gives the signed-in account a rental of three days for each episode of the novel.
void RentEpisodes(Journey& journey, Step& step)
{
    auto& program = journey.ProgramAs<AppProgram>();
    auto& server = program.Local().RunningServer();
    auto const novelId = static_cast<int64_t>(step.Number());
    auto const library = server.Snapshot();
    auto licenses = Json::object();
    for (auto const& episode : library.at("episodes"))
    {
        if (episode.at("novelId") == novelId)
            licenses[episode.at("id").dump()]
                = {{"kind", "TicketRental"}, {"expiredAt", ToJson(DateTimeOffset::UtcNow() + TimeSpan::FromDays(3))}};
    }
    server.Set(fmt::format("/users/{}/licenses", program.Account()), licenses);
}

// Compares what the server has stored of the signed-in account: account-holds /wallet/coins 8
void ExpectOnServer(Journey& journey, Step& step)
{
    journey.Settle();
    auto const path = fmt::format("/users/{}{}", App::Get<Services::AccountService>()->Account()->UserId, step.Text());
    auto const held = journey.ProgramAs<AppProgram>().Local().RunningServer().Snapshot().at(Json::json_pointer(path));
    if (held != ParseJson(step.Next().Text))
        throw std::runtime_error("the server holds " + ToText(held));
}

RegisterCommand const commands[] = {
    {"coin-purchases", FillCoinHistory},
    {"statements", FillStatements},
    {"rentals", RentEpisodes},
    {"account-holds", ExpectOnServer},
    {"pro-writer-application", [](Journey&, Step&) { UIService::Instance()->ShowSceneUI<Workshop::ApplyForPremiumWriterScreen>(); }},
};

}

}
