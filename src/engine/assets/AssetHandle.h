#pragma once

#include "engine/assets/AssetLoader.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"

#include <memory>
#include <string>

namespace Trellis
{

enum class AssetStatus
{
    Loading,
    Succeeded,
    Failed, // The log says why.
};

// One load of an asset, and then the asset. Copies share it. When the last is released or dropped, a load that is still under way is
// given up; the asset itself lives for as long as anybody holds it.
class AssetHandle
{
public:
    // Ends in a later frame. Each call loads afresh.
    template<class T>
    static AssetHandle Load(std::string key)
    {
        return Load(std::move(key), AssetTypeOf<T>());
    }

    static AssetHandle Load(std::string key, std::type_index);

    bool IsValid() const { return m_load != nullptr; }
    void Release() { m_load.reset(); }

    // All that follows throws for a handle that is not valid.
    AssetStatus Status() const;
    float Fraction() const;

    // Null unless the load has succeeded and was of this type.
    template<class T>
    std::shared_ptr<T> Result() const
    {
        return std::static_pointer_cast<T>(Result(AssetTypeOf<T>()));
    }

    std::shared_ptr<void> Result(std::type_index) const;

    // Finishes the load inside this call.
    void WaitForCompletion() const;

    // Resumes at the Update point, or at once when the load has ended before. The token ends this one wait.
    Task<> WaitAsync(Callback<float> progress = {}, CancellationToken = {}) const;

private:
    class Operation;

    static Task<> WaitAsync(AssetHandle, Callback<float> progress, CancellationToken);
    Operation& Get() const;

    std::shared_ptr<Owned<Operation>> m_load;
};

}
