/*
 * Puts one episode player view on the service's scene root and drives it by stepping frames.
 * Script data comes from the content service by way of a presenter, or from hand-made lines, and
 * both kinds are played through the view's PlayAsync. Opening a view destroys the one before, so
 * nodes taken from the old one must not be used afterwards. RunToWait ends only when the running
 * script reaches a command that waits for input.
 */
#include "tests/screens/reading/PlayerFixture.h"

#include "app/services/CharacterService.h"
#include "app/services/ContentService.h"
#include "app/services/DyeingService.h"
#include "core/App.h"
#include "engine/drawing/Camera.h"
#include "engine/layout/Stack.h"
#include "engine/text/Text.h"
#include "foundation/assets/IAssetMgr.h"
#include "foundation/tables/AppTableMgr.h"
#include "player/Engine.h"
#include "player/commands/WaitInputCommand.h"
#include "screens/reading/viewer/EpisodePlayerUtility.h"
#include "tests/player/support/TestStage.h"

namespace Plumvine::Screens
{

using namespace Services;

namespace
{

// Searches depth first for an active node of this name. An inactive node closes off its whole
// branch, so a match below a hidden parent is not found.
SceneObject* FindShown(SceneObject& node, std::string_view name)
{
    // An inactive node gives null even if its own name matches.
    if (!node.IsActive() || node.Name() == name)
        return node.IsActive() ? &node : nullptr;
    for (auto const& child : node.Children())
    {
        if (auto* const found = FindShown(*child, name))
            return found;
    }
    return nullptr;
}

}

PlayerFixture::PlayerFixture()
{
    m_service->SceneRoot().Add<Column>();
    OpenView();
}

Owned<ViewerScreenPresenter> PlayerFixture::PresenterOf(int64_t episodeId, ViewerScreenPresenter::Start start)
{
    auto const content = App::Get<ContentService>();
    // The last two digits of an episode id count within its novel: 1203 / 100 gives novel 12.
    auto const novel = Await(content->GetContentNovel(episodeId / 100, false)).Value();
    auto const episode = Await(content->GetContentEpisode(novel->Id, episodeId)).Value();
    return Make<ViewerScreenPresenter>(
        App::Get<AppTableMgr>(), content, App::Get<DyeingService>(), App::Get<CharacterService>(), novel, episode, start);
}

Owned<ViewerScreenPresenter> PlayerFixture::Fetch(int64_t episodeId)
{
    auto presenter = PresenterOf(episodeId);
    EXPECT_TRUE(Await(presenter->FetchEpisodeScripts({})));
    return presenter;
}

void PlayerFixture::OpenView()
{
    CloseView();
    m_view = UIService::Load<EpisodePlayerView>(&m_service->SceneRoot());
    m_view->OnSetup(
        EpisodePlayerViewParameter{.MainCamera = Camera::Main(), .AssetMgr = App::Get<AssetManagement::IAssetMgr>(), .SoundMgr = m_sound});
    m_view->Show();
    StepFrames();
}

void PlayerFixture::CloseView()
{
    // The Ref is not reset here. When OpenView follows CloseView, this test counts on a Ref being
    // false once its object is gone.
    if (m_view)
        m_view->Node().Destroy();
}

IEpisodeScriptProvider PlayerFixture::Script(std::vector<IEpisodeScript> lines, int64_t titleCoverId)
{
    return {titleCoverId, "Novel", "Episode", Plumvine::Testing::Numbered(std::move(lines))};
}

StageRegistries PlayerFixture::Registries()
{
    return EpisodePlayerUtility::BuildRegistries(*App::Get<AppTableMgr>(), *App::Get<DyeingService>(), {}, {});
}

Task<> PlayerFixture::PlayNarration(int lineCount, CancellationToken token)
{
    std::vector<IEpisodeScript> lines;
    for (auto number = 0; number < lineCount; ++number)
        lines.emplace_back(NarrationEpisodeScript{.TextPrinterId = 101, .Text = fmt::format("line {}", number)});
    auto play = m_view->PlayAsync(Registries(), Script(std::move(lines)), 0, std::nullopt, std::move(token));
    RunToWait();
    return play;
}

void PlayerFixture::RunToWait() const
{
    StepUntil([this] { return !!m_view->CurrentCommand()->As<WaitInputCommand>(); });
}

void PlayerFixture::Advance() const
{
    m_view->Continue();
    // Without these frames the wait that was just answered could still be current, and RunToWait
    // would return at once.
    StepFrames();
    RunToWait();
}

SceneObject& PlayerFixture::Shown(std::string_view name) const
{
    auto* const found = FindShown(m_view->Node(), name);
    if (!found)
        throw std::runtime_error(fmt::format("{} is not shown", name));
    return *found;
}

std::vector<std::string> PlayerFixture::TextsIn(SceneObject const& root)
{
    auto const isSeen = [](SceneObject const* node)
    {
        // Climbs until a node is hidden or fully transparent. Only a climb past the root ends in
        // null, which means seen.
        while (node && node->IsActive() && node->Opacity() > 0)
            node = node->Parent();
        return !node;
    };
    std::vector<std::string> texts;
    for (auto const& text : root.FindAllDown<Text>())
    {
        if (isSeen(&text->Node()) && !text->GetText().empty())
            texts.push_back(text->GetText());
    }
    return texts;
}

SceneObject& PlayerFixture::Stage()
{
    for (auto const& root : SceneObject::Roots())
    {
        if (root->Find<Engine>())
            return *root;
    }
    throw std::runtime_error("there is no stage");
}

}
