/*
 * Holds the lines of an episode as plain values of four kinds, joined in one variant. Each kind
 * carries ScriptId and OrderId, which ScriptIdOf and OrderIdOf read without the caller knowing the
 * kind. Each also has a defaulted equality, which the variant needs to be comparable itself.
 */
#pragma once

#include "foundation/enums/EpisodeEnums.h"

#include <cstdint>
#include <optional>
#include <string>
#include <variant>

namespace Plumvine::Episode
{

struct BackgroundEpisodeScript
{
    int64_t ScriptId = 0;
    // The key for GetByOrderId. Nothing here keeps it unique.
    int64_t OrderId = 0;
    int64_t Id = 0;
    int BgmId = 0;
    bool KeepCharacter = false;
    int EffectId = 0;
    bool Transition = false;

    // Compares every field, so two lines that differ only in their ids are unequal.
    bool operator==(BackgroundEpisodeScript const&) const = default;
};

struct CharacterEpisodeScript
{
    int64_t ScriptId = 0;
    int64_t OrderId = 0;
    int64_t Id = 0; // Below 1 for a voice without a figure.
    // Empty is a state of its own, apart from every position.
    std::optional<CharacterPosition> Position;
    bool IsVisible = true;
    int64_t TextPrinterId = 0;
    std::string EnterMotionAnimName;
    std::string LoopMotionAnimName;
    std::string ExitMotionAnimName;
    std::string EnterFaceAnimName;
    std::string LoopFaceAnimName;
    std::string ExitFaceAnimName;
    std::string Text;

    // Looks at Text alone: a line with animations but a blank text is silent too.
    bool IsSilent() const;

    bool operator==(CharacterEpisodeScript const&) const = default;
};

struct NarrationEpisodeScript
{
    int64_t ScriptId = 0;
    int64_t OrderId = 0;
    int64_t TextPrinterId = 0;
    std::string Text;

    bool operator==(NarrationEpisodeScript const&) const = default;
};

struct IllustrationEpisodeScript
{
    int64_t ScriptId = 0;
    int64_t OrderId = 0;
    ImageSourceType Type = ImageSourceType::None;
    int64_t Id = 0;

    bool operator==(IllustrationEpisodeScript const&) const = default;
};

// One line of an episode as the player reads it.
using IEpisodeScript = std::variant<BackgroundEpisodeScript, CharacterEpisodeScript, NarrationEpisodeScript, IllustrationEpisodeScript>;

int64_t ScriptIdOf(IEpisodeScript const&);
int64_t OrderIdOf(IEpisodeScript const&);

}
