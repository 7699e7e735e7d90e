#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

// Opens an address outside of the game: a web page, a new mail, an app's page in the store. Addresses come from texts
// that are downloaded, so only http, https, mailto and the schemes in the setting "AppLinks" ("market,appstore") are
// let through. False, with a log line, if this one is not or if there is nothing to open it.
bool OpenAddress(std::string_view address);

// Takes over the opening of what is let through: for tests and for hosts without a desktop. Returns what did it before.
using AddressOpener = std::function<bool(const std::string& address)>;
AddressOpener SetAddressOpener(AddressOpener opener);

// Whether an app of this package name is on the device. Only phones keep a list of them.
bool IsAppInstalled(std::string_view package);
void SetInstalledApps(std::vector<std::string> packages); // as the platform reports them
