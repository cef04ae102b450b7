#include "engine/storage/SecureStore.h"

#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/storage/Keyring.h"
#include "engine/storage/Paths.h"
#include "engine/tasks/Frame.h"
#include "engine/tasks/OwnThread.h"

namespace Trellis::SecureStore
{

namespace
{

struct Store
{
    std::shared_ptr<Keyring> Ring = Paths::HasOwnUserFolder() ? nullptr : MakeDesktopKeyring();

    // A question to unlock the keyring should not outlast the app.
    Store()
    {
        AtShutdown(ShutdownStage::Scene,
            [this]
            {
                if (Ring)
                    Ring->Close();
            });
    }
};

template<class Work, class T = std::invoke_result_t<Work&, Keyring&>>
Task<T> UseKeyring(Work work, CancellationToken token)
{
    auto const keyring = Singleton<Store>().Ring;
    if (!keyring)
    {
        co_await Frame::Next(token);
        co_return T{};
    }
    try
    {
        PendingWork const pending;
        co_return co_await RunOnOwnThread([keyring, work] { return work(*keyring); }, token);
    }
    catch (std::exception const& error)
    {
        Log::Info("the keyring cannot be used for passwords: {}", error.what());
    }
    co_return T{};
}

}

Task<std::optional<std::string>> ReadAsync(std::string name, CancellationToken token)
{
    return UseKeyring([name = std::move(name)](Keyring& keyring) { return keyring.Read(name); }, std::move(token));
}

Task<bool> WriteAsync(std::string name, std::string secret)
{
    return UseKeyring(
        [name = std::move(name), secret = std::move(secret)](Keyring& keyring)
        {
            keyring.Write(name, secret);
            return true;
        },
        {});
}

Task<bool> EraseAsync(std::string name)
{
    return UseKeyring(
        [name = std::move(name)](Keyring& keyring)
        {
            keyring.Erase(name);
            return true;
        },
        {});
}

void SetKeyring(std::shared_ptr<Keyring> keyring)
{
    Singleton<Store>().Ring = std::move(keyring);
}

}
