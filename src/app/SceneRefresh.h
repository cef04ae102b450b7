#pragma once

#include "api/Freshness.h"
#include "engine/objects/Object.h"
#include "ui/UIInterfaces.h"

namespace Plumvine
{

// For a scene that stays although something that it is for could not be read, and reads it when it is shown again.
class IIncompleteScene
{
public:
    virtual ~IIncompleteScene() = default;

    virtual bool IsIncomplete() const = 0;
};

// The scene on view is a copy of what the server holds, too.
class SceneRefresh final : public Object, public ISceneTransitionObserver
{
public:
    void OnPush(UIService&, UIScene* /*previousScene*/, UIScene& /*scene*/) override { m_mark = Network::Freshness::Now(); }
    void OnPop(UIService&, UIScene* /*scene*/, UIScene& /*nextScene*/) override { m_mark = Network::Freshness::Now(); }

    // Shows a scene that is outdated or incomplete once more, as after a return. A scene that something lies over is
    // left alone: it may have asked a question.
    void Check(UIService&);

    // The same for a user who asks for it, and who is told when it fails again.
    void Retry(UIService&);

private:
    bool IsDue(UIService const&) const;

    Network::ReadMark m_mark;
};

}
