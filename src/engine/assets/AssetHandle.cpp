/*
 * Loads an asset in the background and lets any number of handles watch it. Load makes one
 * Operation, which copies of the handle share, and starts it: the file is opened, a worker decodes
 * it, and a last step makes the asset. The status leaves Loading once, for Succeeded or Failed.
 * WaitForCompletion does the same work at once instead, and WaitAsync looks at the status frame by
 * frame.
 */
#include "engine/assets/AssetHandle.h"

#include "engine/assets/AssetDelivery.h"
#include "engine/base/Log.h"
#include "engine/tasks/Frame.h"
#include "engine/tasks/Worker.h"

namespace Trellis
{

class AssetHandle::Operation : public Object
{
public:
    Operation(std::string key, std::type_index type)
        : m_key(std::move(key))
        , m_type(type)
    {
    }

    AssetStatus Status() const { return m_status; }
    float Fraction() const { return m_status == AssetStatus::Loading ? m_fraction : 1; }
    // The asset is stored without its type, so a request for another type gets null instead of a
    // wrong cast.
    std::shared_ptr<void> Result(std::type_index type) const { return type == m_type ? m_asset : nullptr; }

    Task<> LoadAsync()
    {
        PendingWork const pending;
        auto const token = m_background.Restart(DestroyToken());
        auto const startFrame = Time::FrameCount();
        // A catch block may not contain co_await, so the message is carried out of it to the wait
        // below.
        std::string problem;
        try
        {
            // The rest of the way is decoding.
            Callback<float> const note(this, [this](float fraction) { m_fraction = 0.9f * fraction; });
            auto const file = co_await AssetDelivery::OpenAsync(m_key, note, token);
            // The loader runs on the worker and returns a function; calling that after the wait
            // makes the asset itself.
            auto const make = co_await RunOnWorker([load = AssetLoaders::For(m_type), file] { return load(file); }, token);
            co_return Finish(make());
        }
        catch (std::exception const& error)
        {
            problem = error.what();
        }
        // A failure in the very frame of the start waits for the next, so a handle is not already
        // failed when Load returns it.
        if (Time::FrameCount() == startFrame)
            co_await Frame::Next(token);
        Fail(problem);
    }

    void LoadBlocking()
    {
        if (m_status != AssetStatus::Loading)
            return;
        // Cancelled first, so that the background load does not go on beside the blocking one.
        m_background.Cancel();
        try
        {
            Finish(AssetLoaders::For(m_type)(AssetDelivery::OpenBlocking(m_key))());
        }
        catch (std::exception const& error)
        {
            Fail(error.what());
        }
    }

private:
    void Finish(std::shared_ptr<void> asset)
    {
        if (!asset)
            return Fail("its loader gave nothing");
        m_asset = std::move(asset);
        m_status = AssetStatus::Succeeded;
    }

    void Fail(std::string_view problem)
    {
        Log::Error("cannot load the asset \"{}\": {}", m_key, problem);
        m_status = AssetStatus::Failed;
    }

    std::string m_key;
    std::type_index m_type;
    CancellationTokenSource m_background;
    AssetStatus m_status = AssetStatus::Loading;
    float m_fraction = 0;
    std::shared_ptr<void> m_asset;
};

AssetHandle AssetHandle::Load(std::string key, std::type_index type)
{
    AssetHandle handle;
    handle.m_load = std::make_shared<Owned<Operation>>(Make<Operation>(std::move(key), type));
    Run(handle.Get().LoadAsync());
    return handle;
}

AssetHandle::Operation& AssetHandle::Get() const
{
    if (!m_load)
        throw InvalidOperation("the asset handle is not valid");
    return **m_load;
}

AssetStatus AssetHandle::Status() const
{
    return Get().Status();
}

float AssetHandle::Fraction() const
{
    return Get().Fraction();
}

std::shared_ptr<void> AssetHandle::Result(std::type_index type) const
{
    return Get().Result(type);
}

void AssetHandle::WaitForCompletion() const
{
    Get().LoadBlocking();
}

Task<> AssetHandle::WaitAsync(Callback<float> progress, CancellationToken token) const
{
    // The coroutine takes a copy of the handle, so the wait outlives the handle it was called on.
    return WaitAsync(*this, std::move(progress), std::move(token));
}

Task<> AssetHandle::WaitAsync(AssetHandle handle, Callback<float> progress, CancellationToken token)
{
    // A failed load ends the wait as well, without an exception; the caller has to look at the
    // status.
    while (handle.Status() == AssetStatus::Loading)
    {
        progress(handle.Fraction());
        co_await Frame::Update(token);
    }
}

}
