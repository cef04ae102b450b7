/*
 * Keeps one input context with the input method and turns its D-Bus signals into a queue of
 * events. The watch on the service name starts the chain: OnMethodStarted keeps the bus and the
 * owner, RequestContext asks for a context, and OnContextCreated stores its path, which marks the
 * connection as usable. Signals reach OnSignal when m_callbacks is dispatched, and TakeEvents
 * hands the queue over. When the name vanishes or a blocking call fails, DropContext undoes it
 * all; after a failure a new context is requested at once.
 */
#include "engine/host/IBusClient.h"

#include "engine/base/Log.h"

#include <utility>

namespace Trellis
{

namespace
{

constexpr auto serviceName = "org.freedesktop.portal.IBus";
constexpr auto contextInterface = "org.freedesktop.IBus.InputContext";
constexpr guint32 showsPreedit = 1 << 0;
constexpr guint32 reportsFocus = 1 << 3;
constexpr guint32 releaseFlag = 1 << 30;
constexpr guint32 firstXKeyCode = 8;
constexpr int patienceMilliseconds = 1000;

GLibOwned<GVariant> Member(GVariant* tuple, size_t index, GVariantType const* type)
{
    // A null tuple is allowed, so lookups can be nested and a reply that failed simply yields
    // nothing.
    if (!tuple || !g_variant_is_container(tuple) || index >= g_variant_n_children(tuple))
        return nullptr;
    GLibOwned<GVariant> member(g_variant_get_child_value(tuple, index));
    return g_variant_is_of_type(member.get(), type) ? std::move(member) : nullptr;
}

bool FlagIn(GVariant* tuple, size_t index)
{
    auto const flag = Member(tuple, index, G_VARIANT_TYPE_BOOLEAN);
    return flag && g_variant_get_boolean(flag.get());
}

// The first argument wraps a record of a type name, attachments, the text and its attributes.
std::string TextIn(GVariant* arguments)
{
    auto const wrapper = Member(arguments, 0, G_VARIANT_TYPE_VARIANT);
    auto const text = Member(Member(wrapper.get(), 0, G_VARIANT_TYPE_TUPLE).get(), 2, G_VARIANT_TYPE_STRING);
    return text ? g_variant_get_string(text.get(), nullptr) : "";
}

}

IBusClient::IBusClient()
{
    auto const started = [](GDBusConnection* bus, char const*, char const* owner, gpointer self)
    { static_cast<IBusClient*>(self)->OnMethodStarted(bus, owner); };
    auto const ended = [](GDBusConnection*, char const*, gpointer self) { static_cast<IBusClient*>(self)->DropContext(); };
    // GLib delivers callbacks to the context that was the thread's default when the watch was
    // made.
    m_callbacks.Within(
        [&] { m_watch = g_bus_watch_name(G_BUS_TYPE_SESSION, serviceName, G_BUS_NAME_WATCHER_FLAGS_NONE, started, ended, this, nullptr); });
}

IBusClient::~IBusClient()
{
    // The order matters: end the watch, cancel the pending request, then dispatch what is still
    // queued while this object exists.
    g_bus_unwatch_name(m_watch);
    DropContext();
    m_callbacks.Dispatch();
}

void IBusClient::OnMethodStarted(GDBusConnection* bus, char const* owner)
{
    // GLib can end the process when a bus connection closes. The app should outlive its session
    // bus.
    g_dbus_connection_set_exit_on_close(bus, false);
    m_bus.reset(g_object_ref(bus));
    m_owner = owner;
    RequestContext();
}

// Nothing waits for this call, so an input method that hangs may answer whenever it has recovered.
void IBusClient::RequestContext()
{
    auto const answered = [](GObject* bus, GAsyncResult* result, gpointer self)
    {
        // A cancelled call has no reply, and its client may be gone.
        if (GLibOwned<GVariant> const reply{g_dbus_connection_call_finish(G_DBUS_CONNECTION(bus), result, nullptr)})
            static_cast<IBusClient*>(self)->OnContextCreated(reply.get());
    };
    // Each request gets a new cancellable, because a cancelled one would stop the next call too.
    m_request.reset(g_cancellable_new());
    m_callbacks.Within(
        [&]
        {
            g_dbus_connection_call(m_bus.get(), m_owner.c_str(), "/org/freedesktop/IBus", "org.freedesktop.IBus.Portal",
                "CreateInputContext", g_variant_new("(s)", "Plumvine"), G_VARIANT_TYPE("(o)"), G_DBUS_CALL_FLAGS_NO_AUTO_START, G_MAXINT,
                m_request.get(), answered, this);
        });
}

void IBusClient::OnContextCreated(GVariant* reply)
{
    auto const heard = [](GDBusConnection*, char const*, char const*, char const*, char const* name, GVariant* arguments, gpointer self)
    { static_cast<IBusClient*>(self)->OnSignal(name, arguments); };
    m_contextPath = g_variant_get_string(Member(reply, 0, G_VARIANT_TYPE_OBJECT_PATH).get(), nullptr);
    m_subscription = g_dbus_connection_signal_subscribe(m_bus.get(), m_owner.c_str(), contextInterface, nullptr, m_contextPath.c_str(),
        nullptr, G_DBUS_SIGNAL_FLAGS_NONE, heard, this, nullptr);
    // Sent after the path is stored, since Tell addresses the context by it.
    Tell("SetCapabilities", g_variant_new("(u)", showsPreedit | reportsFocus));
}

void IBusClient::OnSignal(std::string_view name, GVariant* arguments)
{
    using enum Event::Kind;
    // Without focus, late signals belong to a composition that has been given up. Unfocus relies
    // on this to discard them.
    if (!m_isFocused)
        return;
    if (name == "CommitText")
        m_events.push_back({Commit, TextIn(arguments)});
    else if (name == "UpdatePreeditText")
        m_events.push_back({Preedit, FlagIn(arguments, 2) ? TextIn(arguments) : ""});
    else if (name == "HidePreeditText")
        m_events.push_back({Preedit});
    else if (name == "ForwardKeyEvent")
        m_events.push_back({KeyGivenBack});
}

void IBusClient::DropContext()
{
    // Cancelled even without a context, because a request may still be on its way. GLib accepts
    // null here, before the first request.
    g_cancellable_cancel(m_request.get());
    if (m_contextPath.empty())
        return;
    g_dbus_connection_signal_unsubscribe(m_bus.get(), m_subscription);
    // Destroy needs the path, so it goes out before the path is cleared.
    Tell("Destroy", nullptr, "org.freedesktop.IBus.Service");
    m_contextPath.clear();
    m_isFocused = false;
    m_events.push_back({Event::Kind::Disconnected});
}

void IBusClient::Focus(int left, int top, int width, int height)
{
    if (m_contextPath.empty())
        return;
    // FocusIn is sent only on the change, while the caret position is sent each time.
    if (!std::exchange(m_isFocused, true))
        Tell("FocusIn");
    Tell("SetCursorLocation", g_variant_new("(iiii)", left, top, width, height));
}

// Either call may commit the composition, and whether one does differs between input methods.
void IBusClient::Unfocus()
{
    // The flag falls first, so that signals caused by these calls are ignored. If Reset fails, the
    // context is already gone and FocusOut is skipped.
    if (std::exchange(m_isFocused, false) && Ask("Reset") && Ask("FocusOut"))
        AwaitSignals();
    m_events.clear();
}

bool IBusClient::ProcessKey(XKey key)
{
    if (!m_isFocused)
        return false;
    auto const modifiers = key.Modifiers | (key.IsRelease ? releaseFlag : 0);
    // X key codes start at 8, so code 38 is sent as 30. The subtraction is unsigned and would wrap
    // for a smaller code; Keyboard does not pass on code 0.
    auto const reply = Ask("ProcessKeyEvent", g_variant_new("(uuu)", key.Symbol, key.Code - firstXKeyCode, modifiers));
    if (reply)
        AwaitSignals();
    // The flag comes from the key's own reply, even if the wait for signals has dropped the
    // context. No reply counts as not taken.
    return FlagIn(reply.get(), 0);
}

std::vector<IBusClient::Event> IBusClient::TakeEvents()
{
    m_callbacks.Dispatch();
    return std::exchange(m_events, {});
}

void IBusClient::Tell(char const* method, GVariant* arguments, char const* interface)
{
    // No callback is given, so the outcome is ignored and the app does not wait.
    g_dbus_connection_call(m_bus.get(), m_owner.c_str(), m_contextPath.c_str(), interface ? interface : contextInterface, method, arguments,
        nullptr, G_DBUS_CALL_FLAGS_NO_AUTO_START, patienceMilliseconds, nullptr, nullptr, nullptr);
}

// One failure ends the connection, or every further key would wait as long.
GLibOwned<GVariant> IBusClient::Ask(char const* method, GVariant* arguments, char const* interface)
{
    GError* failure = nullptr;
    GLibOwned<GVariant> reply(
        g_dbus_connection_call_sync(m_bus.get(), m_owner.c_str(), m_contextPath.c_str(), interface ? interface : contextInterface, method,
            arguments, nullptr, G_DBUS_CALL_FLAGS_NO_AUTO_START, patienceMilliseconds, nullptr, &failure));
    if (GLibOwned<GError> const error{failure})
    {
        Log::Warning("The input method does not answer: {}", error->message);
        // Dropping comes before requesting, since it cancels whatever m_request holds and would
        // otherwise stop the new request.
        DropContext();
        RequestContext();
    }
    return reply;
}

// fcitx5 sends the signals of a call after its reply, but before the reply to the next one.
void IBusClient::AwaitSignals()
{
    // The ping's answer itself is of no interest. Once it is there, the signals of the previous
    // call have arrived and can be dispatched.
    Ask("Ping", nullptr, "org.freedesktop.DBus.Peer");
    m_callbacks.Dispatch();
}

}
