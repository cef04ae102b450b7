#include "engine/host/Keyboard.h"

#include "engine/base/Guards.h"
#include "engine/host/IBusClient.h"
#include "engine/input/Delivery.h"
#include "engine/input/Input.h"
#include "engine/tasks/Frame.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <X11/Xutil.h>

#include <cstdlib>

namespace Trellis
{

namespace
{

std::optional<Key> KeyFor(SDL_Keycode code)
{
    switch (code)
    {
    case SDLK_ESCAPE: return Key::Escape;
    case SDLK_RETURN:
    case SDLK_KP_ENTER: return Key::Enter;
    case SDLK_TAB: return Key::Tab;
    case SDLK_BACKSPACE: return Key::Backspace;
    case SDLK_DELETE: return Key::Delete;
    case SDLK_LEFT: return Key::Left;
    case SDLK_RIGHT: return Key::Right;
    case SDLK_UP: return Key::Up;
    case SDLK_DOWN: return Key::Down;
    case SDLK_HOME: return Key::Home;
    case SDLK_END: return Key::End;
    case SDLK_a: return Key::A;
    case SDLK_c: return Key::C;
    case SDLK_v: return Key::V;
    case SDLK_x: return Key::X;
    default: return std::nullopt;
    }
}

SDL_Rect ToSdl(Rect rect)
{
    return {static_cast<int>(rect.X), static_cast<int>(rect.Y), static_cast<int>(rect.Width), static_cast<int>(rect.Height)};
}

// The former value comes back, since a browser that the app starts inherits the variables.
auto OverrideVariable(char const* name, char const* value)
{
    auto const* const former = std::getenv(name);
    auto restore = [name, former = former ? std::optional<std::string>(former) : std::nullopt]
    { former ? setenv(name, former->c_str(), 1) : unsetenv(name); };
    setenv(name, value, 1);
    return Finally(std::move(restore));
}

}

void Keyboard::WithoutSdlInputMethod(std::function<void()> const& start)
{
    auto const noFcitx = OverrideVariable("SDL_IM_MODULE", "none");
    auto const noIBus = OverrideVariable("IBUS_ADDRESS", "/nonexistent");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    start();
}

Keyboard::Keyboard(SDL_Window* window)
    : m_window(window)
{
    if (SDL_GetCurrentVideoDriver() != std::string_view("x11"))
    {
        SDL_StopTextInput();
        return;
    }
    // Text input stays on for good: SDL decides on a key's text long before the field that gets it is known.
    SDL_StartTextInput();
    SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
    m_inputMethod = std::make_unique<IBusClient>();

    // A candidate that is picked with the mouse comes without a key.
    Frame::On(FramePhase::Update).Connect(this, [this] { DeliverEventsOfInputMethod(); });
}

Keyboard::~Keyboard() = default;

void Keyboard::Handle(SDL_Event const& event)
{
    switch (event.type)
    {
    case SDL_SYSWMEVENT: return Handle(*event.syswm.msg);
    case SDL_KEYDOWN: return Handle(event.key);
    case SDL_TEXTINPUT:
        if (m_isShortcut)
            return;
        return UnlessKeyIsTaken([text = std::string(event.text.text)] { Input::DeliverText(text); });
    case SDL_TEXTEDITING: return Input::Compose(event.edit.text);
    case SDL_TEXTEDITING_EXT: Input::Compose(event.editExt.text); return SDL_free(event.editExt.text);
    case SDL_WINDOWEVENT:
        if (m_inputMethod && event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
            InTurn([this] { FinishComposition(); });
        else if (m_inputMethod && event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED)
            InTurn([this] { FocusInputMethod(); });
        return;
    default: return;
    }
}

void Keyboard::Handle(SDL_KeyboardEvent const& event)
{
    auto const modifiers = event.keysym.mod;
    if (event.keysym.sym == SDLK_AC_BACK && !event.repeat)
        return Input::PressBack();
    if (auto const code = KeyFor(event.keysym.sym))
    {
        KeyEvent const key{*code, (modifiers & KMOD_SHIFT) != 0, (modifiers & (KMOD_CTRL | KMOD_GUI)) != 0, event.repeat != 0};
        UnlessKeyIsTaken([key] { Input::DeliverKey(key); });
    }
}

// It comes just before the key and the text that SDL makes of it.
void Keyboard::Handle(SDL_SysWMmsg const& message)
{
    auto event = message.msg.x11.event;
    if (!m_inputMethod || (event.type != KeyPress && event.type != KeyRelease))
        return;
    // AltGr is none of these. SDL's own modifiers don't tell it from the right Alt.
    m_isShortcut = event.type == KeyPress && (event.xkey.state & (ControlMask | Mod1Mask | Mod4Mask));
    KeySym symbol = NoSymbol;
    XLookupString(&event.xkey, nullptr, 0, &symbol, nullptr);
    XKey const key{static_cast<uint32_t>(symbol), event.xkey.keycode, event.xkey.state, event.type == KeyRelease};
    InTurn([this, key] { m_isKeyTaken = OfferToInputMethod(key) && !key.IsRelease; });
}

void Keyboard::InTurn(std::function<void()> step)
{
    Input::Enqueue(
        [self = Ref<Keyboard>(this), step = std::move(step)]
        {
            if (self)
                step();
        });
}

void Keyboard::UnlessKeyIsTaken(std::function<void()> deliver)
{
    InTurn(
        [this, deliver = std::move(deliver)]
        {
            if (!m_isKeyTaken)
                deliver();
        });
}

bool Keyboard::OfferToInputMethod(XKey key)
{
    if (!m_caret)
        return false;
    if (key.Code == 0)
    {
        FinishComposition();
        return false;
    }
    // SDL reports the window's focus later than its first keys, and the input method may have started only now.
    if (!key.IsRelease)
        FocusInputMethod();
    auto const isTaken = m_inputMethod->ProcessKey(key);
    auto const wasGivenBack = DeliverEventsOfInputMethod();
    return isTaken && !wasGivenBack;
}

// True when a key was given back, as ibus-hangul does with all but letters.
bool Keyboard::DeliverEventsOfInputMethod()
{
    using enum IBusClient::Event::Kind;
    auto wasKeyGivenBack = false;
    auto const timesLeft = m_timesLeft;
    for (auto const& event : m_inputMethod->TakeEvents())
    {
        wasKeyGivenBack = wasKeyGivenBack || event.Type == KeyGivenBack;

        // Hearing of a text may end the editing, and the next field must not get the rest.
        if (timesLeft != m_timesLeft)
            continue;
        if (event.Type == Commit)
        {
            m_composition.clear();
            Input::DeliverText(event.Text);
        }
        else if (event.Type == Preedit && std::exchange(m_composition, event.Text) != event.Text)
        {
            Input::DeliverComposition(event.Text);
        }
        else if (event.Type == Disconnected)
        {
            FinishComposition();
        }
    }
    return wasKeyGivenBack;
}

void Keyboard::BeginTextInput(Rect caret, TextInputKind kind)
{
    if (!m_inputMethod)
    {
        auto const area = ToSdl(caret);
        if (!SDL_IsTextInputActive())
            SDL_StartTextInput();
        SDL_SetTextInputRect(&area);
        return;
    }
    if (kind == TextInputKind::Direct)
        return EndTextInput();
    m_caret = caret;
    if (SDL_GetKeyboardFocus() == m_window)
        FocusInputMethod();
}

void Keyboard::EndTextInput()
{
    if (!m_inputMethod)
        return SDL_StopTextInput();
    m_caret.reset();
    LeaveInputMethod();
}

void Keyboard::FocusInputMethod()
{
    if (!m_caret)
        return;
    SDL_Point window{};
    SDL_GetWindowPosition(m_window, &window.x, &window.y);
    auto const caret = ToSdl(*m_caret);
    m_inputMethod->Focus(window.x + caret.x, window.y + caret.y, caret.w, caret.h);
}

void Keyboard::LeaveInputMethod()
{
    ++m_timesLeft;
    m_composition.clear();
    m_inputMethod->Unfocus();
}

// Input methods disagree on what becomes of an unfinished syllable, so the app keeps the one that it shows.
void Keyboard::FinishComposition()
{
    auto const shown = m_composition;
    LeaveInputMethod();
    if (!shown.empty())
        Input::DeliverText(shown);
}

}
