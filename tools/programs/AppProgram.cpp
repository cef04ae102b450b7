#include "engine/http/HttpClient.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Resources.h"
#include "tools/journey/Journey.h"
#include "tools/programs/LocalApp.h"

// docs/journeys.md lists the words of this program.
namespace Plumvine
{

using namespace Journeys;

namespace
{

template<class Enum>
Enum ReadEnum(Step& step)
{
    if (step.HasNumber())
        return static_cast<Enum>(static_cast<int>(step.Number()));
    auto const name = step.Text();
    if (auto const value = ParseEnumIgnoringCase<Enum>(name))
        return *value;
    throw std::runtime_error(name + " is no name that may stand here");
}

struct AppProgramOptions : LocalAppOptions
{
    explicit AppProgramOptions(Step& step)
    {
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

    bool UsesOldLogin = false;
    bool IsInEnglish = false;
    std::string Account;
};

class AppProgram : public Program
{
public:
    AppProgram(Journey& journey, Step& step)
        : m_options(step)
        , m_app(journey.ScratchFolder(), m_options)
    {
        if (m_options.Account.empty())
        {
            Restart(journey);
            return;
        }
        m_app.RememberSignIn(m_options.Account);
        Restart(journey);
        journey.WaitUntil([] { return LocalApp::SceneName() == "MainScreen"; }, "the main screen does not open");
    }

    void Restart(Journey& journey)
    {
        journey.ResetEngine();
        if (m_options.IsInEnglish)
            Platform::Get().SetSystemLanguage("en-US");
        if (m_options.UsesOldLogin)
        {
            auto settings = ParseJson(Resources::ReadText("AppSettings.json"));
            settings["useNewLogin"] = false;
            Resources::AddText("AppSettings.json", ToText(settings));
        }
        m_app.Launch();
    }

    void CommandServer(Step& step)
    {
        if (step.Accept("stop"))
        {
            m_app.StopServer();
        }
        else if (step.Accept("start"))
        {
            m_app.StartServer();
        }
        else if (step.Accept("set"))
        {
            auto const path = step.Text();
            auto const& value = step.Next();
            m_app.RunningServer().Set(path, value.IsQuoted ? Json(value.Text) : ParseJson(value.Text));
        }
        else if (step.Accept("fails"))
        {
            auto requestLine = step.Text();
            m_app.FailNext(std::move(requestLine), ReadEnum<ErrorCode>(step));
        }
        else if (step.Accept("publishes"))
        {
            m_app.PublishCopies(static_cast<int>(step.Number()));
        }
        else
        {
            throw std::runtime_error("the server knows stop, start, set, fails and publishes");
        }
    }

    void CommandContent(Step& step)
    {
        if (step.Accept("cut"))
            m_app.CutBundle(step.Text());
        else if (step.Accept("publish"))
            m_app.PublishContent();
        else
            throw std::runtime_error("the content knows cut and publish");
    }

    // Plays the browser, for the pages of the development server alone.
    void Browse(Journey& journey)
    {
        auto& addresses = journey.OpenedAddresses();
        journey.WaitUntil([&] { return !addresses.empty(); }, "the app opens no page");
        auto const address = std::exchange(addresses, {}).back();
        if (!address.starts_with(m_app.RunningServer().Address("/")))
            throw std::runtime_error(address + " is no page of the development server");
        Run(HttpClient::SendAsync({.Address = address}));
    }

private:
    AppProgramOptions m_options;
    LocalApp m_app;
};

RegisterProgram const app("app", [](Journey& journey, Step& step) { return std::make_unique<AppProgram>(journey, step); });
RegisterCommand const restart("restart", [](Journey& journey, Step&) { journey.ProgramAs<AppProgram>().Restart(journey); });
RegisterCommand const server("server", [](Journey& journey, Step& step) { journey.ProgramAs<AppProgram>().CommandServer(step); });
RegisterCommand const content("content", [](Journey& journey, Step& step) { journey.ProgramAs<AppProgram>().CommandContent(step); });
RegisterCommand const browse("browse", [](Journey& journey, Step&) { journey.ProgramAs<AppProgram>().Browse(journey); });

}

}
