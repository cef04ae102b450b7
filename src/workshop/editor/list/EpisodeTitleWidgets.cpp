#include "workshop/editor/list/EpisodeTitleWidgets.h"

#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/UIForbiddenKeywordTable.h"
#include "ui/UIService.h"

namespace Plumvine::Workshop::TitleRow
{

using Const::Workshop::Editor::MAX_TITLE_CHARACTER_COUNT;

void FieldWidget::SetActive(bool active)
{
    m_root->SetActive(active);
}

void TextFieldWidget::Initialize(Ref<EpisodeTitle> title, int part, Callback<> onIconClick)
{
    m_title = std::move(title);
    m_part = part;
    m_InputButton->SetOnClick(m_InputButton.Get(), std::move(onIconClick));
    m_resetButton->SetOnClick(m_resetButton.Get(), [this] { OnReset(); });
}

void TextFieldWidget::SetText(std::string const& text)
{
    m_text->SetText(IsEmptyOrWhiteSpace(text) ? UIService::GetString("LIBRARY_TEXT_EPISODE_PLAY", m_part) : text);
    m_resetButton->Node().SetActive(!text.empty());
}

void InputFieldWidget::SetActive(bool active)
{
    FieldWidget::SetActive(active);
    if (active)
        m_inputField->Focus();
}

void InputFieldWidget::SetText(std::string const& text)
{
    m_inputField->SetCharacterLimit(std::max(MAX_TITLE_CHARACTER_COUNT, Utf16Length(text)));
    m_inputField->SetTextWithoutNotify(text);
}

void MessageWidget::OnLocalize()
{
    m_notice->SetText(UIService::GetString("WORKSHOP_TEXT_EPISODE_TITLE_GUIDE", MAX_TITLE_CHARACTER_COUNT));
}

void MessageWidget::OnMessage(bool isWarning, std::string_view text)
{
    auto const objection = ObjectionTo(text);
    m_warningText->SetText(objection.empty() ? UIService::GetString("COMMON_ERROR_WORD_LIMIT_GUIDE") : objection);
    m_warning->SetActive(isWarning || !objection.empty());
    m_notice->Node().SetActive(!m_warning->IsActive());
}

std::string ObjectionTo(std::string_view title)
{
    std::string keyword;
    auto const isForbidden = App::Get<AppTableMgr>()->ForbiddenKeywordTable().IsForbiddenWord(title, &keyword);
    return isForbidden ? UIService::GetString("COMMON_TEXT_USE_FORBIDDEN", keyword) : std::string();
}

}
