#include "workshop/editor/pickers/PickerChoices.h"

#include "foundation/settings/RecentUseKeys.h"
#include "foundation/tables/AnimationFacialTable.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BGEffectTable.h"
#include "foundation/tables/BGMTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "foundation/tables/EpisodeTextPrinterTable.h"
#include "foundation/tables/EpisodeTitleTable.h"
#include "workshop/editor/common/StageName.h"

#include <algorithm>

namespace Plumvine::Workshop::PickerChoices
{

namespace
{

namespace Key = Const::RecentUseKeys;

constexpr auto ownKey = [](auto const& row) { return row.localKey; };

auto KeyFrom(auto const& table)
{
    return [&table](auto const& row) { return table.GetLocalKey(row.index).value_or(""); };
}

// The first row is the default.
Choices Offer(auto const& rows, auto const& keyOf, int64_t currentId, std::optional<RecentIds> recent)
{
    std::vector<PickerItem> items;
    for (auto const& row : rows)
        items.push_back({row->index, StageName(keyOf(*row))});
    auto const defaultId = items.empty() ? 0 : items.front().Id;
    return {std::move(items), currentId, defaultId, recent};
}

Choices SortedBy(auto const& comparer, Choices choices)
{
    choices.Items = choices.Items.With([&](auto& items) { std::ranges::stable_sort(items, comparer, &PickerItem::Id); });
    return choices;
}

Choices Over(int backgroundId, Choices choices)
{
    choices.Items = choices.Items.With(
        [&](auto& items)
        {
            for (auto& item : items)
                item.BackgroundId = backgroundId;
        });
    return choices;
}

Choices Animations(auto const& table, int64_t currentId, std::string_view recentKey)
{
    auto choices = SortedBy(std::less(), Offer(table.GetRowDataAll(), KeyFrom(table), currentId, RecentIds{recentKey, '\x05'}));
    choices.DefaultId.reset();
    return choices;
}

}

Choices Backgrounds(AppTableMgr const& tables, int currentId)
{
    auto const byVariant = [](int64_t x, int64_t y) { return BackgroundIndexComparer()(static_cast<int>(x), static_cast<int>(y)); };
    return SortedBy(byVariant, Offer(tables.BackgroundTable().GetRowDataAll(), ownKey, currentId, RecentIds{Key::BACKGROUND}));
}

Choices Effects(AppTableMgr const& tables, int currentId, int backgroundId)
{
    return Over(backgroundId, Offer(tables.BGEffectTable().GetRowDataAll(), ownKey, currentId, RecentIds{Key::BG_EFFECT}));
}

Choices Music(AppTableMgr const& tables, int currentId)
{
    return Offer(tables.BGMTable().GetRowDataAll(), ownKey, currentId, RecentIds{Key::BGM});
}

Choices TextPrinters(AppTableMgr const& tables, EpisodeTextPrinterType type, int64_t currentId, int backgroundId)
{
    auto const& table = tables.TextPrinterTable();
    RecentIds const recent{type == EpisodeTextPrinterType::Dialogue ? Key::DIALOG_TEXT_PRINTER : Key::NARRATION_TEXT_PRINTER};
    return Over(backgroundId, Offer(table.GetRowDataAll(type), KeyFrom(table), currentId, recent));
}

Choices TitleCards(AppTableMgr const& tables, int currentId)
{
    return Offer(tables.EpisodeTitleTable().GetRowDataAll(), [](auto const&) { return ""; }, currentId, std::nullopt);
}

Choices Motions(AppTableMgr const& tables, int64_t currentId)
{
    return Animations(tables.AnimationMotionTable(), currentId, Key::PREFS_KEY_MOTION);
}

Choices Facials(AppTableMgr const& tables, int64_t currentId)
{
    return Animations(tables.AnimationFacialTable(), currentId, Key::PREFS_KEY_FACIAL);
}

}
