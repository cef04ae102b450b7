#pragma once

#include "engine/tasks/Task.h"
#include "foundation/enums/ContentEnums.h"
#include "models/novels/CoverSource.h"
#include "ui/UIBase.h"

#include <optional>

namespace Plumvine::Screens
{

UI_VIEW(NovelCoverWidget, DefaultParameter, "UI/Widget/NovelCoverWidget");

// A cover with its marks. The layout takes a width and a radius.
class NovelCoverWidget final : public CorvelleBehaviour
{
public:
    void OnSetup();
    // Of several calls the last one counts, whichever picture arrives first.
    Task<> UpdateUIAsync(std::optional<CoverSource> const&, NovelPaymentMethod, bool isPublished = true);

private:
    void OnCreated() override;

    Ref<Image> m_privateObject;
    Ref<SceneObject> m_adultOnlyIcon;
    Ref<SceneObject> m_premiumIcon;

    TRELLIS_DESCRIBE(NovelCoverWidget, m_privateObject, m_adultOnlyIcon, m_premiumIcon)
};

}
