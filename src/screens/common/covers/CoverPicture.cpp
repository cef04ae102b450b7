/*
 * Shows one cover picture over a placeholder. A request is first reduced to what the user may see,
 * then the old picture is taken away and the new one loaded, and its arrival swaps the placeholder
 * out. The cover in m_cover outlives its picture, so that enabling the component can load it
 * again.
 */
#include "screens/common/covers/CoverPicture.h"

#include "core/App.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "foundation/settings/ServiceTag.h"
#include "screens/common/covers/NovelCoverSetter.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(CoverPicture);

namespace
{

Task<std::shared_ptr<Texture>> LoadAsync(CoverSource cover, CancellationToken token)
{
    using namespace Const::ServiceTag::ImageProvider;
    return NovelCoverSetter::SetCoverAsync(App::Get<Services::IImageProvider<int>>(NOVEL_COVER_TEMPLATE),
        App::Get<Services::IImageProvider<std::string>>(NOVEL_COVER), std::move(cover), std::move(token));
}

}

void CoverPicture::OnCreated()
{
    m_coverImage->SetRadius(m_background->Radius());
}

// While its scene was covered, the provider may have dropped the picture to make room for others.
void CoverPicture::OnEnabled()
{
    // An inactive placeholder means that a picture was set, so a texture missing now was dropped
    // since. A cover that was cleared or is still loading has its placeholder active and is left
    // alone.
    if (!m_emptyObject->IsActive() && !m_coverImage->GetTexture())
        Run(ShowAsync(m_cover));
}

Task<> CoverPicture::ShowAsync(CoverSource cover)
{
    m_cover = NovelCoverSetter::Permitted(std::move(cover));
    SetTexture(nullptr);
    return m_load.StartAsync([this](CancellationToken token) { return LoadAsync(m_cover, std::move(token)); },
        [this](std::shared_ptr<Texture> texture) { SetTexture(std::move(texture)); });
}

void CoverPicture::Clear()
{
    // Cancelled first, so that a load under way does not put its picture over the cleared cover.
    m_load.Cancel();
    m_cover = CoverSource::EMPTY();
    SetTexture(nullptr);
}

void CoverPicture::SetTexture(std::shared_ptr<Texture> texture)
{
    m_background->SetEnabled(!texture);
    m_emptyObject->SetActive(!texture);
    m_coverImage->SetTexture(std::move(texture));
}

}
