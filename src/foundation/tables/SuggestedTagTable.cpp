#include "foundation/tables/SuggestedTagTable.h"

#include "engine/base/Random.h"
#include "foundation/enums/CategoryExtension.h"

#include <algorithm>

namespace Plumvine
{

namespace
{

bool Suits(Category tag, Category filter)
{
    return filter == Category::None || tag == Category::None || tag == filter || tag == GetMainCategory(filter);
}

}

SuggestedTagTable::Rows SuggestedTagTable::GetShuffledList(Category filter, int capacity) const
{
    Rows rows;
    for (auto const& row : m_shuffledList)
    {
        if (Suits(row->category, filter) && (capacity <= 0 || std::ssize(rows) < capacity))
            rows.push_back(row);
    }
    return rows;
}

void SuggestedTagTable::OnLoaded()
{
    m_shuffledList = GetRowDataAll();
    std::ranges::shuffle(m_shuffledList, Random::Generator());
}

}
