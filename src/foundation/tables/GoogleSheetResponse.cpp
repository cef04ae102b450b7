#include "foundation/tables/GoogleSheetResponse.h"

#include "engine/json/Serialize.h"

// An object, since the order of its members is that of the columns.
template<>
struct Trellis::JsonConverter<Corvelle::Sheet>
{
    static Json Write(Corvelle::Sheet const& sheet)
    {
        auto object = JsonWalker::ObjectWithRoomFor(sheet.size());
        for (auto const& column : sheet)
            JsonWalker::AddEntry(object, column.Header, ToJson(column.Cells));
        return object;
    }

    static void Read(Json const& json, Corvelle::Sheet& sheet)
    {
        JsonWalker::ReadEntries(json, &sheet,
            [](Json const& header, Json const& cells, void* target)
            {
                static_cast<Corvelle::Sheet*>(target)->push_back(
                    {FromJson<std::string>(header), FromJson<std::vector<std::string>>(cells)});
            });
    }
};

namespace Corvelle
{

BOOST_DESCRIBE_STRUCT(GoogleSheetResponse, (), (jsonObject, spreadSheetName, indexName))

std::string SheetColumn::Name() const
{
    auto name = Header.substr(0, Header.find(':'));
    std::erase(name, ' ');
    return name;
}

std::optional<GoogleSheetResponse> GoogleSheetResponse::Parse(std::string_view text)
{
    return FromJson<std::optional<GoogleSheetResponse>>(ParseJson(text));
}

}
