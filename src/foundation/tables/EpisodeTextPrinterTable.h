#pragma once

#include "engine/base/Ascii.h"
#include "foundation/enums/EpisodeEnums.h"
#include "foundation/tables/TableBase.h"

#include <optional>
#include <string>

namespace Plumvine
{

struct EpisodeTextPrinterTableRowData : TableRowData<int64_t>
{
    EpisodeTextPrinterType textPrinterType = EpisodeTextPrinterType::Dialogue;
    std::string templatePath;
    std::string thumbnailPath;

    TRELLIS_DESCRIBE_DERIVED(EpisodeTextPrinterTableRowData, TableRowData<int64_t>, textPrinterType, templatePath, thumbnailPath)
};

class EpisodeTextPrinterTable : public TableBase<int64_t, EpisodeTextPrinterTableRowData>
{
public:
    static constexpr int64_t DEFAULT_DIALOGUE_INDEX = 1;
    static constexpr int64_t DEFAULT_NARRATION_INDEX = 101;

    using TableBase::FirstOrDefault;
    using TableBase::GetRowDataAll;

    Rows GetRowDataAll(EpisodeTextPrinterType type, std::string_view version = CurrentVersion) const
    {
        return Where([&](auto const& row) { return row.textPrinterType == type; }, version);
    }

    Row FirstOrDefault(EpisodeTextPrinterType type, std::string_view version = CurrentVersion) const
    {
        return FirstWhere([&](auto const& row) { return row.textPrinterType == type; }, version);
    }

    // Null without a match: no other row stands in.
    Row FirstOrDefault(EpisodeTextPrinterType type, std::predicate<EpisodeTextPrinterTableRowData const&> auto const& predicate,
        std::string_view version = CurrentVersion) const
    {
        return FirstWhere([&](auto const& row) { return row.textPrinterType == type && predicate(row); }, version);
    }

    std::optional<std::string> GetLocalKey(int64_t index) const
    {
        auto const row = Get(index);
        return row ? std::optional("TEXTPRINTER_NAME_" + ToUpper(row->templatePath)) : std::nullopt;
    }
};

}
