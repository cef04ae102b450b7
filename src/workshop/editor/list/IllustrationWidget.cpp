#include "workshop/editor/list/IllustrationWidget.h"

#include "app/services/images/IAssetProvider.h"
#include "core/App.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/IllustrationTable.h"
#include "screens/common/WorkshopDataCheckIcon.h"
#include "workshop/editor/script/EditorAssets.h"

namespace Plumvine::Workshop
{

using namespace Const::ServiceTag::ImageProvider;
using Services::IImageProvider;

TRELLIS_COMPONENT(IllustrationWidget);

void IllustrationWidget::UpdateUI(IllustrationSource source, EditorAssets const& assets)
{
    m_load.SetPicture(m_buttonImage, nullptr);
    if (source.Type == ImageSourceType::Template)
        ShowTemplate(source.Id);
    else if (source.Type == ImageSourceType::Url)
        ShowUpload(source.Id, assets);
    else
        m_dataCheckIcon->DataCheckManual(true);
}

void IllustrationWidget::ShowTemplate(int64_t id)
{
    auto const& table = App::Get<AppTableMgr>()->IllustrationTable();
    m_dataCheckIcon->DataCheckManual(!table.HasIndex(id));
    auto const row = table.HasIndex(id) ? table.Get(id) : table.FirstOrDefault();
    if (!row)
        return;
    auto const templates = App::Get<IImageProvider<int64_t>>(EPISODE_ILLUSTRATION_TEMPLATE);
    m_load.LoadPicture(m_buttonImage, [=](CancellationToken token) { return templates->Fetch(row->index, std::move(token)); });
}

void IllustrationWidget::ShowUpload(int64_t id, EditorAssets const& assets)
{
    m_dataCheckIcon->DataCheckManual(assets.LacksIllustration(id));
    auto const* const upload = assets.Illustration(id);
    if (!upload)
        return;
    auto const uploads = App::Get<IImageProvider<std::string>>(EPISODE_ILLUSTRATION);
    m_load.LoadPicture(m_buttonImage, [=, url = upload->Url](CancellationToken token) { return uploads->Fetch(url, std::move(token)); });
}

}
