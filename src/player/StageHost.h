#pragma once

#include "player/Engine.h"
#include "player/clocks/TimeProvider.h"

namespace Plumvine::Episode
{

// The stage of a view that plays episodes. Dropping it ends the playback and takes the stage, its assets and its music along. The view does
// so in OnDestroyed, when whoever awaits the playback can tell that it is gone.
class StageHost final : public Object
{
public:
    static constexpr Vec2 canvasSize{1920, 1080};
    static constexpr float aspect = canvasSize.X / canvasSize.Y;

    enum class Mode
    {
        Windowed, // A CameraView shows the stage.
        FullScreen,
    };

    StageHost();

    // Builds the stage, in place of the one before. A failure is logged and leaves none, and so does a cancellation.
    Task<> SetupAsync(Ref<Camera>, Ref<AssetManagement::IAssetMgr>, Ref<SoundMgr>, StageRegistries, CancellationToken = {});

    // Empty until the set-up has ended.
    template<class T>
    Ref<T> GetService() const
    {
        return m_engine ? m_engine->GetService<T>() : nullptr;
    }

    // The stage keeps to the mode whenever the screen changes its size.
    void SetMode(Mode);
    // It is no child of the view, and would still be drawn behind a screen that covers that.
    void SetVisible(bool);

    // Pause and SetTimeScale act on all that the reader waits for.
    TimeProvider& Clock() const { return *m_clock; }

private:
    void OnRetired() override { Close(); }
    void Close();
    void Fit() const;

    Owned<TimeProvider> m_clock = Make<TimeProvider>();
    Ref<SceneObject> m_stage;
    Ref<Engine> m_engine; // Only once it is set up.
    Mode m_mode = Mode::Windowed;
};

}
