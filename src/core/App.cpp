#include "core/App.h"

#include "engine/base/Shutdown.h"

namespace Corvelle
{

namespace
{

struct AppRegistry : ServiceRegistry
{
    // Services end after the last screen that uses them, and while their coroutines can still run to their end.
    AppRegistry()
    {
        AtShutdown(ShutdownStage::Scene, [this] { AtShutdown(ShutdownStage::Tasks, [this] { Clear(); }); });
    }
};

}

ServiceRegistry& App::Registry()
{
    return Singleton<AppRegistry>();
}

}
