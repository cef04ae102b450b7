#pragma once

#include "engine/assets/AssetError.h"
#include "engine/base/Guards.h"
#include "engine/base/Log.h"
#include "engine/tasks/TaskSource.h"
#include "player/FirstFailure.h"
#include "player/IEngineService.h"
#include "player/TypeName.h"
#include "player/stage/StageObject.h"
#include "player/stage/StageRegistries.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace Plumvine::Episode
{

// Makes the stage objects of one kind when they are first asked for, and keeps them until the engine's teardown.
template<class Item>
class StageManager : public Object, public IEngineService
{
public:
    using Metadata = typename Item::MetadataType;
    using Key = typename Metadata::KeyType;

    // Objects that are components go under the root.
    explicit StageManager(StageRegistry<Metadata> registry, Ref<SceneObject> root = nullptr)
        : m_registry(std::move(registry))
        , m_root(std::move(root))
    {
    }

    StageRegistry<Metadata> const& Registry() const { return m_registry; }

    // Those that are set up, in the order in which they got ready.
    std::vector<Ref<Item>> const& All() const { return m_ready; }
    int Count() const { return static_cast<int>(m_ready.size()); }

    // Never loads.
    Ref<Item> Get(Key key) const
    {
        auto const found = std::ranges::find_if(m_ready, [&](Ref<Item> const& item) { return item && item->Metadata().Key() == key; });
        return found == m_ready.end() ? nullptr : *found;
    }

    // Empty, with a line in the log, for a key that the registry lacks. Callers that overlap share one load and its failure; the next
    // caller tries again. The teardown ends a load as cancelled.
    Task<Ref<Item>> LoadAsync(Key key)
    {
        if (auto item = Get(key))
            return Task<Ref<Item>>::Completed(std::move(item));
        if (auto const pending = std::ranges::find(m_pending, key, &Pending::Id); pending != m_pending.end())
            return pending->Load.Get(m_untilTeardown.Token());

        auto const metadata = m_registry.FindById(key);
        if (!metadata)
        {
            Log::Error("유효한 id 값이 아닙니다.(id: {})", IdOf(key));
            return Task<Ref<Item>>::Completed();
        }
        SharedTask<Ref<Item>> const load([this, metadata] { return LoadOnceAsync(metadata); });
        m_pending.push_back({key, load});
        return load.Get(m_untilTeardown.Token());
    }

    // For an object that an episode can do without: false when it is unknown, or when its content is missing. The next call tries again.
    Task<bool> PreloadAsync(Key key)
    {
        try
        {
            co_return IsComplete(co_await LoadAsync(key));
        }
        catch (AssetError const& error)
        {
            Log::Error("{}", error.what());
            co_return false;
        }
    }

    Task<> SetupAsync(Ref<Engine> engine) override
    {
        m_engine = std::move(engine);
        return Task<>::Completed();
    }

    void Teardown() override
    {
        FirstFailure failure;
        m_ready.clear();
        for (auto& instance : std::exchange(m_instances, {}))
            Release(std::move(instance), failure);
        m_untilTeardown.Cancel();
        failure.ThrowIfAny();
    }

protected:
    virtual Ref<SceneObject> ParentFor(Metadata const&) const { return m_root; }
    virtual void OnLoaded(Item&) {}

    // An object that is torn down with the others, but that Get and All don't know until it is published.
    Task<Ref<Item>> CreateAsync(std::shared_ptr<Metadata const> metadata)
    {
        m_untilTeardown.Token().ThrowIfCancelled();
        auto const& implementation = metadata->Implementation;
        auto instance = implementation.Create(ParentFor(*metadata).Get());
        if (instance.Node)
            instance.Node->SetName(fmt::format("{}-{}({})", metadata->Id, metadata->Name, SimpleNameOf(*implementation.Type)));
        auto const item = m_instances.emplace_back(std::move(instance)).Target;

        Finally discardOnFailure([this, item] { Discard(item); });
        co_await item->SetupAsync(m_engine, metadata);
        m_untilTeardown.Token().ThrowIfCancelled();
        discardOnFailure.Dismiss();
        co_return item;
    }

    void Publish(Ref<Item> const& item)
    {
        m_ready.push_back(item);
        OnLoaded(*item);
    }

    void MoveToEnd(Ref<Item> const& item)
    {
        if (auto const found = std::ranges::find(m_ready, item); found != m_ready.end())
            std::rotate(found, found + 1, m_ready.end());
    }

private:
    struct Pending
    {
        Key Id;
        SharedTask<Ref<Item>> Load;
    };

    static int64_t IdOf(int64_t id) { return id; }
    static int64_t IdOf(IllustrationKey key) { return key.Id; }

    static void Release(StageInstance<Item> instance, FirstFailure& failure)
    {
        if (instance.Target)
            failure.Attempt([&] { instance.Target->Teardown(); });
        if (instance.Node)
            instance.Node->Destroy();
    }

    Task<Ref<Item>> LoadOnceAsync(std::shared_ptr<Metadata const> metadata)
    {
        Finally const forget([&] { std::erase_if(m_pending, [&](Pending const& pending) { return pending.Id == metadata->Key(); }); });
        if (!metadata->Implementation.Create)
        {
            Log::Error("Implementation의 타입은 {} 인터페이스를 구현해야 합니다.", SimpleNameOf(typeid(Item)));
            co_return nullptr;
        }
        auto const item = co_await CreateAsync(metadata);
        Publish(item);
        co_return item;
    }

    void Discard(Ref<Item> const& item)
    {
        auto const found = std::ranges::find(m_instances, item, &StageInstance<Item>::Target);
        if (found == m_instances.end())
            return;
        auto instance = std::move(*found);
        m_instances.erase(found);

        // The caller is told why the set-up failed, not what went wrong after that.
        FirstFailure ignored;
        Release(std::move(instance), ignored);
    }

    Ref<Engine> m_engine;
    StageRegistry<Metadata> m_registry;
    Ref<SceneObject> m_root;
    CancellationTokenSource m_untilTeardown;
    std::vector<StageInstance<Item>> m_instances;
    std::vector<Pending> m_pending;
    std::vector<Ref<Item>> m_ready;
};

}
