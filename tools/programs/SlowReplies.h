#pragma once

#include <atomic>
#include <functional>
#include <list>
#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace Plumvine
{

// The replies that a server holds back for some seconds of the caller's clock. Safe on any thread.
class SlowReplies
{
public:
    // Every later request of this form is answered so late; "*" stands for any that has no delay of its own.
    void SetDelay(std::string requestLine, double seconds);
    void ForgetDelays();

    // Tells when the reply to this request is due, or nothing when it is not delayed.
    std::function<bool()> Hold(std::string const& requestLine);

    // Brings the held replies nearer. True when there were any.
    bool Pass(double seconds);
    void SendAll();

private:
    std::mutex m_mutex;
    std::map<std::string, double> m_delays;
    std::list<std::shared_ptr<std::atomic<double>>> m_secondsLeft;
};

}
