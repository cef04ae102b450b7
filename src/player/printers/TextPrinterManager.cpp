/*
 * Keeps the skin name and the indicator state as its own members and copies them to the printers.
 * The setters store first and then pass the value to the printers already loaded, while OnLoaded
 * gives both stored values to one that arrives later.
 */
#include "player/printers/TextPrinterManager.h"

namespace Plumvine::Episode
{

void TextPrinterManager::SetSkin(std::string skin)
{
    m_skin = std::move(skin);
    for (auto const& printer : All())
        printer->SetSkin(m_skin);
}

void TextPrinterManager::SetAutoPlayIndicatorVisible(bool isVisible)
{
    m_isAutoPlayIndicatorVisible = isVisible;
    for (auto const& printer : All())
        ApplyIndicator(*printer);
}

void TextPrinterManager::EndSkipping() const
{
    for (auto const& printer : All())
    {
        // A printer without this feature gives null and is passed over.
        if (auto* const feature = printer->GetFeature<ISkippingTextPrinterFeature>())
            feature->EndSkipping();
    }
}

void TextPrinterManager::OnLoaded(ITextPrinter& printer)
{
    printer.SetSkin(m_skin);
    ApplyIndicator(printer);
}

void TextPrinterManager::ApplyIndicator(ITextPrinter& printer) const
{
    if (auto* const feature = printer.GetFeature<IAutoPlayIndicatorTextPrinterFeature>())
        feature->SetAutoPlayIndicatorVisible(m_isAutoPlayIndicatorVisible);
}

}
