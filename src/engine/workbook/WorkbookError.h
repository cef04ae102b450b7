#pragma once

#include <stdexcept>
#include <string>

namespace Trellis
{

// The bytes are no workbook, or a part of it is broken.
class WorkbookError : public std::runtime_error
{
public:
    using runtime_error::runtime_error;
};

class WorkbookTooLarge : public WorkbookError
{
public:
    WorkbookTooLarge()
        : WorkbookError("the workbook is too large")
    {
    }
};

// A cell that was read holds a number, a date, a truth value or an error, a formula whose result is one of these or was not saved,
// or the index of a shared text that does not exist.
class CellIsNotText : public WorkbookError
{
public:
    CellIsNotText(std::string sheet, std::string cell)
        : WorkbookError("the cell " + cell + " of " + sheet + " holds no text")
        , Sheet(std::move(sheet))
        , Cell(std::move(cell))
    {
    }

    std::string Sheet;
    std::string Cell; // Such as "B5".
};

}
