#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/tasks/Task.h"
#include "engine/tween/AnimationCurve.h"

#include <span>
#include <string>
#include <vector>

namespace Trellis
{
struct GlyphQuad;
}

namespace Plumvine::Episode
{

class ITimeProvider;

// Fades the characters of the label beside it in, one after another. The whole line is laid out from the start, so nothing moves while
// it is typed. Markup does not count in such a label.
class TypeWriterEffect final : public Component
{
public:
    static constexpr int SINGLE_LINE_CHARACTER_COUNT = 45;
    static constexpr int MAX_TEXT_LINE = 3;

    Ref<Text> const& CachedText() const { return m_cachedText; }

    // Without a clock it runs on the engine's.
    void SetTimeProvider(Ref<ITimeProvider> clock) { m_timeProvider = std::move(clock); }

    // Ends after a short pause behind the last character. The token, and disabling the effect, end it normally in the next frame with
    // the line shown whole.
    Task<> PlayAsync(std::string_view text, CancellationToken);
    Task<> PlayAsync(CancellationToken);

private:
    struct CharacterAnimationMetadata
    {
        int Character = 0; // Its place in the text, as glyphs count it.
        float StartTime = 0;
        float Alpha = 0;
        float Scale = 0;
    };

    void OnCreated() override;
    void OnEnabled() override { m_disableCancellation = {}; }
    void OnDisabled() override { m_disableCancellation.Cancel(); }

    void SizeBox();
    float Schedule();
    void ShowAt(float elapsed);
    void ShowWhole();
    float DeltaTime() const;
    void ModifyMesh(std::span<GlyphQuad>) const;

    float m_characterAnimationDuration = 0.3f;
    float m_characterDelay = 0.02f;
    float m_whiteSpaceDelay = 0.1f;
    std::string m_punctuationCharacters = ",.!?";
    float m_punctuationDelay = 0.5f;
    float m_endDelay = 0.15f;
    AnimationCurve m_alphaCurve = AnimationCurve::Linear(0, 0, 1, 1);
    AnimationCurve m_scaleCurve = AnimationCurve::Linear(0, 1, 1, 1);

    Ref<Text> m_cachedText;
    Ref<ITimeProvider> m_timeProvider;
    CancellationTokenSource m_disableCancellation;
    int m_playCount = 0;
    std::string m_typedText;
    std::vector<CharacterAnimationMetadata> m_characterAnimationMetadataList;

    TRELLIS_DESCRIBE(TypeWriterEffect, m_characterAnimationDuration, m_characterDelay, m_whiteSpaceDelay, m_punctuationCharacters,
        m_punctuationDelay, m_endDelay, m_alphaCurve, m_scaleCurve)
};

}
