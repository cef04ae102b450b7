#include "engine/tween/TweenGroup.h"

#include "engine/base/Guards.h"

namespace Trellis
{

namespace
{

Task<> Counted(Task<> task, std::shared_ptr<int> counter)
{
    auto const running = Hold(*counter);
    co_await task;
}

}

Task<> TweenGroup::Play(Tween const& tween, CancellationToken const& token)
{
    auto counter = m_running; // The first write may stop the group.
    return Counted(tween.Play(m_owner.Get(), CancellationToken::Linked(Token(), token)), std::move(counter));
}

bool TweenGroup::IsRunning() const
{
    return *m_running > 0;
}

void TweenGroup::Stop()
{
    // Stopped tweens end in the next frame, and must not count until then.
    m_running = std::make_shared<int>(0);
    m_source.Restart();
}

}
