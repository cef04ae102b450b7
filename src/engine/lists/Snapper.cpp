/*
 * Watches the motion of the list and answers wheel turns and free movement with a smooth scroll
 * that centres a row. After CancelSnap, m_leftAlonePosition suspends this until the list moves.
 */
#include "engine/lists/Snapper.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/RecyclingList.h"

namespace Trellis
{

TRELLIS_COMPONENT(Snapper);

namespace
{

constexpr float middle = 0.5f;
constexpr double tolerance = 0.01;

}

void Snapper::CancelSnap()
{
    List().StopMovement();
    m_leftAlonePosition = List().Position();
}

void Snapper::Update()
{
    auto const& list = List();
    auto const& motion = list.Motion();
    if (!motion.IsMoving() && m_leftAlonePosition == list.Position())
        return;
    m_leftAlonePosition.reset();

    if (motion.WheelDirection() != 0)
        Snap(motion.WheelDirection());
    else if (!motion.IsDragging() && !motion.IsGliding())
        Snap(std::abs(motion.Speed()) < m_minSpeedForNext ? 0 : motion.Speed() > 0 ? 1 : -1);
}

RecyclingList& Snapper::List() const
{
    return *Node().Find<RecyclingList>();
}

void Snapper::Snap(int direction)
{
    auto& list = List();
    auto const* const nearest = list.RowNearest();
    if (!nearest)
        return;
    auto index = nearest->ItemIndex();
    auto const distance = list.DistanceTo(index, middle, middle);
    if (direction == 0 && std::abs(distance) < tolerance)
    {
        list.StopMovement();
        return;
    }
    // With direction 1, a nearest row at distance 30 is itself the target, while one at -30 is
    // passed over for the next index. Direction 0 enters as well but keeps the index.
    if (distance * direction < tolerance)
    {
        auto const count = list.ItemCount();
        // From index 0 of 5, direction -1 gives 4 when looping and 0 otherwise.
        index = list.IsLooping() ? (index + direction + count) % count : std::clamp(index + direction, 0, count - 1);
    }
    list.SmoothScrollTo(index, m_snapDuration, middle, middle);
}

}
