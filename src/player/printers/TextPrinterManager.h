#pragma once

#include "player/printers/ITextPrinter.h"
#include "player/stage/StageManager.h"

namespace Plumvine::Episode
{

// Keeps all printers, also those that load later, on one skin and one state of the auto-play indicator.
class TextPrinterManager final : public StageManager<ITextPrinter>
{
public:
    using StageManager::StageManager;

    std::string const& Skin() const { return m_skin; }
    void SetSkin(std::string);
    bool IsAutoPlayIndicatorVisible() const { return m_isAutoPlayIndicatorVisible; }
    void SetAutoPlayIndicatorVisible(bool);

    // After a replay.
    void EndSkipping() const;

private:
    void OnLoaded(ITextPrinter&) override;
    void ApplyIndicator(ITextPrinter&) const;

    std::string m_skin;
    bool m_isAutoPlayIndicatorVisible = false;
};

using ITextPrinterManager = TextPrinterManager;

}
