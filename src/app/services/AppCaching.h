#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"
#include "engine/storage/Paths.h"

namespace Plumvine::Services
{

// Bounds and measures the folder of downloaded content and HTTP responses. Sizes are in bytes.
class AppCaching final : public Object
{
public:
    static constexpr int64_t MintoBytes = 104'857'600; // The maximum at a rate of 0.

    AppCaching();

    // False when the folder cannot be made; the next call tries again.
    bool InitAppCaching();

    // The share of the disk that the cache may take. It is kept across runs.
    float StorageSpaceRate() const;
    void SetStorageSpaceRate(float);

    int64_t TotalSpace() const { return m_totalSpace; }
    int64_t AvailableSpace() const;
    int64_t SpaceOccupied() const;
    Path Folder_Path() const;

private:
    int64_t m_totalSpace = 0;
    bool m_initcaching = false;
};

}
