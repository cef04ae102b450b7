#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

#include <vector>

namespace Plumvine::Episode
{

class TitleCoverView;

// Prepares a part of a title cover before each play.
class ITitleCoverTweenAddon
{
public:
    virtual void Initialize(TitleCoverView const&) = 0;

protected:
    ~ITitleCoverTweenAddon() = default;
};

// Makes round parts large enough to cover its own object, whatever shape the screen gave that.
class TitleCoverCircleSizeFitter final : public Component, public ITitleCoverTweenAddon
{
public:
    void Initialize(TitleCoverView const&) override;

private:
    std::vector<Ref<SceneObject>> m_targets;

    TRELLIS_DESCRIBE(TitleCoverCircleSizeFitter, m_targets)
};

// Writes the whole titles into unseen copies, which keep the room of a title while it is being typed.
class FakeTextContainer final : public Component, public ITitleCoverTweenAddon
{
public:
    void Initialize(TitleCoverView const&) override;

private:
    OptionalRef<Text> m_novelText;
    OptionalRef<Text> m_episodeText;

    TRELLIS_DESCRIBE(FakeTextContainer, m_novelText, m_episodeText)
};

}
