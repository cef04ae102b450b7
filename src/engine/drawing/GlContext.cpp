#include "engine/drawing/GlContext.h"

#include <SDL.h>
#include <dlfcn.h>
#include <fmt/format.h>

#include <stdexcept>

namespace Trellis
{

namespace
{

[[noreturn]] void Fail(std::string_view what)
{
    throw std::runtime_error(fmt::format("{}: {}", what, SDL_GetError()));
}

// The graphics driver keeps some memory for ever. Were it unloaded with the context, a leak check would report that memory as ours.
void KeepDriverLoaded()
{
    for (auto const* const library : {"swrast_dri.so", "libgallium_dri.so", "libEGL_mesa.so.0", "libGLX_mesa.so.0"})
        dlopen(library, RTLD_LAZY | RTLD_NOLOAD | RTLD_NODELETE);
}

// Without a display SDL falls back on drivers whose windows nobody sees.
bool IsUnseenByAccident()
{
    std::string_view const driver = SDL_GetCurrentVideoDriver();
    return (driver == "offscreen" || driver == "dummy") && !SDL_GetHint(SDL_HINT_VIDEODRIVER);
}

}

std::unique_ptr<GlContext> GlContext::ForWindow(std::string const& title)
{
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        Fail("There is no display to open a window on");
    std::unique_ptr<GlContext> context(new GlContext);
    if (IsUnseenByAccident())
        throw std::runtime_error("There is no display to open a window on");
    context->Open(title);
    return context;
}

std::unique_ptr<GlContext> GlContext::OffScreen()
{
    // Nobody reads events here, so a signal must not be turned into one.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    auto const status = SDL_InitSubSystem(SDL_INIT_VIDEO);
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    SDL_ResetHint(SDL_HINT_NO_SIGNAL_HANDLERS);
    if (status != 0)
        Fail("Off-screen drawing is not available");
    std::unique_ptr<GlContext> context(new GlContext);
    context->Open({});
    return context;
}

GlContext::~GlContext()
{
    if (m_context)
        SDL_GL_DeleteContext(m_context);
    if (m_window)
        SDL_DestroyWindow(m_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void GlContext::Open(std::string const& title)
{
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (auto const bits : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
        SDL_GL_SetAttribute(bits, 8);

    // All drawing goes to surfaces of our own, which the window only shows.
    for (auto const bits : {SDL_GL_DEPTH_SIZE, SDL_GL_STENCIL_SIZE})
        SDL_GL_SetAttribute(bits, 0);

    constexpr auto flags = SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    m_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, 16, 16, flags);
    if (!m_window)
        Fail("The window could not be opened");
    m_context = SDL_GL_CreateContext(m_window);
    if (!m_context)
        Fail("OpenGL ES 3 is not available");
    KeepDriverLoaded();
}

}

// With a display but no session bus, SDL's attempt to reach that bus leaves memory behind in a library that only SDL uses.
extern "C" char const* __lsan_default_suppressions() // NOLINT(bugprone-reserved-identifier): the leak check asks for this name.
{
    return "leak:libdbus-1.so";
}
