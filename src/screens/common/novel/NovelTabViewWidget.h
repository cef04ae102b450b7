#pragma once

#include "core/ObjectSwitcher.h"
#include "engine/base/Enum.h"
#include "screens/common/novel/NovelTabWidget.h"
#include "ui/UIBase.h"

#include <map>
#include <string>

namespace Plumvine::Screens
{

struct NovelTabViewParameter
{
    bool Enable = false;
    std::map<int, std::string> EnumType; // The name of each value: .EnumType = NovelTabViewParameter::Of<NovelRankType>()
    std::string LocalKey; // Its {0} is the name.
    Callback<int> OnClick; // Also for the tab that is selected already, but not for the first selection.

    template<DescribedEnum E>
    static std::map<int, std::string> Of()
    {
        std::map<int, std::string> names;
        for (auto const value : EnumValues<E>())
            names.emplace(static_cast<int>(value), ToString(value));
        return names;
    }
};

UI_VIEW(NovelTabViewWidget, NovelTabViewParameter, "UI/Widget/NovelTabViewWidget");

// One tab for each value of an enumeration.
class NovelTabViewWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Marks the tab of a value, and tells nobody.
    void OnUpdateView(int value);

private:
    void Select(Ref<NovelTabWidget> const&);

    Ref<SceneObject> m_rootRectTransform;
    std::map<int, Ref<NovelTabWidget>> m_tabs;
    ObjectSwitcher<NovelTabWidget> m_widgetSwitcher;

    TRELLIS_DESCRIBE(NovelTabViewWidget, m_rootRectTransform)
};

}
