#include "foundation/tables/PaletteTable.h"

namespace Plumvine
{

namespace
{

std::vector<Color> ParseColors(std::vector<std::string> const& texts)
{
    std::vector<Color> colors;
    colors.reserve(texts.size());
    for (auto const& text : texts)
        colors.push_back(Color::Parse("#" + text).value_or(Color::White()));
    return colors;
}

}

void PaletteTableRowData::OnLoaded()
{
    MainColorList = ParseColors(mainColorList);
    ShadowColorList = ParseColors(shadowColorList);
}

}
