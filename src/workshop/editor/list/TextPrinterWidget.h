#pragma once

#include "engine/objects/Component.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "ui/kit/LatestLoad.h"
#include "workshop/editor/script/ScriptDocument.h"

namespace Plumvine::Screens
{
class WorkshopDataCheckIcon;
}

namespace Plumvine::Workshop
{

class BackgroundPicture;

// A line's box over the background in force. It shows only where the box differs from that of the last line of the same kind.
class TextPrinterWidget final : public Component
{
public:
    void SetWidget(ScriptHistory, EpisodeTextPrinterType, int64_t textPrinterId);

private:
    Ref<BackgroundPicture> m_background;
    Ref<RawImage> m_textPrinterThumbnail;
    Ref<Text> m_name;
    Ref<Screens::WorkshopDataCheckIcon> m_dataCheckIcon;
    LatestLoad m_load{this};

    TRELLIS_DESCRIBE(TextPrinterWidget, m_background, m_textPrinterThumbnail, m_name, m_dataCheckIcon)
};

}
