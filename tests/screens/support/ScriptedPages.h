#pragma once

#include "engine/tasks/TaskSource.h"
#include "screens/browse/lists/NovelPageSource.h"

#include <deque>

namespace Plumvine::Testing
{

// A source of novels whose ids count up from FirstId, in pages of 20. The test answers its requests, oldest first.
class ScriptedPages
{
public:
    static constexpr int pageSize = 20;

    int Total = 100;
    int64_t FirstId = 1;
    std::vector<int64_t> Cursors; // Of all requests so far.

    Screens::NovelPageSource Source()
    {
        return [this](int64_t cursor)
        {
            Cursors.push_back(cursor);
            return m_waiting.emplace_back(Request{cursor}).Reply.Get();
        };
    }

    bool IsAsked() const { return !m_waiting.empty(); }

    void Answer()
    {
        auto const request = Take();
        auto const end = std::min<int64_t>(request.Cursor + pageSize, Total);
        std::vector<Shared<ContentNovelModel>> novels;
        for (auto id = FirstId + request.Cursor; id < FirstId + end; ++id)
            novels.emplace_back(ContentNovelModel{.Id = id, .Title = fmt::format("Novel {}", id)});
        request.Reply.TrySetResult(
            Ok(ContentNovelsModel{.Items = novels, .StartIndex = request.Cursor, .LastIndex = end - 1, .HasNext = end < Total}));
    }

    void Fail() { Take().Reply.TrySetResult(Error()); }

private:
    struct Request
    {
        int64_t Cursor = 0;
        TaskSource<Result<ContentNovelsModel>> Reply;
    };

    Request Take()
    {
        auto request = m_waiting.at(0);
        m_waiting.pop_front();
        return request;
    }

    std::deque<Request> m_waiting;
};

}
