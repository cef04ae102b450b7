#pragma once

#include "screens/browse/search/KeywordListViewPresenter.h"
#include "ui/controls/lists/SimpleListView.h"

#include <variant>

namespace Plumvine::Screens
{

class EmptyListMessage;

struct KeywordListViewParameter
{
    Callback<std::string const&> OnSetInputField;
};

struct RemoveAllItemModel
{
    bool operator==(RemoveAllItemModel const&) const = default;
};

using IKeywordListItemModel = std::variant<KeywordListItemModel, RemoveAllItemModel>;
using KeywordList = SimpleListView<IKeywordListItemModel>;

// The saved keywords. While they fit, the button that removes all is their last row; when they scroll, it stands below them.
class KeywordListView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Unlike Hide, this saves nothing.
    void HideView() { Node().SetActive(false); }
    void Hide() override;
    void AddKeyword(std::string const& keyword) { m_presenter->AddKeyword(keyword); }

private:
    void OnShow() override { Render(); }
    void OnDestroyed() override;
    void Render();
    void SetEmpty(bool isEmpty);
    void AskToRemoveAll();

    Ref<KeywordList> m_list;
    Ref<EmptyListMessage> m_emptyMessage;
    Ref<Button> m_removeAllButton;
    Owned<KeywordListViewPresenter> m_presenter;

    TRELLIS_DESCRIBE(KeywordListView, m_list, m_emptyMessage, m_removeAllButton);
};

}
