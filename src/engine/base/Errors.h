#pragma once

#include <stdexcept>

namespace Trellis
{

// A call that the state of its object does not allow: a fault of the caller, not an expected failure.
class InvalidOperation : public std::logic_error
{
public:
    explicit InvalidOperation(std::string const& message = "the operation is not valid in this state")
        : std::logic_error(message)
    {
    }
};

class ObjectDestroyed : public InvalidOperation
{
public:
    ObjectDestroyed()
        : InvalidOperation("the object is missing or destroyed")
    {
    }
};

// Not a std::exception on purpose: a handler for failures must not swallow a cancellation.
class OperationCanceled
{
};

std::string MessageOf(std::exception_ptr const&);

}
