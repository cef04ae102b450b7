/*
 * Shows labels on a page of fixed size and checks their pixels, the key or text they hold and the
 * atlas pages that store glyphs. Show builds the page and steps frames, so a test starts with a
 * label already laid out. Translations come from a resolver set on TextKeys, which Refresh makes
 * the labels ask again.
 */
#include "engine/text/Text.h"

#include "engine/controls/ControlState.h"
#include "engine/drawing/Bitmap.h"
#include "engine/host/Application.h"
#include "engine/layout/Instantiate.h"
#include "engine/platform/Platform.h"
#include "engine/text/FontLibrary.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextKeys.h"
#include "tests/engine/support/Frames.h"

#include <gtest/gtest.h>

namespace Trellis
{

namespace
{

Ref<Text> Show(std::string_view elements)
{
    Platform::Get().SetScreenSize({1080, 1920});
    DefineLayout("Page", fmt::format("<Canvas>{}</Canvas>", elements));
    auto const label = Instantiate("Page")->FindDown<Text>();
    Testing::StepFrames();
    return label;
}

// The box around the bright pixels near the upper left corner, with y counted from the top.
Rect InkOf(Bitmap const& picture)
{
    // Stays unset until the first bright pixel, so the box does not reach back to the corner;
    // without such a pixel the result is an empty box.
    std::optional<Rect> ink;
    for (int y = 0; y < 200; ++y)
    {
        for (int x = 0; x < 300; ++x)
        {
            Rect const pixel{static_cast<float>(x), static_cast<float>(y), 1, 1};
            if (picture.Pixel(x, y).R > 0.5f)
                ink = ink.value_or(pixel).Union(pixel);
        }
    }
    return ink.value_or(Rect());
}

}

TEST(Text, DrawsOnItsBaselineAndLetsAnEffectChangeGlyphs)
{
    auto const label = Show(R"(<Text literal="H H" left="100" top="100" fontSize="36" lineHeight="56"/>)");
    auto const whole = InkOf(Application::Capture());
    // InkOf counts y downwards, so Top() is the lower edge of the letters, their baseline: 100 +
    // (56 − 1.15 × 36) / 2 + 0.92 × 36 is about 140.4.
    EXPECT_NEAR(whole.Top(), 141, 1);
    EXPECT_NEAR(whole.X, 103, 1);

    label->MeshBuilt().Connect(label.Get(),
        [](std::span<GlyphQuad> quads)
        {
            // The blank has no quad, so the second quad belongs to character 2.
            ASSERT_EQ(quads.size(), 2);
            EXPECT_EQ(quads[1].Character, 2);
            quads[1].Colour.A = 0;
        });
    EXPECT_LT(InkOf(Application::Capture()).Width, whole.Width / 2);
}

TEST(Text, AKeyFollowsTheLanguageUntilATextIsSet)
{
    auto const label = Show(R"(<Text text="CONFIRM" left="0" top="0"/>)");
    EXPECT_EQ(label->GetText(), "CONFIRM");

    std::string translation = "확인";
    TextKeys::SetResolver([&](auto, auto) { return translation; });
    // Copied while the key still applies, so the copy goes on following the language after the
    // original gets a fixed text.
    auto const copy = Duplicate(*label);
    Testing::StepFrames();
    EXPECT_EQ(label->Node().Size().X, 68);

    // The same word as the key, yet from here on it is plain text that a refresh leaves alone.
    label->SetText("CONFIRM");
    translation = "OK";
    TextKeys::Refresh();
    EXPECT_EQ(label->GetText(), "CONFIRM");
    EXPECT_EQ(copy->GetText(), "OK");
}

TEST(Text, AStateMayGiveItAnotherKey)
{
    auto const label = Show(R"(<Text text="FOLLOW" on.text="FOLLOWING"/>)");
    EXPECT_EQ(label->GetText(), "FOLLOW");
    ShowState(label->Node(), ControlState::On, true);
    EXPECT_EQ(label->GetText(), "FOLLOWING");
}

TEST(GlyphAtlas, EmptiesOldPagesButNoneOfTheRunningFrame)
{
    GlyphAtlas atlas(128, 2);
    auto const key = [](uint32_t glyph) { return GlyphAtlas::Key{&FontLibrary::Get().Primary(false), 3000 + glyph, 36 * 4}; };
    // Holding the page keeps its address from being reused, so the pointers below can be compared.
    auto const kept = atlas.Get(key(0)).Page->shared_from_this();
    // Glyph 0 is fetched in each frame, so its page must stay, and the other page has to be
    // emptied to take new glyphs.
    for (uint32_t glyph = 1; glyph < 100; ++glyph)
    {
        Testing::StepFrames();
        EXPECT_EQ(atlas.Get(key(0)).Page, kept.get());
        EXPECT_FALSE(atlas.Get(key(glyph)).Page->IsDestroyed());
    }
    EXPECT_EQ(atlas.PageCount(), 2);

    // These 100 glyphs belong to one frame, so no page may be emptied and the atlas grows past two
    // pages.
    std::vector<GlyphAtlas::Glyph> drawn;
    for (uint32_t glyph = 0; glyph < 100; ++glyph)
        drawn.push_back(atlas.Get(key(glyph)));
    for (uint32_t glyph = 0; glyph < 100; ++glyph)
        EXPECT_EQ(atlas.Get(key(glyph)).Page, drawn[glyph].Page);
    EXPECT_GT(atlas.PageCount(), 2);
}

}
