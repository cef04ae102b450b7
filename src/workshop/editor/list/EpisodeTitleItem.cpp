#include "workshop/editor/list/EpisodeTitleItem.h"

#include "app/services/images/IAssetProvider.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/EpisodeTitleTable.h"
#include "foundation/tables/UIForbiddenKeywordTable.h"
#include "screens/common/WorkshopDataCheckIcon.h"
#include "ui/UIService.h"
#include "workshop/editor/list/RowMarkup.h"

namespace Plumvine::Workshop
{

using Const::Workshop::Editor::MAX_TITLE_CHARACTER_COUNT;

TRELLIS_COMPONENT(EpisodeTitleItem);

namespace
{

// Empty for a text that may be used.
std::string Objection(std::string_view text)
{
    std::string keyword;
    auto const isForbidden = App::Get<AppTableMgr>()->ForbiddenKeywordTable().IsForbiddenWord(text, &keyword);
    return isForbidden ? UIService::GetString("COMMON_TEXT_USE_FORBIDDEN", keyword) : std::string();
}

bool IsFull(std::string_view text)
{
    return Utf16Length(text) >= MAX_TITLE_CHARACTER_COUNT;
}

}

void EpisodeTitleItem::Initialize(Ref<UIService> uiService, Ref<EpisodeTitle> title, int part, Callback<> onClick)
{
    m_uiService = std::move(uiService);
    m_title = std::move(title);
    m_part = part;
    m_notice->SetText(UIService::GetString("WORKSHOP_TEXT_EPISODE_TITLE_GUIDE", MAX_TITLE_CHARACTER_COUNT));

    m_thumbnailButton->SetOnClick(this, std::move(onClick));
    m_InputButton->SetOnClick(this, [this] { BeginEdit(); });
    m_resetButton->SetOnClick(this, [this] { m_title->SetText({}); });
    m_inputField->ValueChanged.Connect(this, [this](auto const& text) { OnMessage(IsFull(text), text); });
    m_inputField->EndEdit.Connect(this, [this](auto const& text) { OnEndEdit(text); });
    m_title->Title().Subscribe(this, [this](auto const& value) { Render(value); });
}

void EpisodeTitleItem::Render(EpisodeTitle::Value const& title)
{
    m_text->SetText(IsEmptyOrWhiteSpace(title.Text) ? UIService::GetString("LIBRARY_TEXT_EPISODE_PLAY", m_part) : title.Text);
    m_resetButton->Node().SetActive(!title.Text.empty());
    OnMessage(false, title.Text);
    ShowThumbnail(title.TransitionId);
}

void EpisodeTitleItem::ShowThumbnail(int titleId)
{
    auto const& table = App::Get<AppTableMgr>()->EpisodeTitleTable();
    m_dataCheckIcon->DataCheckManual(!table.HasIndex(titleId));
    auto const row = table.HasIndex(titleId) ? table.Get(titleId) : table.FirstOrDefault();
    auto const cards = App::Get<Services::IImageProvider<int>>(Const::ServiceTag::ImageProvider::EPISODE_TITLE);
    m_thumbnailLoad.LoadPicture(
        m_titleThumbnail, [=](CancellationToken token) { return cards->Fetch(row ? row->index : 0, std::move(token)); });
}

void EpisodeTitleItem::BeginEdit()
{
    auto const& text = m_title->Title()->Text;
    m_textField->SetActive(false);
    m_inputField->Node().SetActive(true);
    m_inputField->SetCharacterLimit(std::max(MAX_TITLE_CHARACTER_COUNT, Utf16Length(text)));
    m_inputField->SetTextWithoutNotify(text);
    m_inputField->Focus();
    OnMessage(IsFull(text), text);
}

void EpisodeTitleItem::OnEndEdit(std::string text)
{
    m_inputField->Node().SetActive(false);
    m_textField->SetActive(true);
    if (auto objection = Objection(text); !objection.empty())
    {
        m_uiService->ShowToast(std::move(objection));
        text.clear();
    }
    m_title->SetText(text);
    OnMessage(IsFull(text), text);
}

void EpisodeTitleItem::OnMessage(bool isWarning, std::string_view text)
{
    auto const objection = Objection(text);
    m_warningText->SetText(objection.empty() ? UIService::GetString("COMMON_ERROR_WORD_LIMIT_GUIDE") : objection);
    m_warning->SetActive(isWarning || !objection.empty());
    m_notice->Node().SetActive(!m_warning->IsActive());
    m_countText->SetText(LengthCounter(text, MAX_TITLE_CHARACTER_COUNT));
}

}
