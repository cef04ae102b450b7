#pragma once

#include "engine/json/Serialize.h"
#include "server/Call.h"

#include <functional>
#include <map>
#include <string>

namespace Plumvine::Server
{

enum class Access
{
    SignedIn,
    Open,
    Outside, // Open, and not called by the app's web service: pages, pictures, providers, administration.
};

struct RouteOptions
{
    Server::Access Access = Access::SignedIn;
    bool IsChangingGet = false; // The changes that any other GET makes to its copy of the store are dropped.
};

struct Route : RouteOptions
{
    std::function<Response(Call&)> Answer;
};

Response JsonResponse(Json const&, int status = 200);

class Routes
{
public:
    // The line reads "GET /path", or "GET /path/*". An endpoint takes the call and, if it has one, the packet of its request. It returns
    // a packet, a whole response or nothing.
    template<class Endpoint>
    void Add(std::string line, Endpoint endpoint, RouteOptions options = {})
    {
        m_routes.emplace(std::move(line), Route{options, Adapt(+endpoint)});
    }

    // Null for a line that has no route. Fills in what the "*" stands for.
    Route const* Match(std::string const& line, std::string& argument) const;

private:
    template<class Reply, class... Packet>
    static std::function<Response(Call&)> Adapt(Reply (*endpoint)(Call&, Packet const&...))
    {
        return [endpoint](Call& call)
        {
            auto const run = [&] { return endpoint(call, FromJson<Packet>(call.Content.Fields)...); };
            if constexpr (std::same_as<Reply, Response>)
                return run();
            else if constexpr (!std::is_void_v<Reply>)
                return JsonResponse(ToJson(run()));
            else
                return run(), JsonResponse(Json::object());
        };
    }

    std::map<std::string, Route> m_routes;
};

// One for each file of endpoints/.
void AddSignInRoutes(Routes&);
void AddAccountRoutes(Routes&);
void AddMailRoutes(Routes&);
void AddProviderRoutes(Routes&);
void AddServiceRoutes(Routes&);
void AddPageRoutes(Routes&);
void AddNovelListRoutes(Routes&);
void AddReadingRoutes(Routes&);
void AddFavoriteRoutes(Routes&);
void AddTicketUseRoutes(Routes&);
void AddWalletRoutes(Routes&);
void AddShopRoutes(Routes&);
void AddCommentRoutes(Routes&);
void AddSettlementRoutes(Routes&);
void AddWorkshopNovelRoutes(Routes&);
void AddWorkshopEpisodeRoutes(Routes&);
void AddCharacterRoutes(Routes&);
void AddIllustrationRoutes(Routes&);

}
