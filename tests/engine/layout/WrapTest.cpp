/*
 * Checks how a Wrap breaks its children into lines, sizes itself to them and centres each line.
 */
#include "engine/layout/Instantiate.h"
#include "engine/objects/SceneObject.h"
#include "engine/storage/Resources.h"

#include <gtest/gtest.h>

namespace Trellis
{

TEST(Wrap, BreaksLinesWhereAChildDoesNotFit)
{
    Resources::AddText("Chips.xml", R"(<Wrap width="220" padding="10" spacing="20 5" justify="Center">
        <Node width="90" height="30"/><Node width="90" height="40"/><Node width="50" height="99" active="false"/>
        <Node width="500" height="30"/><Node name="Last" width="100" height="30"/></Wrap>)");
    auto const wrap = Instantiate("Chips");
    auto const children = wrap->Children();

    // The inner width is 200: 90 + 20 + 90 just fits, the child of 500 is cut to 200, and the
    // inactive one adds nothing.
    EXPECT_EQ(wrap->Size().Y, 10 + 40 + 5 + 30 + 5 + 30 + 10);
    EXPECT_EQ(children[1]->WorldRect().X - wrap->WorldRect().X, 120);
    EXPECT_EQ(children[3]->Size().X, 200);
    // Centred at 10 + (200 - 100) / 2.
    EXPECT_EQ(children[4]->WorldRect().X - wrap->WorldRect().X, 60);
}

}
