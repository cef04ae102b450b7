/*
 * Groups what the app must know about one server and its outside accounts into nested records of
 * plain text fields. ServerConfiguration is the root and holds the others by value, so copying it
 * copies the secrets too.
 */
#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"
#include "foundation/net/IAwsS3Configuration.h"

#include <optional>
#include <string>

namespace Plumvine
{

// These records hold secrets: never log or show one.

struct OAuth2Configuration
{
    std::string AuthUri;
    std::string TokenUri;
    std::string ClientId;
    std::string ClientSecret;

    TRELLIS_DESCRIBE(OAuth2Configuration, AuthUri, TokenUri, ClientId, ClientSecret)
};

// Adds one key to the four OAuth fields, so code that takes an OAuth2Configuration accepts this
// record as well.
struct KakaoConfiguration : OAuth2Configuration
{
    std::string NativeAppKey;

    TRELLIS_DESCRIBE_DERIVED(KakaoConfiguration, OAuth2Configuration, NativeAppKey)
};

struct AdMobPlatformConfiguration
{
    std::string AppId;
    std::string RewardedAdUnitId;
    std::string BannerAdUnitId;
    std::string InterstitialAdUnitId;

    TRELLIS_DESCRIBE(AdMobPlatformConfiguration, AppId, RewardedAdUnitId, BannerAdUnitId, InterstitialAdUnitId)
};

struct AdMobConfiguration
{
    // Android is the one platform with a place here, and it may still be empty when the record
    // around it exists, so test both levels.
    std::optional<AdMobPlatformConfiguration> Android;

    TRELLIS_DESCRIBE(AdMobConfiguration, Android)
};

struct AppsFlyerConfiguration
{
    std::string DevKey;
    std::string AppId;

    TRELLIS_DESCRIBE(AppsFlyerConfiguration, DevKey, AppId)
};

// The server that the app talks to, and its accounts with other services.
struct ServerConfiguration
{
    std::string Name;
    std::string Uri; // Without a path or a trailing "/".
    std::string Description;
    OAuth2Configuration Google;
    KakaoConfiguration Kakao;
    OAuth2Configuration Naver;
    Settings::IAwsS3Configuration AwsS3;
    // These two may be absent as a whole, unlike the sign-in records above, which exist even when
    // their strings are empty.
    std::optional<AdMobConfiguration> AdMob;
    std::optional<AppsFlyerConfiguration> AppsFlyer;

    TRELLIS_DESCRIBE(ServerConfiguration, Name, Uri, Description, Google, Kakao, Naver, AwsS3, AdMob, AppsFlyer)
};

using IServerConfiguration = ServerConfiguration;

}
