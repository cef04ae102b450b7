#pragma once

#include "engine/text/Pattern.h"
#include "foundation/tables/TableBase.h"

#include <optional>
#include <string>

namespace Plumvine
{

struct UIForbiddenKeywordRowData : TableRowData<int>
{
    std::string Keyword;

    // Without regard to case.
    bool OccursIn(std::string_view text) const { return m_pattern && m_pattern->IsMatch(text); }

private:
    void OnLoaded() override
    {
        if (!Keyword.empty())
            m_pattern.emplace("(?i)" + Pattern::Escape(Keyword));
    }

    std::optional<Pattern> m_pattern;

    TRELLIS_DESCRIBE_DERIVED(UIForbiddenKeywordRowData, TableRowData<int>, Keyword)
};

class UIForbiddenKeywordTable : public TableBase<int, UIForbiddenKeywordRowData>
{
public:
    // The keyword that was found is given as the table spells it.
    bool IsForbiddenWord(std::string_view word, std::string* forbiddenWord = nullptr) const
    {
        auto const found = FirstWhere([&](auto const& row) { return row.OccursIn(word); });
        if (forbiddenWord)
            *forbiddenWord = found ? found->Keyword : std::string();
        return found != nullptr;
    }
};

}
