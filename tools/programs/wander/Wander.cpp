#include "engine/base/Guards.h"
#include "engine/controls/InputField.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/Census.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Pattern.h"
#include "engine/text/Text.h"
#include "screens/common/navigation/BottomNavigationView.h"
#include "screens/common/navigation/CommonTopView.h"
#include "tools/journey/Target.h"
#include "tools/programs/editor/ScriptOnView.h"
#include "tools/programs/wander/RestlessUser.h"
#include "tools/programs/workshop/PathField.h"
#include "ui/Spinner.h"
#include "ui/UIPopup.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"
#include "workshop/editor/script/WorkShopEpisodeScriptPresenter.h"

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
constexpr double longestStandstillInAStorm = 5;
constexpr double longestBlankSeconds = 1;
constexpr int stepsWhileSignedOut = 40;
constexpr int stepsBetweenPictures = 200;
constexpr int stepsBetweenKills = 150;
constexpr double secondsUntilDraft = 3;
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
    static Pattern const refusal(
        R"(^(-?\d+ - |http://127\.0\.0\.1:|The picture .* cannot be loaded: .*(answered 400|Empty reply|transfer closed)))");
    return refusal.IsMatch(message);
}

bool IsTransparent(SceneObject const& object)
{
    return object.Opacity() <= 0 || (object.Parent() && IsTransparent(*object.Parent()));
}

