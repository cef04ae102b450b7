#pragma once

#include "engine/objects/Component.h"
#include "foundation/assets/AssetReference.h"

namespace Corvelle::AssetManagement
{

// Returns the reference of a template when the object made from it is destroyed.
class DestroyEventListener final : public Component
{
public:
    void Register(AssetReference reference) { m_reference = std::move(reference); }

private:
    void OnDestroyed() override { m_reference = {}; }

    AssetReference m_reference;
};

}
