#pragma once

#include "engine/base/Describe.h"
#include "engine/drawing/Shapes.h"
#include "engine/objects/Component.h"
#include "ui/kit/LatestLoad.h"

namespace Trellis
{
class Material;
}

namespace Plumvine::Workshop
{

// A background of the table, a colour or a picture, with an effect over it. Of several requests the last one shows.
//     <Include layout="Screens/WorkShop/Common/BackgroundPicture" field="m_background" radius="20"/>
class BackgroundPicture final : public Component
{
public:
    // An id that the table lacks shows the unknownColour.
    void SetBackground(int backgroundId);
    // An id that the table lacks shows no effect.
    void SetEffect(int effectId);

private:
    void OnCreated() override;
    void ShowEffect(std::shared_ptr<Material>);

    Ref<Image> m_fill;
    Ref<RawImage> m_picture;
    Corners m_radius;
    Color m_unknownColour;
    bool m_fullSize = false; // In place of the thumbnail. Only one such picture is kept at a time.

    bool m_isColour = true;
    std::shared_ptr<Material> m_effect;
    LatestLoad m_pictureLoad{this};
    LatestLoad m_effectLoad{this};

    TRELLIS_DESCRIBE(BackgroundPicture, m_fill, m_picture, m_radius, m_unknownColour, m_fullSize)
};

}
