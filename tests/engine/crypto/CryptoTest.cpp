#include "engine/crypto/Crypto.h"

#include <gtest/gtest.h>

namespace Trellis::Crypto
{

// The expected bytes are from RFC 6070 and from "openssl enc" and "sha512sum".
TEST(Crypto, AgreesWithOtherImplementations)
{
    auto const key = AsBytes("0123456789abcdef0123456789abcdef");
    auto const vector = AsBytes("fedcba9876543210");
    auto const plain = AsBytes("plum vine");

    EXPECT_EQ(ToHex(Pbkdf2Sha1(AsBytes("password"), AsBytes("salt"), 2, 20)), "ea6c014dc72d6f8ccd1ed92ace1d41f0d8de8957");
    EXPECT_EQ(ToHex(Sha512(AsBytes("abc"))).substr(0, 32), "ddaf35a193617abacc417349ae204131");
    EXPECT_EQ(ToHex(EncryptAesCbc(plain, key.first(16), vector, Padding::Pkcs7)), "4558197c51c8f1f0563d4f03cb82f0e3");
    EXPECT_EQ(ToHex(EncryptAesCbc(plain, key, vector, Padding::Zeros)), "8c983058514edca88115a37c690ae95d");

    EXPECT_EQ(EncryptAesCbc(vector, key, vector, Padding::Zeros).size(), 16);
    EXPECT_EQ(DecryptAesCbc(plain, key, vector, Padding::Zeros), std::nullopt);
    EXPECT_THROW(EncryptAesCbc(plain, plain, vector, Padding::Zeros), std::invalid_argument);
}

TEST(Crypto, ASealNoticesEveryChange)
{
    auto const key = RandomBytes(32);
    auto const sealed = Seal(AsBytes("token"), key);
    EXPECT_EQ(Unseal(sealed, key), ToBytes("token"));
    EXPECT_NE(Seal(AsBytes("token"), key), sealed);
    EXPECT_EQ(Unseal(sealed, RandomBytes(32)), std::nullopt);
    for (size_t i = 0; i < sealed.size(); ++i)
    {
        auto changed = sealed;
        changed[i] ^= 1;
        EXPECT_EQ(Unseal(changed, key), std::nullopt) << i;
        EXPECT_EQ(Unseal(ByteSpan(sealed).first(i), key), std::nullopt) << i;
    }
}

TEST(Crypto, ReadsWellFormedBase64Only)
{
    for (auto const& [plain, text] : {std::pair("", ""), {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}})
    {
        EXPECT_EQ(ToBase64(AsBytes(plain)), text);
        EXPECT_EQ(FromBase64(text), ToBytes(plain));
    }
    for (auto const* const text : {"Zg", "Z===", "Zg==Zg==", "Zm9*"})
        EXPECT_EQ(FromBase64(text), std::nullopt) << text;
}

}
