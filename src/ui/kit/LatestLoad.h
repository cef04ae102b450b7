#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/tasks/Task.h"

#include <functional>

namespace Trellis
{
class Texture;
}

namespace Corvelle::UI
{

// For a cell that is bound to another item while its picture still loads: of all loads, only the newest is applied, and only while the
// owner lives. It is held as a member: LatestLoad m_cover{this};
class LatestLoad
{
public:
    using PictureLoad = std::function<Task<std::shared_ptr<Texture>>(CancellationToken)>;

    explicit LatestLoad(Object* owner)
        : m_owner(owner)
    {
    }

    LatestLoad(LatestLoad const&) = delete;
    LatestLoad& operator=(LatestLoad const&) = delete;
    ~LatestLoad() { Cancel(); }

    // Cancels the former load, then calls load(token), which returns a task, and apply(its value). A failure is logged.
    template<class Load, class Apply>
    void Start(Load load, Apply apply)
    {
        Run(StartAsync(std::move(load), std::move(apply)));
    }

    // The same, for a caller that waits until the value is applied or dropped.
    template<class Load, class Apply>
    Task<> StartAsync(Load load, Apply apply)
    {
        return ApplyAsync(std::move(load), std::move(apply), m_owner, Restart());
    }

    // Empties the image at once, so that it never shows the picture of the former item.
    void LoadPicture(Ref<RawImage> const&, PictureLoad);
    void SetPicture(Ref<RawImage> const&, std::shared_ptr<Texture>);

    void Cancel() const { m_source.Cancel(); }

private:
    template<class Load, class Apply>
    static Task<> ApplyAsync(Load load, Apply apply, Ref<Object> owner, CancellationToken token)
    {
        token.ThrowIfCancelled();
        auto value = co_await load(token);
        if (owner && !token.IsCancelled())
            apply(std::move(value));
    }

    CancellationToken Restart() { return m_source.Restart(m_owner ? m_owner->DestroyToken() : CancellationToken::Cancelled()); }

    Ref<Object> m_owner;
    CancellationTokenSource m_source;
};

}
