#include "server/Routes.h"

namespace Plumvine::Server
{

Response JsonResponse(Json const& body, int status)
{
    return {status, {{"Content-Type", "application/json; charset=utf-8"}, {"Cache-Control", "no-store"}}, ToText(body)};
}

Route const* Routes::Match(std::string const& line, std::string& argument) const
{
    if (auto const* const route = Find(m_routes, line))
        return route;
    auto const nameStart = line.rfind('/') + 1;
    argument = line.substr(nameStart);
    return Find(m_routes, line.substr(0, nameStart) + "*");
}

}
