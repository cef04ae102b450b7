#include "workshop/editor/list/TextPrinterWidget.h"

#include "app/services/images/IAssetProvider.h"
#include "core/App.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Text.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/tables/AppTableMgr.h"
#include "screens/common/WorkshopDataCheckIcon.h"
#include "ui/UIService.h"
#include "workshop/editor/common/BackgroundPicture.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(TextPrinterWidget);

void TextPrinterWidget::SetWidget(ScriptHistory history, EpisodeTextPrinterType type, int64_t textPrinterId)
{
    Node().SetActive(!history.HasSamePrinter);
    m_load.SetPicture(m_textPrinterThumbnail, nullptr);
    if (history.HasSamePrinter)
        return;

    auto const& table = App::Get<AppTableMgr>()->TextPrinterTable();
    auto const row = table.Get(textPrinterId);
    auto const fits = row && row->textPrinterType == type;
    auto const nameKey = fits ? table.GetLocalKey(textPrinterId) : std::nullopt;
    m_dataCheckIcon->DataCheckManual(!row);
    m_name->SetText(nameKey ? UIService::GetString(*nameKey) : std::string());
    m_background->SetBackground(history.BackgroundId);
    if (!fits)
        return;
    auto const printers = App::Get<Services::IImageProvider<int64_t>>(Const::ServiceTag::ImageProvider::EPISODE_TEXT_PRINTER);
    m_load.LoadPicture(m_textPrinterThumbnail, [=](CancellationToken token) { return printers->Fetch(textPrinterId, std::move(token)); });
}

}
