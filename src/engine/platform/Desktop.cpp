/*
 * Checks web addresses, hands them to the system's opener, and derives a machine id and a language
 * tag from the system. The functions share no state. StartBrowserAsync takes its address as it is,
 * so a caller runs IsWebAddress first, as Platform does. The wait for the opener has a thread of
 * its own, so frames go on meanwhile.
 */
#include "engine/platform/Desktop.h"

#include "engine/base/Ascii.h"
#include "engine/base/Log.h"
#include "engine/tasks/OwnThread.h"

#include <openssl/sha.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <cstring>
#include <fstream>

namespace Trellis
{

bool Desktop::IsWebAddress(std::string_view address)
{
    auto const schemeEnd = address.find("://");
    if (schemeEnd == std::string_view::npos)
        return false;
    auto const scheme = ToLower(address.substr(0, schemeEnd));
    auto const rest = address.substr(schemeEnd + 3);
    auto const hasHost = !rest.empty() && rest.find_first_of("/?# ") != 0;
    auto const hasControlCharacter = std::ranges::any_of(address, [](unsigned char c) { return c < 0x20 || c == 0x7f; });
    return (scheme == "http" || scheme == "https") && hasHost && !hasControlCharacter;
}

Task<bool> Desktop::StartBrowserAsync(std::string address)
{
    std::string opener = "xdg-open";
    std::array<char*, 3> arguments{opener.data(), address.data(), nullptr};
    pid_t child = 0;
    // The call returns its error number instead of setting errno, hence strerror(error) below.
    if (auto const error = posix_spawnp(&child, opener.c_str(), nullptr, nullptr, arguments.data(), environ))
    {
        Log::Warning("The browser could not be started through {}: {}", opener, std::strerror(error));
        co_await Frame::Next();
        co_return false;
    }

    // The opener may last as long as the browser does, and how that ends much later says nothing about its start.
    co_return co_await RunOnOwnThread(
        [child]
        {
            auto const deadline = std::chrono::steady_clock::now() + std::chrono::seconds(10);
            int status = 0;
            waitpid(child, &status, 0);
            // A failure counts only within ten seconds: an opener that fails after 2 seconds gives
            // false, one that fails after 60 gives true.
            return status == 0 || std::chrono::steady_clock::now() > deadline;
        });
}

std::string Desktop::AnonymousMachineId()
{
    std::string identity;
    std::getline(std::ifstream("/etc/machine-id"), identity);
    if (identity.empty())
    {
        std::array<char, 256> hostName{};
        // The last byte is left out and stays zero, so that a name cut short still ends.
        gethostname(hostName.data(), hostName.size() - 1);
        identity = hostName.data();
    }

    // The machine's own id is confidential, so only a digest made for this app leaves it.
    identity.insert(0, "Plumvine:");
    std::array<unsigned char, SHA256_DIGEST_LENGTH> digest{};
    SHA256(reinterpret_cast<unsigned char const*>(identity.data()), identity.size(), digest.data());
    // Half of the 32-byte digest is used: 16 bytes give 32 hex digits.
    return fmt::format("{:02x}", fmt::join(digest.begin(), digest.begin() + 16, ""));
}

std::string Desktop::LanguageTag()
{
    for (auto const* const name : {"LC_ALL", "LC_MESSAGES", "LANG"})
    {
        auto const* const value = std::getenv(name);
        // The first variable with a text wins; an empty one counts as unset. The modifier is cut
        // as well: "sr_RS@latin" gives "sr-RS".
        if (std::string_view const locale = value ? value : ""; !locale.empty())
            return ReplaceAll(locale.substr(0, locale.find_first_of(".@")), "_", "-");
    }
    return {};
}

}
