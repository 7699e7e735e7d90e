#include "Patience.h"
#include "TestFolder.h"
#include "engine/core/Log.h"
#include "engine/core/Settings.h"
#include "engine/services/OpenAddress.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {
TEST(OpenAddress, LetsOnlyKnownKindsThrough)
{
    std::string opened;
    // The function refers to a local variable, so the former opener has to return before the test
    // ends.
    AddressOpener before = SetAddressOpener([&](const std::string& address) {
        opened = address;
        return true;
    });
    // Adds kinds to those that are allowed without it; "market" in the cases below depends on it.
    GameSettings().SetText("AppLinks", "market,appstore");
    const std::pair<std::string, bool> cases[] = {
        {"https://lantern.example/privacy?a=1&b=%20", true},
        {"HTTP://lantern.example", true},
        {"mailto:help@lantern.example?subject=A%20lantern", true},
        {"market://details?id=lantern", true},
        {"file:///etc/passwd", false},
        {"javascript:alert(1)", false},
        {"https:lantern.example", false},
        {"https://lantern.example /x", false},
        {"https://lantern.example\n--help", false},
        {"mailto:", false},
        {":x", false},
        {"--help", false},
        {"", false},
    };
    // Capital letters in the kind are fine, but a missing "//", a blank, a line break or nothing
    // after "mailto:" is refused. A refused address must not reach the opener and is logged once.
    for (const auto& [address, allowed] : cases)
    {
        LogCapture log;
        opened.clear();
        EXPECT_EQ(OpenAddress(address), allowed) << address;
        EXPECT_EQ(opened, allowed ? address : "");
        EXPECT_EQ(log.Count("address"), allowed ? 0 : 1);
    }
    GameSettings().Delete("AppLinks");
    SetAddressOpener(before);
}

// The desktop's own program is replaced by one that writes down what it is given.
TEST(OpenAddress, HandsTheAddressOverUnread)
{
    const TestFolder own;
    const std::filesystem::path& folder = own.path;
    // Writes the number of arguments and the first one. The text goes to another name first and is
    // then moved, so that a file called "xdg-open.given" is complete as soon as it exists.
    WriteFileAtomically(folder / "xdg-open",
                        "#!/bin/sh\nprintf '%s|%s' \"$#\" \"$1\" > \"$0.tmp\"\nmv \"$0.tmp\" \"$0.given\"\n");
    std::filesystem::permissions(folder / "xdg-open", std::filesystem::perms::owner_all);
    const std::string path = std::getenv("PATH");
    // Our folder goes first so that its program is found before the desktop's. The rest stays
    // because the script needs mv.
    setenv("PATH", (folder.string() + ":" + path).c_str(), 1);

    // Full of characters that a shell would act on. They must arrive as they are, in a single
    // argument.
    const std::string address = "https://lantern.example/;$(exit)`exit`'\"&|*";
    EXPECT_TRUE(OpenAddress(address));
    // The program may still be at work when OpenAddress returns, so the test waits for its file.
    EXPECT_TRUE(ComesTrue([&] { return std::filesystem::exists(folder / "xdg-open.given"); }));
    EXPECT_EQ(ReadFile(folder / "xdg-open.given"), "1|" + address);

    // With no such program to be found, the call has to report failure.
    setenv("PATH", "/nowhere", 1);
    LogCapture log;
    EXPECT_FALSE(OpenAddress(address));
    setenv("PATH", path.c_str(), 1);
}
} // namespace
