#pragma once

#include "engine/base/Describe.h"
#include "engine/reactive/ReactiveProperty.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/workshop/WorkshopEpisodeModel.h"

#include <string>
#include <vector>

namespace Corvelle::LocalStorage
{
class LocalStorageMgr;
}

namespace Plumvine::Services
{
class WorkshopService;
}

namespace Plumvine::Workshop
{

// The title card and the title of the edited episode. Each change goes to the server at once, and stays on this device until
// the server has confirmed it. See docs/drafts.md.
class EpisodeTitle final : public Object
{
public:
    struct Value
    {
        int TransitionId = 0;
        std::string Text;

        bool operator==(Value const&) const = default;

        TRELLIS_DESCRIBE(Value, TransitionId, Text)
    };

    EpisodeTitle(Ref<Services::WorkshopService>, Ref<LocalStorage::LocalStorageMgr>, std::string_view userId, WorkshopEpisodeModel const&);

    ReadOnlyProperty<Value> const& Title() const { return m_title; }

    // The episode's number, followed by its title when it has one.
    std::string Heading() const;

    // The new value stays when the request fails, and setting it again repeats the request.
    void SetText(std::string text) { Set({m_title->TransitionId, std::move(text)}); }
    void SetTransitionId(int id) { Set({id, m_title->Text}); }

    // Whether the server has not confirmed the newest value.
    bool HasFailed() const { return m_hasFailed; }
    void RetryFailed() { Set(m_title.Value()); }

    // Sends the title that an earlier editor has left unconfirmed, unless the episode has got another one since. One that is refused now is
    // not kept any longer.
    Task<> ResendAsync();

private:
    void Set(Value);
    Task<ErrorCode> UpdateEpisodeTitle(Value);
    void RemoveRecord();

    Ref<Services::WorkshopService> m_workshopService;
    Ref<LocalStorage::LocalStorageMgr> m_localStorageMgr; // Empty when drafts are switched off.
    std::string m_filename;
    int64_t m_episodeId;
    int m_partNumber;
    ReactiveProperty<Value> m_title;
    std::vector<Value> m_history; // The last title that the server has confirmed, and all that were set after it.
    bool m_hasFailed = false;
};

}
