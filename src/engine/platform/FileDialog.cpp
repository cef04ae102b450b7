/*
 * Shows the desktop portal's file chooser over D-Bus and waits for the user without holding up the
 * frames. ShowAsync finds the parent window, lets a worker run Dialog::Open, and then calls Poll
 * once a frame. Signals queue in the dialog's own GLib context until Poll dispatches them;
 * OnSignal then stores the first answer, with the path that FileOf reads from it. Destroying the
 * Dialog closes the connection and, with it, the dialog on screen.
 */
#include "engine/platform/FileDialog.h"

#include "engine/base/Log.h"
#include "engine/platform/GLibOwned.h"
#include "engine/tasks/Frame.h"
#include "engine/tasks/Worker.h"

#include <SDL_keyboard.h>
#include <SDL_mouse.h>
#include <SDL_syswm.h>

namespace Trellis::FileDialog
{

namespace
{

constexpr auto portalName = "org.freedesktop.portal.Desktop";

// How the portal names the window that the user works in. Nothing when there is none on a desktop.
std::optional<std::string> ParentWindow()
{
    auto* const window = SDL_GetKeyboardFocus() ? SDL_GetKeyboardFocus() : SDL_GetMouseFocus();
    SDL_SysWMinfo system{};
    SDL_VERSION(&system.version);
    if (!window || !SDL_GetWindowWMInfo(window, &system))
        return std::nullopt;
    // Window 0x2a00007 gives "x11:2a00007". On other systems, such as Wayland, the empty string
    // asks for a dialog without a parent.
    return system.subsystem == SDL_SYSWM_X11 ? fmt::format("x11:{:x}", system.info.x11.window) : std::string();
}

// Patterns heed the case, and cameras write "IMG_1.JPG": "*.[jJ][pP][gG]".
std::string PatternOf(std::string_view extension)
{
    std::string pattern = "*.";
    for (auto const letter : extension)
        pattern += fmt::format("[{}{}]", letter, g_ascii_toupper(letter));
    return pattern;
}

GVariant* OptionsOf(Request const& request)
{
    GVariantBuilder patterns;
    g_variant_builder_init(&patterns, G_VARIANT_TYPE("a(us)"));
    for (auto const& extension : request.Type.Extensions)
        g_variant_builder_add(&patterns, "(us)", 0u, PatternOf(extension).c_str());
    // This also ends the builder. The new variants are floating, and each container takes over
    // what is put into it, up to the method call in Open, so none is released here.
    auto* const filter = g_variant_new("(sa(us))", request.Type.Name.c_str(), &patterns);

    GVariantDict options;
    g_variant_dict_init(&options, nullptr);
    g_variant_dict_insert_value(&options, "filters", g_variant_new_array(nullptr, &filter, 1));
    if (request.NameToSave)
        g_variant_dict_insert(&options, "current_name", "s", request.NameToSave->c_str());
    return g_variant_dict_end(&options);
}

std::optional<Path> FileOf(GVariant* response)
{
    // Checked first, since GLib treats reading a child by the wrong type as a programming error.
    if (!g_variant_is_of_type(response, G_VARIANT_TYPE("(ua{sv})")))
        return std::nullopt;
    guint32 code = 0;
    g_variant_get_child(response, 0, "u", &code);
    GLibOwned<GVariant> const results(g_variant_get_child_value(response, 1));
    GLibOwned<GVariant> const addresses(g_variant_lookup_value(results.get(), "uris", G_VARIANT_TYPE_STRING_ARRAY));
    if (code != 0 || !addresses || g_variant_n_children(addresses.get()) == 0)
        return std::nullopt;
    char const* address = nullptr;
    g_variant_get_child(addresses.get(), 0, "&s", &address);
    GLibOwned<char> const file(g_filename_from_uri(address, nullptr, nullptr));
    return file ? std::optional<Path>(file.get()) : std::nullopt;
}

// One dialog, on a connection of its own: every response on it is ours, and the portal closes the dialog when the connection ends.
class Dialog
{
public:
    Dialog() = default;
    // The subscriptions hold this object's address, so it must stay where it is.
    Dialog(Dialog const&) = delete;
    Dialog& operator=(Dialog const&) = delete;

    // Unsubscribes before closing, because OnSignal is handed this object. The last dispatch runs
    // what is still queued while the members exist.
    ~Dialog()
    {
        if (!m_bus)
            return;
        for (auto const subscription : m_subscriptions)
            g_dbus_connection_signal_unsubscribe(m_bus.get(), subscription);
        g_dbus_connection_close_sync(m_bus.get(), nullptr, nullptr);
        m_context.Dispatch();
    }

