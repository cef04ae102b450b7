#pragma once

#include "engine/base/Geometry.h"
#include "player/commands/Command.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Plumvine::Episode
{

class CharacterLayout;
class CharacterManager;
class IVisualCharacterFeature;

// Makes a character the speaker: lit, a little larger and in front, while the others are dimmed. A replay stages just as a normal run
// does, and neither waits for what it starts on the characters.
class CharacterCommand final : public Command, public IPreloadable
{
public:
    struct Animation
    {
        std::string Enter;
        std::string Loop;
        std::string Exit;
    };

    struct Cue
    {
        int64_t Id = 0; // Below 1 for a voice without a figure, which only dims the stage.
        std::optional<Vec3> Position;
        std::optional<Vec3> Scale; // Before the speaker is enlarged. Without one, a character on stage keeps its own and is not enlarged.
        bool IsVisible = true;
        Animation Motion;
        Animation Face;
    };

    // All character commands of a player share one layout.
    CharacterCommand(Ref<Engine>, std::shared_ptr<CharacterLayout>, Cue);

    Task<> ExecuteAsync(CancellationToken, bool isSkip) override;
    Task<bool> LoadResourceAsync() override;

private:
    void PresentSpeaker(IVisualCharacterFeature&, CharacterManager const&, CancellationToken const&) const;
    bool Enters(IVisualCharacterFeature const& speaker) const;
    void AssignSpots(IVisualCharacterFeature const& speaker, std::vector<int64_t> const& onStage);
    void ReplaceWhoeverHasTheSpot(std::vector<int64_t>& onStage, CharacterManager const&, CancellationToken const&);

    Ref<Engine> m_engine;
    std::shared_ptr<CharacterLayout> m_layout;
    Cue m_cue;
};

}
