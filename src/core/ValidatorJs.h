/*
 * Declares the checks for addresses and names, with the options that loosen or tighten them. The
 * defaults accept a bare address at a domain with a top-level part.
 */
#pragma once

#include "core/Optional.h"

#include <string>
#include <string_view>
#include <vector>

namespace Corvelle
{

struct IsEmailOptions
{
    bool AllowDisplayName = false;
    // Implies AllowDisplayName.
    bool RequireDisplayName = false;
    bool AllowUtf8LocalPart = true;
    bool RequireTld = true;
    // The limit of 63 for each label of the domain still holds.
    bool IgnoreMaxLength = false;
    bool AllowIpDomain = false;
    bool DomainSpecificValidation = false;
    std::vector<std::string> HostBlacklist; // In lower case.
    std::string BlacklistedChars; // The inside of a character class, so "a-c" is a range.
};

struct IsFQDNOptions
{
    bool RequireTld = true;
    bool AllowUnderscores = false;
    bool AllowTrailingDot = false;
    bool AllowNumericTld = false;
    bool AllowWildcard = false;
};

enum class IPVersionNumbers
{
    // Version 4 only; leave the version out to accept both.
    IP,
    IPv6,
};

// Bad input is refused; nothing here throws.
namespace ValidatorJs
{

constexpr int DefaultMaxEmailLength = 254;

bool IsEmail(std::string_view, IsEmailOptions const& = {});
bool IsFQDN(std::string_view, IsFQDNOptions const& = {});
bool IsIP(std::string_view, Optional<IPVersionNumbers> = std::nullopt);
bool IsByteLength(std::string_view, size_t min, Optional<size_t> max = std::nullopt);
bool ValidateDisplayName(std::string_view);

}

}
