#include "engine/http/HttpResponse.h"

#include <fmt/format.h>

namespace Trellis
{

bool HttpResponse::IsSuccess() const
{
    return Outcome == HttpOutcome::Finished && (Status / 100 == 2 || Status == 304);
}

void HttpResponse::EnsureSuccess() const
{
    if (!IsSuccess())
        throw HttpError(Outcome == HttpOutcome::Finished ? fmt::format("the server answered {} {}", Status, Reason) : Error);
}

}
