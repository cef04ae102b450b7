#include "core/Namespaces.h"
#include "engine/host/Application.h"
#include "engine/layout/Instantiate.h"
#include "engine/platform/Platform.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Pixels.h"

namespace Plumvine::Screens
{

using namespace Trellis::Testing;

TEST(CutoutMaskUI, LeavesAHoleInTheShapeOfItsMask)
{
    Platform::Get().SetScreenSize({108, 192});
    DefineLayout("Test/Cutout", R"(
        <Canvas>
          <Image with="Mask" showGraphic="false" radius="999" left="0" top="0" width="400" height="400">
            <CutoutMaskUI colour="#0000ff" left="0" top="0" width="800" height="400"/>
          </Image>
        </Canvas>)");
    Instantiate("Test/Cutout");
    StepSeconds(0.1f);

    auto const screen = Application::Capture();
    EXPECT_THAT(screen.Pixel(20, 20), LooksLike(Color::Black()));
    EXPECT_THAT(screen.Pixel(1, 1), LooksLike(blue));
    EXPECT_THAT(screen.Pixel(60, 20), LooksLike(blue));
}

}
