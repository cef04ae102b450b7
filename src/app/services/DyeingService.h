#pragma once

#include "engine/objects/Object.h"
#include "foundation/tables/PaletteTable.h"
#include "models/characters/DyeingPaletteModel.h"

#include <map>
#include <tuple>

namespace Plumvine::Services
{

class DyeingService final : public Object
{
public:
    explicit DyeingService(PaletteTable const&);

    // The colours of the type, followed by those of the variant, whose first is then the default. Heads take the colours of bodies.
    DyeingPaletteModel GetPalette(PartsType, int variantPaletteIndex, std::string_view version = CurrentVersion);

private:
    PaletteTable::Row BaseRowOf(PartsType) const;

    PaletteTable const& m_paletteTable;
    std::map<std::tuple<std::string, PartsType, int>, DyeingPaletteModel> m_cachedPalettes;
};

}
