#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"
#include "engine/objects/SceneObject.h"

namespace Plumvine::Screens
{

class NovelCoverAdultIcon final : public Component
{
public:
    static constexpr std::string_view PATH = "Screens/NovelInfo/NovelCoverAdultIcon";

    // Shows or hides the mark on a cover, and returns it; empty while none was ever needed. A user whose identity is not verified gets no
    // mark, since the cover that they see in its place says it already.
    static Ref<SceneObject> AddAdultIcon(SceneObject& cover, bool isAdult, Vec2 offset = {}, Vec2 scale = {1, 1});

    void SetIconScale(Vec2 scale) { m_iconRT->SetScale(scale); }

private:
    Ref<SceneObject> m_iconRT;

    TRELLIS_DESCRIBE(NovelCoverAdultIcon, m_iconRT)
};

}
