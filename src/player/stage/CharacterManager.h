#pragma once

#include "player/stage/ICharacter.h"
#include "player/stage/StageManager.h"

namespace Plumvine::Episode
{

// Its characters are in the order in which they last spoke.
class CharacterManager final : public StageManager<ICharacter>
{
public:
    struct Figure
    {
        int64_t Id;
        IVisualCharacterFeature* Visual;
    };

    using StageManager::StageManager;

    // Null for a character that is not loaded or can't be seen at all.
    IVisualCharacterFeature* VisualOf(int64_t id) const;
    std::vector<Figure> Visible() const;

    void Touch(int64_t id) { MoveToEnd(Get(id)); }

    // The tints of the speaker and of the others. They change no character by themselves.
    Color ColorToActive() const { return m_colorToActive; }
    Color ColorToDeactive() const { return m_colorToDeactive; }
    void SetTintColor(Color colorToActive, Color colorToDeactive);
    void ResetTintColor() { SetTintColor(Color::White(), firstColorToDeactive); }

private:
    static constexpr Color firstColorToDeactive{0.5f, 0.5f, 0.5f, 1};

    Color m_colorToActive = Color::White();
    Color m_colorToDeactive = firstColorToDeactive;
};

using ICharacterManager = CharacterManager;

}
