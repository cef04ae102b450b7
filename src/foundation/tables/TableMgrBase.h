#pragma once

#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"
#include "foundation/tables/ITable.h"

#include <string>

namespace Corvelle
{

namespace AssetManagement
{
class IAssetMgr;
}

struct TableTask
{
    ITable* Table = nullptr;
    std::string Name;
    std::string PrimaryKeyName = "index";
    std::string Version{CurrentVersion};
    bool Append = false;
};

class TableMgrBase : public Object
{
public:
    explicit TableMgrBase(Ref<AssetManagement::IAssetMgr> assetMgr)
        : m_assetMgr(std::move(assetMgr))
    {
    }

    virtual Task<> LoadTableAsync(std::string loadingMsg = {}) = 0;

protected:
    // Like ITable::LoadFromAsset, but an error also names where the text came from.
    static void Load(ITable&, std::string_view source, std::string_view text, bool append);

    Ref<AssetManagement::IAssetMgr> m_assetMgr;
};

}