    // For a worker: the portal may have to be started first.
    bool Open(Request const& request, std::string const& parentWindow)
    {
        GError* error = nullptr;
        // GDBus delivers signals to the context that was the thread's default when they were
        // subscribed to, so Connect must run within ours. If it fails, error is set and the call
        // below is skipped.
        m_context.Within([&] { Connect(&error); });
        if (m_bus)
        {
            auto* const arguments = g_variant_new("(ss@a{sv})", parentWindow.c_str(), request.Title.c_str(), OptionsOf(request));
            // Returns once the portal has taken the request; the user's choice comes later as a
            // Response signal. The handle goes unused, since Listen matches any object path.
            GLibOwned<GVariant> const handle(g_dbus_connection_call_sync(m_bus.get(), portalName, "/org/freedesktop/portal/desktop",
                "org.freedesktop.portal.FileChooser", request.NameToSave ? "SaveFile" : "OpenFile", arguments, nullptr,
                G_DBUS_CALL_FLAGS_NONE, -1, m_cancellable.get(), &error));
        }
        GLibOwned<GError> const failure(error);
        if (failure)
            Log::Info("The desktop shows no file dialog: {}", failure->message);
        return !failure;
    }

    void StopOpening() const { g_cancellable_cancel(m_cancellable.get()); }

    // Needs an Open that succeeded. Dispatching first lets an answer that came before the
    // connection closed still count; a closed connection without one gives an Answer with WasShown
    // false. Nothing means that the user is still choosing.
    std::optional<Answer> Poll()
    {
        m_context.Dispatch();
        return m_answer || !g_dbus_connection_is_closed(m_bus.get()) ? m_answer : Answer();
    }

private:
    void Connect(GError** error)
    {
        constexpr auto flags = static_cast<GDBusConnectionFlags>(
            G_DBUS_CONNECTION_FLAGS_AUTHENTICATION_CLIENT | G_DBUS_CONNECTION_FLAGS_MESSAGE_BUS_CONNECTION);
        if (GLibOwned<char> const address{g_dbus_address_get_for_bus_sync(G_BUS_TYPE_SESSION, m_cancellable.get(), error)})
            m_bus.reset(g_dbus_connection_new_for_address_sync(address.get(), flags, nullptr, m_cancellable.get(), error));
        if (!m_bus)
            return;
        // Both subscriptions are in place before Open sends its call, so even a quick response is
        // not missed.
        Listen(portalName, "org.freedesktop.portal.Request", "Response", nullptr);
        Listen("org.freedesktop.DBus", "org.freedesktop.DBus", "NameOwnerChanged", portalName);
    }

    void Listen(char const* sender, char const* interface, char const* signal, char const* firstArgument)
    {
        m_subscriptions.push_back(g_dbus_connection_signal_subscribe(
            m_bus.get(), sender, interface, signal, nullptr, firstArgument, G_DBUS_SIGNAL_FLAGS_NONE, OnSignal, this, nullptr));
    }

    static void OnSignal(GDBusConnection*, char const*, char const*, char const*, char const* name, GVariant* arguments, void* self)
    {
        auto& answer = static_cast<Dialog*>(self)->m_answer;
        if (answer)
            return;
        if (std::string_view(name) == "Response")
        {
            answer = Answer{.WasShown = true, .File = FileOf(arguments)};
            return;
        }
        // A portal that has ended will never respond.
        char const* newOwner = "";
        // The arguments are the name, its old owner and its new one. The new owner is empty when
        // the portal has gone; a portal just starting has one and changes nothing.
        g_variant_get_child(arguments, 2, "&s", &newOwner);
        if (!*newOwner)
            answer = Answer();
    }

    // Declared first so that it is destroyed last, after the connection whose callbacks it holds.
    GLibContext m_context;
    GLibOwned<GCancellable> m_cancellable{g_cancellable_new()};
    GLibOwned<GDBusConnection> m_bus;
    std::vector<guint> m_subscriptions;
    std::optional<Answer> m_answer;
};

}

Task<Answer> ShowAsync(Request request, CancellationToken token)
{
    auto const parentWindow = ParentWindow();
    if (!parentWindow)
        co_return Answer();

    // Shared with the worker's function and the cancel callback, so that it outlives an Open still
    // running when the wait is cancelled.
    auto const dialog = std::make_shared<Dialog>();
    auto const stopping = token.Register([dialog] { dialog->StopOpening(); });
    if (!co_await RunOnWorker([=] { return dialog->Open(request, *parentWindow); }, token))
        co_return Answer();

    while (true)
    {
        co_await Frame::Start(token);
        if (auto answer = dialog->Poll())
            co_return std::move(*answer);
    }
}

}
