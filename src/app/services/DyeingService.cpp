#include "app/services/DyeingService.h"

#include <algorithm>

namespace Plumvine::Services
{

namespace
{

void AppendColors(std::vector<DyeingColorModel>& colors, PaletteTableRowData const& row)
{
    for (size_t pair = 0; pair < std::min(row.MainColorList.size(), row.ShadowColorList.size()); ++pair)
        colors.push_back({static_cast<int>(colors.size()), {row.MainColorList[pair], row.ShadowColorList[pair]}});
}

}

DyeingService::DyeingService(PaletteTable const& paletteTable)
    : m_paletteTable(paletteTable)
{
}

DyeingPaletteModel DyeingService::GetPalette(PartsType type, int variantPaletteIndex, std::string_view version)
{
    std::tuple const key(std::string(version), type, variantPaletteIndex);
    if (auto const cached = m_cachedPalettes.find(key); cached != m_cachedPalettes.end())
        return cached->second;

    std::vector<DyeingColorModel> colors;
    auto const base = BaseRowOf(type);
    if (base)
        AppendColors(colors, *base);
    auto defaultIndex = 0;
    if (auto const variant = m_paletteTable.Get(variantPaletteIndex); variant && variant->paletteType == PaletteType::VARIANT)
    {
        defaultIndex = static_cast<int>(colors.size());
        AppendColors(colors, *variant);
    }

    DyeingPaletteModel const palette{type, std::move(colors), defaultIndex};
    if (base) // Without one the table has not been loaded yet.
        m_cachedPalettes.emplace(key, palette);
    return palette;
}

PaletteTable::Row DyeingService::BaseRowOf(PartsType type) const
{
    auto const wanted = type == PartsType::Head ? PartsType::Body : type;
    auto const candidates
        = m_paletteTable.Where([wanted](auto const& row) { return row.partsType == wanted || row.paletteType == PaletteType::DEFAULT; });
    return candidates.empty() ? nullptr : candidates.back();
}

}
