#include "foundation/enums/PriceUnitTypeExtensions.h"

#include "engine/format/Format.h"

namespace Plumvine
{

std::string GetPriceString(PriceUnitType unit, double price)
{
    switch (unit)
    {
    case PriceUnitType::KRW: return Format(Culture::Korean, "{0:C}", price);
    case PriceUnitType::USD: return Format(Culture::UnitedStates, "{0:C}", price);
    default: return Format(Culture::Invariant, "{0:C}", price);
    }
}

}
