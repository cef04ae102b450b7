#pragma once

#include "engine/base/Geometry.h"
#include "engine/objects/Signal.h"
#include "engine/platform/PlatformHost.h"

#include <set>
#include <string>
#include <string_view>

namespace Trellis
{

// What the app knows of the device and asks of it. The host reports the facts through the setters and carries out the requests; without
// a host, a test sets the same facts and the requests end here.
class Platform
{
public:
    static constexpr int neverSleep = -1;
    static constexpr int systemSleepTimeout = -2;

    static Platform& Get();
    void SetHost(PlatformHost*);

    // In pixels. The safe area leaves out cut-outs; the system's bars are told apart from it.
    PixelSize ScreenSize() const { return m_screenSize; }
    void SetScreenSize(PixelSize);
    Rect SafeArea() const;
    void SetSafeAreaInsets(Insets);
    int StatusBarHeight() const { return m_statusBarHeight; }
    int NavigationBarHeight() const { return m_navigationBarHeight; }
    void SetSystemBars(int statusBarHeight, int navigationBarHeight);

    // How the device is held, and how the app wants its screen. Turning the screen swaps its width and height at once.
    Orientation DeviceOrientation() const { return m_deviceOrientation; }
    void SetDeviceOrientation(Orientation orientation) { m_deviceOrientation = orientation; }
    Orientation ScreenOrientation() const { return m_screenOrientation; }
    void SetScreenOrientation(Orientation);
    bool IsFullScreen() const { return m_isFullScreen; }
    void SetFullScreen(bool);
    int SleepTimeout() const { return m_sleepTimeout; }
    void SetSleepTimeout(int);

    // A desktop has no soft keyboard; setting a height, even 0, brings one. The height is a share of the screen's.
    bool HasSoftKeyboard() const { return m_hasSoftKeyboard; }
    float SoftKeyboardHeight() const { return m_softKeyboardHeight; }
    void SetSoftKeyboardHeight(float);

    // Begin may be called again whenever the caret has moved. End makes the input method forget what it was composing.
    void BeginTextInput(Rect caretOnScreen, TextInputKind);
    void EndTextInput();

    bool IsPaused() const { return m_isPaused; }
    void SetPaused(bool);
    bool HasFocus() const { return m_hasFocus; }
    void SetFocus(bool);

    // What the window's X asks for. It quits, unless whoever hears Closing takes back the consent, to ask the user first.
    void Close();
    // Raises Quitting once; the host ends its loop after the frame.
    void Quit();
    bool IsQuitting() const { return m_isQuitting; }

    std::string const& DeviceModel() const { return m_deviceModel; }
    void SetDeviceModel(std::string model) { m_deviceModel = std::move(model); }

    // The same in every run on this machine, and of no use for telling which machine that is.
    std::string const& DeviceId();
    void SetDeviceId(std::string id) { m_deviceId = std::move(id); }

    // A tag such as "ko-KR" or "zh-Hant"; it may also be empty or name no language.
    std::string SystemLanguage() const;
    void SetSystemLanguage(std::string tag) { m_systemLanguage = std::move(tag); }

    std::string Clipboard() const;
    void SetClipboard(std::string);

    // Shows a page in the system's browser. False, with a warning in the log, for anything but an http or https address.
    // That no browser could be started shows only later, through BrowserFailed.
    bool OpenWebAddress(std::string_view address);

    // A desktop asks no questions: every permission is held unless it was denied here.
    bool HasPermission(std::string_view permission) const { return !m_deniedPermissions.contains(permission); }
    void DenyPermission(std::string permission) { m_deniedPermissions.insert(std::move(permission)); }
    void GrantPermission(std::string const& permission) { m_deniedPermissions.erase(permission); }
    void RequestPermission(std::string_view permission);
    void OpenAppSettings();
    void Vibrate(int milliseconds);

    Signal<> ScreenChanged; // Size, safe area, bars or full screen.
    Signal<> SoftKeyboardRaised;
    Signal<bool> PauseChanged;
    Signal<bool> FocusChanged;
    Signal<bool&> Closing;
    Signal<> Quitting;

    Signal<std::string_view> WebAddressOpened;
    Signal<std::string_view> BrowserFailed;
    Signal<std::string_view> PermissionRequested;
    Signal<> AppSettingsOpened;
    Signal<int> Vibrated;

private:
    PlatformHost* m_host = nullptr;
    PixelSize m_screenSize{1080, 1920};
    Insets m_safeAreaInsets;
    int m_statusBarHeight = 0;
    int m_navigationBarHeight = 0;
    Orientation m_deviceOrientation = Orientation::Portrait;
    Orientation m_screenOrientation = Orientation::Portrait;
    bool m_isFullScreen = false;
    int m_sleepTimeout = systemSleepTimeout;
    bool m_hasSoftKeyboard = false;
    float m_softKeyboardHeight = 0;
    bool m_isPaused = false;
    bool m_hasFocus = true;
    bool m_isQuitting = false;
    std::string m_deviceModel = "Desktop";
    std::string m_deviceId;
    std::string m_systemLanguage;
    std::string m_clipboard;
    std::set<std::string, std::less<>> m_deniedPermissions;
};

}
