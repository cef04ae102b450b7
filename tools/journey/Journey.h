#pragma once

#include "engine/objects/Object.h"
#include "engine/storage/TemporaryFolder.h"
#include "tools/journey/ErrorWatch.h"
#include "tools/journey/Script.h"

#include <functional>
#include <memory>

// docs/journeys.md tells how to write a journey and how to add programs and commands.
namespace Trellis::Journeys
{

class Journey;

// What a journey drives. It ends after the engine has shut down, so it may hold what has to outlast a restart, a server for one.
class Program
{
public:
    virtual ~Program() = default;

    // Hears of every frame's length. While this is true the clock runs, although something is under way.
    virtual bool TakesItsTime(float /*seconds*/) { return false; }
};

// A static object of one of these makes a word known: for the first line of a journey, or for the others.
struct RegisterProgram
{
    RegisterProgram(std::string name, std::function<std::unique_ptr<Program>(Journey&, Step&)> start);
};

struct RegisterCommand
{
    RegisterCommand(std::string name, std::function<void(Journey&, Step&)> run);
};

// One run of a script, without a window and with a data folder of its own. A command fails by throwing any std::exception.
class Journey
{
public:
    static constexpr float frameSeconds = 1.0f / 30;

    // Both throw JourneyError, and shut the engine down at their end.
    static void RunFile(Path const& file, Path const& pictureFolder);
    static void RunText(std::string const& name, std::string_view script, Path const& pictureFolder);

    // Where the journeys of the project lie.
    static Path Folder();

    template<class T>
    T& ProgramAs() const
    {
        auto* const program = dynamic_cast<T*>(m_program.get());
        if (!program)
            throw std::runtime_error("this command belongs to another program");
        return *program;
    }

    // A folder for whatever the run needs beside the app's own data.
    Path ScratchFolder() const { return m_folder / "scratch"; }

    // Runs the steps of another file, which has no program line.
    void Include(Path const& file);

    // While a request or a load is under way, frames pass but the clock stands, unless the program takes its time.
    void StepFrame();
    void PassSeconds(double);
    void WaitUntil(std::function<bool()> const& condition, std::string_view failure);

    // Until no request or load is under way; and on until nothing moves, or for a second when something always does.
    void Settle();
    void WaitUntilStill();

    void TakePicture(std::string_view name) const;

    // Quits and shuts the engine down as the end of the program does, and keeps the data. The caller starts its program again.
    void ResetEngine();

    // The same, but the data stay as they are now: whatever the program would write at its end is lost.
    void KillEngine();

    std::function<void()> AfterFrame;

    ErrorWatch& Errors() { return m_errors; }
    std::vector<std::string>& OpenedAddresses() { return m_openedAddresses; }

    Journey(Journey const&) = delete;
    Journey& operator=(Journey const&) = delete;
    ~Journey();

private:
    explicit Journey(Path pictureFolder);

    void PrepareEngine();
    void StartProgram(Step&);
    void RunCommand(Step&);
    void Perform(Step&, void (Journey::*)(Step&));

    Path m_pictureFolder;
    Path m_formerUserFolder;
    TemporaryFolder m_folder;
    ErrorWatch m_errors;
    std::unique_ptr<Program> m_program;
    Owned<Object> m_listener;
    std::vector<std::string> m_openedAddresses;
    double m_quietSeconds = 0; // With no request or load under way.
    int m_includeDepth = 0;
};

}
