#pragma once

#include "foundation/enums/ErrorCode.h"
#include "models/account/AdjustStatementModel.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class AccountService;
}

namespace Plumvine::Workshop
{

struct AdjustmentState
{
    bool IsCompleteLoading = false; // A load has succeeded.
    bool IsAdjusting = false;
    int64_t Points = 0; // What the author can settle.
    List<Shared<AdjustStatementModel>> Bills;
};

class AdjustPremiumWriterViewPresenter final : public Presenter<AdjustmentState>
{
public:
    explicit AdjustPremiumWriterViewPresenter(Ref<Services::AccountService>);

    // What can be settled of a typed amount: whole thousands, up to the author's points. None when the text is no whole number.
    static std::optional<int64_t> AmountOf(std::string_view text, int64_t maxPoint);

    // The balance and the first page. False when there is nothing to show.
    Task<bool> Fetch();
    void FetchMore(Callback<> onCompleted);
    Task<Result<Unit, ErrorCode>> Adjust(int64_t point);

private:
    Task<Result<AdjustStatementsModel>> FetchPageAsync(int64_t cursor);

    Ref<Services::AccountService> m_accountService;
    Owned<DataPager<AdjustStatementsModel>> m_pager;
};

}
