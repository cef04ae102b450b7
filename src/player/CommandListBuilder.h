/*
 * Declares the builder that turns a section of an episode script into commands. It is given the
 * engine, the shared mark and layout and the player's settings once, and passes them on to the
 * commands it makes. Its methods are const, so one builder can build several sections in turn.
 */
#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "player/commands/Command.h"
#include "player/script/SimpleEpisodeScriptProvider.h"

#include <memory>
#include <typeinfo>

namespace Plumvine::Episode
{

class CharacterLayout;
class Engine;
struct LineMark;

// Knows which commands each kind of line is made of. It runs none of them.
class CommandListBuilder
{
public:
    struct Section
    {
        int Start = 0;
        int End = 0;
        bool VisibleTitle = false;
        bool IsCompleted = false;
    };

    CommandListBuilder(Ref<Engine>, std::shared_ptr<LineMark> reachedLine, std::shared_ptr<CharacterLayout>,
        ReadOnlyProperty<bool> autoPlay, ReadOnlyProperty<bool> fullScreenMode, float autoPlayWaitTime);

    // Every line opens with a SetPositionCommand.
    CommandList BuildCommandList(IEpisodeScriptProvider const&, Section) const;

private:
    // BuildCommandList picks the overload through std::visit, so a new kind of script line needs
    // one here before the code compiles.
    void Append(CommandList&, BackgroundEpisodeScript const&, LineMark const&) const;
    void Append(CommandList&, CharacterEpisodeScript const&, LineMark const&) const;
    void Append(CommandList&, NarrationEpisodeScript const&, LineMark const&) const;
    void Append(CommandList&, IllustrationEpisodeScript const&, LineMark const&) const;

    int64_t PrinterFor(int64_t id, std::type_info const& sort, LineMark const&) const;
    Owned<Command> Speech(Owned<Command> focus, int64_t printerId, std::string const& text) const;
    Owned<Command> Wait() const;

    Ref<Engine> m_engine;
    // Shared with each SetPositionCommand, so the mark outlives the builder for as long as such a
    // command holds it.
    std::shared_ptr<LineMark> m_reachedLine;
    std::shared_ptr<CharacterLayout> m_characterLayout;
    ReadOnlyProperty<bool> m_autoPlay;
    ReadOnlyProperty<bool> m_fullScreenMode;
    float m_autoPlayWaitTime;
};

}
