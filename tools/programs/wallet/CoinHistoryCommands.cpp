#include "screens/wallet/history/CoinHistoryScreenParameter.h"
#include "tools/programs/AppProgram.h"
#include "ui/UIService.h"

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

RegisterCommand const commands[] = {
    {"coin-purchases", FillCoinHistory},
    {"coin-history", [](Journey&, Step&) { UIService::Instance()->ShowSceneUI<Screens::CoinHistoryScreen>(); }},
};

}

}
