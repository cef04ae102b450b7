#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/tasks/Task.h"

#include <string>
#include <string_view>

namespace Plumvine::Episode
{

// An animation that is written down in a layout: the start values and tween factories below this object, which name the parts they move.
class TweenHost : public Component
{
public:
    // Leaves every part where it stands; the running play ends as cancelled.
    void StopTweens() { m_cancellationTokenSource.Cancel(); }

protected:
    // Stops the former play and gives the token of a new one.
    CancellationToken RestartTweens(CancellationToken const& = {});

    void ApplyInitValues();

    // Starts all factories, and ends with the last of them.
    Task<> CreateTweens(CancellationToken const&);

private:
    CancellationTokenSource m_cancellationTokenSource;
};

// What acts on one part of its host: target="Bookmark" is the object of that name.
class TweenHostMember : public Component
{
public:
    // Empty when there is no such part, or no longer.
    Ref<SceneObject> Target() const { return Part(m_target); }

protected:
    void OnCreated() override;

    Ref<SceneObject> Part(std::string_view name) const;

private:
    std::string m_target;

    TRELLIS_DESCRIBE(TweenHostMember, m_target)
};

}
