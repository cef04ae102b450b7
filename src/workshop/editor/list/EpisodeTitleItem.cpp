#include "workshop/editor/list/EpisodeTitleItem.h"

#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/EpisodeTitleTable.h"
#include "screens/common/WorkshopDataCheckIcon.h"
#include "ui/UIService.h"
#include "workshop/editor/list/RowMarkup.h"

namespace Plumvine::Workshop
{

using Const::Workshop::Editor::MAX_TITLE_CHARACTER_COUNT;

TRELLIS_COMPONENT(EpisodeTitleItem);

void EpisodeTitleItem::Initialize(Ref<UIService> uiService, Ref<EpisodeTitle> title, int part, Callback<> onClick)
{
    m_uiService = std::move(uiService);
    m_title = std::move(title);
    m_thumbnailProvider = App::Get<Services::IImageProvider<int>>(Const::ServiceTag::ImageProvider::EPISODE_TITLE);
    m_thumbnailButton->SetOnClick(this, std::move(onClick));
    m_message.OnLocalize();

    m_widgetSwitcher = ObjectSwitcher<TitleRow::FieldWidget>({&m_textField, &m_inputField});
    m_textField.Initialize(m_title, part, {this, [this] { BeginEdit(); }});
    m_inputField.Field().TextShown.Connect(this, [this] { OnValueChanged(m_inputField.Field().TextWithComposition()); });
    m_inputField.Field().Submitted.Connect(this, [this](auto const&) { m_inputField.Field().Unfocus(); });
    m_inputField.Field().FocusChanged.Connect(this,
        [this](bool isFocused)
        {
            if (!isFocused)
                OnEndEdit(m_inputField.Field().GetText());
        });
    Platform::Get().PauseChanged.Connect(this,
        [this](bool isPaused)
        {
            if (isPaused && m_inputField.Field().IsFocused())
                KeepTyped();
        });
    m_title->Title().Subscribe(this, [this](auto const& value) { Render(value); });
}

void EpisodeTitleItem::Render(EpisodeTitle::Value const& title)
{
    m_textField.SetText(title.Text);
    m_message.OnMessage(false, title.Text);
    ShowTextCount(title.Text);
    ShowThumbnail(title.TransitionId);
}

void EpisodeTitleItem::ShowThumbnail(int titleId)
{
    auto const& table = App::Get<AppTableMgr>()->EpisodeTitleTable();
    m_dataCheckIcon->DataCheckManual(!table.HasIndex(titleId));
    auto const row = table.HasIndex(titleId) ? table.Get(titleId) : table.FirstOrDefault();
    m_thumbnailLoad.LoadPicture(m_titleThumbnail,
        [this, id = row ? row->index : 0](CancellationToken token) { return m_thumbnailProvider->Fetch(id, std::move(token)); });
}

void EpisodeTitleItem::BeginEdit()
{
    auto const text = m_title->Title()->Text;
    m_inputField.SetText(text);
    m_widgetSwitcher.SetActiveObject(&m_inputField);
    OnValueChanged(text);
}

void EpisodeTitleItem::OnEndEdit(std::string text)
{
    m_widgetSwitcher.SetActiveObject(&m_textField);
    text = TrimWhiteSpace(text);
    if (auto objection = TitleRow::ObjectionTo(text); !objection.empty())
    {
        m_uiService->ShowToast(std::move(objection));
        text.clear();
    }
    m_title->SetText(text);
    OnValueChanged(text);
}

// A paused app may end without another word, but the author may also come back and type on.
void EpisodeTitleItem::KeepTyped()
{
    auto const typed = m_inputField.Field().TextWithComposition();
    if (auto const text = TrimWhiteSpace(typed); TitleRow::ObjectionTo(text).empty())
        m_title->SetText(std::string(text));
}

void EpisodeTitleItem::OnValueChanged(std::string_view text)
{
    m_message.OnMessage(Utf16Length(text) >= MAX_TITLE_CHARACTER_COUNT, text);
    ShowTextCount(text);
}

void EpisodeTitleItem::ShowTextCount(std::string_view text)
{
    m_countText->SetText(LengthCounter(text, MAX_TITLE_CHARACTER_COUNT));
}

}
