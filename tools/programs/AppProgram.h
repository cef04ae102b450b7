#pragma once

#include "engine/format/DateTime.h"
#include "tools/journey/Journey.h"
#include "tools/programs/LocalApp.h"

namespace Plumvine
{

struct AppProgramOptions : LocalAppOptions
{
    explicit AppProgramOptions(Journeys::Step&);

    bool UsesOldLogin = false;
    bool IsInEnglish = false;
    std::string Account;
};

// The program "app" of the journeys. A command reaches it with journey.ProgramAs<AppProgram>(); docs/journeys.md lists them all.
class AppProgram final : public Journeys::Program
{
public:
    AppProgram(Journeys::Journey&, Journeys::Step&);

    bool TakesItsTime(float seconds) override { return m_app.Slowness().Pass(seconds); }

    LocalApp& Local() { return m_app; }
    std::string const& Account() const { return m_options.Account; }

    void Restart();
    void Kill();

    // Launches the app anew as this sample account, and waits for the main screen.
    void SignIn(std::string const& account);

    // Both outlast a restart.
    void AdvanceClock(TimeSpan);
    void SetPermission(std::string const& permission, bool isGranted);

private:
    void Launch();

    Journeys::Journey& m_journey;
    AppProgramOptions m_options;
    LocalApp m_app;
    TimeSpan m_clockShift;
    std::set<std::string> m_deniedPermissions;
};

}
