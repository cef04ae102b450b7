#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/tasks/Task.h"

#include <string>

namespace Plumvine::Episode
{

class Engine;
class TypeWriterEffect;

// One layout variant of a printer, named like its object: "FullScreen" or "Windowed". As it stands it serves narration.
class SkinData : public Component
{
public:
    std::string const& Name() const;

    virtual void Setup(Engine const&);

    // By opacity, so that a hidden variant goes on typing.
    void SetActive(bool);

    void SetAutoPlay(bool);

    Task<> PrintAsync(std::string text, CancellationToken);
    virtual void DimBackground() const {}

    // Shows a line outside an episode: it is not awaited, and neither indicator shows.
    virtual void Print(std::string_view text);

    Graphic& Label() const;

private:
    virtual void PlayIcon() {}

    void SetWaiting(bool);

    Ref<TypeWriterEffect> m_typeWriterEffect;
    OptionalRef<Graphic> m_waitIcon;
    Ref<SceneObject> m_autoPlayIndicator;
    Ref<SceneObject> m_manualPlayIndicator;

    bool m_autoPlay = false;
    bool m_isWaiting = false;

    TRELLIS_DESCRIBE(SkinData, m_typeWriterEffect, m_waitIcon, m_autoPlayIndicator, m_manualPlayIndicator)
};

}
