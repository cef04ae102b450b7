#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"

#include <memory>

namespace Plumvine::Episode
{

class Engine;

// What backgrounds, effects, music, characters, illustrations, printers and title covers have in common. An implementation also derives
// from Component, and then gets a scene object of its own, or from Object. Its manager tears it down once and then retires it, even in
// the middle of its set-up: so Teardown copes with half of one, and a set-up that has waited tests IsDestroyed before it goes on.
template<class M>
class StageObject
{
public:
    using MetadataType = M;

    M const& Metadata() const { return *m_metadata; }

    Task<> SetupAsync(Ref<Engine> engine, std::shared_ptr<M const> metadata)
    {
        m_metadata = std::move(metadata);
        return OnSetupAsync(std::move(engine));
    }

    virtual void Teardown() {}

    // True when an asset that the metadata names did not come, and the object makes do without.
    virtual bool LacksAsset() const { return false; }

    // An optional capability, or null.
    template<class Feature>
    Feature* GetFeature()
    {
        return dynamic_cast<Feature*>(this);
    }

protected:
    ~StageObject() = default;

    virtual Task<> OnSetupAsync(Ref<Engine>) { return Task<>::Completed(); }

private:
    std::shared_ptr<M const> m_metadata;
};

template<class Item>
bool IsComplete(Ref<Item> const& item)
{
    return item && !item->LacksAsset();
}

}
