#pragma once

#include "core/Namespaces.h"
#include "engine/base/Geometry.h"
#include "engine/json/JsonRules.h"

#include <cstdint>
#include <string>

namespace Plumvine
{

// The switches and limits that a build may tune, read at first use from the built-in file AppSettings.json.
class AppSettings
{
public:
    struct ImageSettings
    {
        int Width = 366;
        int Height = 524;

        TRELLIS_DESCRIBE(ImageSettings, Width, Height)
    };

    struct CameraSettings
    {
        float orthographicSize = 0; // Half the height of the view, in stage units.
        Vec3 position;

        TRELLIS_DESCRIBE(CameraSettings, orthographicSize, position)
    };

    struct WebPageSettings
    {
        std::string Home; // Shown by a web page popup that was given no address.
        std::string Terms;
        std::string Policy;
        std::string Notice;
        std::string Help;
        std::string Store; // Where a new version of the app is had.
        std::string ProWriterGuide;
        std::string ProWriterApplication;

        TRELLIS_DESCRIBE(WebPageSettings, Home, Terms, Policy, Notice, Help, Store, ProWriterGuide, ProWriterApplication)
    };

    static AppSettings& Instance();

    static bool UseLocalStorage() { return Instance().m_useLocalStorage; }
    static void SetUseLocalStorage(bool value) { Instance().m_useLocalStorage = value; }

    static int PasswordMinLength() { return Instance().m_passwordMinLength; }
    static void SetPasswordMinLength(int value) { Instance().m_passwordMinLength = value; }
    static int PasswordMaxLength() { return Instance().m_passwordMaxLength; }
    static void SetPasswordMaxLength(int value) { Instance().m_passwordMaxLength = value; }

    static int NicknameMinLength() { return Instance().m_nicknameMinLength; }
    static void SetNicknameMinLength(int value) { Instance().m_nicknameMinLength = value; }
    static int NicknameMaxLength() { return Instance().m_nicknameMaxLength; }
    static void SetNicknameMaxLength(int value) { Instance().m_nicknameMaxLength = value; }
    static int NicknameMaxBytes() { return NicknameMaxLength() * 2; }

    static int ReplyMaxLength() { return Instance().m_replyMaxLength; }
    static void SetReplyMaxLength(int value) { Instance().m_replyMaxLength = value; }
    static int ReplyCountMax() { return Instance().m_replayCountMax; }
    static void SetReplyCountMax(int value) { Instance().m_replayCountMax = value; }
    static int RecommendCountMax() { return Instance().m_recommedCountMax; }
    static void SetRecommendCountMax(int value) { Instance().m_recommedCountMax = value; }

    static int ResetPasswordMinTime() { return Instance().m_resetpasswordMinTime; }
    static void SetResetPasswordMinTime(int minutes) { Instance().m_resetpasswordMinTime = minutes; }
    static int64_t VerifyEmailSeconds() { return Instance().m_verifyEmailSeconds; }
    static void SetVerifyEmailSeconds(int64_t value) { Instance().m_verifyEmailSeconds = value; }

    static ImageSettings CoverSettings() { return Instance().m_coverImageSettings; }
    static ImageSettings IllustrationSettings() { return Instance().m_illustrationSettings; }
    static CameraSettings ZoomInSettings() { return Instance().m_zoomInSettings; }
    static CameraSettings ZoomOutSettings() { return Instance().m_zoomOutSettings; }
    static CameraSettings MoveToZoomInSettings() { return Instance().m_moveToZoomInSettings; }
    static CameraSettings MoveToZoomOutSettings() { return Instance().m_moveToZoomOutSettings; }

    static bool UseNewLogin() { return Instance().m_useeNewLogin; }
    static WebPageSettings const& WebPages() { return Instance().m_webPages; }

private:
    bool m_useLocalStorage = true;
    int m_passwordMinLength = 8;
    int m_passwordMaxLength = 16;
    int m_nicknameMinLength = 2;
    int m_nicknameMaxLength = 8;
    int m_replyMaxLength = 500;
    int m_replayCountMax = 999999;
    int m_recommedCountMax = 9999;
    int m_resetpasswordMinTime = 10;
    int64_t m_verifyEmailSeconds = 180;
    ImageSettings m_coverImageSettings;
    ImageSettings m_illustrationSettings;
    CameraSettings m_zoomInSettings;
    CameraSettings m_zoomOutSettings;
    CameraSettings m_moveToZoomInSettings;
    CameraSettings m_moveToZoomOutSettings;
    bool m_useeNewLogin = false;
    WebPageSettings m_webPages;

public:
    TRELLIS_DESCRIBE(AppSettings, m_useLocalStorage, m_passwordMinLength, m_passwordMaxLength, m_nicknameMinLength, m_nicknameMaxLength,
        m_replyMaxLength, m_replayCountMax, m_recommedCountMax, m_resetpasswordMinTime, m_verifyEmailSeconds, m_coverImageSettings,
        m_illustrationSettings, m_zoomInSettings, m_zoomOutSettings, m_moveToZoomInSettings, m_moveToZoomOutSettings, m_useeNewLogin,
        m_webPages)
    TRELLIS_JSON(Rename("m_replayCountMax", "replyCountMax"), Rename("m_recommedCountMax", "recommendCountMax"),
        Rename("m_resetpasswordMinTime", "resetPasswordMinTime"), Rename("m_useeNewLogin", "useNewLogin"))
};

}
