/*
 * Checks the scheme of an address against a short list and hands what passes to a replaceable
 * opener, at first one that starts the desktop's own program. The check comes before the opener,
 * so a replacement sees only allowed addresses. Log lines name just the scheme. A separate list
 * tells which apps are installed and is empty until the platform sets it.
 */
#include "engine/services/OpenAddress.h"

#include "engine/core/Log.h"
#include "engine/core/Settings.h"
#include "engine/core/Text.h"

#include <spawn.h>
#include <sys/wait.h>

#include <algorithm>
#include <thread>
#include <utility>

extern char** environ;

namespace {
constexpr std::size_t LongestKind = 20;

// The address is one argument of a program, never part of a command line.
bool OpenOnDesktop(const std::string& address)
{
    std::string program = "xdg-open", argument = address;
    char* arguments[] = {program.data(), argument.data(), nullptr};
    pid_t process = 0;
    // Zero means only that the program was started, not that it opened the address.
    if (posix_spawnp(&process, program.c_str(), nullptr, nullptr, arguments, environ) != 0)
        return false;
    // Without a wait the ended process would remain as a zombie; the detached thread does it
    // without holding up the game.
    std::thread([process] { waitpid(process, nullptr, 0); }).detach(); // it may live as long as the browser
    return true;
}

AddressOpener& Opener()
{
    static AddressOpener opener = OpenOnDesktop;
    return opener;
}

bool IsAllowed(std::string_view address)
{
    const std::size_t colon = address.find(':');
    // A scheme alone, such as "mailto:", isn't enough.
    if (colon == address.npos || colon + 1 == address.size())
        return false;
    const auto isBlankOrControl = [](char c) { return static_cast<unsigned char>(c) <= ' ' || c == 127; };
    if (std::ranges::any_of(address, isBlankOrControl))
        return false;
    // Schemes ignore case, so "HTTPS" passes; entries of "AppLinks" are compared as they stand and
    // must be in lower case.
    const std::string scheme = ToLower(address.substr(0, colon));
    if (scheme == "http" || scheme == "https")
        return StartsWith(address.substr(colon), "://");
    const std::vector<std::string> appLinks = Split(GameSettings().GetText("AppLinks"), ",");
    return !scheme.empty() && (scheme == "mailto" || std::ranges::find(appLinks, scheme) != appLinks.end());
}
} // namespace

bool OpenAddress(std::string_view address)
{
    // Without a colon this is the first 20 characters at most.
    const std::string_view kind =
        address.substr(0, std::min(address.find(':'), LongestKind)); // the rest may be private
    if (!IsAllowed(address))
        LogError(Format("an address of the kind \"{0}\" may not be opened", kind));
    else if (Opener()(std::string(address)))
        return true;
    else
        LogError(Format("nothing here opens an address of the kind \"{0}\"", kind));
    return false;
}

// Handing back the former opener lets a test restore it. An empty one would throw at the next
// allowed address.
AddressOpener SetAddressOpener(AddressOpener opener) { return std::exchange(Opener(), std::move(opener)); }

static std::vector<std::string>& InstalledApps()
{
    static std::vector<std::string> packages;
    return packages;
}

bool IsAppInstalled(std::string_view package) { return std::ranges::count(InstalledApps(), package) > 0; }
void SetInstalledApps(std::vector<std::string> packages) { InstalledApps() = std::move(packages); }
