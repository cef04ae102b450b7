#include "workshop/editor/pickers/SimpleEpisodePlayerView.h"

#include "core/App.h"
#include "core/SoundMgr.h"
#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/tasks/Frame.h"
#include "foundation/assets/IAssetMgr.h"
#include "foundation/settings/ServerConfiguration.h"
#include "player/Engine.h"
#include "player/IScriptPlayer.h"
#include "player/clocks/TimeProvider.h"
#include "screens/reading/viewer/StageFitting.h"

namespace Plumvine::Workshop
{

using namespace Episode;

TRELLIS_COMPONENT(SimpleEpisodePlayerView);

namespace
{

void AdjustEngineView(Engine& engine)
{
    Screens::StageFitting::Fit(engine, Screens::StageFitting::Mode::Windowed);
}

}

void SimpleEpisodePlayerView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_timeProvider = MakePresenter<TimeProvider>();
    Run(m_timeProvider->RunAsync());
    Run(SetupEngineAsync(ParameterAs<SimpleEpisodePlayerViewParameter>().Registries));
}

Task<> SimpleEpisodePlayerView::SetupEngineAsync(StageRegistries registries)
{
    auto const engine = Instantiate<Engine>(Engine::layoutPath);
    m_stage = &engine->Node();
    try
    {
        co_await engine->SetupAsync(Camera::Main(), m_timeProvider, App::Get<AssetManagement::IAssetMgr>(), App::Get<SoundMgr>(),
            App::Get<ServerConfiguration>(), std::move(registries));
        AdjustEngineView(*engine);
    }
    catch (...)
    {
        DestroyToken().ThrowIfCancelled();
        Log::Error("에피소드 플레이어 초기화 중 오류가 발생했습니다.");
        DestroyEngine();
        throw;
    }
    m_loading->SetActive(false);
    m_engine.TrySetResult(engine);
}

Task<> SimpleEpisodePlayerView::Play(IEpisodeScriptProvider provider, CancellationToken token)
{
    auto const untilNext = CancellationTokenSource::Linked({token, m_playing.Restart(DestroyToken())});
    try
    {
        auto const engine = co_await m_engine.Get(untilNext.Token());
        co_await Frame::Next(untilNext.Token());
        PlayOptions const options{.ShowTitle = provider.TitleCoverId() > 0};
        co_await engine->GetService<IScriptPlayer>()->PlayAsync(std::move(provider), options, untilNext.Token());
    }
    catch (OperationCanceled const&)
    {
        co_return;
    }
    catch (std::exception const& error)
    {
        if (!IsDestroyed())
            Log::Error("{}", error.what());
    }
}

void SimpleEpisodePlayerView::OnDestroyed()
{
    DestroyEngine();
}

void SimpleEpisodePlayerView::DestroyEngine()
{
    m_engine.TrySetCanceled();
    if (m_stage)
        m_stage->Destroy();
}

}
