#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"

namespace Corvelle
{

// The described members of a row are its columns.
template<class KeyT>
struct TableRowData
{
    KeyT index{};
    bool isBlocked = false;

    TableRowData() = default;
    TableRowData(TableRowData const&) = default;
    TableRowData& operator=(TableRowData const&) = default;
    virtual ~TableRowData() = default;

    // Runs after every load of the table, so more than once for a row that an appending load has kept.
    virtual void OnLoaded() {}

    TRELLIS_DESCRIBE(TableRowData, index, isBlocked)
};

}
