/*
 * Loads the material of an effect and keeps a copy of it, apart from the loaded object, until
 * Teardown drops both.
 */
#include "player/stage/BGEffect.h"

#include "engine/drawing/Material.h"
#include "player/loading/ResourceLoader.h"

namespace Plumvine::Episode
{

Task<> BGEffect::OnSetupAsync(Ref<Engine> engine)
{
    m_loader = SingleResourceLoader<Material>::Create(*engine, Metadata().ResourceRegistry);
    if (auto const material = co_await m_loader->LoadAsync())
        m_material = std::make_shared<Material>(*material);
}

bool BGEffect::LacksAsset() const
{
    // An empty path asks for no material, so having none is then no lack.
    return !m_material && !std::get<SingleResourceRegistry>(Metadata().ResourceRegistry).Path.empty();
}

void BGEffect::Teardown()
{
    m_material.reset();
    m_loader.Reset();
}

}
