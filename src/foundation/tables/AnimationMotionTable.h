#pragma once

#include "engine/base/Ascii.h"
#include "foundation/tables/TableBase.h"

#include <optional>
#include <string>

namespace Plumvine
{

struct AnimationMotionTableRowData : TableRowData<int64_t>
{
    bool isApplied = false;
    std::string motionName;
    std::string localKey;
    std::string enterMotionName;
    std::string loopMotionName;
    std::string exitMotionName;

    TRELLIS_DESCRIBE_DERIVED(AnimationMotionTableRowData, TableRowData<int64_t>, isApplied, motionName, localKey, enterMotionName,
        loopMotionName, exitMotionName)
};

// Holds only the rows that are applied.
class AnimationMotionTable : public TableBase<int64_t, AnimationMotionTableRowData>
{
public:
    static constexpr int64_t DEFAULT_MOTION_ID = 101;

    std::optional<std::string> GetLocalKey(int64_t index) const
    {
        auto const row = Get(index);
        return row ? std::optional("ANINAME_" + ToUpper(row->motionName)) : std::nullopt;
    }

private:
    void OnLoaded() override
    {
        RemoveRows([](RowBase const& row) { return !static_cast<AnimationMotionTableRowData const&>(row).isApplied; });
    }
};

}
