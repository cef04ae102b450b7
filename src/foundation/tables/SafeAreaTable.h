#pragma once

#include "engine/base/Geometry.h"
#include "foundation/enums/UIEnums.h"
#include "foundation/tables/TableBase.h"

#include <limits>
#include <string>

namespace Plumvine
{

// The measures were taken with the device turned on its side; the lowest float means that one is not set.
struct SafeAreaTableRowData : TableRowData<int64_t>
{
    SafeAreaDeviceType DeviceType = SafeAreaDeviceType::Android;
    std::string DeviceName;
    std::string ModelName;
    float SAFE_AREA_X = std::numeric_limits<float>::lowest();
    float SAFE_AREA_Y = std::numeric_limits<float>::lowest();
    float SAFE_AREA_Width = std::numeric_limits<float>::lowest();
    float SAFE_AREA_Height = std::numeric_limits<float>::lowest();
    float SCREEN_Width = std::numeric_limits<float>::lowest();
    float SCREEN_Height = std::numeric_limits<float>::lowest();
    float SAFE_AREA_Offset_Top = 0;
    float SAFE_AREA_Offset_Bottom = 0;

    // In pixels of this screen, as it was at the first call.
    Rect SafeArea() const;

private:
    Rect Compute() const;

    mutable Rect m_safeArea;

    TRELLIS_DESCRIBE_DERIVED(SafeAreaTableRowData, TableRowData<int64_t>, DeviceType, DeviceName, ModelName, SAFE_AREA_X, SAFE_AREA_Y,
        SAFE_AREA_Width, SAFE_AREA_Height, SCREEN_Width, SCREEN_Height, SAFE_AREA_Offset_Top, SAFE_AREA_Offset_Bottom)
};

class SafeAreaTable : public TableBase<int64_t, SafeAreaTableRowData>
{
public:
    Rows const& DataList() const { return m_datalist; }

    // That of the first row whose model name occurs in the device's, else the platform's own.
    Rect GetSafeArea() const;

private:
    void OnLoaded() override;

    Rows m_datalist;
};

}
