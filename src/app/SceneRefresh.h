#pragma once

#include "api/Freshness.h"
#include "engine/objects/Object.h"
#include "ui/UIInterfaces.h"

namespace Plumvine
{

// The scene on view is a copy of what the server holds, too.
class SceneRefresh final : public Object, public ISceneTransitionObserver
{
public:
    void OnPush(UIService&, UIScene* /*previousScene*/, UIScene& /*scene*/) override { m_mark = Network::Freshness::Now(); }
    void OnPop(UIService&, UIScene* /*scene*/, UIScene& /*nextScene*/) override { m_mark = Network::Freshness::Now(); }

    // Shows an outdated scene once more, as after a return. A scene that something lies over is left alone: it may have asked a question.
    void Check(UIService&);

private:
    Network::ReadMark m_mark;
};

}
