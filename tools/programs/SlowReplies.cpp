/*
 * Counts down the delays of held replies by the seconds that the caller passes in, never by a real
 * clock. Hold puts a countdown in a list and hands out a function that shares it; Pass lowers the
 * listed countdowns until that function turns true.
 */
#include "tools/programs/SlowReplies.h"

#include <limits>

namespace Plumvine
{

void SlowReplies::SetDelay(std::string requestLine, double seconds)
{
    std::scoped_lock const lock(m_mutex);
    m_delays[std::move(requestLine)] = seconds;
}

void SlowReplies::ForgetDelays()
{
    std::scoped_lock const lock(m_mutex);
    m_delays.clear();
}

std::function<bool()> SlowReplies::Hold(std::string const& requestLine)
{
    std::scoped_lock const lock(m_mutex);
    auto const delay = m_delays.contains(requestLine) ? m_delays.find(requestLine) : m_delays.find("*");
    if (delay == m_delays.end())
        return nullptr;
    auto const secondsLeft = std::make_shared<std::atomic<double>>(delay->second);
    m_secondsLeft.push_back(secondsLeft);
    return [secondsLeft] { return *secondsLeft <= 0; };
}

bool SlowReplies::Pass(double seconds)
{
    // Thirty steps of 1/30 s must make one second, though the steps are rounded.
    constexpr double tolerance = 1e-5;
    std::scoped_lock const lock(m_mutex);
    auto const anyHeld = !m_secondsLeft.empty();
    // An expired countdown leaves the list but lives on in the function from Hold, which keeps
    // answering true.
    std::erase_if(m_secondsLeft, [seconds](auto const& left) { return (*left = *left - seconds - tolerance) <= 0; });
    return anyHeld;
}

void SlowReplies::SendAll()
{
    Pass(std::numeric_limits<double>::infinity());
}

}
