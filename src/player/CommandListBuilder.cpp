/*
 * Translates a range of script lines into the list of commands that plays them. BuildCommandList
 * visits each line, and the Append overload for its type pushes the commands in playing order; the
 * title cover and the last scene are worked in afterwards. The overloads share PrinterFor, Speech
 * and Wait to choose a text box, print in it and hold the line. Printers and characters are looked
 * up in the engine's services during the build, so the engine must be set up first.
 */
#include "player/CommandListBuilder.h"

#include "engine/base/Log.h"
#include "player/Engine.h"
#include "player/commands/BackgroundCommand.h"
#include "player/commands/CameraFocusCommand.h"
#include "player/commands/CharacterCommand.h"
#include "player/commands/HideAllCommands.h"
#include "player/commands/IllustrationCommand.h"
#include "player/commands/SetPositionCommand.h"
#include "player/commands/TextPrinterCommands.h"
#include "player/commands/WaitInputCommand.h"
#include "player/ending/EpisodeLastSceneCommand.h"
#include "player/printers/TextPrinter.h"
#include "player/printers/TextPrinterManager.h"
#include "player/stage/CharacterManager.h"
#include "player/titles/TitleCoverCommand.h"

#include <algorithm>

namespace Plumvine::Episode
{

namespace
{

// So many steps to the side as the position is away from the centre.
std::optional<Vec3> Sideways(std::optional<CharacterPosition> position, float step)
{
    // A value outside the enum's range gives no offset at all instead of a very large one.
    if (!position || *position < CharacterPosition::LeftMost || *position > CharacterPosition::RightMost)
        return std::nullopt;
    // A position numbered one below Center is -1 step, so a step of 2 gives X = -2. A negative
    // step mirrors it: -2 gives X = 2.
    auto const steps = static_cast<int>(*position) - static_cast<int>(CharacterPosition::Center);
    return Vec3{.X = static_cast<float>(steps) * step};
}

std::optional<Vec3> ScaleOf(CharacterScale size)
{
    if (size < CharacterScale::ExtraSmall || size > CharacterScale::ExtraLarge)
        return std::nullopt;
    // Normal gives 1, and the size numbered one above it gives 1 + 0.1 = 1.1. Depth keeps its
    // scale of 1.
    auto const scale = 1 + 0.1f * static_cast<float>(static_cast<int>(size) - static_cast<int>(CharacterScale::Normal));
    return Vec3{scale, scale, 1};
}

bool IsBackground(Owned<Command> const& command)
{
    // The cast gives null for other kinds of command, and null becomes false.
    return dynamic_cast<BackgroundCommand const*>(command.Get());
}

}

CommandListBuilder::CommandListBuilder(Ref<Engine> engine, std::shared_ptr<LineMark> reachedLine,
    std::shared_ptr<CharacterLayout> characterLayout, ReadOnlyProperty<bool> autoPlay, ReadOnlyProperty<bool> fullScreenMode,
    float autoPlayWaitTime)
    : m_engine(std::move(engine))
    , m_reachedLine(std::move(reachedLine))
    , m_characterLayout(std::move(characterLayout))
    , m_autoPlay(std::move(autoPlay))
    , m_fullScreenMode(std::move(fullScreenMode))
    , m_autoPlayWaitTime(autoPlayWaitTime)
{
}

CommandList CommandListBuilder::BuildCommandList(IEpisodeScriptProvider const& provider, Section section) const
{
    CommandList commands;
    for (auto position = section.Start; position < section.End; ++position)
    {
        auto const& script = provider.Get(position);
        LineMark const mark{position, ScriptIdOf(script), OrderIdOf(script)};
        // Goes in before the line's own commands, so a line that Append gives up halfway still has
        // its mark in the list.
        commands.push_back(Make<SetPositionCommand>(m_reachedLine, mark));
        std::visit([&](auto const& line) { Append(commands, line, mark); }, script);
    }

    if (section.VisibleTitle)
    {
        // The cover is linked to the first background command and the result put back in the same
        // slot, so the list grows by no entry and the two belong to one step.
        auto const background = std::ranges::find_if(commands, IsBackground);
        if (background == commands.end())
            return commands;
        *background = Command::Link(std::move(*background),
            Make<TitleCoverCommand>(m_engine, provider.NovelTitle(), provider.EpisodeTitle(), provider.TitleCoverId()));
    }
    // An empty section stays empty and gets no last scene.
    if (section.IsCompleted && !commands.empty())
        commands.push_back(Make<EpisodeLastSceneCommand>(m_engine, m_autoPlay, m_fullScreenMode));
    return commands;
}

void CommandListBuilder::Append(CommandList& commands, BackgroundEpisodeScript const& line, LineMark const& mark) const
{
    // The script belongs to the provider and is const, so the change is made on a copy.
    auto staged = line;
    staged.Transition = line.Transition && mark.Position > 0;
    commands.push_back(Make<BackgroundCommand>(m_engine, staged));
}

void CommandListBuilder::Append(CommandList& commands, CharacterEpisodeScript const& line, LineMark const& mark) const
{
    auto const printerId = PrinterFor(line.TextPrinterId, typeid(DialogueTextPrinter), mark);
    commands.push_back(Make<HideAllTextPrintersCommand>(m_engine, std::vector{printerId}));

    std::string name;
    // An id of 0 or less is not looked up, and the line is spoken with an empty name.
    if (line.Id > 0)
    {
        auto const metadata = m_engine->GetService<ICharacterManager>()->Registry().FindById(line.Id);
        if (!metadata)
        {
            Log::Error("Id 값이 유효하지 않습니다.");
            mark.ReportMissingPart();
            return;
        }
        name = metadata->Name;
    }

    auto const& configuration = m_engine->GetConfiguration();
    // Every cue made here has the normal size, for which ScaleOf gives 1, 1, 1.
    CharacterCommand::Cue cue{
        .Id = line.Id,
        .Position = Sideways(line.Position, configuration.CharacterDistance),
        .Scale = ScaleOf(CharacterScale::Normal),
        .IsVisible = line.IsVisible,
        .Motion = {line.EnterMotionAnimName, line.LoopMotionAnimName, line.ExitMotionAnimName},
        .Face = {line.EnterFaceAnimName, line.LoopFaceAnimName, line.ExitFaceAnimName},
    };

    // The stage moves away from the speaker's side, which brings the speaker towards the middle.
    auto focus = Make<CameraFocusCommand>(m_engine, line.Id, Sideways(line.Position, -configuration.CameraTargetDistance),
        configuration.FocusToCharacterScale, configuration.FocusEasingTime);
    // Character, name and speech form one linked entry, and the wait follows as an entry of its
    // own.
    commands.push_back(Command::Link(Make<CharacterCommand>(m_engine, m_characterLayout, std::move(cue)),
        Make<SetTextPrinterNameCommand>(m_engine, printerId, std::move(name)), Speech(std::move(focus), printerId, line.Text)));
    commands.push_back(Wait());
}

void CommandListBuilder::Append(CommandList& commands, NarrationEpisodeScript const& line, LineMark const& mark) const
{
    auto const printerId = PrinterFor(line.TextPrinterId, typeid(NarrationTextPrinter), mark);
    auto const& configuration = m_engine->GetConfiguration();
    // Narration has no speaker, so the focus takes the id 0 and a real offset of zero, which is
    // not the same as the missing offset that Sideways can return.
    auto focus = Make<CameraFocusCommand>(m_engine, 0, Vec3(), configuration.FocusToNarrationScale, configuration.FocusEasingTime);
    commands.push_back(Make<HideAllTextPrintersCommand>(m_engine, std::vector{printerId}));
    commands.push_back(Speech(std::move(focus), printerId, line.Text));
    commands.push_back(Make<HideAllIllustrationsCommand>(m_engine));
    commands.push_back(Wait());
}

// A picture prints no text and looks nothing up here, so there is nothing to report on the mark.
// Its key needs the type as well as the id.
void CommandListBuilder::Append(CommandList& commands, IllustrationEpisodeScript const& line, LineMark const&) const
{
    commands.push_back(Make<HideAllTextPrintersCommand>(m_engine));
    commands.push_back(Make<HideAllCharactersCommand>(m_engine));
    commands.push_back(Make<IllustrationCommand>(m_engine, IllustrationKey{line.Type, line.Id}));
    commands.push_back(Wait());
}

// A text box that is newer than the app costs no words: the first of its sort stands in.
int64_t CommandListBuilder::PrinterFor(int64_t id, std::type_info const& sort, LineMark const& mark) const
{
    auto const& registry = m_engine->GetService<ITextPrinterManager>()->Registry();
    auto const standIn = std::ranges::find_if(registry.All(), [&](auto const& printer) { return *printer->Implementation.Type == sort; });
    // The id comes back unchanged if it is below 1, if it is known, or if no printer of the sort
    // exists. Otherwise, say for an unknown 99 where the first printer of the sort has the id 3,
    // the result is 3 and the line is reported.
    if (id < 1 || registry.FindById(id) || standIn == registry.All().end())
        return id;
    Log::Error("유효한 id 값이 아닙니다.(id: {})", id);
    mark.ReportMissingPart();
    return (*standIn)->Id;
}

// Takes over the focus command and links it in front of showing the box and printing the text, so
// that callers add a single entry.
Owned<Command> CommandListBuilder::Speech(Owned<Command> focus, int64_t printerId, std::string const& text) const
{
    return Command::Link(
        std::move(focus), Make<ShowTextPrinterCommand>(m_engine, printerId), Make<PrintTextCommand>(m_engine, printerId, text));
}

Owned<Command> CommandListBuilder::Wait() const
{
    // The command gets the auto-play property itself, whose value can still change while the list
    // plays, but the waiting time as a plain number fixed for this builder.
    return Make<WaitInputCommand>(m_engine->DefaultClock(), m_autoPlay, m_autoPlayWaitTime);
}

}
