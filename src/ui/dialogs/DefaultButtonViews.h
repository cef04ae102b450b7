/*
 * Declares two kinds of content for a dialog button: a coloured text, or a main text with a second
 * text and an optional icon. Each kind pairs a parameter struct with a view that applies the
 * values to its controls in OnSetup.
 */
#pragma once

#include "ui/UIBase.h"
#include "ui/dialogs/DialogText.h"

namespace Trellis
{
class SpriteAtlas;
}

// What the buttons of a dialog show.
namespace Corvelle::UI
{

struct DefaultTextButtonViewParameter
{
    // Not yet a finished string, because building it takes the service that the view has.
    DialogText TextBuilder;
    DialogColor TextColor;
};

UI_VIEW(DefaultTextButtonView, DefaultTextButtonViewParameter, "Popup/Dialog/DefaultTextButton");

class DefaultTextButtonView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(DefaultTextButtonView, m_text)
};

// TwoLinesTextButton::Create fills these fields by position. Swapping the two texts, or two of the
// colours, would still compile, so a new order must be matched there.
struct Default2LinesTextButtonViewParameter
{
    DialogText MainTextBuilder;
    DialogColor MainTextColor;
    std::string SubIconName; // In Popup/Dialog/ButtonIcons.atlas; any other name shows no icon.
    DialogColor SubIconColor;
    DialogText SubTextBuilder;
    DialogColor SubTextColor;
};

UI_VIEW(Default2LinesTextButtonView, Default2LinesTextButtonViewParameter, "Popup/Dialog/Default2LinesTextButton");

class Default2LinesTextButtonView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    std::shared_ptr<SpriteAtlas> m_iconSprites;
    Ref<Text> m_mainText;
    Ref<Image> m_subIcon;
    Ref<Text> m_subText;

    TRELLIS_DESCRIBE(Default2LinesTextButtonView, m_iconSprites, m_mainText, m_subIcon, m_subText)
};

}
