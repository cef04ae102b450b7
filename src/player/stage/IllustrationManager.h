#pragma once

#include "player/stage/StageManager.h"

namespace Plumvine::Episode
{

// An illustration ends its set-up hidden.
class IIllustration : public StageObject<IllustrationMetadata>
{
public:
    virtual bool IsVisible() const = 0;
    virtual Task<> ChangeVisibilityAsync(bool isVisible, CancellationToken) = 0;

protected:
    ~IIllustration() = default;
};

class IllustrationManager final : public StageManager<IIllustration>
{
public:
    using StageManager::StageManager;

    // The one shown last; it may have been hidden since.
    Ref<IIllustration> Current() const { return m_current; }
    void SetCurrent(Ref<IIllustration> illustration) { m_current = std::move(illustration); }

private:
    Ref<IIllustration> m_current;
};

using IIllustrationManager = IllustrationManager;

}
