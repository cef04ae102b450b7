#include "tools/journey/Journey.h"

#include "engine/base/Guards.h"
#include "engine/base/Random.h"
#include "engine/base/Shutdown.h"
#include "engine/host/Application.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Frame.h"
#include "tools/journey/Target.h"

#include <chrono>
#include <map>
#include <ranges>
#include <thread>

namespace Trellis::Journeys
{

using namespace std::chrono_literals;

namespace
{

constexpr double longestWaitSeconds = 30;
constexpr auto longestRealWait = 180s;

// One request may lead to the next, and one motion to another, a frame or two later.
constexpr int quietFramesNeeded = 3;

auto& Programs()
{
    static std::map<std::string, std::function<std::unique_ptr<Program>(Journey&, Step&)>> programs;
    return programs;
}

auto& Commands()
{
    static std::map<std::string, std::function<void(Journey&, Step&)>> commands;
    return commands;
}

auto const& LookUp(auto const& known, std::string const& name, std::string_view kind)
{
    auto const entry = known.find(name);
    if (entry == known.end())
        throw std::runtime_error(fmt::format("{} is no {}; there are: {}", name, kind, fmt::join(known | std::views::keys, ", ")));
    return entry->second;
}

void QuitEngine()
{
    Platform::Get().Quit();
    Shutdown();
}

}

RegisterProgram::RegisterProgram(std::string name, std::function<std::unique_ptr<Program>(Journey&, Step&)> start)
{
    Programs().emplace(std::move(name), std::move(start));
}

RegisterCommand::RegisterCommand(std::string name, std::function<void(Journey&, Step&)> run)
{
    Commands().emplace(std::move(name), std::move(run));
}

void Journey::RunFile(Path const& file, Path const& pictureFolder)
{
    if (!Files::Exists(file))
        throw JourneyError(fmt::format("{}: there is no such journey", file.string()));
    RunText(file.filename(), Files::ReadText(file), pictureFolder);
}

void Journey::RunText(std::string const& name, std::string_view script, Path const& pictureFolder)
{
    auto steps = ParseScript(name, script);
    if (steps.empty())
        throw JourneyError(name + ": the journey is empty");

    Journey journey(pictureFolder);
    journey.Perform(steps.front(), &Journey::StartProgram);
    for (auto& step : steps | std::views::drop(1))
        journey.Perform(step, &Journey::RunCommand);

    journey.m_errors.SetPlace(name + ": at the end");
    QuitEngine();
    if (auto const errors = journey.m_errors.Unexpected(); !errors.empty())
        throw JourneyError(name + ": the log has errors that the journey does not expect" + errors);
}

Path Journey::Folder()
{
    return Paths::Project() / "tests/journeys";
}

Journey::Journey(Path pictureFolder)
    : m_pictureFolder(std::move(pictureFolder))
    , m_formerUserFolder(Paths::HasOwnUserFolder() ? Paths::Data().parent_path() : Path())
    , m_listener(Make<Object>())
{
    Paths::SetUserFolder(m_folder / "user");
    PrepareEngine();
}

Journey::~Journey()
{
    Shutdown();
    m_program.reset();
    Shutdown();
    Paths::SetUserFolder(m_formerUserFolder);
}

void Journey::Include(Path const& file)
{
    auto const nested = Hold(m_includeDepth);
    if (m_includeDepth > 8)
        throw std::runtime_error("the files include each other");
    for (auto& step : ParseScript(file.filename().string(), Files::ReadText(file)))
        Perform(step, &Journey::RunCommand);
}

void Journey::StepFrame()
{
    auto const isPending = Frame::HasPendingWork();
    if (isPending)
        std::this_thread::sleep_for(500us);
    auto const takesItsTime = m_program && m_program->TakesItsTime(frameSeconds);
    Frame::Step(isPending && !takesItsTime ? 0 : frameSeconds);
    m_quietSeconds += isPending ? 0 : frameSeconds;
    if (AfterFrame)
        AfterFrame();
}

void Journey::PassSeconds(double seconds)
{
    auto const end = Time::UnscaledElapsed() + seconds - frameSeconds / 2;
    while (Time::UnscaledElapsed() < end)
    {
        auto const before = Time::UnscaledElapsed();
        WaitUntil([&] { return Time::UnscaledElapsed() > before; }, "a request or a load does not end");
    }
}

void Journey::WaitUntil(std::function<bool()> const& condition, std::string_view failure)
{
    auto const end = Time::UnscaledElapsed() + longestWaitSeconds;
    auto const realEnd = std::chrono::steady_clock::now() + longestRealWait;
    while (!condition())
    {
        if (Time::UnscaledElapsed() > end || std::chrono::steady_clock::now() > realEnd)
            throw std::runtime_error(std::string(failure));
        StepFrame();
    }
}

void Journey::Settle()
{
    int quietFrames = 0;
    WaitUntil([&] { return (quietFrames = Frame::HasPendingWork() ? 0 : quietFrames + 1) > quietFramesNeeded; },
        "a request or a load does not end");
}

void Journey::WaitUntilStill()
{
    auto const end = m_quietSeconds + 1;
    uint64_t version = 0;
    do
    {
        version = Scene::DrawingVersion();
        Settle();
    } while (version != Scene::DrawingVersion() && m_quietSeconds < end);
}

void Journey::TakePicture(std::string_view name) const
{
    if (!Paths::IsSafeRelative(name))
        throw std::runtime_error("the name of a picture must stay inside the picture folder");
    auto const file = m_pictureFolder / fmt::format("{}.png", name);
    std::filesystem::create_directories(file.parent_path());
    Application::CapturePng(file);
}

void Journey::ResetEngine()
{
    QuitEngine();
    PrepareEngine();
}

void Journey::KillEngine()
{
    auto const data = m_folder / "user";
    auto const frozen = m_folder / "frozen";
    std::filesystem::copy(data, frozen, std::filesystem::copy_options::recursive);
    Shutdown();
    std::filesystem::remove_all(data);
    std::filesystem::rename(frozen, data);
    PrepareEngine();
}

void Journey::PrepareEngine()
{
    Random::Seed(1);

    // Views look for a soft keyboard only when they are made.
    Platform::Get().SetSoftKeyboardHeight(0);
    Platform::Get().SetDeviceId("journey");
    Platform::Get().SetSystemLanguage("ko-KR");
    Platform::Get().WebAddressOpened.Connect(m_listener.Get(), [this](auto address) { m_openedAddresses.emplace_back(address); });
}

void Journey::StartProgram(Step& step)
{
    m_program = LookUp(Programs(), step.Text(), "program")(*this, step);
    StepFrame();
}

void Journey::RunCommand(Step& step)
{
    LookUp(Commands(), step.Text(), "command")(*this, step);
}

void Journey::Perform(Step& step, void (Journey::*action)(Step&))
{
    m_errors.SetPlace(step.Description());
    try
    {
        (this->*action)(step);
        step.ExpectEnd();
    }
    catch (JourneyError const& error)
    {
        throw JourneyError(fmt::format("{}\n{}", step.Description(), error.what()));
    }
    catch (...)
    {
        auto const reason = MessageOf(std::current_exception());
        auto const message = fmt::format("{}\n  {}\n  {}{}", step.Description(), reason, DescribeScreen(), m_errors.Unexpected());
        TakePicture("failure");
        throw JourneyError(message);
    }
}

}
