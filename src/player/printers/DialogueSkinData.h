#pragma once

#include "engine/base/Color.h"
#include "player/printers/SkinData.h"

#include <optional>

namespace Plumvine::Episode
{

class BackgroundManager;
class NameObject;

// A variant that also names the speaker, darkens the background, and restarts its animated icon with every line.
class DialogueSkinData final : public SkinData
{
public:
    void Setup(Engine const&) override;
    void Print(std::string_view text) override;
    void DimBackground() const override;

    void SetSpeakerName(std::string_view text, std::optional<Color> colour, std::optional<Color> backgroundColour);

private:
    void PlayIcon() override;

    Ref<NameObject> m_nameObject;
    OptionalRef<Graphic> m_dimmedObject; // On the stage only its alpha counts: the background loses that much of its brightness.

    Ref<BackgroundManager> m_backgroundManager;

    TRELLIS_DESCRIBE(DialogueSkinData, m_nameObject, m_dimmedObject)
};

}
