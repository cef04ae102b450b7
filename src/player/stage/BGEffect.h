/*
 * Declares a background effect as a stage object that offers a material. Setup fills the material
 * through the loader and GetMaterial shares it. It is null before setup, after Teardown and when
 * nothing was loaded, so callers must allow for that.
 */
#pragma once

#include "player/stage/StageManager.h"

namespace Trellis
{
class Material;
}

namespace Plumvine::Episode
{

template<class>
class SingleResourceLoader;

class IBGEffect : public StageObject<BGEffectMetadata>
{
public:
    // What a background wears while the effect is on; null for "no effect".
    virtual std::shared_ptr<Material> GetMaterial() const = 0;

protected:
    // Protected, so outside code can't delete an effect through this interface.
    ~IBGEffect() = default;
};

class BGEffect final : public Object, public IBGEffect
{
public:
    void Teardown() override;
    bool LacksAsset() const override;

    std::shared_ptr<Material> GetMaterial() const override { return m_material; }

private:
    Task<> OnSetupAsync(Ref<Engine>) override;

    Owned<SingleResourceLoader<Material>> m_loader;
    // Shared, so a background that still wears it keeps it alive past Teardown.
    std::shared_ptr<Material> m_material;
};

using BGEffectManager = StageManager<IBGEffect>;
using IBGEffectManager = BGEffectManager;

}
