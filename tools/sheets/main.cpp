// The developers' spreadsheets, played by this machine.

#include "SheetServer.h"
#include "engine/core/Files.h"
#include "engine/core/Text.h"

#include <cstdio>
#include <exception>
#include <unistd.h>

static constexpr char kHelp[] =
    "sheets [--port N] [--password WORD] [--logs FOLDER]\n"
    "Offers the tables and stories of content/, as they are written now, to the game's data loader:\n"
    "    lanternwardens --cheats --sheets http://127.0.0.1:8017/\n"
    "Play logs go into FOLDER, \"playlogs\" if none is named. Only this machine can ask. Ctrl+C ends it.\n";

int main(int count, char** words)
{
    SheetServer::Options options;
    // Options come in pairs of name and value, hence the step of 2.
    for (int i = 1; i < count; i += 2)
    {
        const std::string word = words[i];
        // A name without a value after it is refused here, so words[i + 1] exists below.
        if (i + 1 == count || (word != "--port" && word != "--password" && word != "--logs"))
        {
            std::fputs(kHelp, stderr);
            return 2;
        }
        if (word == "--port")
            options.port = ParseInt(words[i + 1]);
        else if (word == "--password")
            options.password = words[i + 1];
        else
            options.logs = words[i + 1];
    }
    GameFolders() = FindToolFolders(words[0]);
    // With no packed files named, reading has to turn to the loose ones in content/, where edits
    // show.
    GameFolders().packed.clear(); // as they are written
    try
    {
        const SheetServer server(options);
        std::printf("The data loader finds the tables and stories at %s\n", server.Address().c_str());
        // Output into a pipe is buffered, and the loop below never ends, so the address might
        // otherwise not appear.
        std::fflush(stdout);
        // The server's own thread does the work; this one just keeps the server alive.
        while (true)
            pause();
    }
    catch (const std::exception& fault)
    {
        // A port that is in use ends up here.
        std::fprintf(stderr, "%s\n", fault.what());
        return 1;
    }
}
