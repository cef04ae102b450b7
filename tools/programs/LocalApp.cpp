/*
 * Runs the app together with a development server, and lets a journey disturb both. The
 * constructor starts the server and writes the configuration file that Launch hands to the app. A
 * script leaves failures and lost replies under a request line, and the server's callbacks take
 * them out again as requests arrive; m_mutex guards these, the mail link and the change count. For
 * work without the app, such as signing in beforehand, RunToEnd turns the frames itself, and
 * Shutdown clears the engine for the launch that follows.
 */
#include "tools/programs/LocalApp.h"

#include "api/WebServiceHelper.h"
#include "api/account/AccountRepository.h"
#include "app/AppRoot.h"
#include "app/AppVersion.h"
#include "app/platform/DesktopSdks.h"
#include "core/App.h"
#include "engine/assets/AssetDelivery.h"
#include "engine/assets/ContentFolder.h"
#include "engine/base/Shutdown.h"
#include "engine/storage/Files.h"
#include "engine/tasks/Frame.h"
#include "foundation/net/WebService.h"
#include "foundation/settings/BuildConfiguration.h"
#include "server/seed/Seed.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

#include <thread>

namespace Plumvine
{

namespace
{

auto TakeEntry(auto& entries, std::string const& requestLine)
{
    // An entry for this very request goes before one for anyRequest. Extracting removes it, so it
    // serves a single request; the result is empty when neither exists. Both callers hold m_mutex.
    return entries.extract(entries.contains(requestLine) ? requestLine : LocalApp::anyRequest);
}

}

LocalApp::LocalApp(Path folder, LocalAppOptions const& options)
    : m_folder(std::move(folder))
    , m_serverOptions{
          .TicketUseMethod = options.TicketUseMethod,
          .OnMail = [this](Server::Mail const& mail) { KeepMail(mail); },
          .OnRequest = [this](std::string const& line) { return TakeFailure(line); },
          .DeliversReply = [this](std::string const& line) { return TakeLoss(line); },
          .DelaysReply = [this](std::string const& line) { return m_slowness.Hold(line); },
      }
{
    StartServer();
    // Later starts reuse the port that the first one got, because the configuration is written
    // once, here, and the app goes on using its address.
    m_serverOptions.Port = m_server->Port();

    BuildConfiguration configuration{.Server = m_server->Configuration()};
    if (options.DownloadsContent)
    {
        PublishContent();
        configuration.ContentSource = ContentSource();
    }
    configuration.Write(ConfigurationFile());
}

template<class T>
T LocalApp::RunToEnd(Task<T> task) const
{
    // The sleep gives other threads time to work. Each round counts as a whole second for the held
    // replies, so a delay of 30 seconds ends after about 30 rounds, and the frame of length 0 lets
    // tasks go on without moving the clock.
    while (!task.IsDone())
    {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        m_slowness.Pass(1);
        Frame::Step(0);
    }
    return task.Take();
}

void LocalApp::Launch() const
{
    m_slowness.SendAll(); // Whoever waited for them is gone.
    AppRoot::Launch(ConfigurationFile(), DesktopSdks::Create());
}

void LocalApp::RememberSignIn(std::string const& email) const
{
    // Sets up just the services that a login needs, since AppRoot has not been launched here.
    auto const webService = App::Register(Make<Corvelle::Network::WebService>());
    webService->Init({.AppVersion = std::string(appVersion)});
    Network::WebServiceHelper::SetWebService(webService);
    Network::WebServiceHelper::SetServerConfiguration(RunningServer().Configuration());

    auto const accounts = App::Register(Make<Network::NetworkAccountRepository>());
    auto const account = RunToEnd(accounts->Login(SocialType::Email, email, Server::SamplePassword(), ""));
    // Comes before the look at the outcome, so that the engine is down after a refused sign-in as
    // well.
    Shutdown();
    if (!account.IsOk())
        throw SignInRefused(email + " could not sign in: " + ToString(account.Error()));
}

void LocalApp::DownloadContent() const
{
    AssetDelivery::SetSource(ContentSource());
    // Each task ends before the next begins: the catalog has to be up to date before it is asked
    // for the bundles.
    RunToEnd(AssetDelivery::InitializeAsync());
    if (RunToEnd(AssetDelivery::CheckForUpdateAsync()))
        RunToEnd(AssetDelivery::UpdateCatalogAsync());
    for (auto const& bundle : RunToEnd(AssetDelivery::KeysOfLabelAsync("default")))
        RunToEnd(AssetDelivery::DownloadAsync(bundle));
    Shutdown();
}

void LocalApp::PublishContent() const
{
    ContentFolder::Publish(Paths::Content(), ContentSource());
}

void LocalApp::CutBundle(std::string_view name) const
{
    // Publishes first and cuts afterwards, so the catalog still gives the full size: a Size of
    // 1000 leaves a file of 500 bytes.
    auto const catalog = ContentFolder::Publish(Paths::Content(), ContentSource());
    auto const bundle = std::ranges::find(catalog.Bundles(), name, &CatalogBundle::Name);
    if (bundle == catalog.Bundles().end())
        throw std::runtime_error(fmt::format("{} is no bundle", name));
    std::filesystem::resize_file(ContentSource() / bundle->FileName(), bundle->Size / 2);
}

std::string_view LocalApp::SceneName()
{
    auto const service = App::Get<UIService>();
    // Empty while there is no service or no scene, so a caller can ask again and again during a
    // launch.
    return service && service->CurrentScene() ? service->CurrentScene()->ClassName() : "";
}

Server::DevelopmentServer& LocalApp::RunningServer() const
{
    if (!m_server)
        throw std::runtime_error("the server is stopped");
    return *m_server;
}

void LocalApp::StopServer()
{
    // The state has to be taken while the server lives; RunningServer throws if it is stopped
    // already. Naming the file in the options hands the state to the next StartServer.
    auto const state = RunningServer().Snapshot();
    m_server.reset();
    m_serverOptions.StateFile = m_folder / "server.json";
    Files::WriteText(m_serverOptions.StateFile, ToText(state));
}

void LocalApp::StartServer()
{
    m_server = std::make_unique<Server::DevelopmentServer>(m_serverOptions);
}

void LocalApp::PublishCopies(int count) const
{
    constexpr int firstId = 9000;
    auto& server = RunningServer();
    auto library = server.Snapshot();
    // These refer into the snapshot, so the changes below reach the server with the two calls of
    // Set at the end.
    auto& novels = library.at("novels");
    auto& episodes = library.at("episodes");
    auto novel = novels.at("9");
    auto episode = episodes.at("901");
    // Cleared once before the loop, as each copy is made from this novel.
    novel["recentViews"].clear();
    for (int number = 1; number <= count; ++number)
    {
        auto const id = firstId + number;
        // A count of 3 gives the ids 9001 to 9003 with openedAt 2, 1 and 0, so the first copy has
        // the highest value. A second call writes over the same ids and does not add to them.
        novel.update({{"id", id}, {"title", fmt::format("견본 {}", number)}, {"openedAt", count - number}, {"viewCount", 0}});
        episode.update({{"id", id}, {"novelId", id}});
        novels[std::to_string(id)] = novel;
        episodes[std::to_string(id)] = episode;
    }
    server.Set("/novels", novels);
    server.Set("/episodes", episodes);
}

void LocalApp::Serialise(int64_t novelId, int episodeCount) const
{
    auto& server = RunningServer();
    auto library = server.Snapshot();
    auto& episodes = library.at("episodes");
    auto& scripts = library.at("scripts");
    Json last;
    for (auto const& episode : episodes)
    {
        // Looks for the highest part of the novel, whatever order the episodes are stored in.
        if (episode.at("novelId") == novelId && (last.is_null() || episode.at("part") > last.at("part")))
            last = episode;
    }
    if (last.is_null())
        throw std::runtime_error(fmt::format("novel {} has no episode", novelId));

    // Read before the loop, which gives last a new id each time. The new episodes share these
    // lines.
    auto const lines = scripts.at(last.at("id").dump());
    // Goes on after the last part: with 3 parts there and a count of 5, it adds 4 and 5. A novel
    // that is long enough already gets none.
    for (auto part = last.at("part").get<int>() + 1; part <= episodeCount; ++part)
    {
        // Part 4 of novel 9 becomes 904. From part 100 on two digits are too few: part 101 would
        // become 1001, the id of novel 10's first part, so it becomes 900101.
        auto const id = part < 100 ? novelId * 100 + part : novelId * 100'000 + part;
        last.update({{"id", id}, {"part", part}, {"title", fmt::format("견본 회차 {}", part)}});
        episodes[std::to_string(id)] = last;
        scripts[std::to_string(id)] = lines;
    }
    // The scripts go first, so that an episode does not appear on the server before its lines.
    server.Set("/scripts", scripts);
    server.Set("/episodes", episodes);
}

void LocalApp::ResetServer()
{
    // The old server has to go first, since the new one uses the same port. Clearing the file's
    // name keeps the new one from taking up the state that StopServer saved.
    m_server.reset();
    m_serverOptions.StateFile.clear();
    StartServer();
}

void LocalApp::LoseNextReply(std::string requestLine, Server::Delivery delivery)
{
    std::scoped_lock const lock(m_mutex);
    m_losses.emplace(std::move(requestLine), delivery);
}

Server::Delivery LocalApp::TakeLoss(std::string const& requestLine)
{
    std::scoped_lock const lock(m_mutex);
    auto const loss = TakeEntry(m_losses, requestLine);
    // A lost reply counts as a change, whatever the request was.
    m_changeCount += loss ? 1 : 0;
    return loss ? loss.mapped() : Server::Delivery::Whole;
}

void LocalApp::ForgetFailures()
{
    std::scoped_lock const lock(m_mutex);
    m_failures.clear();
    m_losses.clear();
}

int LocalApp::ChangeCount()
{
    std::scoped_lock const lock(m_mutex);
    return m_changeCount;
}

std::string LocalApp::LastMailLink()
{
    std::scoped_lock const lock(m_mutex);
    return m_lastMailLink;
}

void LocalApp::KeepMail(Server::Mail const& mail)
{
    std::scoped_lock const lock(m_mutex);
    // A newer mail replaces the link of the one before.
    m_lastMailLink = mail.Link;
}

void LocalApp::FailNext(std::string requestLine, ErrorCode code)
{
    std::scoped_lock const lock(m_mutex);
    m_failures.emplace(std::move(requestLine), code);
}

std::optional<ErrorCode> LocalApp::TakeFailure(std::string const& requestLine)
{
    std::scoped_lock const lock(m_mutex);
    auto const failure = TakeEntry(m_failures, requestLine);
    // Counts a request that is made to fail, and one that is not a GET, since it may change
    // something on the server. A GET that goes through leaves the count as it is.
    m_changeCount += failure || !requestLine.starts_with("GET ") ? 1 : 0;
    return failure ? std::optional(failure.mapped()) : std::nullopt;
}

}
