/*
 * Carries either a value or an expected failure back to a caller. Ok and Error build a half that
 * knows only its own type, and the converting constructors of Result turn it into the full result.
 * The variant starts with an empty alternative, so a result that was never set differs from both
 * halves, and the readers check which half is held before they hand it out.
 */
#pragma once

#include "core/Unit.h"
#include "engine/base/Errors.h"

#include <concepts>
#include <utility>
#include <variant>

namespace Corvelle
{

// A return statement knows only one of the two types of a result, so it returns a half, which converts.
template<class T>
struct OkResult
{
    T Value;
};

template<class TError>
struct ErrorResult
{
    TError Error;
};

inline namespace ResultUtility
{

template<class T = Unit>
OkResult<T> Ok(T value = {})
{
    return {std::move(value)};
}

template<class TError = Unit>
ErrorResult<TError> Error(TError error = {})
{
    return {std::move(error)};
}

}

// A value or an expected failure. Reading the wrong half, or anything of a default-constructed result, throws InvalidOperation.
template<class T, class TError = Unit>
class Result
{
public:
    Result() = default;

    // The half is placed by index, not by type, so T and TError may be the same type.
    template<std::convertible_to<T> U>
    Result(OkResult<U> ok)
        : m_content(std::in_place_index<okIndex>, std::move(ok.Value))
    {
    }

    template<std::convertible_to<TError> U>
    Result(ErrorResult<U> failure)
        : m_content(std::in_place_index<errorIndex>, std::move(failure.Error))
    {
    }

    static Result OfValue(T value) { return OkResult<T>{std::move(value)}; }
    static Result OfError(TError error) { return ErrorResult<TError>{std::move(error)}; }

    bool IsOk() const
    {
        // This also catches a variant that lost its content when an assignment threw.
        if (m_content.index() != okIndex && m_content.index() != errorIndex)
            throw InvalidOperation("the result was never set");
        return m_content.index() == okIndex;
    }

    bool Tag() const { return IsOk(); }

    T const& Value() const& { return Require(std::get_if<okIndex>(&m_content)); }
    T& Value() & { return Require(std::get_if<okIndex>(&m_content)); }
    // Within the body the object is an lvalue, so this calls the T& overload and not itself.
    T Value() && { return std::move(Value()); }

    TError const& Error() const& { return Require(std::get_if<errorIndex>(&m_content)); }
    // Error has no TError& overload, so moving from Error() here would move from a const reference
    // and copy.
    TError Error() && { return std::move(Require(std::get_if<errorIndex>(&m_content))); }

    bool operator==(Result const& other) const
        requires std::equality_comparable<T> && std::equality_comparable<TError>
    {
        return m_content == other.m_content;
    }

private:
    static constexpr size_t okIndex = 1;
    static constexpr size_t errorIndex = 2;

    template<class U>
    static U& Require(U* half)
    {
        if (!half)
            throw InvalidOperation("the result does not hold the half that was read");
        return *half;
    }

    std::variant<std::monostate, T, TError> m_content;
};

}
