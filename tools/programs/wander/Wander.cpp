#include "engine/base/Guards.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/Census.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Pattern.h"
#include "tools/journey/Target.h"
#include "tools/programs/wander/RestlessUser.h"
#include "tools/programs/workshop/PathField.h"
#include "ui/UIPopup.h"
#include "ui/UIService.h"

#include <cstdlib>
#include <deque>
#include <fstream>

#include <malloc.h>
#include <unistd.h>

namespace Plumvine
{

using namespace Journeys;

namespace
{

constexpr double longestStandstillSeconds = 30;
constexpr int stepsWhileSignedOut = 40;
constexpr int stepsBetweenPictures = 200;
constexpr size_t rememberedActs = 25;

std::vector<std::string> ShownViews()
{
    std::vector<std::string> names{std::string(LocalApp::SceneName())};
    if (auto const service = UIService::Instance())
    {
        for (auto const& popup : service->Popups())
            names.emplace_back(ComponentClass::Of(*popup)->Name());
    }
    return names;
}

// Leaves out what moves by itself, such as a spinner.
std::string Appearance()
{
    return fmt::format("{}: {}", fmt::join(ShownViews(), " "), DescribeScreen());
}

// The global dialog logs the code first, the web service the address that did not answer, and a download the reply that it got.
bool IsAboutARefusedRequest(std::string_view message)
{
    static Pattern const refusal(R"(^(-?\d+ - |http://127\.0\.0\.1:|The picture .* cannot be loaded: .*(answered 400|Empty reply)))");
    return refusal.IsMatch(message);
}

std::string Footprint()
{
    int64_t pages = 0;
    std::ifstream("/proc/self/statm") >> pages >> pages;
    auto const heap = mallinfo2();
    auto const files = std::ranges::distance(std::filesystem::directory_iterator("/proc/self/fd"));
    return fmt::format("{} MB resident, {} MB of heap in use, {} open files, {} objects, {} coroutines",
        pages * sysconf(_SC_PAGESIZE) >> 20, (heap.uordblks + heap.hblkhd) >> 20, files, Census::Objects(), Census::Coroutines());
}

// The popup that asks for a path counts from the home folder, and proposes a file in it.
void MoveHomeTo(Path const& folder)
{
    create_directories(folder);
    setenv("HOME", folder.c_str(), 1);
}

// Editing can make any text lead out of the home folder, so a path that is more than a name goes before it can be confirmed.
void DropPathOutOfHome()
{
    auto const field = Workshop::PathField();
    if (!field)
        return;
    auto const path = field->GetText();
    if (path.find('/', path.starts_with("~/") ? 2 : 0) != std::string::npos || path.find("..") != std::string::npos)
        field->SetText("");
}

// Lets a restless user loose on the app, and watches.
class Wander
{
public:
    Wander(Journey& journey, unsigned seed)
        : m_journey(journey)
        , m_program(journey.ProgramAs<AppProgram>())
        , m_user(journey, m_program.Local(), seed)
    {
        if (m_program.Account().empty())
            throw std::runtime_error("wandering needs an account: begin with app as ADDRESS");
    }

    void Run(int steps)
    {
        m_journey.AfterFrame = [this] { std::ranges::copy(ShownViews(), std::inserter(m_seen, m_seen.end())); };
        Finally const stopWatching([this] { m_journey.AfterFrame = nullptr; });
        MoveHomeTo(m_journey.ScratchFolder());
        m_journey.Settle();
        DropPathOutOfHome();
        for (int step = 1; step <= steps; ++step)
        {
            Perform(step);
            if (step % stepsBetweenPictures == 0)
                m_journey.TakePicture("wander"); // No other frame is drawn.
            if (step == steps / 2 || step == steps)
                fmt::print("After {} steps: {}\n", step, Footprint());
        }
        m_program.Local().ForgetFailures();
        m_seen.erase("");
        fmt::print("Seen: {}\n", fmt::join(m_seen, " "));
    }

private:
    void Perform(int step)
    {
        try
        {
            m_acts.push_back(fmt::format("{}: {}", step, m_user.Act()));
            DropPathOutOfHome();
            if (m_acts.size() > rememberedActs)
                m_acts.pop_front();
            CheckForStandstill();
            StayInTheApp();
            m_journey.Errors().ClaimIf(IsAboutARefusedRequest);
            if (!m_journey.Errors().Unexpected().empty())
                throw std::runtime_error("an error was logged");
        }
        catch (std::exception const& error)
        {
            throw std::runtime_error(fmt::format("step {}: {}, after\n    {}", step, error.what(), fmt::join(m_acts, "\n    ")));
        }
    }

    void CheckForStandstill()
    {
        if (auto appearance = Appearance(); appearance != m_appearance)
        {
            m_appearance = std::move(appearance);
            m_changedAt = Time::UnscaledElapsed();
        }
        if (Time::UnscaledElapsed() - m_changedAt > longestStandstillSeconds
            && !m_user.TryEverything([this] { return Platform::Get().IsQuitting() || Appearance() != m_appearance; }))
            throw std::runtime_error("no control and no back key has any effect");
    }

    void StayInTheApp()
    {
        auto const scene = LocalApp::SceneName();
        if (scene == "MainScreen")
            m_stepsSignedOut = 0;
        else if (m_stepsSignedOut > 0 || scene.ends_with("LoginScreen"))
            ++m_stepsSignedOut;
        if (Platform::Get().IsQuitting() || m_stepsSignedOut > stepsWhileSignedOut)
            SignInAgain();
    }

    void SignInAgain()
    {
        m_program.Local().ForgetFailures();
        try
        {
            m_program.SignIn(m_program.Account());
        }
        catch (SignInRefused const&)
        {
            // The account is withdrawn, or has another address or password by now.
            m_program.Local().ResetServer();
            m_program.SignIn(m_program.Account());
        }
        m_journey.Settle();
        m_stepsSignedOut = 0;
        m_appearance.clear();
    }

    Journey& m_journey;
    AppProgram& m_program;
    RestlessUser m_user;
    std::deque<std::string> m_acts;
    std::set<std::string> m_seen;
    std::string m_appearance;
    double m_changedAt = 0;
    int m_stepsSignedOut = 0;
};

RegisterCommand const wander("wander",
    [](Journey& journey, Step& step)
    {
        auto const seed = static_cast<unsigned>(step.Number());
        Wander(journey, seed).Run(static_cast<int>(step.Number()));
    });

}

}
