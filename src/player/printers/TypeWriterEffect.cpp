/*
 * Types a line by altering the glyphs of a label that is already laid out. Schedule gives each
 * character that isn't white space a start time, PlayAsync advances the clock frame by frame,
 * ShowAt turns the time into alpha and scale and marks the vertices dirty, and ModifyMesh applies
 * these when the label builds its mesh. m_typedText ties them together: once the label holds
 * another text, the play ends and the glyphs are left alone.
 */
#include "player/printers/TypeWriterEffect.h"

#include "core/extensions/LayoutRectExtensions.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Frame.h"
#include "engine/text/GlyphQuad.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "player/clocks/TimeProvider.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(TypeWriterEffect);

namespace
{

constexpr float fallbackHeight = 100;

std::string AsOneLineFeedEach(std::string_view text)
{
    std::string line(text);
    // After the erase, the position holds the "\n", so the search goes on from there. A "\r"
    // without a "\n" behind it stays.
    for (auto at = line.find("\r\n"); at != std::string::npos; at = line.find("\r\n", at))
        line.erase(at, 1);
    return line;
}

}

void TypeWriterEffect::OnCreated()
{
    m_cachedText = Node().Find<Text>();
    if (!m_cachedText)
        return;
    m_cachedText->MeshBuilt().Connect(this, [this](std::span<GlyphQuad> glyphs) { ModifyMesh(glyphs); });

    // A label that grows with its lines keeps the size of letters that its layout gave it.
    if (!Node().Hints().FitsHeight)
        SizeBox();
}

void TypeWriterEffect::SizeBox()
{
    auto const width = Node().Size().X;
    // Letters count as wide as the font size: a width of 910 gives size 20 and a box narrowed to
    // 900, and line spacing 4 makes it (2 * 4 + 20) * 3 = 84 high. A width below 45 would give
    // size 0, so the label then keeps its font size and the box its width.
    auto const fontSize = std::floor(width / SINGLE_LINE_CHARACTER_COUNT);
    auto const height = width == 0 ? 0 : (2 * m_cachedText->LineSpacing() + fontSize) * MAX_TEXT_LINE;
    if (fontSize >= 1)
        m_cachedText->SetFontSize(fontSize);
    SetRectSize(Node(), {fontSize >= 1 ? fontSize * SINGLE_LINE_CHARACTER_COUNT : width, height > 0 ? height : fallbackHeight});
}

Task<> TypeWriterEffect::PlayAsync(std::string_view text, CancellationToken token)
{
    if (m_cachedText)
        m_cachedText->SetText(AsOneLineFeedEach(TrimWhiteSpaceEnd(text)));
    return PlayAsync(std::move(token));
}

Task<> TypeWriterEffect::PlayAsync(CancellationToken token)
{
    if (!m_cachedText)
        co_return;
    // Marks this play as the latest. An older one still waiting sees the changed count after its
    // frame and ends without touching the new schedule.
    auto const play = ++m_playCount;
    auto const typingLength = Schedule();
    auto const cutShort = CancellationToken::Linked(token, m_disableCancellation.Token());

    for (auto elapsed = 0.0f; !cutShort.IsCancelled() && IsEnabled(); elapsed += DeltaTime())
    {
        ShowAt(elapsed);
        // ShowAt has just drawn the last character whole, so this way out needs no ShowWhole.
        if (elapsed >= typingLength + m_endDelay)
            co_return;

        // Frame::Next would allocate a coroutine in every frame.
        for (auto const frame = Time::FrameCount(); frame == Time::FrameCount();)
            co_await Frame::Update();
        // During the wait the label may have gone, or another play or text may have taken over.
        // The entries then no longer belong to this play, so it must not reach ShowWhole.
        if (!m_cachedText || play != m_playCount || m_cachedText->GetText() != m_typedText)
            co_return;
    }
    ShowWhole();
}

// Gives the time at which the last character is whole.
float TypeWriterEffect::Schedule()
{
    m_typedText = m_cachedText->GetText();
    m_characterAnimationMetadataList.clear();

    auto const punctuation = ToCodePoints(m_punctuationCharacters);
    auto start = 0.0f;
    auto gap = 0.0f;
    auto place = 0;
    for (auto const character : ToCodePoints(m_typedText))
    {
        // With the default delays, "Hi, a" starts H at 0, i at 0.02, the comma at 0.04 and a at
        // 0.64, after 0.5 for the comma and 0.1 for the space. The result is 0.64 + 0.3 = 0.94.
        start += gap;
        if (IsWhiteSpace(character))
        {
            gap = m_whiteSpaceDelay;
        }
        else
        {
            m_characterAnimationMetadataList.push_back({.Character = place, .StartTime = start});
            gap = punctuation.find(character) == std::u32string::npos ? m_characterDelay : m_punctuationDelay;
        }
        // Places count UTF-16 units, so a character outside the basic plane moves on by 2. They
        // only rise, which the binary search in ModifyMesh relies on.
        place += Utf16Length(character);
    }
    return start + m_characterAnimationDuration;
}

void TypeWriterEffect::ShowAt(float elapsed)
{
    for (auto& entry : m_characterAnimationMetadataList)
    {
        auto const age = elapsed - entry.StartTime;
        // The upper bound is tested first, so a duration of 0 gives 0 or 1 and is never divided
        // by.
        auto const progress = age >= m_characterAnimationDuration ? 1 : age <= 0 ? 0 : age / m_characterAnimationDuration;
        entry.Alpha = m_alphaCurve.Evaluate(progress);
        entry.Scale = m_scaleCurve.Evaluate(progress);
    }
    m_cachedText->SetVerticesDirty();
}

void TypeWriterEffect::ShowWhole()
{
    // Infinity is past the end of any start time, so each entry gets progress 1.
    ShowAt(std::numeric_limits<float>::infinity());
}

float TypeWriterEffect::DeltaTime() const
{
    return m_timeProvider ? m_timeProvider->DeltaTime() : Time::Delta();
}

// A glyph goes by its place in the text, since several characters may share one and others have none.
void TypeWriterEffect::ModifyMesh(std::span<GlyphQuad> glyphs) const
{
    // Guards against entries of an earlier text; a label whose text was set without a play shows
    // it as built.
    if (!IsActiveAndEnabled() || m_cachedText->GetText() != m_typedText)
        return;
    auto const& entries = m_characterAnimationMetadataList;
    for (auto& glyph : glyphs)
    {
        // Finds the first entry at or behind the glyph's place. In "Hi, a" a glyph at place 3, the
        // space, takes the entry of place 4, and one behind the last entry stays unchanged.
        auto const entry = std::ranges::lower_bound(entries, glyph.Character, {}, &CharacterAnimationMetadata::Character);
        if (entry == entries.end())
            continue;
        // Multiplied, so a label that is itself half transparent stays so. The clamp catches a
        // curve that overshoots.
        glyph.Colour.A *= Clamp01(entry->Alpha);
        if (entry->Scale == 1)
            continue;
        // Scales about the centre of the glyph, so it grows in place.
        auto const half = glyph.Box.Size() * (entry->Scale / 2);
        glyph.Box = Rect::FromCorners(glyph.Box.Center() - half, glyph.Box.Center() + half);
    }
}

}
