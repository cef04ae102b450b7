#include "workshop/editor/list/TextPrinterWidget.h"

#include "app/services/images/IAssetProvider.h"
#include "core/App.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "screens/common/WorkshopDataCheckIcon.h"
#include "workshop/editor/common/BackgroundPicture.h"
#include "workshop/editor/common/StageName.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(TextPrinterWidget);

void TextPrinterWidget::SetWidget(std::optional<int64_t> textPrinterId, int backgroundId, bool detectError)
{
    auto const nameKey = textPrinterId ? App::Get<AppTableMgr>()->TextPrinterTable().GetLocalKey(*textPrinterId) : std::nullopt;
    m_name->SetText(StageName(nameKey.value_or("")));
    m_dataCheckIcon->DataCheckManual(detectError);
    m_background->SetBackground(backgroundId);
    if (!textPrinterId)
    {
        m_load.SetPicture(m_textPrinterThumbnail, nullptr);
        return;
    }
    auto const printers = App::Get<Services::IImageProvider<int64_t>>(Const::ServiceTag::ImageProvider::EPISODE_TEXT_PRINTER);
    m_load.LoadPicture(m_textPrinterThumbnail, [=](CancellationToken token) { return printers->Fetch(*textPrinterId, std::move(token)); });
}

}
