#pragma once

#include <functional>
#include <utility>

namespace Trellis
{

enum class ShutdownStage
{
    Scene, // Objects are destroyed while everything that they use still works.
    Tasks, // Coroutines that still wait are reclaimed.
    Services, // Singletons go, the newest first.
};

// Runs once, in the next Shutdown.
void AtShutdown(ShutdownStage, std::function<void()>);

// Returns the engine to the state in which the process started. It ends the program and every test.
void Shutdown();

// Engine-wide state of the main thread: made at first use, destroyed by Shutdown.
template<class T>
T& Singleton()
{
    static T* instance = nullptr;
    if (!instance)
    {
        instance = new T;
        AtShutdown(ShutdownStage::Services, [] { delete std::exchange(instance, nullptr); });
    }
    return *instance;
}

}
