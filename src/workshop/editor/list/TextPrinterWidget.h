#pragma once

#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "ui/kit/LatestLoad.h"

#include <optional>

namespace Plumvine::Screens
{
class WorkshopDataCheckIcon;
}

namespace Plumvine::Workshop
{

class BackgroundPicture;

// A line's box over the background in force.
class TextPrinterWidget final : public Component
{
public:
    // Without a box the background shows alone.
    void SetWidget(std::optional<int64_t> textPrinterId, int backgroundId, bool detectError);

private:
    Ref<BackgroundPicture> m_background;
    Ref<RawImage> m_textPrinterThumbnail;
    Ref<Text> m_name;
    Ref<Screens::WorkshopDataCheckIcon> m_dataCheckIcon;
    LatestLoad m_load{this};

    TRELLIS_DESCRIBE(TextPrinterWidget, m_background, m_textPrinterThumbnail, m_name, m_dataCheckIcon)
};

}
