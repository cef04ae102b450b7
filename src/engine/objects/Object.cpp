/*
 * Counts the objects in memory and ends their use before their life: references read empty first,
 * then the token is cancelled.
 */
#include "engine/objects/Object.h"

#include "engine/objects/Census.h"

namespace Trellis
{

namespace
{

int64_t lastInstanceId = 0;
size_t objectCount = 0;

}

size_t Census::Objects()
{
    return objectCount;
}

Object::Object()
    : m_life(new Detail::Life{this})
    , m_instanceId(++lastInstanceId)
{
    ++objectCount;
}

Object::~Object()
{
    MarkRetired();
    CancelDestroyToken();
    --objectCount;
}

CancellationToken Object::DestroyToken() const
{
    if (!m_destroySource && IsDestroyed())
        return CancellationToken::Cancelled();
    if (!m_destroySource)
        m_destroySource = std::make_unique<CancellationTokenSource>();
    return m_destroySource->Token();
}

void Object::Retire()
{
    if (IsDestroyed())
        return;
    // Cancelling or OnRetired may release the last owner, so this holds the object until the
    // function returns. Unlike shared_from_this, lock gives null instead of throwing when no
    // shared_ptr owns it.
    auto const keep = weak_from_this().lock();
    MarkRetired();
    CancelDestroyToken();
    OnRetired();
}

void Object::CancelDestroyToken()
{
    if (m_destroySource)
        m_destroySource->Cancel();
}

}
