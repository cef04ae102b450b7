#pragma once

#include "engine/base/Describe.h"
#include "foundation/enums/EpisodeEnums.h"

#include <cstdint>
#include <optional>
#include <string>
#include <variant>

namespace Plumvine
{

struct IllustrationSource
{
    ImageSourceType Type = ImageSourceType::None;
    int64_t Id = 0;

    static IllustrationSource EMPTY() { return {}; }
    int64_t GetId(ImageSourceType type) const { return type == Type ? Id : 0; }
    bool operator==(IllustrationSource const&) const = default;

    TRELLIS_DESCRIBE(IllustrationSource, Type, Id)
};

// Each kind of line starts out as the editor's default for it. A ScriptId of -1 marks a line that the server does not have yet; the
// OrderId identifies a line within its episode, and 0 is the opening background.

// Stands for the editor's cursor.
struct DefaultScriptModel
{
    int64_t ScriptId = -1;
    int64_t OrderId = -1;

    bool operator==(DefaultScriptModel const&) const = default;

    TRELLIS_DESCRIBE(DefaultScriptModel, ScriptId, OrderId)
};

struct BackgroundScriptModel
{
    int64_t ScriptId = -1;
    int64_t OrderId = 0;
    int BackgroundId = 1;
    int BgmId = 0;
    int EffectId = 0;
    bool KeepCharacter = false;
    bool IsTransition = true;

    static BackgroundScriptModel DEFAULT() { return {}; }
    bool operator==(BackgroundScriptModel const&) const = default;

    TRELLIS_DESCRIBE(BackgroundScriptModel, ScriptId, OrderId, BackgroundId, BgmId, EffectId, KeepCharacter, IsTransition)
};

struct IllustrationScriptModel
{
    int64_t ScriptId = -1;
    int64_t OrderId = -1;
    IllustrationSource Source;

    bool operator==(IllustrationScriptModel const&) const = default;

    TRELLIS_DESCRIBE(IllustrationScriptModel, ScriptId, OrderId, Source)
};

struct CharacterScriptModel
{
    int64_t ScriptId = -1;
    int64_t OrderId = -1;
    int64_t CharacterId = 0;
    CharacterPosition Position = CharacterPosition::Center;
    int64_t MotionId = 101;
    int64_t FacialId = 101;
    bool IsVisible = true;
    bool IsSilent = false;
    int64_t TextPrinterId = 1;
    std::string Text;

    static CharacterScriptModel DEFAULT() { return {}; }
    bool operator==(CharacterScriptModel const&) const = default;

    TRELLIS_DESCRIBE(
        CharacterScriptModel, ScriptId, OrderId, CharacterId, Position, MotionId, FacialId, IsVisible, IsSilent, TextPrinterId, Text)
};

struct NarrationScriptModel
{
    int64_t ScriptId = -1;
    int64_t OrderId = -1;
    int64_t TextPrinterId = 101;
    std::string Text;

    static NarrationScriptModel DEFAULT() { return {}; }
    bool operator==(NarrationScriptModel const&) const = default;

    TRELLIS_DESCRIBE(NarrationScriptModel, ScriptId, OrderId, TextPrinterId, Text)
};

// A line of a kind that this version does not know. It can be moved and deleted, and goes back to the server as it came.
struct UnknownScriptModel
{
    int64_t ScriptId = -1;
    int64_t OrderId = -1;
    std::string Record; // The server's, as JSON, without the ids and links.

    bool operator==(UnknownScriptModel const&) const = default;

    TRELLIS_DESCRIBE(UnknownScriptModel, ScriptId, OrderId, Record)
};

// What character lines and narration lines have in common.
struct IDialogueScriptModel
{
    int64_t TextPrinterId = 0;
    std::string Text;
};

// One line of an episode, of any kind. Two lines are equal when their kind and all their members are.
class IEpisodeScriptModel
{
public:
    // Stored drafts rely on the order.
    using Kinds = std::variant<DefaultScriptModel, BackgroundScriptModel, IllustrationScriptModel, CharacterScriptModel,
        NarrationScriptModel, UnknownScriptModel>;

    IEpisodeScriptModel() = default;

    template<class T>
        requires std::constructible_from<Kinds, std::in_place_type_t<T>>
    IEpisodeScriptModel(T line)
        : m_line(std::move(line))
    {
    }

    int64_t ScriptId() const;
    int64_t OrderId() const;
    std::optional<IDialogueScriptModel> AsDialogue() const;

    // To treat every kind, visit this with an overload for each: the compiler then names the place when a kind is added.
    Kinds const& Line() const { return m_line; }

    // Null for a line of another kind.
    template<class T>
    T const* As() const
    {
        return std::get_if<T>(&m_line);
    }

    bool operator==(IEpisodeScriptModel const&) const = default;

private:
    Kinds m_line;
};

namespace EpisodeScriptUtility
{

// Nothing for the cursor.
std::optional<IEpisodeScriptModel> Copy(std::optional<IEpisodeScriptModel> const&, bool includeScriptId);

// The cursor comes back as it is.
IEpisodeScriptModel With(IEpisodeScriptModel const&, std::optional<int64_t> scriptId, std::optional<int64_t> orderId = {});

}

}
