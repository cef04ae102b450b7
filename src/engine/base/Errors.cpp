/*
 * Turns a stored exception into text by rethrowing it and catching it by type. The pointer must
 * not be null, since rethrowing null is undefined.
 */
#include "engine/base/Errors.h"

namespace Trellis
{

std::string MessageOf(std::exception_ptr const& error)
{
    try
    {
        std::rethrow_exception(error);
    }
    catch (std::exception const& exception)
    {
        return exception.what();
    }
    catch (OperationCanceled const&)
    {
        return "the operation was cancelled";
    }
    catch (...)
    {
        return "unknown error";
    }
}

}
