#pragma once

#include "engine/controls/Button.h"
#include "screens/common/WorkshopDataCheckIcon.h"

namespace Plumvine::Workshop
{

// The settings button of a row, which warns of a setting that its table no longer has.
class EpisodeScriptItemRightButton final : public Button
{
public:
    // True when it warns.
    bool DataCheck(auto const& table, auto id) const
    {
        auto const isMissing = !table.HasIndex(id);
        m_dataCheckIcon->DataCheckManual(isMissing);
        return isMissing;
    }

private:
    Ref<Screens::WorkshopDataCheckIcon> m_dataCheckIcon;

    TRELLIS_DESCRIBE(EpisodeScriptItemRightButton, m_dataCheckIcon)
};

}
