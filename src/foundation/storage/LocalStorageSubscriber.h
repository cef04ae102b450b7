#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Component.h"
#include "engine/objects/Signal.h"

namespace Corvelle::LocalStorage
{

// Saves one record for as long as its object lives: by itself at an interval, and whenever it is told to.
class LocalStorageSubscriber final : public Component
{
public:
    // An interval of 0 turns the automatic saving off.
    void Set(Callback<> save, float autoSaveIntervalSeconds);
    void Save() const { m_save(); }

private:
    void Update() override;

    Callback<> m_save;
    float m_interval = 0;
    float m_progressTick = 0;
};

}
