#pragma once

#include <gio/gio.h>

#include <memory>

namespace Trellis
{

struct GLibRelease
{
    void operator()(GVariant* variant) const { g_variant_unref(variant); }
    void operator()(GError* error) const { g_error_free(error); }
    void operator()(GMainContext* context) const { g_main_context_unref(context); }
    void operator()(char* text) const { g_free(text); }
    void operator()(void* object) const { g_object_unref(object); }
};

// Owns one reference to a GObject, a variant, an error, a main context or a text.
template<class T>
using GLibOwned = std::unique_ptr<T, GLibRelease>;

// A main context of one's own. The app runs no GLib loop, so replies and signals wait here until Dispatch is called.
class GLibContext
{
public:
    // The callbacks of whatever `start` begins come to this context.
    template<class Start>
    void Within(Start const& start) const
    {
        g_main_context_push_thread_default(m_context.get());
        start();
        g_main_context_pop_thread_default(m_context.get());
    }

    // Runs the callbacks that are due, and waits for none.
    void Dispatch() const
    {
        Within(
            [this]
            {
                while (g_main_context_iteration(m_context.get(), false))
                    continue;
            });
    }

private:
    GLibOwned<GMainContext> m_context{g_main_context_new()};
};

}
