#pragma once

#include "core/Shared.h"
#include "engine/format/DateTime.h"
#include "models/Pages.h"

#include <cstdint>
#include <string>

namespace Plumvine
{

// An author's request to be paid for points.
struct AdjustStatementModel
{
    int64_t Id = 0;
    int64_t Point = 0;
    DateTimeOffset CreatedAt;
    bool IsCompleted = false;

    std::string GetDateTime() const;
    std::string GetPointText() const;
    std::string GetState() const;

    bool operator==(AdjustStatementModel const&) const = default;
};

using AdjustStatementsModel = CursorPage<Shared<AdjustStatementModel>>;

}
