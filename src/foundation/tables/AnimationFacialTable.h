#pragma once

#include "engine/base/Ascii.h"
#include "foundation/tables/TableBase.h"

#include <optional>
#include <string>

namespace Plumvine
{

struct AnimationFacialTableRowData : TableRowData<int64_t>
{
    bool isApplied = false;
    std::string faceName;
    std::string localKey;
    std::string enterFaceName;
    std::string loopFaceName;
    std::string exitFaceName;

    TRELLIS_DESCRIBE_DERIVED(
        AnimationFacialTableRowData, TableRowData<int64_t>, isApplied, faceName, localKey, enterFaceName, loopFaceName, exitFaceName)
};

// Holds only the rows that are applied.
class AnimationFacialTable : public TableBase<int64_t, AnimationFacialTableRowData>
{
public:
    static constexpr int64_t DEFAULT_FACIAL_ID = 101;

    std::optional<std::string> GetLocalKey(int64_t index) const
    {
        auto const row = Get(index);
        return row ? std::optional("ANINAME_" + ToUpper(row->faceName)) : std::nullopt;
    }

private:
    void OnLoaded() override
    {
        RemoveRows([](RowBase const& row) { return !static_cast<AnimationFacialTableRowData const&>(row).isApplied; });
    }
};

}
