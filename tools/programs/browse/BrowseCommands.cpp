#include "screens/browse/search/KeywordListViewPresenter.h"
#include "tools/programs/AppProgram.h"

namespace Plumvine
{

using namespace Journeys;

namespace
{

// Makes so many novels all that the signed-in account has read: "견본 1" last, and first novel 9, which unlike its copies has lines.
void FillRecentReads(Journey& journey, Step& step)
{
    constexpr int firstEpisodeId = 9000;
    constexpr int playableEpisodeId = 901;
    auto& program = journey.ProgramAs<AppProgram>();
    auto const count = static_cast<int>(step.Number());
    program.Local().PublishCopies(count - 1);
    auto readings = Json::object();
    for (int number = 1; number <= count; ++number)
    {
        auto const readAt = (DateTimeOffset::UtcNow() - TimeSpan::FromHours(number)).ToUnixTimeMilliseconds();
        readings[std::to_string(number < count ? firstEpisodeId + number : playableEpisodeId)]
            = {{"firstReadAt", readAt}, {"lastReadAt", readAt}};
    }
    program.Local().RunningServer().Set(fmt::format("/users/{}/readings", program.Account()), readings);
}

// Gives the signed-in account lots of 1, 2, 3 … rental tickets for novel 1, in place of its own. The odd ones are used up.
void FillTicketLots(Journey& journey, Step& step)
{
    auto& program = journey.ProgramAs<AppProgram>();
    auto lots = Json::array();
    for (auto count = static_cast<int>(step.Number()); count > 0; --count)
        lots.push_back({{"novelId", 1}, {"type", "PaidRental"}, {"count", count}, {"remaining", count % 2 == 0 ? 1 : 0}});
    program.Local().RunningServer().Set(fmt::format("/users/{}/wallet/tickets", program.Account()), lots);
}

void SaveKeywords(Journey&, Step& step)
{
    auto const keywords = Make<Screens::KeywordListViewPresenter>();
    for (auto number = static_cast<int>(step.Number()); number > 0; --number)
        keywords->AddKeyword(fmt::format("검색어 {}", number));
    keywords->Save();
}

RegisterCommand const commands[] = {
    {"recent-reads", FillRecentReads},
    {"saved-keywords", SaveKeywords},
    {"ticket-lots", FillTicketLots},
};

}

}
