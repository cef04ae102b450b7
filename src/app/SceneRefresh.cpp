#include "app/SceneRefresh.h"

#include "api/Quietly.h"
#include "ui/UIService.h"

namespace Plumvine
{

void SceneRefresh::Check(UIService& service)
{
    if (Network::Freshness::Covers(m_mark) || service.IsSceneCovered())
        return;
    m_mark = Network::Freshness::Now();
    Network::WebServiceHelper::Quietly([&] { service.ShowSceneAgain(); });
}

}
