/*
 * Lets an author edit a novel's hashtags by typing them or tapping suggestions. Typed text is
 * filtered as it comes in, cleaned again on submission and passed to the presenter, which owns the
 * list; a tap on a chip goes to the presenter as well. Changes of its state come back through
 * Render, which redraws both groups of chips. The presenter has to exist before the list is asked
 * for, and the back button answers with the current list.
 */
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/LocalizationMgr.h"
#include "foundation/tables/SuggestedTagTable.h"
#include "screens/common/Coloured.h"
#include "screens/common/ComponentUtility.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/UIService.h"
#include "ui/controls/AlertMessageContainer.h"
#include "workshop/novels/form/NovelEditorSubParameter.h"
#include "workshop/novels/form/NovelHashtagEditorPresenter.h"

namespace Plumvine::Workshop
{

using Const::Workshop::Novel::HASHTAG_CHARACTER_LIMIT_COUNT;
using Const::Workshop::Novel::TAG_MAX_COUNT;

// A chip. Its layout gives it the look of a registered tag or of a suggestion.
class NovelTagItem final : public Component
{
public:
    void SetTag(std::string_view tag, Callback<> onClick)
    {
        // Noted only when the chip gets another text; a redraw with the same tag leaves it out.
        if (m_text->GetText() != tag)
            Node().NoteAppearance();
        m_text->SetText(tag);
        m_button->SetOnClick(this, std::move(onClick));
    }

    void SetRecommendTag(std::string_view tag, bool selected, Callback<> onSelect)
    {
        SetTag(tag, std::move(onSelect));
        ShowState(Node(), ControlState::On, selected);
    }

private:
    Ref<Text> m_text;
    Ref<Button> m_button;

    TRELLIS_DESCRIBE(NovelTagItem, m_text, m_button);
};

class NovelHashtagEditorView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    List<std::string> const& Hashtags() const { return m_presenter->Hashtags(); }

private:
    // An upper bound on the rows asked for. Rows without text in the current language yield no
    // chip, so fewer may appear.
    static constexpr int MAX_RECOMMEND_TAG_COUNT = 20;

    void SetUpInput();
    void AddSuggestions(Category);
    char16_t CheckInput(std::u16string_view text, char16_t added);
    void ReplaceInput(std::string const&);
    void ShowCount();
    void Submit();
    void Render(List<std::string> const& tags);
    void RenderSuggestions(List<std::string> const& registered);

    Ref<InputField> m_tagInputField;
    Ref<Text> m_countText;
    Ref<AlertMessageContainer> m_alertMessageContainer;
    Ref<Text> m_registeredTagLabel;
    Ref<SceneObject> m_recommendTagLabel;
    Ref<SceneObject> m_currentTagItemListLayoutGroup;
    Ref<SceneObject> m_recommendTagItemListLayoutGroup;

    Owned<NovelHashtagEditorPresenter> m_presenter;
    // Runs parallel to m_cachedRecommendTagItemList: the chip at an index shows the suggestion at
    // that index, so both must grow together.
    std::vector<std::string> m_suggestions;
    // Chips are reused and never removed; those beyond the number of tags are hidden.
    std::vector<Ref<NovelTagItem>> m_cachedTagItemList;
    std::vector<Ref<NovelTagItem>> m_cachedRecommendTagItemList;

    TRELLIS_DESCRIBE(NovelHashtagEditorView, m_tagInputField, m_countText, m_alertMessageContainer, m_registeredTagLabel,
        m_recommendTagLabel, m_currentTagItemListLayoutGroup, m_recommendTagItemListLayoutGroup);
};

class NovelHashtagEditorScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;
    bool HasUnsavedChanges() const override { return m_view->Hashtags() != ParameterAs<NovelEditorSubParameter>().Hashtags; }

private:
    Ref<NovelHashtagEditorView> m_view;

    TRELLIS_DESCRIBE(NovelHashtagEditorScreen, m_view);
};

TRELLIS_COMPONENT(NovelTagItem);
TRELLIS_COMPONENT(NovelHashtagEditorView);
TRELLIS_COMPONENT(NovelHashtagEditorScreen);

void NovelHashtagEditorScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    SoftKeyboardOffset::ApplyHandler(&m_view->Node());
    m_view->OnSetup(parameter);
    m_topView->OnSetup(Screens::CommonTopViewUIParameter{
        .TitleText = "WORKSHOP_TEXT_TAG",
        .BackButton = {.OnClick = {this, [this] { Leave(m_view->Hashtags()); }}},
    });
}

void NovelHashtagEditorView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& novel = ParameterAs<NovelEditorSubParameter>();
    m_presenter = MakePresenter<NovelHashtagEditorPresenter>(novel.Hashtags);
    SetUpInput();
    // The suggestion chips are made before the subscription, so that the first Render already
    // finds them to mark.
    AddSuggestions(novel.Category);
    m_presenter->State().Subscribe(this, [this](auto const& tags) { Render(tags); });
}

