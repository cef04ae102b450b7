/*
 * Makes one test of each .journey file in the folder: the name without its extension is the
 * parameter, from which Run rebuilds the path and names the picture folder.
 */
#include "engine/storage/Files.h"
#include "tools/journey/Journey.h"

#include <gtest/gtest.h>

namespace Trellis::Journeys
{

namespace
{

std::vector<std::string> JourneyNames()
{
    std::vector<std::string> names;
    for (Path file : Files::List(Journey::Folder()))
    {
        if (file.extension() == ".journey")
            names.push_back(file.replace_extension());
    }
    return names;
}

std::string CaseName(testing::TestParamInfo<std::string> const& info)
{
    auto name = info.param;
    // GoogleTest takes only letters, digits and underscores in names. The unsigned char matters,
    // as isalnum is undefined for other negative values.
    std::ranges::replace_if(name, [](unsigned char c) { return !std::isalnum(c); }, '_');
    return name;
}

class Journeys : public testing::TestWithParam<std::string>
{
};

}

TEST_P(Journeys, Run)
{
    try
    {
        Journey::RunFile(Journey::Folder() / (GetParam() + ".journey"), Paths::Executable().parent_path() / "pictures" / GetParam());
    }
    catch (JourneyError const& error)
    {
        FAIL() << error.what();
    }
}

INSTANTIATE_TEST_SUITE_P(, Journeys, testing::ValuesIn(JourneyNames()), CaseName);

}
