#pragma once

#include "engine/base/Color.h"
#include "foundation/enums/EpisodeEnums.h"
#include "foundation/tables/TableBase.h"

#include <optional>
#include <string>

namespace Plumvine
{

// A colour text that doesn't parse counts as white.
struct BackgroundTableRowData : TableRowData<int>
{
    std::string localKey;
    BGType type = BGType::NONE;
    std::string path;
    std::string color;
    std::string colorToActive;
    std::string colorToDeactive;

    // Only a background of the type COLOR has one.
    std::optional<Trellis::Color> Color() const;
    Trellis::Color ColorToActive() const;
    Trellis::Color ColorToDeactive() const;
    std::string ThumbnailPath() const { return path + "_Thumbnail"; }

    TRELLIS_DESCRIBE_DERIVED(BackgroundTableRowData, TableRowData<int>, localKey, type, path, color, colorToActive, colorToDeactive)
};

class BackgroundTable : public TableBase<int, BackgroundTableRowData>
{
public:
    static constexpr int DEFAULT_BACKGROUND_ID = 1;

    // White for an unknown id.
    Color GetColor(int id) const;

    // Empty for an unknown id, unless the first row is to stand in for it.
    std::string GetLocalKey(int id, bool insteadDefault) const;
};

// Keeps the variants of one background together: above 100 the tens digit of an id tells the variant, so 101, 111, 121, 102, 112.
struct BackgroundIndexComparer
{
    static int Compare(int x, int y);
    bool operator()(int x, int y) const { return Compare(x, y) < 0; }
};

}
