#include "app/SceneRefresh.h"

#include "api/WebServiceHelper.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

namespace Plumvine
{

void SceneRefresh::Check(UIService& service)
{
    Network::WebServiceHelper::Quietly([&] { Retry(service); });
}

void SceneRefresh::Retry(UIService& service)
{
    if (!IsDue(service))
        return;
    m_mark = Network::Freshness::Now();
    service.ShowSceneAgain();
}

bool SceneRefresh::IsDue(UIService const& service) const
{
    auto const scene = service.CurrentScene().As<IIncompleteScene>();
    return !service.IsSceneCovered() && (!Network::Freshness::Covers(m_mark) || (scene && scene->IsIncomplete()));
}

}
