#pragma once

#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/wallet/CoinProductModel.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class CoinService;
}

namespace Plumvine::Screens
{

struct CoinChargeScreenState
{
    bool IsFetched = false;
    bool IsPurchasing = false;
    // Of the purchase that led here, if one did.
    int RequiredCoinCount = 0;
    int64_t InsufficientCoinCount = 0;
    int64_t CoinCount = 0;
    List<CoinProductModel> Products;

    bool IsShortfallCovered() const { return RequiredCoinCount > 0 && InsufficientCoinCount < 1; }
};

class CoinChargeScreenPresenter final : public Presenter<CoinChargeScreenState>
{
public:
    CoinChargeScreenPresenter(Ref<Services::CoinService>, int requiredCoinCount, int64_t insufficientCoinCount);

    Task<bool> FetchProductItems();
    Task<> FetchOwnCoinCount();

    // The error is a text for the user, or empty when there is nothing more to tell.
    Task<Result<Unit, std::string>> Purchase(CoinProductModel);

private:
    void SetBalance(int64_t);

    Ref<Services::CoinService> m_coinService;
};

}