void NovelHashtagEditorView::SetUpInput()
{
    m_tagInputField->SetCharacterLimit(HASHTAG_CHARACTER_LIMIT_COUNT);
    m_tagInputField->AddValidator(this, [this](std::u16string_view text, int, char16_t added) { return CheckInput(text, added); });
    m_tagInputField->TextShown.Connect(this, [this] { ShowCount(); });
    // A one-off character may stand at the end while typing goes on; ValidTag judges the text once
    // editing ends.
    m_tagInputField->ValueChanged.Connect(this, [this](auto const& text) { ReplaceInput(NovelHashtagEditorPresenter::ValidInput(text)); });
    m_tagInputField->EndEdit.Connect(this, [this](auto const& text) { ReplaceInput(NovelHashtagEditorPresenter::ValidTag(text)); });
    m_tagInputField->Submitted.Connect(this, [this](auto const&) { Submit(); });
    ShowCount();
}

// Not every language has suggestions.
void NovelHashtagEditorView::AddSuggestions(Category category)
{
    auto const language = App::Get<LocalizationMgr>()->CurrentLanguage();
    for (auto const& row : App::Get<AppTableMgr>()->SuggestedTagTable().GetShuffledList(category, MAX_RECOMMEND_TAG_COUNT))
    {
        auto const tag = row->GetString(language);
        if (tag.empty())
            continue;
        m_suggestions.push_back(tag);
        m_cachedRecommendTagItemList.push_back(
            Instantiate<NovelTagItem>("Screens/WorkShop/Novels/SuggestedTag", m_recommendTagItemListLayoutGroup.Get()));
    }
    // Without a single chip the heading is hidden as well.
    m_recommendTagLabel->SetActive(!m_cachedRecommendTagItemList.empty());
}

// Returns the character to insert, or a null character in place of one that is refused. The length
// is tested on the text before the insertion, so at the limit nothing more goes in, and the next
// character that finds room clears the alert. Checked on its own, a one-off character has nothing
// after it and can pass.
char16_t NovelHashtagEditorView::CheckInput(std::u16string_view text, char16_t added)
{
    auto const isFull = text.size() >= HASHTAG_CHARACTER_LIMIT_COUNT;
    m_alertMessageContainer->UpdateMessage(isFull ? GetString("COMMON_ERROR_WORD_LIMIT_GUIDE") : std::string());
    return isFull || NovelHashtagEditorPresenter::ValidInput(ToUtf8(std::u16string(1, added))).empty() ? u'\0' : added;
}

void NovelHashtagEditorView::ReplaceInput(std::string const& text)
{
    // Set without notification, since this also runs inside ValueChanged and would otherwise set
    // it off again.
    if (text != m_tagInputField->GetText())
        m_tagInputField->SetTextWithoutNotify(text);
}

void NovelHashtagEditorView::ShowCount()
{
    // Counts UTF-16 units, and includes text that the keyboard is still composing.
    auto const length = Utf16Length(m_tagInputField->TextWithComposition());
    m_countText->SetText(Screens::ComponentUtility::GetString_CountMax(length, HASHTAG_CHARACTER_LIMIT_COUNT));
}

void NovelHashtagEditorView::Submit()
{
    // Read before the field is cleared. The field is emptied even when the presenter then drops
    // the tag for being empty, repeated or over the limit.
    auto const tag = NovelHashtagEditorPresenter::ValidTag(m_tagInputField->GetText());
    ReplaceInput({});
    m_presenter->AddHashtag(TagType::Custom, tag);
}

void NovelHashtagEditorView::Render(List<std::string> const& tags)
{
    auto const count = Screens::Coloured(std::to_string(tags.Count()), "white");
    m_registeredTagLabel->SetText(GetString("WORKSHOP_TEXT_REGISTERED_TAG", count, TAG_MAX_COUNT));
    while (m_cachedTagItemList.size() < tags.size())
    {
        m_cachedTagItemList.push_back(
            Instantiate<NovelTagItem>("Screens/WorkShop/Novels/RegisteredTag", m_currentTagItemListLayoutGroup.Get()));
    }
    // Going from five tags to three leaves five chips: 0 to 2 get their tags again, 3 and 4 are
    // switched off.
    for (size_t index = 0; index < m_cachedTagItemList.size(); ++index)
    {
        auto& chip = *m_cachedTagItemList[index];
        chip.Node().SetActive(index < tags.size());
        // The tag is captured by value, because the list it comes from may have been replaced
        // before the click.
        if (index < tags.size())
            chip.SetTag(tags[index], {this, [this, tag = tags[index]] { m_presenter->RemoveHashtag(tag); }});
    }
    RenderSuggestions(tags);
}

void NovelHashtagEditorView::RenderSuggestions(List<std::string> const& registered)
{
    for (size_t index = 0; index < m_suggestions.size(); ++index)
    {
        auto const& tag = m_suggestions[index];
        // A registered suggestion stays in its place and is shown as selected; tapping it then
        // makes the presenter take it out.
        m_cachedRecommendTagItemList[index]->SetRecommendTag(tag, std::ranges::find(registered, tag) != registered.end(),
            {this, [this, tag] { m_presenter->AddHashtag(TagType::Preset, tag); }});
    }
}

}
