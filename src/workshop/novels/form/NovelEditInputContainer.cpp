#include "workshop/novels/form/NovelEditInputContainer.h"

#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/lists/ScrollView.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/UIForbiddenKeywordTable.h"
#include "screens/common/ComponentUtility.h"
#include "ui/UIService.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(NovelEditInputContainer);
TRELLIS_COMPONENT(TextFieldWidget);
TRELLIS_COMPONENT(ScrollRectWidget);

std::optional<std::string> TextFieldWidget::ForbiddenWordMessage(std::string_view text)
{
    std::string keyword;
    if (!App::Get<AppTableMgr>()->ForbiddenKeywordTable().IsForbiddenWord(text, &keyword))
        return std::nullopt;
    return UIService::GetString("COMMON_TEXT_USE_FORBIDDEN", keyword);
}

void TextFieldWidget::Bind(std::string_view title, int characterLimit, Callback<std::string const&> onValueChanged, std::string defaultText)
{
    m_titleText->SetText(title);
    m_cachedText = std::move(defaultText);
    m_inputField->SetCharacterLimit(characterLimit);
    m_inputField->ValueChanged.Connect(this, std::move(onValueChanged));
    m_inputField->EndEdit.Connect(this, [this](std::string const& text) { OnEndEdit(text); });
}

void TextFieldWidget::UpdateContainer(std::string_view text)
{
    if (text != m_inputField->GetText())
        m_inputField->SetTextWithoutNotify(text);
    m_countText->SetText(Screens::ComponentUtility::GetString_CountMax(Utf16Length(text), m_inputField->CharacterLimit()));
}

void TextFieldWidget::OnEndEdit(std::string const& text)
{
    if (auto message = ForbiddenWordMessage(text))
    {
        m_inputField->SetText(m_cachedText);
        UIService::Instance()->ShowToast(std::move(*message));
    }
    else
    {
        m_cachedText = text;
    }
}

void ScrollRectWidget::Bind(std::string_view title, Callback<> onClick)
{
    m_titleText->SetText(title);
    m_button->SetOnClick(this, std::move(onClick));
    m_scrollRect->PositionChanged.Connect(this, [this](double) { UpdateGradients(); });
}

void ScrollRectWidget::UpdateContainer(std::string_view text)
{
    m_text->SetText(text);
}

void ScrollRectWidget::UpdateGradients()
{
    m_leftGradient->SetOpacity(m_scrollRect->Position() >= 1 ? 1 : 0);
    m_rightGradient->SetOpacity(m_scrollRect->DistanceToEnd() >= 1 ? 1 : 0);
}

}
