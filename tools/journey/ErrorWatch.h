#pragma once

#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace Trellis::Journeys
{

// Keeps the errors that any thread logs, each with the step at which it came.
class ErrorWatch
{
public:
    ErrorWatch();
    ErrorWatch(ErrorWatch const&) = delete;
    ErrorWatch& operator=(ErrorWatch const&) = delete;
    ~ErrorWatch();

    void SetPlace(std::string);

    // Forgets the errors so far that contain the text; false when there is none.
    bool Claim(std::string_view text);
    bool ClaimIf(std::function<bool(std::string_view message)> const&);

    // Those that nobody claimed, each on a new line.
    std::string Unexpected() const;

private:
    struct Entry
    {
        std::string Message;
        std::string Place;
    };

    mutable std::mutex m_mutex;
    std::string m_place;
    std::vector<Entry> m_entries;
    int m_sink;
};

}
