#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/SceneObject.h"
#include "screens/common/novel/IConnectedObject.h"

namespace Plumvine::Screens
{

// A short text of a row, perhaps behind an icon. A blank text hides both.
class NovelFactWidget : public Component, public IConnectedObject
{
public:
    void UpdateUI(std::string_view text);

    bool HasInfo() const override { return m_hasInfo; }
    void SetActive() override;

private:
    OptionalRef<SceneObject> m_icon;
    Ref<Text> m_text;
    bool m_hasInfo = false;

    TRELLIS_DESCRIBE(NovelFactWidget, m_icon, m_text)
};

// Each has a layout of its name in "UI/Widget".
class NovelCategoryWidget final : public NovelFactWidget
{
};

class NovelRatingWidget final : public NovelFactWidget
{
};

class NovelViewCountWidget final : public NovelFactWidget
{
};

}
