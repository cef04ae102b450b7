#include "app/SceneRefresh.h"

#include "api/Quietly.h"
#include "ui/UIService.h"

#include <utility>

namespace Plumvine
{

SceneRefresh::SceneRefresh()
{
    Network::Freshness::ReadMissed().Connect(this, [this] { m_hasMissedReads = true; });
}

void SceneRefresh::Check(UIService& service)
{
    if (Network::Freshness::Covers(m_mark) || service.IsSceneCovered())
        return;
    NoteShown();
    Network::WebServiceHelper::Quietly([&] { service.ShowSceneAgain(); });
}

void SceneRefresh::CheckAtReturn(UIService& service)
{
    if (std::exchange(m_hasMissedReads, false))
        m_mark = {};
    Check(service);
}

void SceneRefresh::NoteShown()
{
    m_mark = Network::Freshness::Now();
    m_hasMissedReads = false;
}

}
