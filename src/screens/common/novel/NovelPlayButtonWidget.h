/*
 * Declares a button whose visibility is settled at set-up and can be queried through HasInfo,
 * while its text and tap callback arrive later. Until it is set up as active, it reports no info.
 */
#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct PlayButtonParameter
{
    bool IsActive = false;
};

UI_VIEW(NovelPlayButtonWidget, DefaultParameter, "UI/Widget/NovelPlayButtonWidget");

class NovelPlayButtonWidget final : public CorvelleBehaviour
{
public:
    void OnSetup(bool isActive);
    // Does nothing on a button that was set up as inactive.
    void UpdateUI(std::string_view text, Callback<> onClick);

    bool HasInfo() const { return m_hasInfo; }

private:
    Ref<Button> m_button;
    Ref<Text> m_text;
    bool m_hasInfo = false;

    TRELLIS_DESCRIBE(NovelPlayButtonWidget, m_button, m_text)
};

}
