#pragma once

#include <memory>
#include <string>

struct SDL_Window;

namespace Trellis
{

// A window with a current OpenGL ES 3 context. Making one throws std::runtime_error where the machine cannot.
class GlContext
{
public:
    // The window stays hidden until its owner has sized it.
    static std::unique_ptr<GlContext> ForWindow(std::string const& title);
    // Works without a display.
    static std::unique_ptr<GlContext> OffScreen();

    GlContext(GlContext const&) = delete;
    GlContext& operator=(GlContext const&) = delete;
    ~GlContext();

    SDL_Window* Window() const { return m_window; }

private:
    GlContext() = default;

    void Open(std::string const& title);

    SDL_Window* m_window = nullptr;
    void* m_context = nullptr;
};

}
