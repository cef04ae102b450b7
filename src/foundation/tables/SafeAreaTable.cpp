#include "foundation/tables/SafeAreaTable.h"

#include "engine/platform/Platform.h"

#include <algorithm>

namespace Plumvine
{

Rect SafeAreaTableRowData::SafeArea() const
{
    if (m_safeArea == Rect())
        m_safeArea = Compute();
    return m_safeArea;
}

Rect SafeAreaTableRowData::Compute() const
{
    auto const& platform = Platform::Get();
    if (SAFE_AREA_X <= 0)
        return platform.SafeArea().Inset({.Top = SAFE_AREA_Offset_Top, .Bottom = SAFE_AREA_Offset_Bottom});

    auto const screen = platform.ScreenSize().ToVec2();
    return {SAFE_AREA_Y / SCREEN_Height * screen.X, SAFE_AREA_X / SCREEN_Width * screen.Y, SAFE_AREA_Height / SCREEN_Height * screen.X,
        SAFE_AREA_Width / SCREEN_Width * screen.Y};
}

Rect SafeAreaTable::GetSafeArea() const
{
    auto const& platform = Platform::Get();
    for (auto const& row : m_datalist)
    {
        if (platform.DeviceModel().find(row->ModelName) != std::string::npos)
            return row->SafeArea();
    }
    return platform.SafeArea();
}

void SafeAreaTable::OnLoaded()
{
    m_datalist.clear();
    for (auto const& row : GetRowDataAll())
    {
        if (std::ranges::any_of(m_datalist, [&](Row const& earlier) { return earlier->ModelName == row->ModelName; }))
            throw TableError("two rows have the model name " + row->ModelName);
        m_datalist.push_back(row);
    }
}

}
