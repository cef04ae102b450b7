#pragma once

#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

namespace Trellis
{

class RecyclingList;

// Brings the list of its object to rest with a row in the middle of the viewport. A fling, or a turn of the wheel, goes on to the next row
// in its direction; a slow release falls back to the nearest one.
class Snapper final : public Component
{
public:
    float Duration() const { return m_snapDuration; }

    // Stops a snap under way. The list stays where it is until something moves it again.
    void CancelSnap();

private:
    void Update() override;
    RecyclingList& List() const;
    void Snap(int direction);

    float m_snapDuration = 0.6f;
    float m_minSpeedForNext = 50;
    std::optional<double> m_leftAlonePosition;

    TRELLIS_DESCRIBE(Snapper, m_snapDuration, m_minSpeedForNext);
};

}
