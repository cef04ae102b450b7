/*
 * Stages one spoken line on the characters. ExecuteAsync dims the others, writes the speaker's
 * spot and scale into the shared layout, and then moves everyone to where the layout places them.
 * Spots and scales last from line to line, so the result depends on the commands that ran before.
 * Only the hiding of illustrations is awaited.
 */
#include "player/commands/CharacterCommand.h"

#include "core/extensions/MathUtility.h"
#include "player/Engine.h"
#include "player/commands/CharacterLayout.h"
#include "player/commands/HideAllCommands.h"
#include "player/stage/CharacterManager.h"

#include <algorithm>
#include <ranges>

namespace Plumvine::Episode
{

namespace
{

constexpr int motionTrack = 0;
constexpr int faceTrack = 1;

}

CharacterCommand::CharacterCommand(Ref<Engine> engine, std::shared_ptr<CharacterLayout> layout, Cue cue)
    : m_engine(std::move(engine))
    , m_layout(std::move(layout))
    , m_cue(std::move(cue))
{
}

Task<> CharacterCommand::ExecuteAsync(CancellationToken token, bool)
{
    co_await HideAllIllustrationsCommand::HideAsync(*m_engine, token);

    auto& characters = *m_engine->GetService<ICharacterManager>();
    auto* const speaker = characters.VisualOf(m_cue.Id);
    std::vector<int64_t> onStage;
    for (auto const& [id, visual] : characters.Visible())
    {
        // The layout keeps scales without the speaker's enlargement, so this brings the former
        // speaker back to normal size.
        Run(visual->ChangeScaleAsync(m_layout->ScaleOf(id), token));
        if (visual == speaker)
            continue;
        Run(visual->ChangeTintColorAsync(characters.ColorToDeactive(), token));
        onStage.push_back(id);
    }
    // By now everyone visible has been dimmed, which is all that happens when the id has no
    // visual.
    if (!speaker)
        co_return;

    // A speaker who leaves, or speaks unseen, still counts in the layout of this one line.
    characters.Touch(m_cue.Id);
    // The speaker has to be last in the list, since AssignSpots counts the depth from its end.
    onStage.push_back(m_cue.Id);
    // Has to come before PresentSpeaker, which starts the change of visibility: both ask Enters,
    // and that needs the speaker's state from before the line.
    AssignSpots(*speaker, onStage);
    PresentSpeaker(*speaker, characters, token);
    // Done before Arrange, so that the one who is replaced takes up no room among the others.
    ReplaceWhoeverHasTheSpot(onStage, characters, token);
    for (auto const& place : m_layout->Arrange(onStage, m_engine->GetConfiguration()))
        Run(characters.VisualOf(place.Id)->ChangePositionAsync(place.Spot, {place.ShownX, place.Spot.Y, place.Spot.Z}, token));
}

void CharacterCommand::AssignSpots(IVisualCharacterFeature const& speaker, std::vector<int64_t> const& onStage)
{
    // Whoever spoke more recently stands further in front.
    auto depth = 0.f;
    // For the ids 5, 8 and 3 with 3 speaking, 3 gets a Z of 0, 8 gets 1 and 5 gets 2.
    for (auto const id : onStage | std::views::reverse)
        m_layout->SpotOf(id).Z = depth++;

    // Replaces the whole spot, Z included. Someone who enters without a position starts from the
    // centre, while a speaker already on stage keeps the former X and Y.
    if (m_cue.Position || Enters(speaker))
        m_layout->SpotOf(m_cue.Id) = m_cue.Position.value_or(Vec3());
}

void CharacterCommand::PresentSpeaker(
    IVisualCharacterFeature& speaker, CharacterManager const& characters, CancellationToken const& token) const
{
    if (m_cue.Scale || Enters(speaker))
    {
        // The layout stores the plain scale and only the figure gets the enlarged one: 1.5 with a
        // speaker scale of 1.2 is shown as 1.8 but remembered as 1.5.
        auto const scale = m_layout->ScaleOf(m_cue.Id) = m_cue.Scale.value_or(Vec3{1, 1, 1});
        Run(speaker.ChangeScaleAsync(scale * m_engine->GetConfiguration().SpeakerScale, token));
    }
    Run(speaker.ChangeTintColorAsync(characters.ColorToActive(), token));
    Run(speaker.ChangeAnimationAsync(m_cue.Motion.Enter, m_cue.Motion.Loop, m_cue.Motion.Exit, motionTrack, token));
    Run(speaker.ChangeAnimationAsync(m_cue.Face.Enter, m_cue.Face.Loop, m_cue.Face.Exit, faceTrack, token));
    Run(speaker.ChangeVisibilityAsync(m_cue.IsVisible, token));
}

bool CharacterCommand::Enters(IVisualCharacterFeature const& speaker) const
{
    return m_cue.IsVisible && !speaker.IsVisible();
}

void CharacterCommand::ReplaceWhoeverHasTheSpot(
    std::vector<int64_t>& onStage, CharacterManager const& characters, CancellationToken const& token)
{
    // Compared without Z, because AssignSpots gives each character a depth of its own and two at
    // the same spot would never match.
    auto const spot = m_layout->SpotOf(m_cue.Id).XY();
    auto const replaced = std::ranges::find_if(
        onStage, [&](int64_t id) { return id != m_cue.Id && MathUtility::Approximately(m_layout->SpotOf(id).XY(), spot); });
    if (replaced == onStage.end())
        return;
    Run(characters.VisualOf(*replaced)->ChangeVisibilityAsync(false, token));
    onStage.erase(replaced);
}

Task<bool> CharacterCommand::LoadResourceAsync()
{
    // An id below 1 has nothing to load and counts as complete.
    co_return m_cue.Id < 1 || IsComplete(co_await m_engine->GetService<ICharacterManager>()->LoadAsync(m_cue.Id));
}

}
