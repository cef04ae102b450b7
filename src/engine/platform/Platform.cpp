/*
 * Holds the app's picture of the device and passes changes on. The setters for screen, pause and
 * focus store the new state before they tell the host or the listeners, so whoever is told reads
 * the new values. Size, full screen, pause and focus raise their signals only on a real change.
 * Opening a web address starts a task, whose failure comes back through BrowserFailed.
 */
#include "engine/platform/Platform.h"

#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/platform/Desktop.h"

namespace Trellis
{

namespace
{

Task<> ShowInBrowserAsync(std::string address)
{
    if (!co_await Desktop::StartBrowserAsync(address))
        Platform::Get().BrowserFailed(address);
}

}

Platform& Platform::Get()
{
    return Singleton<Platform>();
}

// The host is not owned and may be null. It has to outlast its use here, or be replaced by null
// before it ends.
void Platform::SetHost(PlatformHost* host)
{
    m_host = host;
}

void Platform::SetScreenSize(PixelSize size)
{
    // A minimised window may report no size at all.
    if (size.Width <= 0 || size.Height <= 0 || size == m_screenSize)
        return;
    m_screenSize = size;
    ScreenChanged();
}

Rect Platform::SafeArea() const
{
    return Rect::FromCorners({}, m_screenSize.ToVec2()).Inset(m_safeAreaInsets);
}

void Platform::SetSafeAreaInsets(Insets insets)
{
    m_safeAreaInsets = insets;
    ScreenChanged();
}

void Platform::SetSystemBars(int statusBarHeight, int navigationBarHeight)
{
    m_statusBarHeight = statusBarHeight;
    m_navigationBarHeight = navigationBarHeight;
    ScreenChanged();
}

void Platform::SetScreenOrientation(Orientation orientation)
{
    m_screenOrientation = orientation;

    // Whoever waits for the screen to be wider than high, or the reverse, must not wait for ever on a square one.
    auto const longSide = std::max(m_screenSize.Width, m_screenSize.Height);
    // The short side is at least one less than the long one: in portrait, 1080 by 1080 becomes
    // 1079 by 1080, and 1920 by 1080 becomes 1080 by 1920.
    auto const shortSide = std::min({m_screenSize.Width, m_screenSize.Height, longSide - 1});
    // Going from LandscapeLeft to LandscapeRight keeps the size, so ScreenChanged is not raised
    // and only the host hears of it.
    SetScreenSize(orientation == Orientation::Portrait ? PixelSize{shortSide, longSide} : PixelSize{longSide, shortSide});
    if (m_host)
        m_host->ApplyOrientation(orientation);
}

void Platform::SetFullScreen(bool isFullScreen)
{
    if (std::exchange(m_isFullScreen, isFullScreen) == isFullScreen)
        return;
    if (m_host)
        m_host->ApplyFullScreen(isFullScreen);
    ScreenChanged();
}

void Platform::SetSleepTimeout(int timeout)
{
    m_sleepTimeout = timeout;
    // Any other value, systemSleepTimeout included, lets the screen sleep again.
    if (m_host)
        m_host->KeepScreenAwake(timeout == neverSleep);
}

void Platform::SetSoftKeyboardHeight(float height)
{
    m_hasSoftKeyboard = true;
    auto const wasDown = m_softKeyboardHeight == 0;
    m_softKeyboardHeight = Clamp01(height);
    // Raised only on the way up from 0: going from 0 to 0.4 raises it, from 0.4 to 0.5 does not.
    if (wasDown && m_softKeyboardHeight > 0)
        SoftKeyboardRaised();
}

void Platform::BeginTextInput(Rect caretOnScreen, TextInputKind kind)
{
    if (m_host)
        m_host->BeginTextInput(caretOnScreen, kind);
}

void Platform::EndTextInput()
{
    if (m_host)
        m_host->EndTextInput();
}

void Platform::SetPaused(bool isPaused)
{
    if (std::exchange(m_isPaused, isPaused) != isPaused)
        PauseChanged(isPaused);
}

void Platform::SetFocus(bool hasFocus)
{
    if (std::exchange(m_hasFocus, hasFocus) != hasFocus)
        FocusChanged(hasFocus);
}

void Platform::Close()
{
    auto isAgreed = true;
    // The listeners share this one bool by reference, so the last to write it decides. With no
    // listener, the app quits.
    Closing(isAgreed);
    if (isAgreed)
        Quit();
}

void Platform::Quit()
{
    // The flag is set before the signal, so a listener that calls Quit again raises nothing.
    if (!std::exchange(m_isQuitting, true))
        Quitting();
}

std::string const& Platform::DeviceId()
{
    // Worked out at the first call and then kept, unless SetDeviceId has given an id already.
    if (m_deviceId.empty())
        m_deviceId = Desktop::AnonymousMachineId();
    return m_deviceId;
}

std::string Platform::SystemLanguage() const
{
    return m_systemLanguage.empty() ? Desktop::LanguageTag() : m_systemLanguage;
}

std::string Platform::Clipboard() const
{
    return m_host ? m_host->ReadClipboard() : m_clipboard;
}

void Platform::SetClipboard(std::string text)
{
    if (m_host)
        m_host->WriteClipboard(text);
    else
        m_clipboard = std::move(text);
}

bool Platform::OpenWebAddress(std::string_view address)
{
    if (!Desktop::IsWebAddress(address))
    {
        Log::Warning("Not opened, since it is no http or https address: {:?}", address);
        return false;
    }
    // The task gets a copy of its own, since the view may end before the outcome is known.
    // WebAddressOpened is raised without a host too.
    if (m_host)
        Run(ShowInBrowserAsync(std::string(address)));
    WebAddressOpened(address);
    return true;
}

void Platform::RequestPermission(std::string_view permission)
{
    // Leaves the denied permissions as they are; only the listeners hear of the request.
    PermissionRequested(permission);
}

void Platform::OpenAppSettings()
{
    Log::Info("This device has no settings page for the app");
    AppSettingsOpened();
}

void Platform::Vibrate(int milliseconds)
{
    Vibrated(milliseconds);
}

}
