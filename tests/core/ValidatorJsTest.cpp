/*
 * Checks the rules for e-mail addresses, domain names and IP addresses against lists of texts to
 * accept and to refuse. ExpectEmails runs both lists with one set of options and prints the text
 * that failed. Many refused texts differ from a valid one in a single detail, so a failure points
 * to one rule.
 */
#include "core/ValidatorJs.h"

#include <gtest/gtest.h>

namespace Corvelle
{

namespace
{

using Texts = std::vector<std::string>;

void ExpectEmails(IsEmailOptions const& options, Texts const& accepted, Texts const& refused)
{
    for (auto const& text : accepted)
        EXPECT_TRUE(ValidatorJs::IsEmail(text, options)) << text;
    for (auto const& text : refused)
        EXPECT_FALSE(ValidatorJs::IsEmail(text, options)) << text;
}

std::string Letters(size_t count)
{
    return std::string(count, 'a');
}

std::string AddressOfLength(size_t length)
{
    // The fixed parts take 64 + 1 + 63 + 1 + 63 + 1 = 193 characters, so length must be greater
    // than that or the subtraction wraps around. For 254 and 255 the last label has 61 and 62
    // letters, which leaves the total length as the only limit crossed.
    return Letters(64) + "@" + Letters(63) + "." + Letters(63) + "." + Letters(length - 193);
}

}

TEST(ValidatorJs, JudgesAddressesWithTheDefaults)
{
    ExpectEmails({},
        {"a@example.com", "First.Last+tag@Mail.Example.ORG", "한글@도메인.한국", "a@b.xn--3e0b707e", R"("a@b \" c"@example.com)",
            AddressOfLength(254)},
        {"", "example.com", "@example.com", "a@", "a@example", "a@example.c", "a@example.12", "a@[1.2.3.4]", ".a@example.com",
            "a.@example.com", "a..b@example.com", "a@b@example.com", "a b@example.com", "a@-b.com", "a@b-.com", "a@b_c.com", "a@b..com",
            "a@ｂ.com", "a@example.com.", "a@example.com\n", "a\n@example.com", "\"@example.com", "\"open@example.com", "\xff@example.com",
            "a\xff<>@example.com", "a@example.com\xff/x", "Name <a@example.com>", Letters(65) + "@example.com", "a@" + Letters(64) + ".com",
            AddressOfLength(255)});
}

TEST(ValidatorJs, OptionsWidenOrNarrowWhatPasses)
{
    // A semicolon in the display name passes only inside quotes, and a quote within those quotes
    // must be escaped.
    ExpectEmails({.AllowDisplayName = true}, {"Name <a@example.com>", "a<a@example.com>", R"("A; B" <a@example.com>)", "a@example.com"},
        {"A; B <a@example.com>", R"("A"B" <a@example.com>)", " <a@example.com>"});
    ExpectEmails({.RequireDisplayName = true}, {"Name <a@example.com>"}, {"a@example.com"});
    ExpectEmails({.AllowUtf8LocalPart = false}, {"a@example.com"}, {"한글@example.com", "\"한글\"@example.com"});
    // A single label is enough now, but one made of digits alone is still refused.
    ExpectEmails({.RequireTld = false}, {"a@localhost"}, {"a@123"});
    ExpectEmails({.IgnoreMaxLength = true}, {Letters(300) + "@example.com"}, {});
    ExpectEmails({.AllowIpDomain = true}, {"a@1.2.3.4", "a@[1.2.3.4]", "a@[::1]"}, {"a@[]", "a@[1.2.3.256]"});
    // Dots and the part after the plus do not count for Gmail, so a.b.c.d.e.f has six characters
    // and passes, while a.b.c.d.e has five and fails. Other hosts are not held to this.
    ExpectEmails({.DomainSpecificValidation = true}, {"a.b.c.d.e.f@gmail.com", "Abcdef+tag@GMail.com", "a@example.com"},
        {"a.b.c.d.e@gmail.com", "abc_def@googlemail.com"});
    // Hosts are compared without regard to case. The characters act as a range, so y is refused
    // though it is not written out.
    ExpectEmails({.HostBlacklist = {"bad.com"}, .BlacklistedChars = "x-z"}, {"a@good.com"}, {"a@Bad.com", "y@good.com"});
}

TEST(ValidatorJs, JudgesDomainsAndIpAddresses)
{
    using namespace ValidatorJs;
    // The name needs all three options: for the underscore, the final dot and the leading star.
    EXPECT_TRUE(IsFQDN("*.a_b.example.", {.AllowUnderscores = true, .AllowTrailingDot = true, .AllowWildcard = true}));
    EXPECT_FALSE(IsFQDN("*.example.com"));
    EXPECT_TRUE(IsFQDN("example.1", {.RequireTld = false, .AllowNumericTld = true}));

    // In the last text the double colon stands for a single group of zeros.
    for (auto const* const text : {"0.0.0.0", "255.1.2.3", "::1", "fe80::1%eth0", "::ffff:1.2.3.4", "1:2:3:4:5:6:7::"})
        EXPECT_TRUE(IsIP(text)) << text;
    // A leading zero is refused in IPv4, and a zone after the percent sign belongs to IPv6 and
    // must not be empty.
    for (auto const* const text : {"", "1.2.3", "1.2.3.256", "01.2.3.4", "1.2.3.4%eth0", "::1%", "1::2::3"})
        EXPECT_FALSE(IsIP(text)) << text;
    EXPECT_FALSE(IsIP("1.2.3.4", IPVersionNumbers::IPv6));
    // IP does not mean either version: it refuses an IPv6 address.
    EXPECT_FALSE(IsIP("::1", IPVersionNumbers::IP));
}

}
