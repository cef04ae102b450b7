#include "foundation/settings/BuildConfiguration.h"
#include "engine/base/Guards.h"
#include "engine/storage/Files.h"

#include <cstdlib>
#include <gmock/gmock.h>

namespace Plumvine
{

namespace
{

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;
using testing::ThrowsMessage;

TEST(BuildConfiguration, IsReadAsDocumentedAndWrittenForItsOwnerAlone)
{
    auto const file = Paths::Data() / "configuration.json";
    Files::WriteText(file, R"({
        "server": {"uri": "https://api.example.com:443", "kakao": {"clientId": "id", "nativeAppKey": "key"},
                   "awsS3": {"bucketName": "pictures"}, "adMob": {"android": {"rewardedAdUnitId": "reward"}}},
        "constants": {"buildNumber": 70},
        "contentSource": "https://content.example.com/desktop"})");

    auto const copy = Paths::Data() / "copy.json";
    BuildConfiguration::Read(file).Write(copy);
    auto const [server, constants, contentSource] = BuildConfiguration::Read(copy);
    EXPECT_EQ(server.Uri, "https://api.example.com:443");
    EXPECT_EQ(server.Kakao.ClientId + server.Kakao.NativeAppKey + server.AwsS3.BucketName, "idkeypictures");
    EXPECT_EQ(server.AdMob.value().Android.value().RewardedAdUnitId, "reward");
    EXPECT_FALSE(server.AppsFlyer);
    EXPECT_EQ(std::pair(constants.BuildNumber, constants.CatalogVersion), std::pair(70, std::string("1.0.5")));
    EXPECT_EQ(contentSource, "https://content.example.com/desktop");
    EXPECT_EQ(std::filesystem::status(copy).permissions(), std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

TEST(BuildConfiguration, SaysWhatIsWrongWithoutQuotingIt)
{
    auto const file = Paths::Data() / "configuration.json";
    auto const read = [&] { BuildConfiguration::Read(file); };
    EXPECT_THAT(read, ThrowsMessage<ConfigurationError>(HasSubstr("There is no configuration file " + file.string())));

    for (auto const& [text, problem] : std::vector<std::pair<std::string, std::string>>{
             {R"({"server": {"google": {"clientSecret": hush}}})", "not valid JSON"},
             {R"({"constants": {"buildNumber": "hush"}})", "constants.buildNumber"},
             {"{}", "server.uri: it is missing"},
             {R"({"server": {"uri": "hush.example.com"}})", "no http or https address"},
             {R"({"server": {"uri": "https://me:hush@example.com"}})", "no http or https address"},
             {R"({"server": {"uri": "https://example.com/"}})", "must end with the host"},
             {R"({"server": {"uri": "https://example.com/hush"}})", "must end with the host"},
             {R"({"server": {"uri": "http://example.com"}})", "needs https"},
             {R"({"server": {"uri": "https://example.com"}, "contentSource": "http://example.com/hush"})", "contentSource: a server"},
         })
    {
        Files::WriteText(file, text);
        EXPECT_THAT(read, ThrowsMessage<ConfigurationError>(AllOf(HasSubstr(file.string()), HasSubstr(problem), Not(HasSubstr("hush")))))
            << text;
    }
}

// Until the guard ends.
auto SetVariable(char const* name, char const* value)
{
    auto const* const former = std::getenv(name);
    Finally restore([name, former = former ? std::optional<std::string>(former) : std::nullopt]
        { former ? setenv(name, former->c_str(), 1) : unsetenv(name); });
    setenv(name, value, 1);
    return restore;
}

TEST(BuildConfiguration, IsFoundByOptionThenVariableThenFolder)
{
    auto const folder = SetVariable("XDG_CONFIG_HOME", "/settings");
    auto const none = SetVariable("PLUMVINE_CONFIGURATION", "");
    EXPECT_EQ(BuildConfiguration::Locate(), "/settings/plumvine/configuration.json");
    auto const named = SetVariable("PLUMVINE_CONFIGURATION", "named.json");
    EXPECT_EQ(BuildConfiguration::Locate(), "named.json");
    EXPECT_EQ(BuildConfiguration::Locate("option.json"), "option.json");
}

}

}
