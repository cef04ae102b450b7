/*
 * Sets the adult, premium and private marks of a cover and leaves the loading to the picture
 * component.
 */
#include "screens/common/covers/NovelCoverWidget.h"

#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/common/covers/CoverPicture.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelCoverWidget);

void NovelCoverWidget::OnCreated()
{
    m_privateObject->SetRadius(Node().Find<Image>()->Radius());
}

void NovelCoverWidget::OnSetup()
{
    // Clearing also cancels a running load, so a widget that is set up again starts from the
    // placeholder.
    Node().Find<CoverPicture>()->Clear();
    m_privateObject->Node().SetActive(false);
}

Task<> NovelCoverWidget::UpdateUIAsync(std::optional<CoverSource> const& coverSource, NovelPaymentMethod paymentMethod, bool isPublished)
{
    // The mark follows the cover as it was passed in, even where the picture shows a replacement
    // for it.
    m_adultOnlyIcon->SetActive(coverSource && coverSource->IsAdultContent);
    m_premiumIcon->SetActive(paymentMethod == NovelPaymentMethod::PremiumPass);
    m_privateObject->Node().SetActive(!isPublished);
    return Node().Find<CoverPicture>()->ShowAsync(coverSource.value_or(CoverSource::EMPTY()));
}

}
