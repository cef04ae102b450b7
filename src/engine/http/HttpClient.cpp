#include "engine/http/HttpClient.h"

#include "engine/base/Guards.h"
#include "engine/base/Shutdown.h"
#include "engine/http/CachedResponse.h"
#include "engine/http/HttpExchange.h"
#include "engine/tasks/Frame.h"
#include "engine/tasks/TaskSource.h"
#include "engine/tasks/Worker.h"

#include <algorithm>
#include <thread>

namespace Trellis::HttpClient
{

namespace
{

using Clock = std::chrono::steady_clock;

constexpr long connectionsPerHost = 6;

struct Transfer
{
    std::shared_ptr<HttpExchange> Exchange;
    CURL* Handle = Exchange->Begin();
    int64_t StartFrame = Time::FrameCount();
    std::optional<CURLcode> Result;
    TaskSource<CURLcode> Done;
    PendingWork Pending;
};

class Client : public Object
{
public:
    Client()
    {
        curl_multi_setopt(m_multi.get(), CURLMOPT_MAX_HOST_CONNECTIONS, connectionsPerHost);
        Frame::On(FramePhase::Deliver).Connect(this, [this] { Deliver(); });
    }

    void Add(std::shared_ptr<Transfer> const& transfer)
    {
        if (curl_multi_add_handle(m_multi.get(), transfer->Handle) != CURLM_OK)
            transfer->Result = CURLE_FAILED_INIT;
        m_transfers.push_back(transfer);

        // Sent at once, a request can be answered in the next frame. The API's requests wait for each other, so that adds up.
        Advance();
    }

    void Remove(std::shared_ptr<Transfer> const& transfer)
    {
        curl_multi_remove_handle(m_multi.get(), transfer->Handle);
        std::erase(m_transfers, transfer);
    }

    void Wait(Clock::time_point end, int signal)
    {
        while (true)
        {
            Advance();
            auto const left = std::chrono::floor<std::chrono::milliseconds>(end - Clock::now());
            if (std::ranges::any_of(m_transfers, [](auto const& transfer) { return transfer->Result.has_value(); }) || left.count() < 0)
                return;
            curl_waitfd alarm{.fd = signal, .events = CURL_WAIT_POLLIN, .revents = 0};
            curl_multi_poll(m_multi.get(), &alarm, 1, static_cast<int>(left.count()), nullptr);
            if (alarm.revents != 0)
                return;
            if (left.count() == 0)
                std::this_thread::sleep_until(end);
        }
    }

    CookieJar Jar;
    HttpTimeouts Timeouts;
    std::string TrustedCertificates;

private:
    void Advance()
    {
        int count = 0;
        curl_multi_perform(m_multi.get(), &count);
        while (auto const* const message = curl_multi_info_read(m_multi.get(), &count))
            (*std::ranges::find(m_transfers, message->easy_handle, &Transfer::Handle))->Result = message->data.result;
    }

    void Deliver()
    {
        if (m_transfers.empty())
            return;
        Advance();

        // Whoever hears of one transfer may start or cancel others.
        for (auto const& transfer : std::vector(m_transfers))
        {
            if (transfer->StartFrame == Time::FrameCount() || std::ranges::count(m_transfers, transfer) == 0)
                continue;
            transfer->Exchange->ReportProgress();
            if (transfer->Result)
                transfer->Done.TrySetResult(*transfer->Result);
        }
    }

    std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> m_multi{curl_multi_init(), curl_multi_cleanup};
    std::vector<std::shared_ptr<Transfer>> m_transfers;
};

Client& TheClient()
{
    [[maybe_unused]] static auto const initialisation = curl_global_init(CURL_GLOBAL_DEFAULT);
    return Singleton<Client>();
}

std::shared_ptr<HttpExchange> MakeExchange(HttpRequest request, Redirects redirects)
{
    auto& client = TheClient();
    return std::make_shared<HttpExchange>(std::move(request), redirects, client.Timeouts, client.TrustedCertificates, client.Jar);
}

Task<HttpResponse> SendToServerAsync(HttpRequest request, CancellationToken token, Redirects redirects)
{
    auto const exchange = MakeExchange(std::move(request), redirects);
    while (true)
    {
        token.ThrowIfCancelled();
        auto const transfer = std::make_shared<Transfer>(exchange);
        TheClient().Add(transfer);
        auto const removal = Finally([&transfer] { TheClient().Remove(transfer); });
        if (auto response = exchange->Finish(co_await transfer->Done.Get(token)))
            co_return std::move(*response);
    }
}

Task<HttpResponse> SendThroughCacheAsync(HttpRequest request, CancellationToken token, Redirects redirects)
{
    auto const file = CachedResponse::FileFor(request.Address);
    auto entry = co_await RunOnWorker([file] { return CachedResponse::Read(file); }, token);
    if (entry && entry->IsFresh())
        co_return entry->TakeResponse();
    if (entry)
        entry->AddConditions(request.Headers);

    auto response = co_await SendToServerAsync(std::move(request), token, redirects);
    if (entry && response.Status == 304)
    {
        entry->Renew(response.Headers);
        response = entry->TakeResponse();
        if (!entry->IsFresh())
            co_return response;
    }
    else
    {
        entry = CachedResponse::From(response);
    }
    if (!entry)
        co_return response;
    auto keep = [file, kept = std::move(*entry), response = std::move(response)]() mutable
    {
        kept.Write(file, response.Body);
        return std::move(response);
    };
    co_return co_await RunOnWorker(std::move(keep), token);
}

}

Task<HttpResponse> SendAsync(HttpRequest request, CancellationToken token, Redirects redirects)
{
    if (request.UsesCache && request.Method == HttpMethod::Get && request.Body.empty())
        return SendThroughCacheAsync(std::move(request), std::move(token), redirects);
    return SendToServerAsync(std::move(request), std::move(token), redirects);
}

HttpResponse SendBlocking(HttpRequest request)
{
    auto const exchange = MakeExchange(std::move(request), Redirects::AsABrowser);
    while (true)
    {
        if (auto response = exchange->Finish(curl_easy_perform(exchange->Begin())))
            return std::move(*response);
    }
}

void WaitForAnswer(Clock::time_point end, int signal)
{
    TheClient().Wait(end, signal);
}

CookieJar& Cookies()
{
    return TheClient().Jar;
}

void SetTimeouts(HttpTimeouts timeouts)
{
    TheClient().Timeouts = timeouts;
}

void TrustOnly(std::string certificates)
{
    TheClient().TrustedCertificates = std::move(certificates);
}

}
