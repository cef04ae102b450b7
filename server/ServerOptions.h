#pragma once

#include "engine/storage/Paths.h"
#include "foundation/enums/ErrorCode.h"
#include "models/account/ServerSettingModel.h"
#include "server/http/Message.h"

#include <functional>
#include <optional>
#include <string>

namespace Plumvine::Server
{

// No mail is really sent: this is all that it would have said.
struct Mail
{
    std::string Recipient;
    std::string Subject;
    std::string Link;
};

// The functions are called on the server's thread.
struct ServerOptions
{
    int Port = 0; // 0 takes a free one.
    Path StateFile; // Made from the sample library when it is missing. Without a path nothing is kept.
    std::optional<Plumvine::TicketUseMethod> TicketUseMethod; // Replaces the stored one, which is General at first.
    std::function<void(Mail const&)> OnMail;

    // Hears of every request, such as "GET /setting". A code refuses it, and the state stays as it is.
    std::function<std::optional<ErrorCode>(std::string const& requestLine)> OnRequest;

    // Asked when a request has been carried out.
    std::function<Delivery(std::string const& requestLine)> DeliversReply;

    // Asked when a request has been answered. The reply leaves once the function that this returns says yes; others overtake it.
    std::function<std::function<bool()>(std::string const& requestLine)> DelaysReply;
};

}
