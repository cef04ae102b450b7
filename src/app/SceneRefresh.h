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
    SceneRefresh();

    void OnPush(UIService&, UIScene* /*previousScene*/, UIScene& /*scene*/) override { NoteShown(); }
    void OnPop(UIService&, UIScene* /*scene*/, UIScene& /*nextScene*/) override { NoteShown(); }

    // Shows an outdated scene once more, as after a return, and quietly. A scene that something lies over is left alone: it may have asked
    // a question.
    void Check(UIService&);

    // The same for somebody who looks at the window again. What could not be read by then is tried once more.
    void CheckAtReturn(UIService&);

private:
    void NoteShown();

    Network::ReadMark m_mark;
    bool m_hasMissedReads = false;
};

}
