#pragma once

#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "models/novels/CoverSource.h"
#include "ui/kit/LatestLoad.h"

namespace Plumvine::Screens
{

// A cover without marks: the placeholder, then the picture that was asked for last, as far as the user may see it. Its layout,
// "UI/Widget/CoverPicture", takes a width and a radius.
class CoverPicture final : public Component
{
public:
    Task<> ShowAsync(CoverSource);
    void Clear();

    // What is shown or being loaded.
    CoverSource const& Cover() const { return m_cover; }

private:
    void OnCreated() override;
    void OnEnabled() override;
    void SetTexture(std::shared_ptr<Texture>);

    Ref<Image> m_background;
    Ref<SceneObject> m_emptyObject;
    Ref<RawImage> m_coverImage;
    CoverSource m_cover;
    LatestLoad m_load{this};

    TRELLIS_DESCRIBE(CoverPicture, m_background, m_emptyObject, m_coverImage)
};

}
