#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Plumvine::Workshop
{

struct AdjustPremiumWriterListHeaderParameter
{
    Callback<bool> OnToggle;
};

// The title of the statements, which folds them away.
class AdjustPremiumWriterListHeader final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    bool IsOpen() const;
    void UpdateUI_EmptyText(bool isShown);

private:
    Ref<Toggle> m_toggle;
    Ref<SceneObject> m_emptyObject;

    TRELLIS_DESCRIBE(AdjustPremiumWriterListHeader, m_toggle, m_emptyObject);
};

}
