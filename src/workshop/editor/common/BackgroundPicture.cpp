#include "workshop/editor/common/BackgroundPicture.h"

#include "app/services/images/EpisodeBackgroundProvider.h"
#include "core/App.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BackgroundTable.h"

namespace Plumvine::Workshop
{

using namespace Services;

TRELLIS_COMPONENT(BackgroundPicture);

void BackgroundPicture::OnCreated()
{
    m_fill->SetRadius(m_radius);
    m_picture->SetRadius(m_radius);
}

void BackgroundPicture::SetBackground(int backgroundId)
{
    auto const row = App::Get<AppTableMgr>()->BackgroundTable().Get(backgroundId);
    auto const colour = row ? row->Color() : std::nullopt;
    m_isColour = !row || colour;
    m_fill->SetColour(colour.value_or(row ? StyleSheet::Colour("ground") : m_unknownColour));
    ShowEffect(m_effect);

    if (m_isColour)
    {
        m_pictureLoad.SetPicture(m_picture, nullptr);
        return;
    }
    auto const type = m_fullSize ? BackgroundProviderType::Image : BackgroundProviderType::Thumbnail;
    m_pictureLoad.LoadPicture(m_picture,
        [=](CancellationToken token) { return App::Get<IEpisodeBackgroundProvider>()->Fetch(type, backgroundId, std::move(token)); });
}

void BackgroundPicture::SetEffect(int effectId)
{
    ShowEffect(nullptr);
    auto const effects = App::Get<IAssetProvider<int, Material>>(Const::ServiceTag::AssetResourceProvider::EPISODE_BACKGROUND_EFFECT);
    // The provider destroys its material when its cache is full, and the picture would go with it.
    m_effectLoad.Start([=](CancellationToken token) { return effects->Fetch(effectId, std::move(token)); },
        [this](std::shared_ptr<Material> const& effect) { ShowEffect(effect ? std::make_shared<Material>(*effect) : nullptr); });
}

void BackgroundPicture::ShowEffect(std::shared_ptr<Material> effect)
{
    m_effect = std::move(effect);
    m_fill->SetMaterial(m_isColour ? m_effect : nullptr);
    m_picture->SetMaterial(m_effect);
}

}
