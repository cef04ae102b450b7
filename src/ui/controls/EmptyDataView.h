#pragma once

#include "engine/base/Enum.h"
#include "ui/UIBase.h"
#include "ui/controls/TextBuilder.h"

namespace Trellis
{
class Sprite;
}

namespace Corvelle::UI
{

TRELLIS_ENUM(EmptyDataIcon, int, None, QuestionMark, SpeechBalloon, Character, Comment);

// What the parameter of a list says about its empty state.
struct EmptyData
{
    EmptyDataIcon Icon = EmptyDataIcon::None;
    std::string LocalKey;
    std::vector<std::string> LocalParameters;
};

struct EmptyDataViewParameter
{
    EmptyDataIcon Icon = EmptyDataIcon::None;
    UI::TextBuilder TextBuilder;

    static UI::TextBuilder CreateTextBuilder(std::string_view localKey, std::vector<std::string> const& parameters = {});
};

UI_VIEW(EmptyDataView, EmptyDataViewParameter, "Controls/EmptyDataView");

// What a list shows when it has no items.
class EmptyDataView : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void OnLocalize();
    void SetTextBuilder(TextBuilder);

private:
    struct IconCollection
    {
        std::shared_ptr<Sprite> QuestionMark;
        std::shared_ptr<Sprite> SpeechBalloon;
        std::shared_ptr<Sprite> Character;
        std::shared_ptr<Sprite> Comment;

        std::shared_ptr<Sprite> GetSprite(EmptyDataIcon) const;

        TRELLIS_DESCRIBE(IconCollection, QuestionMark, SpeechBalloon, Character, Comment)
    };

    Ref<Image> m_icon;
    IconCollection m_iconCollection;
    Ref<Text> m_text;

    TextBuilder m_textBuilder;

    TRELLIS_DESCRIBE(EmptyDataView, m_icon, m_iconCollection, m_text)
};

}
