/*
 * Declares a button with a text, where one call supplies both the text and what a tap does.
 */
#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

UI_VIEW(NovelContinueReadWidget, DefaultParameter, "UI/Widget/NovelContinueReadWidget");

class NovelContinueReadWidget final : public CorvelleBehaviour
{
public:
    void UpdateUI(std::string_view continuePartText, Callback<> onClick);

private:
    Ref<Text> m_text;
    Ref<Button> m_button;

    TRELLIS_DESCRIBE(NovelContinueReadWidget, m_text, m_button)
};

}