// The bars of a scene tell nothing of what it is for.
bool IsScreenBlank()
{
    auto const service = UIService::Instance();
    auto const scene = service ? service->CurrentScene() : nullptr;
    if (!scene || !service->Popups().empty())
        return false;
    auto const tells = [](Graphic const& graphic)
    {
        auto const* const text = dynamic_cast<Text const*>(&graphic);
        auto const isBar = graphic.Node().FindUp<Screens::CommonTopView>() || graphic.Node().FindUp<Screens::BottomNavigationView>();
        return !isBar && (text ? !text->GetText().empty() : graphic.Node().Find<Spinner>() || dynamic_cast<RawImage const*>(&graphic));
    };
    return std::ranges::none_of(scene->Node().FindAllDown<Graphic>(),
        [&](auto const& graphic)
        {
            return graphic->IsActiveAndEnabled() && tells(*graphic) && !IsTransparent(graphic->Node())
                && !ShownRect(graphic->Node()).IsEmpty();
        });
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
    Wander(Journey& journey, unsigned seed, bool isStormy)
        : m_journey(journey)
        , m_program(journey.ProgramAs<AppProgram>())
        , m_user(journey, m_program.Local(), seed, isStormy)
        , m_isStormy(isStormy)
    {
        if (m_program.Account().empty())
            throw std::runtime_error("wandering needs an account: begin with app as ADDRESS");
    }

    void Run(int steps)
    {
        m_journey.AfterFrame = [this]
        {
            std::ranges::copy(ShownViews(), std::inserter(m_seen, m_seen.end()));
            if (!m_isStormy)
                return;
            CheckForBlankScreen();
            CheckWhatHoldsTheScreen();
        };
        Finally const stopWatching([this] { m_journey.AfterFrame = nullptr; });
        MoveHomeTo(m_journey.ScratchFolder());
        m_journey.Settle();
        DropPathOutOfHome();
        for (int step = 1; step <= steps; ++step)
        {
            Describe(step, [=, this] { Perform(step); });
            if (m_isStormy && step % stepsBetweenKills == 0)
                Describe(step, [this] { Kill(); });
            if (step % stepsBetweenPictures == 0)
                m_journey.TakePicture("wander"); // No other frame is drawn.
            if (step == steps / 2 || step == steps)
                fmt::print("After {} steps: {}\n", step, Footprint());
        }
        CalmDown();
        m_seen.erase("");
        fmt::print("Seen: {}\n", fmt::join(m_seen, " "));
    }

private:
    void Perform(int step)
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

    void Describe(int step, std::function<void()> const& act) const
    {
        try
        {
            act();
        }
        catch (std::exception const& error)
        {
            throw std::runtime_error(fmt::format("step {}: {}, after\n    {}", step, error.what(), fmt::join(m_acts, "\n    ")));
        }
    }

    void CheckForStandstill()
    {
        auto const isSaving = m_isStormy && m_heldSince && Frame::HasPendingWork();
        if (auto appearance = Appearance(); isSaving || appearance != m_appearance)
        {
            m_appearance = std::move(appearance);
            m_changedAt = Time::UnscaledElapsed();
        }
        if (Time::UnscaledElapsed() - m_changedAt > (m_isStormy ? longestStandstillInAStorm : longestStandstillSeconds)
            && !m_user.TryEverything([this] { return Platform::Get().IsQuitting() || Appearance() != m_appearance; }))
            throw std::runtime_error("no control and no back key has any effect");
    }

    void CheckForBlankScreen()
    {
        auto const now = Time::UnscaledElapsed();
        if (!IsScreenBlank())
            m_filledAt = now;
        else if (now - m_filledAt > longestBlankSeconds)
            throw std::runtime_error("the screen is empty, without a wheel");
    }

    // A change may hold it until the server has answered, also while it waits for its turn behind earlier requests.
    void CheckWhatHoldsTheScreen()
    {
        auto const now = Time::UnscaledElapsed();
        auto const changes = m_program.Local().ChangeCount();
        auto const isHeld = std::ranges::count(ShownViews(), "SpinnerPopup") > 0;
        if (isHeld && !m_heldSince)
        {
            m_heldSince = now;
            m_changesBefore = changes;
        }
        if (isHeld || !m_heldSince)
            return;
        if (now - *std::exchange(m_heldSince, std::nullopt) > longestStandstillInAStorm && changes == m_changesBefore)
            throw std::runtime_error("the screen was held, though nothing was changed");
    }

    void CalmDown()
    {
        m_program.Local().ForgetFailures();
        m_program.Local().Slowness().ForgetDelays();
        m_program.Local().Slowness().SendAll();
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

    // Whoever starts again finds the app, and what was written.
    void Kill()
    {
        m_journey.PassSeconds(secondsUntilDraft);
        auto const script = Workshop::FindScriptOnView();
        auto const episodeId = script ? script->EpisodeId() : 0;
        auto const texts = script ? Workshop::TextsOf(*script) : std::multiset<std::string>();
        CalmDown();
        m_acts.emplace_back("the app is killed");
        m_program.Kill();
        m_journey.WaitUntil(
            []
            {
                auto const scene = LocalApp::SceneName();
                return scene == "MainScreen" || scene == "LoginScreen";
            },
            "the app does not start after a kill");
        m_journey.Settle();
        if (episodeId != 0 && LocalApp::SceneName() == "MainScreen")
            ExpectTexts(episodeId, texts);
        m_appearance.clear();
    }

    void ExpectTexts(int64_t episodeId, std::multiset<std::string> const& texts)
    {
        Workshop::OpenInEditor(m_journey, episodeId);
        auto const kept = Workshop::TextsOf(*Workshop::FindScriptOnView());
        if (!std::ranges::includes(kept, texts))
            throw std::runtime_error(fmt::format("of the lines {} there are left {}", fmt::join(texts, " | "), fmt::join(kept, " | ")));
    }

    void SignInAgain()
    {
        CalmDown();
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
    bool m_isStormy;
    std::deque<std::string> m_acts;
    std::set<std::string> m_seen;
    std::string m_appearance;
    double m_changedAt = 0;
    double m_filledAt = 0;
    std::optional<double> m_heldSince;
    int m_changesBefore = 0;
    int m_stepsSignedOut = 0;
};

RegisterCommand const wander("wander",
    [](Journey& journey, Step& step)
    {
        auto const seed = static_cast<unsigned>(step.Number());
        auto const steps = static_cast<int>(step.Number());
        Wander(journey, seed, step.Accept("stormy")).Run(steps);
    });

}

}
