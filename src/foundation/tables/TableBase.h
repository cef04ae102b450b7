#pragma once

#include "foundation/tables/KeyedTable.h"
#include "foundation/tables/TableCell.h"

#include <concepts>
#include <memory>
#include <vector>

namespace Corvelle
{

// Rows by key and version, in the order of their keys. A look-up gives null when it finds nothing; by key it allocates nothing.
template<class KeyT, std::derived_from<TableRowData<KeyT>> T>
class TableBase : public KeyedTable<KeyT>
{
    using Base = KeyedTable<KeyT>;

public:
    using Row = std::shared_ptr<T const>;
    using Rows = std::vector<Row>;

    TableBase()
        : Base([]() -> typename Base::RowPointer { return std::make_shared<T>(); },
              FieldsOf(boost::describe::describe_members<T, boost::describe::mod_any_access | boost::describe::mod_inherited>()))
    {
    }

    Row operator[](typename Base::KeyView key) const { return Get(key); }
    Row Get(typename Base::KeyView key, std::string_view version = CurrentVersion) const { return Typed(this->Find(key, version)); }

    Rows GetRowDataAll(std::string_view version = CurrentVersion) const
    {
        return Where([](T const&) { return true; }, version);
    }

    Rows Where(std::predicate<T const&> auto const& predicate, std::string_view version = CurrentVersion) const
    {
        Rows rows;
        for (size_t position = 0; position < this->KeyCount(); ++position)
        {
            if (auto row = Typed(this->RowAt(position, version)); row && predicate(*row))
                rows.push_back(std::move(row));
        }
        return rows;
    }

    Row FirstWhere(std::predicate<T const&> auto const& predicate, std::string_view version = CurrentVersion) const
    {
        for (size_t position = 0; position < this->KeyCount(); ++position)
        {
            if (auto row = Typed(this->RowAt(position, version)); row && predicate(*row))
                return row;
        }
        return nullptr;
    }

    // The row of the first key; later keys are not looked at.
    Row FirstOrDefault(std::string_view version = CurrentVersion) const { return Typed(this->RowAt(0, version)); }

    // Without a match this gives the first current row. Use FirstWhere where another row would be wrong.
    Row FirstOrDefault(std::predicate<T const&> auto const& predicate, std::string_view version = CurrentVersion) const
    {
        auto const row = FirstWhere(predicate, version);
        return row ? row : FirstOrDefault();
    }

private:
    static Row Typed(typename Base::RowPointer row) { return std::static_pointer_cast<T const>(std::move(row)); }

    template<template<class...> class List, class... Members>
    static std::vector<typename Base::Field> FieldsOf(List<Members...>)
    {
        return {{Members::name, &ReadField<Members>}...};
    }

    template<class Member>
    static void ReadField(std::string_view cell, TableRowData<KeyT>& row)
    {
        TableCell::Read(cell, static_cast<T&>(row).*Member::pointer);
    }
};

}
