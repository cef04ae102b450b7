/*
 * Fits the pane into given margins and shows a web address with a button that opens it through the
 * platform.
 */
#include "ui/dialogs/BrowserPane.h"

#include "engine/controls/Button.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "engine/text/Text.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(BrowserPane);

void BrowserPane::SetMargins(Insets margins)
{
    // At a canvas scale of 2, a left margin of 100 becomes an offset of 50. Right and top are
    // negated so that they point inwards.
    auto const scale = Node().FindUp<Canvas>()->ScaleFactor();
    Node().SetOffsets(Vec2{margins.Left, margins.Bottom} / scale, -Vec2{margins.Right, margins.Top} / scale);
}

void BrowserPane::LoadURL(std::string url)
{
    m_addressText->SetText(url);
    // The text is set first because the address is moved into the handler here.
    m_openButton->SetOnClick(this, [url = std::move(url)] { Platform::Get().OpenWebAddress(url); });
}

}
