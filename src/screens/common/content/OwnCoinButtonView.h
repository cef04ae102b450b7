#pragma once

#include "engine/base/Enum.h"
#include "ui/UIBase.h"

#include <optional>

namespace Plumvine::Screens
{

TRELLIS_ENUM(OwnCoinButtonType, int, None, Charge, History);

struct OwnCoinButtonViewParameter
{
    OwnCoinButtonType ButtonType = OwnCoinButtonType::None;
    bool IsOwnCoinButtonInteractable = false; // For the same button on the charge screen.
};

UI_VIEW(OwnCoinButtonView, OwnCoinButtonViewParameter, "Screens/Common/OwnCoinButtonView");

// The user's coins as the server told them last, and the way to charging them or to their history.
class OwnCoinButtonView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void OnLocalize();
    // Empty while it is not known.
    void SetCoinCount(std::optional<int64_t>);

private:
    void OnClick();

    Ref<Text> m_coinCountText;
    Ref<Text> m_buttonActionText;
    Ref<Image> m_arrowIcon;
    Ref<Button> m_button;
    std::optional<int64_t> m_coinCount;

    TRELLIS_DESCRIBE(OwnCoinButtonView, m_coinCountText, m_buttonActionText, m_arrowIcon, m_button)
};

}
