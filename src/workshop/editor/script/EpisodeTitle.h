#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "engine/tasks/Task.h"
#include "models/workshop/WorkshopEpisodeModel.h"

namespace Corvelle::UI
{
class UIService;
}

namespace Plumvine::Services
{
class WorkshopService;
}

namespace Plumvine::Workshop
{

// The title card and the title of the edited episode. They are no part of the draft: each change goes to the server at once.
class EpisodeTitle final : public Object
{
public:
    struct Value
    {
        int TransitionId = 0;
        std::string Text;

        bool operator==(Value const&) const = default;
    };

    EpisodeTitle(Ref<UIService>, Ref<Services::WorkshopService>, WorkshopEpisodeModel const&);

    ReadOnlyProperty<Value> const& Title() const { return m_title; }

    // The episode's number, followed by its title when it has one.
    std::string Heading() const;

    // The new value stays when the request fails, and setting it again repeats the request.
    void SetText(std::string text) { Set({m_title->TransitionId, std::move(text)}); }
    void SetTransitionId(int id) { Set({id, m_title->Text}); }

private:
    void Set(Value);
    Task<> UpdateEpisodeTitle(Value);

    Ref<UIService> m_uiService;
    Ref<Services::WorkshopService> m_workshopService;
    int64_t m_episodeId;
    int m_partNumber;
    ReactiveProperty<Value> m_title;
    bool m_hasFailed = false;
};

}
