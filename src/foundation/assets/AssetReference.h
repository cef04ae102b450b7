#pragma once

#include "foundation/assets/IAssetMgr.h"

namespace Corvelle::AssetManagement
{

// Takes over the reference of a load that gave an asset, and returns it exactly once: when it is dropped or replaced.
class AssetReference
{
public:
    AssetReference() = default;

    AssetReference(Ref<IAssetMgr> assetMgr, std::string id)
        : m_assetMgr(std::move(assetMgr))
        , m_id(std::move(id))
    {
    }

    AssetReference(AssetReference&& other) noexcept
        : m_assetMgr(std::exchange(other.m_assetMgr, nullptr))
        , m_id(std::exchange(other.m_id, {}))
    {
    }

    AssetReference& operator=(AssetReference other) noexcept
    {
        std::swap(m_assetMgr, other.m_assetMgr);
        std::swap(m_id, other.m_id);
        return *this;
    }

    ~AssetReference()
    {
        if (auto* const assetMgr = m_assetMgr.Get())
            assetMgr->Unload(m_id);
    }

    explicit operator bool() const { return !m_id.empty(); }

private:
    Ref<IAssetMgr> m_assetMgr;
    std::string m_id;
};

}
