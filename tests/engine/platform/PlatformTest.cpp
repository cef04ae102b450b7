#include "engine/platform/Platform.h"

#include <gmock/gmock.h>

namespace Trellis
{

TEST(Platform, OpensOnlyWebAddresses)
{
    auto const listener = Make<Object>();
    std::vector<std::string> opened;
    Platform::Get().WebAddressOpened.Connect(listener.Get(), [&](auto address) { opened.emplace_back(address); });

    for (auto const* const refused : {"", "example.com", "file:///etc/passwd", "javascript:alert(1)//http://a", "--help http://a",
             " http://a", "http://", "http:///etc", "https://a\nb", "httpx://a"})
        EXPECT_FALSE(Platform::Get().OpenWebAddress(refused)) << refused;
    EXPECT_TRUE(Platform::Get().OpenWebAddress("HTTPS://example.com/a?b=$(c);d"));
    EXPECT_THAT(opened, testing::ElementsAre("HTTPS://example.com/a?b=$(c);d"));
}

TEST(Platform, TurningAlwaysChangesWhichSideIsLonger)
{
    auto& platform = Platform::Get();
    platform.SetScreenOrientation(Orientation::LandscapeLeft);
    platform.SetScreenOrientation(Orientation::LandscapeRight);
    EXPECT_EQ(platform.ScreenSize(), (PixelSize{1920, 1080}));

    platform.SetScreenSize({800, 800});
    platform.SetScreenOrientation(Orientation::Portrait);
    EXPECT_LT(platform.ScreenSize().Width, platform.ScreenSize().Height);
}

TEST(Platform, AnnouncesChangesOnce)
{
    auto& platform = Platform::Get();
    auto const listener = Make<Object>();
    std::string heard;
    platform.SoftKeyboardRaised.Connect(listener.Get(), [&] { heard += "raised "; });
    platform.PauseChanged.Connect(listener.Get(), [&](bool isPaused) { heard += isPaused ? "paused " : "resumed "; });
    platform.Quitting.Connect(listener.Get(), [&] { heard += platform.IsQuitting() ? "quitting" : "too early"; });

    for (auto const height : {0.0f, 0.2f, 0.4f, 0.0f})
        platform.SetSoftKeyboardHeight(height);
    for (auto const isPaused : {false, true, true, false})
        platform.SetPaused(isPaused);
    platform.Quit();
    platform.Quit();
    EXPECT_EQ(heard, "raised paused resumed quitting");
}

}
