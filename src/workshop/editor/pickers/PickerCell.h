#pragma once

#include "engine/controls/Button.h"
#include "ui/kit/LatestLoad.h"

namespace Plumvine::Screens
{
class WorkshopDataCheckIcon;
}

namespace Plumvine::Workshop
{

class BackgroundPicture;

// A cell of a grid picker: a background, a thumbnail over it, and a name below.
class PickerCell final : public Button
{
public:
    BackgroundPicture& Background() const { return *m_background; }
    void LoadThumbnail(LatestLoad::PictureLoad load) { m_thumbnailLoad.LoadPicture(m_thumbnail, std::move(load)); }
    // An empty name takes no room.
    void SetName(std::string_view);

    void SetSelected(bool);
    void DataCheck(bool errorCheck);

private:
    Ref<BackgroundPicture> m_background;
    Ref<RawImage> m_thumbnail;
    Ref<Screens::WorkshopDataCheckIcon> m_dataCheckIcon;
    Ref<Text> m_nameText;
    LatestLoad m_thumbnailLoad{this};

    TRELLIS_DESCRIBE(PickerCell, m_background, m_thumbnail, m_dataCheckIcon, m_nameText)
};

}
