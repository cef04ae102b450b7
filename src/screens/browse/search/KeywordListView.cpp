/*
 * Shows the saved search keywords and handles the taps on them: selecting one hands it to the
 * owner, deleting one goes straight to the presenter, and removing all asks first. The presenter's
 * state is the single source of the rows; when it changes, Render builds them again and decides
 * where the button for removing all stands. Changes are saved when the view hides or is destroyed.
 */
#include "screens/browse/search/KeywordListView.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/lists/EmptyListMessage.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::Screens
{

namespace
{

struct KeywordRowParameter : SimpleListViewParameter
{
    Callback<std::string const&> OnSelect;
    Callback<std::string const&> OnRemove;
    Callback<> OnRemoveAll;
};

}

class KeywordListItemView final : public SimpleListItemView<IKeywordListItemModel>
{
    void UpdateUI() override
    {
        auto const& handlers = ParameterAs<KeywordRowParameter>();
        // Null for the entry that stands for removing all; the row then shows its button in place
        // of the keyword.
        auto const* const entry = std::get_if<KeywordListItemModel>(&m_item);
        m_keywordWidget->SetActive(entry != nullptr);
        m_removeAllWidget->Node().SetActive(!entry);
        m_removeAllWidget->SetOnClick(this, handlers.OnRemoveAll);
        if (!entry)
            return;
        m_keywordText->SetText(entry->Keyword);
        // Month before day, two digits each: the fifth of March reads 03.05.
        m_dateText->SetText(fmt::format("{:02}.{:02}", entry->Date.Month, entry->Date.Day));
        // std::bind_front copies the handler and the keyword, so the tap does not depend on the
        // entry still being there.
        m_selectButton->SetOnClick(this, std::bind_front(handlers.OnSelect, entry->Keyword));
        m_deleteButton->SetOnClick(this, std::bind_front(handlers.OnRemove, entry->Keyword));
    }

    Ref<SceneObject> m_keywordWidget;
    Ref<Text> m_keywordText;
    Ref<Text> m_dateText;
    Ref<Button> m_selectButton;
    Ref<Button> m_deleteButton;
    Ref<Button> m_removeAllWidget;

    TRELLIS_DESCRIBE(KeywordListItemView, m_keywordWidget, m_keywordText, m_dateText, m_selectButton, m_deleteButton, m_removeAllWidget);
};

using KeywordListAdapter = SimpleListAdapter<IKeywordListItemModel>;

TRELLIS_COMPONENT(KeywordListItemView);
TRELLIS_COMPONENT(KeywordListAdapter);
TRELLIS_COMPONENT(KeywordList);
TRELLIS_COMPONENT(KeywordListView);

void KeywordListView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);

    // Not tied to the view as other presenters are: it has to save when the view is destroyed.
    m_presenter = Make<KeywordListViewPresenter>();
    m_emptyMessage->Setup(false, GetString("COMMON_TEXT_SEARCH_RECORD_EMPTY"));
    m_removeAllButton->OnClick(this, [this] { AskToRemoveAll(); });
    m_list->OnSetup(KeywordRowParameter{{}, ParameterAs<KeywordListViewParameter>().OnSetInputField,
        {this, [this](auto const& keyword) { m_presenter->RemoveKeyword(keyword); }}, {this, [this] { AskToRemoveAll(); }}});
    m_presenter->State().Subscribe(this, [this](auto const&) { Render(); });
}

void KeywordListView::Hide()
{
    UIBase::Hide();
    m_presenter->Save();
}

void KeywordListView::OnDestroyed()
{
    // The presenter is made in OnSetup, so a view that was never set up has nothing to save.
    if (m_presenter)
        m_presenter->Save();
}

void KeywordListView::Render()
{
    auto const& keywords = m_presenter->State().Value();
    auto& adapter = m_list->Adapter();
    // Counts one row more than there are keywords, for the row that removes all. With a padding of
    // 20, rows of 50 and four keywords it needs 20 + 5 * 50 = 270: a height of 270 still fits, 260
    // scrolls.
    auto const neededHeight = adapter.Padding().Vertical() + adapter.DefaultItemSize() * static_cast<float>(keywords.size() + 1);
    auto const isScrollable = !keywords.empty() && neededHeight > Node().Size().Y;

    std::vector<IKeywordListItemModel> rows(keywords.begin(), keywords.end());
    // This row and m_removeAllButton exclude each other: the row needs a list that fits, the
    // button one that scrolls. An empty list has neither.
    if (!keywords.empty() && !isScrollable)
        rows.emplace_back(RemoveAllItemModel());
    adapter.SetScrollable(isScrollable);
    adapter.SetItems(std::move(rows));
    m_removeAllButton->Node().SetActive(isScrollable);
    SetEmpty(keywords.empty());
}

void KeywordListView::SetEmpty(bool isEmpty)
{
    m_emptyMessage->Node().SetActive(isEmpty);
}

void KeywordListView::AskToRemoveAll()
{
    Service().ShowPopupUI<NoticePopup>({.TitleText = GetString("COMMON_TEXT_NOTICE"),
        .MessageText = GetString("COMMON_TEXT_SEARCH_RECORD_DELETE_CHECK"),
        .Cancelable = true,
        .OnClickConfirm = {this, [this] { m_presenter->RemoveAll(); }}});
}

}
