#pragma once

#include "core/SoundMgr.h"
#include "screens/reading/viewer/EpisodePlayerView.h"
#include "screens/reading/viewer/ViewerScreenPresenter.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/screens/support/SignedInFixture.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Plumvine::Screens
{

using namespace Episode;
using namespace Plumvine::Testing;
using namespace Trellis::Testing;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

// A player view in a column on the app's canvas, with the services over the sample library.
class PlayerFixture : public SignedInFixture
{
protected:
    PlayerFixture();

    // It has not fetched anything yet.
    static Owned<ViewerScreenPresenter> PresenterOf(int64_t episodeId, ViewerScreenPresenter::Start = {});
    static Owned<ViewerScreenPresenter> Fetch(int64_t episodeId);

    // In place of the one that was open.
    void OpenView();
    void CloseView();

    // The lines get their position as order id, and 100 more as script id.
    static IEpisodeScriptProvider Script(std::vector<IEpisodeScript> lines, int64_t titleCoverId = 0);
    // Those of the tables alone.
    static StageRegistries Registries();
    // Plays so many lines of narration without an end scene, up to the first wait.
    Task<> PlayNarration(int lineCount, CancellationToken = {});
    void RunToWait() const;
    // Taps and runs to the next wait.
    void Advance() const;

    // The shown element of this name in the view.
    SceneObject& Shown(std::string_view name) const;
    // The texts that can be seen below an object.
    static std::vector<std::string> TextsIn(SceneObject const&);
    static SceneObject& Stage();

    Owned<SoundMgr> const m_sound = Make<SoundMgr>();
    Ref<EpisodePlayerView> m_view;
};

}
