#pragma once

#include "engine/input/KeyEvent.h"
#include "engine/objects/Object.h"
#include "engine/platform/PlatformHost.h"

#include <functional>
#include <memory>
#include <optional>

struct SDL_KeyboardEvent;
struct SDL_SysWMmsg;
struct SDL_Window;
union SDL_Event;

namespace Trellis
{

class IBusClient;
struct XKey;

// Turns a window's keys into input. Under X11 each key goes to the input method first, and SDL's key and text count only when that has
// left it alone. Elsewhere SDL's text input serves by itself.
class Keyboard final : public Object
{
public:
    // SDL's own client of the input method loses and reorders keys. It stays off when SDL's video starts inside `start`.
    static void WithoutSdlInputMethod(std::function<void()> const& start);

    explicit Keyboard(SDL_Window*);
    ~Keyboard() override;

    // Takes any event of the window, and ignores those that are not about typing.
    void Handle(SDL_Event const&);

    // The caret counts from the window's upper left corner, in points of the desktop.
    void BeginTextInput(Rect caret, TextInputKind);
    void EndTextInput();

private:
    void Handle(SDL_KeyboardEvent const&);
    void Handle(SDL_SysWMmsg const&);
    void InTurn(std::function<void()>);
    void UnlessKeyIsTaken(std::function<void()>);

    bool OfferToInputMethod(XKey);
    bool DeliverEventsOfInputMethod();
    void FocusInputMethod();
    void LeaveInputMethod();
    void FinishComposition();

    SDL_Window* m_window = nullptr;
    std::unique_ptr<IBusClient> m_inputMethod; // Under X11 alone.
    std::optional<Rect> m_caret; // While a field takes composed text.
    std::string m_composition;
    int m_timesLeft = 0;
    bool m_isKeyTaken = false;
    bool m_isShortcut = false; // The last key, so that SDL's text for it does not count.
};

}
