#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"

namespace Plumvine::Screens
{

// What a list of novels and its rows may ask of whoever feeds the list.
class IBaseViewPresenter
{
public:
    virtual ~IBaseViewPresenter() = default;

    // The first page, in place of all that is loaded. A failure is recorded in the state and ends the task normally.
    virtual Task<> Fetch() = 0;

    // Calls back once the page has come, has failed, or was not asked for.
    virtual void FetchMore(Callback<> onCompleted) = 0;

    // What is loaded once more, up to so many rows; all of it for a count below 1.
    virtual void Refetch(int count) = 0;

    virtual void Read(int64_t novelId, int64_t episodeId, bool continueRead) = 0;
};

}
