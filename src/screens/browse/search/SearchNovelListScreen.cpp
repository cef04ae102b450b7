/*
 * Joins the search field, the saved keywords and the results through callbacks, so that none of
 * the three refers to another. A selected keyword goes into the field and waits there for Enter; a
 * submitted one is added to the keywords and searched for. Keywords and results take turns on the
 * screen through OnKeywordsView.
 */
#include "engine/layout/ComponentRegistry.h"
#include "screens/browse/lists/NovelBasicListScreen.h"
#include "screens/browse/search/KeywordListView.h"
#include "screens/browse/search/SearchInputContainer.h"
#include "screens/browse/search/SearchNovelListView.h"
#include "ui/SoftKeyboardOffset.h"

namespace Plumvine::Screens
{

class SearchNovelListScreen final : public NovelBasicListScreen
{
public:
    void OnSetup(UIParameter const&) override;

private:
    // On the first show there is no keyword yet, so this ends as a blank search and the results
    // stay hidden.
    void OnShow() override { m_resultView->RepeatSearch(); }
    void OnHide() override;
    void OnKeywordsView(bool isShown);

    Ref<SceneObject> m_contentContainer;
    Ref<SceneObject> m_resultContainer;
    Ref<SearchInputContainer> m_inputContainer;
    Ref<KeywordListView> m_keywordListView;
    Ref<SearchNovelListView> m_resultView;

    TRELLIS_DESCRIBE(SearchNovelListScreen, m_contentContainer, m_resultContainer, m_inputContainer, m_keywordListView, m_resultView);
};

TRELLIS_COMPONENT(SearchNovelListScreen);

void SearchNovelListScreen::OnSetup(UIParameter const& parameter)
{
    NovelBasicListScreen::OnSetup(parameter);
    SoftKeyboardOffset::ApplyHandler(m_contentContainer.Get());
    m_keywordListView->OnSetup(KeywordListViewParameter{
        .OnSetInputField = {this, [this](auto const& keyword) { m_inputContainer->SetTextWithoutNotify(keyword); }}});
    m_inputContainer->OnSetup(SearchInputContainerParameter{
        .OnKeywordsView = {this, [this](bool isShown) { OnKeywordsView(isShown); }},
        .OnAddKeyword = {this, [this](auto const& keyword) { m_keywordListView->AddKeyword(keyword); }},
        .OnSearch = {this, [this](auto const& keyword) { m_resultView->Search(keyword); }},
    });
    m_keywordListView->HideView();
}

// The return finds the results.
void SearchNovelListScreen::OnHide()
{
    // Hide and not HideView, because leaving the screen is when the keywords are to be saved.
    m_keywordListView->Hide();
    m_resultContainer->SetActive(true);
}

// Results that come meanwhile wait behind the keywords.
void SearchNovelListScreen::OnKeywordsView(bool isShown)
{
    // Switches the container and not m_resultView, whose own node already tells whether the search
    // has results to show.
    m_resultContainer->SetActive(!isShown);
    if (isShown)
        m_keywordListView->Show();
    else
        m_keywordListView->HideView();
}

}
