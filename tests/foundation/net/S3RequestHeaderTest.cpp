#include "foundation/net/S3RequestHeader.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace Plumvine::S3
{

// The signatures were worked out step by step with "openssl dgst -sha256 -hmac".
TEST(S3RequestHeader, SignsForTheBucketsHostWithThePathEncodedOnce)
{
    struct Case
    {
        std::string Region, Path, Host, Signature;
    };
    std::string const regional = "pictures.s3-ap-northeast-2.amazonaws.com";
    std::string const oddKey = "303f9ef063fc2d488728170311896aa8de0f21162f1f0044b0107a9db170eea1";
    auto const now = DateTimeOffset::FromCalendar({2026, 3, 9, 13, 5, 6}, TimeSpan::FromHours(9));

    for (auto const& [region, path, host, signature] : std::initializer_list<Case>{
             {"ap-northeast-2", "/covers/7.png", regional, "9558792c188040973b0b8a5827f2145e1fe48fbd5ac0f607a8c845ec19e42c73"},
             {"ap-northeast-2", "/a b/12:30 비~.png", regional, oddKey},
             {"ap-northeast-2", "/a%20b/12%3a30%20%EB%B9%84%7E.png", regional, oddKey},
             {"US-EAST-1", "", "pictures.s3.amazonaws.com", "e670334e8f0215c9174570135c58d3a58f02ababebe19b11fd389f7f9a5a8ea6"},
             {"", "/covers/7.png", "pictures.s3.amazonaws.com", "615a18d8b5d7362505af51b9337ab0af46457c61197bfe4df316f213b9f58326"},
         })
    {
        Settings::IAwsS3Configuration const s3{region, "pictures", "MADEUPKEY", "made-up-secret"};
        auto const address = "https://pictures.s3.ap-northeast-2.amazonaws.com" + path;
        auto const request = S3RequestHeader::BuildRequestHeader(&s3, address, now);

        EXPECT_EQ(request.Address, address);
        EXPECT_EQ(request.Headers.Find("Host"), host);
        EXPECT_EQ(request.Headers.Find("X-Amz-Date"), "20260309T040506Z");
        EXPECT_EQ(request.Headers.Find("Authorization"),
            fmt::format("AWS4-HMAC-SHA256 Credential=MADEUPKEY/20260309/{}/s3/aws4_request, "
                        "SignedHeaders=content-type;host;x-amz-content-sha256;x-amz-date, Signature={}",
                region, signature));
    }
}

TEST(S3RequestHeader, GivesNoSignatureToAnybodyElse)
{
    Settings::IAwsS3Configuration const s3{"ap-northeast-2", "pictures", "MADEUPKEY", "made-up-secret"};
    for (auto const* const address : {"http://pictures.s3.ap-northeast-2.amazonaws.com/a",
             "https://others.s3.ap-northeast-2.amazonaws.com/a", "https://pictures.s3.ap-northeast-2.amazonaws.com.example.com/a",
             "https://pictures.s3.ap-northeast-2.amazonaws.com@example.com/a", "https://pictures.s3.mine.elb.amazonaws.com/a",
             "https://example.com/pictures.s3.ap-northeast-2.amazonaws.com",
             "https://pictures.s3.ap-northeast-2.amazonaws.com%FF.example.com/a", "file:///a.png"})
        EXPECT_TRUE(S3RequestHeader::BuildRequestHeader(&s3, address).Headers.IsEmpty()) << address;

    EXPECT_TRUE(S3RequestHeader::BuildRequestHeader(nullptr, "https://pictures.s3.ap-northeast-2.amazonaws.com/a").Headers.IsEmpty());
}

}
