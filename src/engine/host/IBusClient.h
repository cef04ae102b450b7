#pragma once

#include "engine/platform/GLibOwned.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Trellis
{

// A key as the X server reports it.
struct XKey
{
    uint32_t Symbol = 0;
    uint32_t Code = 0; // 0 for what a dead key or a compose sequence has made.
    uint32_t Modifiers = 0;
    bool IsRelease = false;
};

// Talks to the desktop's input method over the session bus; ibus and fcitx5 both answer to IBus's interface. It connects whenever one is
// running, so that may start late or again. Without a connection every call does nothing.
class IBusClient
{
public:
    struct Event
    {
        enum class Kind
        {
            Commit,
            Preedit, // An empty text ends it.
            KeyGivenBack,
            Disconnected, // What was being composed will never be committed.
        };

        Kind Type = Kind::Commit;
        std::string Text;
    };

    IBusClient();
    IBusClient(IBusClient const&) = delete;
    IBusClient& operator=(IBusClient const&) = delete;
    ~IBusClient();

    // The caret is in pixels of the desktop.
    void Focus(int left, int top, int width, int height);
    // Drops the composition, and the events that were not taken yet.
    void Unfocus();

    // Waits for the answer. True when the input method has taken the key; what it made of it is among the events by then.
    bool ProcessKey(XKey);

    // Events are collected instead of called back, since whoever hears one may call the client.
    std::vector<Event> TakeEvents();

private:
    void OnMethodStarted(GDBusConnection*, char const* owner);
    void RequestContext();
    void OnContextCreated(GVariant* reply);
    void OnSignal(std::string_view name, GVariant* arguments);
    void DropContext();

    void Tell(char const* method, GVariant* arguments = nullptr, char const* interface = nullptr);
    GLibOwned<GVariant> Ask(char const* method, GVariant* arguments = nullptr, char const* interface = nullptr);
    void AwaitSignals();

    GLibContext m_callbacks;
    GLibOwned<GDBusConnection> m_bus;
    GLibOwned<GCancellable> m_request;
    guint m_watch = 0;
    guint m_subscription = 0;
    std::string m_owner;
    std::string m_contextPath; // Empty while there is no connection.
    bool m_isFocused = false;
    std::vector<Event> m_events;
};

}
