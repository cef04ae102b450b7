#pragma once

#include "core/List.h"
#include "engine/format/DateTime.h"
#include "foundation/settings/RecentUseKeys.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Screens
{

struct KeywordListItemModel
{
    std::string Keyword;
    CalendarTime Date; // Of the search, in local time.

    bool operator==(KeywordListItemModel const&) const = default;
};

// The keywords that were searched on this device, newest first. Changes reach the preferences with Save.
class KeywordListViewPresenter final : public Presenter<List<KeywordListItemModel>>
{
public:
    static constexpr char PREFS_SPLIT = '\x05';
    static constexpr size_t MAX_COUNT = 20;
    static constexpr std::string_view PREFS_KEY = Const::RecentUseKeys::SEARCHES;

    KeywordListViewPresenter();

    void AddKeyword(std::string const& keyword);
    void RemoveKeyword(std::string const& keyword);
    void RemoveAll();
    void Save() const;
};

}
