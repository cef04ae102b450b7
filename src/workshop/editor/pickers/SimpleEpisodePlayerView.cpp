#include "workshop/editor/pickers/SimpleEpisodePlayerView.h"

#include "core/App.h"
#include "core/SoundMgr.h"
#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "foundation/assets/IAssetMgr.h"
#include "player/IScriptPlayer.h"
#include "player/StageHost.h"

namespace Plumvine::Workshop
{

using namespace Episode;

TRELLIS_COMPONENT(SimpleEpisodePlayerView);

void SimpleEpisodePlayerView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_stageHost = Make<StageHost>();
    Run(SetupEngineAsync(ParameterAs<SimpleEpisodePlayerViewParameter>().Registries));
}

void SimpleEpisodePlayerView::OnDestroyed()
{
    m_stageHost.Reset();
}

Task<> SimpleEpisodePlayerView::SetupEngineAsync(StageRegistries registries)
{
    Finally const endWaits([isReady = m_isReady] { isReady.TrySetCanceled(); });
    co_await m_stageHost->SetupAsync(Camera::Main(), App::Get<AssetManagement::IAssetMgr>(), App::Get<SoundMgr>(), std::move(registries));
    m_loading->SetActive(false);
    m_isReady.TrySetResult();
}

Task<> SimpleEpisodePlayerView::Play(IEpisodeScriptProvider provider, CancellationToken token)
{
    auto const untilNext = CancellationTokenSource::Linked({token, m_playing.Restart(DestroyToken())});
    try
    {
        co_await m_isReady.Get(untilNext.Token());
        co_await Frame::Next(untilNext.Token());
        PlayOptions const options{.ShowTitle = provider.TitleCoverId() > 0};
        co_await m_stageHost->GetService<IScriptPlayer>()->PlayAsync(std::move(provider), options, untilNext.Token());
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

}
