#pragma once

#include "engine/base/Bytes.h"
#include "foundation/tables/GoogleSheetResponse.h"

#include <string_view>

namespace Corvelle
{

// The one version that the app loads and reads.
inline constexpr std::string_view CurrentVersion = "current";

// What a manager needs to fill a table whose rows it doesn't know. Without append, a load first drops the rows of its version.
// A cell that doesn't convert is logged and ends its column; a text that is no export throws and leaves the table as it was.
class ITable
{
public:
    virtual ~ITable() = default;

    // Only this form runs the table's own hook, on which its special look-ups rely.
    void LoadFromAsset(std::string_view text, std::string_view version = CurrentVersion, bool append = false);

    void LoadFromJson(ByteSpan, std::string_view version, bool append);
    virtual void LoadFromJson(Sheet const&, std::string_view primaryKeyName, std::string_view version, bool append) = 0;

protected:
    virtual void OnLoaded() {}

    // For messages: the name in the export that was loaded last.
    std::string const& Name() const { return m_name; }

private:
    std::string m_name = "table";
};

}
