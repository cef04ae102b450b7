/*
 * Decides whether text is an email address, a domain name, an IP address or a display name.
 * IsEmail first strips the display name, then splits the rest at the last @ and checks the
 * lengths, the domain and the local part in turn. The domain check reuses the public IsFQDN and
 * IsIP. Fixed patterns are function statics, built on first use, while the one for
 * BlacklistedChars is built per call because it depends on the options.
 */
#include "core/ValidatorJs.h"

#include "engine/base/Ascii.h"
#include "engine/text/Pattern.h"
#include "engine/text/Utf16.h"

#include <arpa/inet.h>
#include <fmt/format.h>

#include <algorithm>

namespace Corvelle
{

using namespace ValidatorJs;

namespace
{

constexpr size_t maxLocalPartBytes = 64;
constexpr size_t maxDomainBytes = 254;
constexpr int maxLabelLength = 63;
// The inside of a character class, to be spliced into the patterns below. The gaps leave out the
// surrogates, the private use area and the noncharacters from U+FDD0 to U+FDEF.
constexpr auto beyondAscii = R"(\u00A0-\uD7FF\uF900-\uFDCF\uFDF0-\uFFEF)";

Pattern AtomPattern(std::string_view more)
{
    // The doubled braces are literal braces to fmt, and the single pair takes the extra
    // characters. The end is marked by \z because $ may also match before a final line break.
    return Pattern(fmt::format(R"(^[a-zA-Z\d!#$%&'*+\-/=?^_`{{|}}~{}]+\z)", more));
}

Pattern QuotedPattern(std::string_view more)
{
    // The first class skips \x22 and \x5c, so a quote or a backslash inside must follow a
    // backslash. The closing quote can therefore never be swallowed by the possessive *+, which
    // spares the search from backtracking.
    return Pattern(fmt::format(R"(^"(?:[\s\x01-\x21\x23-\x5b\x5d-\x7f{0}]|\\[\x01-\x09\x0b-\x7f{0}])*+"\z)", more));
}

bool IsEnclosed(std::string_view text, char open, char close)
{
    // More than two characters are needed, so "[]" does not count and Inside never yields an empty
    // text after this check.
    return text.size() > 2 && text.front() == open && text.back() == close;
}

// Call it only for text that IsEnclosed accepted: an empty text would make substr throw.
std::string_view Inside(std::string_view text)
{
    return text.substr(1, text.size() - 2);
}

bool AllPiecesMatch(std::string_view text, Pattern const& pattern)
{
    return std::ranges::all_of(Split(text, '.'), [&](std::string_view piece) { return pattern.IsMatch(piece); });
}

bool IsAddressOf(int family, std::string_view text)
{
    // An in6_addr has 16 bytes, which is also room enough for the 4 that AF_INET writes.
    in6_addr address{};
    return text.find('\0') == text.npos && inet_pton(family, std::string(text).c_str(), &address) == 1;
}

bool IsIPv6(std::string_view text)
{
    static Pattern const zone(R"(^%[0-9a-zA-Z.:-]+\z)");
    auto const percent = text.find('%');
    // "fe80::1%eth0" is checked as "fe80::1" and "%eth0". A bare "%" at the end fails, since the
    // zone needs a character after it.
    return IsAddressOf(AF_INET6, text.substr(0, percent)) && (percent == text.npos || zone.IsMatch(text.substr(percent)));
}

// Nothing when the display name is bad, or is missing though required.
Optional<std::string_view> WithoutDisplayName(std::string_view text, IsEmailOptions const& options)
{
    static Pattern const splitNameAddress(R"(^([^\x00-\x1F\x7F-\x9F]+)<)");
    auto const match = options.AllowDisplayName || options.RequireDisplayName ? splitNameAddress.Find(text) : std::nullopt;
    if (!match)
        return options.RequireDisplayName ? std::nullopt : Optional<std::string_view>(text);

    auto name = match->Groups[1];
    name.remove_suffix(name.ends_with(' ') ? 1 : 0);
    text.remove_prefix(match->Value().size());
    text.remove_suffix(text.ends_with('>') ? 1 : 0);
    return ValidateDisplayName(name) ? Optional<std::string_view>(text) : std::nullopt;
}

bool IsGmailUser(std::string_view localPart)
{
    static Pattern const gmailUserPart(R"(^[a-zA-Z\d]+\z)");
    auto const user = localPart.substr(0, localPart.find('+'));
    // Dots do not count towards the length, and what follows a plus is ignored: "john.doe+news" is
    // measured as "johndoe", 7 characters. The pieces between the dots must still be plain letters
    // and digits.
    return IsByteLength(ReplaceAll(user, ".", ""), 6, 30) && AllPiecesMatch(user, gmailUserPart);
}

bool IsMailDomain(std::string_view domain, IsEmailOptions const& options)
{
    if (IsFQDN(domain, {.RequireTld = options.RequireTld}))
        return true;
    // An IP address is accepted with or without square brackets.
    return options.AllowIpDomain && IsIP(IsEnclosed(domain, '[', ']') ? Inside(domain) : domain);
}

bool IsLocalPart(std::string_view text, IsEmailOptions const& options)
{
    static auto const emailUserPart = AtomPattern("");
    static auto const emailUserUtf8Part = AtomPattern(beyondAscii);
    static auto const quotedEmailUser = QuotedPattern("");
    static auto const quotedEmailUserUtf8 = QuotedPattern(beyondAscii);

    if (text.starts_with('"'))
        return (options.AllowUtf8LocalPart ? quotedEmailUserUtf8 : quotedEmailUser).IsMatch(text);
    if (!AllPiecesMatch(text, options.AllowUtf8LocalPart ? emailUserUtf8Part : emailUserPart))
        return false;
    // A malformed class makes the pattern throw, which IsEmail turns into a refusal.
    return options.BlacklistedChars.empty() || !Pattern("[" + options.BlacklistedChars + "]").IsMatch(text);
}

bool IsAddress(std::string_view text, IsEmailOptions const& options)
{
    // The last @ is the separator, since a quoted local part may contain others, as in
    // "a@b"@c.com.
    auto const at = text.rfind('@');
    if (at == text.npos)
        return false;
    std::string localPart(text.substr(0, at));
    auto const domain = ToLower(text.substr(at + 1));

    // The whole address is measured in UTF-16 units but its two parts in bytes, so a local part of
    // 22 three-byte characters is too long with 66 bytes. IgnoreMaxLength lifts all three limits.
    auto const isShortEnough = Utf16Length(text) <= DefaultMaxEmailLength && IsByteLength(localPart, 0, maxLocalPartBytes)
        && IsByteLength(domain, 0, maxDomainBytes);
    if ((!isShortEnough && !options.IgnoreMaxLength) || std::ranges::count(options.HostBlacklist, domain) > 0)
        return false;
    if (options.DomainSpecificValidation && (domain == "gmail.com" || domain == "googlemail.com"))
    {
        localPart = ToLower(localPart);
        if (!IsGmailUser(localPart))
            return false;
    }
    return IsMailDomain(domain, options) && IsLocalPart(localPart, options);
}

}

bool ValidatorJs::IsEmail(std::string_view text, IsEmailOptions const& options)
{
    try
    {
        auto const address = WithoutDisplayName(text, options);
        return address && IsAddress(*address, options);
    }
    catch (std::exception const&)
    {
        return false; // The text is too long to search, or BlacklistedChars is no character class.
    }
}

bool ValidatorJs::IsFQDN(std::string_view text, IsFQDNOptions const& options)
{
    static Pattern const topLevelDomain(
        R"(^(?:[a-zA-Z\u00A1-\u00A8\u00AA-\uD7FF\uF900-\uFDCF\uFDF0-\uFFEF]{2,}|[xX][nN][a-zA-Z0-9-]{2,})\z)");
    static Pattern const whiteSpace(R"(\s)");
    static Pattern const allDigits(R"(^\d+\z)");
    static Pattern const labelCharacters(R"(^(?:[a-zA-Z0-9_-]|[^\x00-\xA0\uFF01-\uFF5E])+\z)");

    // The dot goes before the wildcard. With both options on, "*.example.com." is checked as
    // "example.com".
    if (options.AllowTrailingDot && text.ends_with('.'))
        text.remove_suffix(1);
    if (options.AllowWildcard && text.starts_with("*."))
        text.remove_prefix(2);

    auto const labels = Split(text, '.');
    auto const isLabel = [&](std::string_view label)
    {
        return Utf16Length(label) <= maxLabelLength && labelCharacters.IsMatch(label) && !label.starts_with('-') && !label.ends_with('-')
            && (options.AllowUnderscores || label.find('_') == label.npos);
    };
    if (!std::ranges::all_of(labels, isLabel))
        return false;
    // The ranges of topLevelDomain take in wide spaces such as U+3000, hence the separate search
    // for white space.
    if (options.RequireTld && (labels.size() < 2 || !topLevelDomain.IsMatch(labels.back()) || whiteSpace.IsMatch(labels.back())))
        return false;
    // This holds even without RequireTld: "example.123" is refused unless AllowNumericTld is set.
    return options.AllowNumericTld || !allDigits.IsMatch(labels.back());
}

bool ValidatorJs::IsIP(std::string_view text, Optional<IPVersionNumbers> version)
{
    using enum IPVersionNumbers;
    // Without a version either kind will do, because each value_or then falls back to the very
    // version it is compared with.
    return (version.value_or(IP) == IP && IsAddressOf(AF_INET, text)) || (version.value_or(IPv6) == IPv6 && IsIPv6(text));
}

bool ValidatorJs::IsByteLength(std::string_view text, size_t min, Optional<size_t> max)
{
    // Counts bytes, not characters. Without a maximum the size is compared with itself, which
    // always holds.
    return text.size() >= min && text.size() <= max.value_or(text.size());
}

bool ValidatorJs::ValidateDisplayName(std::string_view name)
{
    auto const isQuoted = IsEnclosed(name, '"', '"');
    auto const inner = isQuoted ? Inside(name) : name;
    if (IsEmptyOrWhiteSpace(inner))
        return false;
    // A name with one of these characters must be in quotes, and each quote inside must be
    // escaped: "J. Doe" passes with its quotes and fails without them.
    if (inner.find_first_of(".\");<>") == inner.npos)
        return true;
    return isQuoted && ReplaceAll(inner, "\\\"", "").find('"') == std::string::npos;
}

}
