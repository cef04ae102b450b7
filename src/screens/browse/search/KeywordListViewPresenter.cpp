/*
 * Keeps the searched keywords in memory and converts them to one preference string and back. The
 * constructor loads the string, adding and removing replace the state, and Save writes the whole
 * list. An entry is the date, an underscore and the keyword, followed by PREFS_SPLIT.
 */
#include "screens/browse/search/KeywordListViewPresenter.h"

#include "engine/storage/Preferences.h"

#include <iomanip>
#include <sstream>

namespace Plumvine::Screens
{

namespace
{

// The form of the date is the same in every language, so that changing the device's loses no entry.
std::string ToEntry(KeywordListItemModel const& item)
{
    auto const& date = item.Date;
    return fmt::format(
        "{:04}-{:02}-{:02} {:02}:{:02}:{:02}_{}", date.Year, date.Month, date.Day, date.Hour, date.Minute, date.Second, item.Keyword);
}

std::optional<KeywordListItemModel> FromEntry(std::string const& entry)
{
    // The date holds no underscore, so the first one is the divider, and a keyword such as a_b
    // comes back whole.
    auto const divider = entry.find('_');
    std::tm date{};
    std::istringstream dateText(entry.substr(0, divider));
    if (divider == std::string::npos || !(dateText >> std::get_time(&date, "%Y-%m-%d %H:%M:%S")) || date.tm_mday == 0)
        return std::nullopt;
    // std::tm counts years from 1900 and months from 0, so 124 and 2 become 2024 and 3.
    return KeywordListItemModel{
        entry.substr(divider + 1), {date.tm_year + 1900, date.tm_mon + 1, date.tm_mday, date.tm_hour, date.tm_min, date.tm_sec}};
}

List<KeywordListItemModel> Load()
{
    std::vector<KeywordListItemModel> keywords;
    std::istringstream saved(Preferences::GetString(KeywordListViewPresenter::PREFS_KEY));
    for (std::string entry; std::getline(saved, entry, KeywordListViewPresenter::PREFS_SPLIT);)
    {
        // An entry that cannot be read is skipped and the others still load.
        if (auto item = FromEntry(entry); item && !item->Keyword.empty())
            keywords.push_back(std::move(*item));
    }
    return keywords;
}

void Erase(std::vector<KeywordListItemModel>& items, std::string const& keyword)
{
    // The comparison is exact: "Cat" and "cat" are separate entries.
    std::erase_if(items, [&](auto const& item) { return item.Keyword == keyword; });
}

}

KeywordListViewPresenter::KeywordListViewPresenter()
    : Presenter(Load())
{
}

void KeywordListViewPresenter::AddKeyword(std::string const& keyword)
{
    if (keyword.empty())
        return;
    m_state.Set(m_state->With(
        [&](auto& items)
        {
            // Erasing first moves a repeated keyword to the front with a new time. With 20 others
            // saved, the insert makes 21 and the resize drops the last, which is the oldest;
            // std::min keeps it from padding a shorter list.
            Erase(items, keyword);
            items.insert(items.begin(), {keyword, DateTimeOffset::Now().Calendar()});
            items.resize(std::min(items.size(), MAX_COUNT));
        }));
}

void KeywordListViewPresenter::RemoveKeyword(std::string const& keyword)
{
    m_state.Set(m_state->With([&](auto& items) { Erase(items, keyword); }));
}

void KeywordListViewPresenter::RemoveAll()
{
    m_state.Set({});
}

void KeywordListViewPresenter::Save() const
{
    std::string saved;
    for (auto const& item : m_state.Value())
        saved += ToEntry(item) + PREFS_SPLIT;
    Preferences::SetString(PREFS_KEY, saved);
    Preferences::Save();
}

}
