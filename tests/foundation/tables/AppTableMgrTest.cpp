#include "foundation/tables/AppTableMgr.h"

#include "engine/assets/TextAsset.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "foundation/tables/BGMTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "foundation/tables/PaletteTable.h"
#include "foundation/tables/ShopItemTable.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

using namespace Plumvine;
using namespace Corvelle::AssetManagement;
using Trellis::Testing::Await;
using Trellis::Testing::LogCapture;

namespace
{

// The project's own content, with faults on request.
class FaultyAssetMgr : public IAssetMgr
{
public:
    Owned<ContentAssetMgr> Real = Make<ContentAssetMgr>();
    std::map<std::string, int> FailuresLeft;
    std::string CutId;
    std::vector<std::string> Requests;

    Task<Result<Unit, std::string>> UpdateCatalogAsync(CancellationToken) override { throw InvalidOperation(); }
    Task<Result<std::vector<FileEntity>, std::string>> GetDownloadRequiredFilesAsync(CancellationToken) override
    {
        throw InvalidOperation();
    }
    Task<Result<Unit, std::string>> DownloadAsync(std::string, Callback<float>, CancellationToken) override { throw InvalidOperation(); }
    void Unload(std::string const& id) override { Real->Unload(id); }

private:
    std::shared_ptr<void> LoadUntyped(std::string const&, AssetType) override { throw InvalidOperation(); }

    Task<std::shared_ptr<void>> LoadUntypedAsync(std::string id, AssetType, Callback<float>, CancellationToken) override
    {
        Requests.push_back(id);
        if (FailuresLeft[id]-- > 0)
            co_return nullptr;
        auto const asset = co_await Real->LoadAssetAsync<TextAsset>(id);
        if (id == CutId)
            asset->Content.resize(100);
        co_return asset;
    }
};

class AppTableMgrTest : public testing::Test
{
protected:
    void SetUp() override { Await(m_assets->Real->InitializeAsync()); }

    Owned<FaultyAssetMgr> m_assets = Make<FaultyAssetMgr>();
    Owned<AppTableMgr> m_tables = Make<AppTableMgr>(m_assets.Get());
};

}

TEST_F(AppTableMgrTest, AMissingTableIsTriedOnceMoreAfterAllOthers)
{
    LogCapture const log(LogLevel::Error);
    m_assets->FailuresLeft = {{"Tables/current/TB_Background", 1}, {"Tables/current/TB_BGM", 2}};
    Await(m_tables->LoadTableAsync());

    ASSERT_EQ(m_assets->Requests.size(), 19u);
    EXPECT_THAT(std::vector(m_assets->Requests.end() - 3, m_assets->Requests.end()),
        testing::ElementsAre("Tables/current/TB_ShopItem", "Tables/current/TB_Background", "Tables/current/TB_BGM"));
    EXPECT_GT(m_tables->BackgroundTable().GetCount(), 0);
    EXPECT_EQ(m_tables->BGMTable().GetCount(), 0);
    EXPECT_THAT(log.Lines(), testing::ElementsAre("테이블 애셋을 로드할 수 없습니다.(Id: Tables/current/TB_BGM)"));
}

TEST_F(AppTableMgrTest, ABrokenTableEndsTheLoadAndIsNamed)
{
    m_assets->CutId = "Tables/current/TB_BGM";
    EXPECT_THAT([&] { Await(m_tables->LoadTableAsync()); },
        testing::ThrowsMessage<TableError>(testing::StartsWith("Tables/current/TB_BGM: not valid JSON at line")));
    EXPECT_GT(m_tables->PaletteTable().GetCount(), 0);
    EXPECT_EQ(m_tables->ShopItemTable().GetCount(), 0);
    for (auto const& id : m_assets->Requests)
        EXPECT_EQ(m_assets->Real->RefCount(id), 0) << id;
}
