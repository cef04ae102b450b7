#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

namespace Plumvine::Screens
{

// Warns that something refers to a table row that no longer exists. Its layout, "UI/Widget/WorkshopDataCheckIcon", starts hidden.
class WorkshopDataCheckIcon final : public Component
{
public:
    void DataCheckManual(bool errorCheck);

private:
    Ref<Image> m_icon;

    TRELLIS_DESCRIBE(WorkshopDataCheckIcon, m_icon)
};

}
