/*
 * Lets a journey drive the app against the server that LocalApp runs. The command handlers fetch
 * the AppProgram from the journey and turn the words of a step into calls on it or on its
 * LocalApp. AppProgram keeps what has to outlast the engine: the options, the clock shift and the
 * denied permissions. Restart and Kill take the engine down and then go through Launch, which
 * applies these again before the app starts, so a new setting that is to survive a restart belongs
 * in both places.
 */
#include "tools/programs/AppProgram.h"

#include "engine/http/HttpClient.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Resources.h"

namespace Plumvine
{

using namespace Journeys;

namespace
{

template<class Enum>
Enum ReadEnum(Step& step)
{
    // A number is taken as the value itself, whether or not the enum has a name for it; its
    // fraction is dropped.
    if (step.HasNumber())
        return static_cast<Enum>(static_cast<int>(step.Number()));
    auto const name = step.Text();
    if (auto const value = ParseEnumIgnoringCase<Enum>(name))
        return *value;
    throw std::runtime_error(name + " is no name that may stand here");
}

void CommandServer(Journey& journey, Step& step)
{
    auto& app = journey.ProgramAs<AppProgram>().Local();
    if (step.Accept("stop"))
        return app.StopServer();
    if (step.Accept("start"))
        return app.StartServer();
    if (step.Accept("loses"))
        return app.LoseNextReply(step.Text());
    if (step.Accept("cuts"))
    {
        // Read in a statement of its own, because C++ does not fix the order in which the
        // arguments of a call are evaluated, and the next argument reads from the same step.
        auto requestLine = step.Text();
        return app.LoseNextReply(
            std::move(requestLine), step.Accept("unmeasured") ? Server::Delivery::HalfWithoutLength : Server::Delivery::Half);
    }
    if (step.Accept("slow"))
    {
        // Taken out first for the same reason: the request line stands before the delay.
        auto requestLine = step.Text();
        return app.Slowness().SetDelay(std::move(requestLine), step.Number());
    }
    if (step.Accept("quick"))
        return app.Slowness().ForgetDelays();
    if (step.Accept("publishes"))
        return app.PublishCopies(static_cast<int>(step.Number()));
    if (step.Accept("set"))
    {
        auto const path = step.Text();
        // Quotes decide the type: "12" is stored as a text, a bare 12 as a number. Bare JSON must
        // do without blanks, since a blank ends the word.
        auto const& value = step.Next();
        return app.RunningServer().Set(path, value.IsQuoted ? Json(value.Text) : ParseJson(value.Text));
    }
    if (step.Accept("fails"))
    {
        auto requestLine = step.Text();
        return app.FailNext(std::move(requestLine), ReadEnum<ErrorCode>(step));
    }
    if (step.Accept("serialises"))
    {
        // The id comes first in the step. The second number is the part up to which the novel
        // shall run, not how many episodes are added.
        auto const novelId = static_cast<int64_t>(step.Number());
        return app.Serialise(novelId, static_cast<int>(step.Number()));
    }
    throw std::runtime_error("the server knows stop, start, set, fails, loses, cuts, slow, quick, publishes and serialises");
}

void CommandContent(Journey& journey, Step& step)
{
    auto const& app = journey.ProgramAs<AppProgram>().Local();
    if (step.Accept("cut"))
        app.CutBundle(step.Text());
    else if (step.Accept("publish"))
        app.PublishContent();
    else
        throw std::runtime_error("the content knows cut and publish");
}

HttpResponse Load(Journey& journey, HttpRequest request)
{
    auto page = HttpClient::SendAsync(std::move(request));
    // Waiting through the journey lets frames pass, and Take comes after the task is done.
    journey.WaitUntil([&] { return page.IsDone(); }, "the page does not load");
    return page.Take();
}

// Plays the browser, for the pages of the development server alone.
void Browse(Journey& journey, Step&)
{
    auto& addresses = journey.OpenedAddresses();
    journey.WaitUntil([&] { return !addresses.empty(); }, "the app opens no page");
    // Takes the newest address and empties the list, so that a later "browse" waits for a page
    // opened after this one.
    auto const address = std::exchange(addresses, {}).back();
    // An address elsewhere fails the step before a request is sent.
    if (!address.starts_with(journey.ProgramAs<AppProgram>().Local().RunningServer().Address("/")))
        throw std::runtime_error(address + " is no page of the development server");
    Load(journey, {.Address = address});
}

void CommandMail(Journey& journey, Step& step)
{
    // A request under way may be the one that causes the mail, so it is allowed to finish before
    // the link is read.
    journey.Settle();
    HttpRequest request{.Address = journey.ProgramAs<AppProgram>().Local().LastMailLink()};
    if (request.Address.empty())
        throw std::runtime_error("the server has sent no mail");
    // "password" posts the new password as a form to the link, while "open" requests the link as
    // it is.
    if (step.Accept("password"))
    {
        request.Method = HttpMethod::Post;
        request.SetForm({{"password", step.Text()}});
    }
    else if (!step.Accept("open"))
    {
        throw std::runtime_error("a mail knows open and password");
    }
    // A page that answers with an error still loads, so the status has to be looked at for the
    // step to fail.
    if (auto const status = Load(journey, std::move(request)).Status; status != 200)
        throw std::runtime_error(fmt::format("the page of the mail answers with status {}", status));
}

void CommandPermission(Journey& journey, Step& step)
{
    // Accept passes the word only on a match, so "deny" is still there to be tried, and the
    // permission's name comes next in both cases.
    auto const isGranted = step.Accept("grant");
    if (!isGranted && !step.Accept("deny"))
        throw std::runtime_error("a permission knows grant and deny");
    journey.ProgramAs<AppProgram>().SetPermission(step.Text(), isGranted);
}

void CommandClock(Journey& journey, Step& step)
{
    // Lets requests and loads end before the time jumps; the frame afterwards gives the app a
    // chance to see the new time.
    journey.Settle();
    journey.ProgramAs<AppProgram>().AdvanceClock(TimeSpan::FromSeconds(step.Number()));
    journey.StepFrame();
}

void Kill(Journey& journey, Step& step)
{
    // "now" stops the app in the middle of whatever is under way; otherwise that ends first.
    if (!step.Accept("now"))
        journey.Settle();
    journey.ProgramAs<AppProgram>().Kill();
}

RegisterProgram const app("app", [](Journey& journey, Step& step) { return std::make_unique<AppProgram>(journey, step); });

RegisterCommand const commands[] = {
    {"restart", [](Journey& journey, Step&) { journey.ProgramAs<AppProgram>().Restart(); }},
    {"kill", Kill},
    {"server", CommandServer},
    {"content", CommandContent},
    {"browse", Browse},
    {"mail", CommandMail},
    {"permission", CommandPermission},
    {"clock", CommandClock},
};

}

AppProgramOptions::AppProgramOptions(Step& step)
{
    // The options may come in any order. A word that no branch accepts reaches ExpectEnd, which
    // throws there, since the loop runs only while words are left.
    while (!step.AtEnd())
    {
        if (step.Accept("download"))
            DownloadsContent = true;
        else if (step.Accept("old-login"))
            UsesOldLogin = true;
        else if (step.Accept("english"))
            IsInEnglish = true;
        else if (step.Accept("tickets"))
            TicketUseMethod = ReadEnum<Plumvine::TicketUseMethod>(step);
        else if (step.Accept("as"))
            Account = step.Text();
        else
            step.ExpectEnd();
    }
}

// The members are built in the order of their declaration: the options have to read the step
// before LocalApp starts its server from them. The body then launches the app, signed in if the
// step names an account.
AppProgram::AppProgram(Journey& journey, Step& step)
    : m_journey(journey)
    , m_options(step)
    , m_app(journey.ScratchFolder(), m_options)
{
    if (m_options.Account.empty())
        Restart();
    else
        SignIn(m_options.Account);
}

void AppProgram::Restart()
{
    m_journey.ResetEngine();
    Launch();
}

void AppProgram::Kill()
{
    m_journey.KillEngine();
    Launch();
}

void AppProgram::SignIn(std::string const& account)
{
    // Signing in happens in an engine without the app. RememberSignIn shuts that engine down at
    // its end, and Restart sets up another, which keeps the data, so the app starts with the
    // account remembered. The clock is shifted by hand because Launch has not run yet at this
    // point.
    m_journey.ResetEngine();
    AdvanceWallClock(m_clockShift);
    m_app.RememberSignIn(account);
    Restart();
    m_journey.WaitUntil([] { return LocalApp::SceneName() == "MainScreen"; }, "the main screen does not open");
}

void AppProgram::AdvanceClock(TimeSpan span)
{
    // The running engine moves by the new span alone, while the sum is kept for Launch: after 60
    // and then 30 seconds, a restart applies 90 at once.
    m_clockShift = m_clockShift + span;
    AdvanceWallClock(span);
}

void AppProgram::SetPermission(std::string const& permission, bool isGranted)
{
    if (isGranted)
    {
        // A grant is not recorded but removes the denial, since Launch repeats denials alone.
        m_deniedPermissions.erase(permission);
        Platform::Get().GrantPermission(permission);
    }
    else
    {
        m_deniedPermissions.insert(permission);
        Platform::Get().DenyPermission(permission);
    }
}

void AppProgram::Launch()
{
    // Expects an engine that has just been reset or killed, because the whole shift is applied
    // here; on a running one it would count twice.
    AdvanceWallClock(m_clockShift);
    for (auto const& permission : m_deniedPermissions)
        Platform::Get().DenyPermission(permission);
    if (m_options.IsInEnglish)
        Platform::Get().SetSystemLanguage("en-US");
    if (m_options.UsesOldLogin)
    {
        // Changes one setting and puts the text back under the same name, before the app launches.
        auto settings = ParseJson(Resources::ReadText("AppSettings.json"));
        settings["useNewLogin"] = false;
        Resources::AddText("AppSettings.json", ToText(settings));
    }
    m_app.Launch();
}

}
