/*
 * Runs one of three commands: check, pack or unpack. Results go to the standard output and
 * complaints to the error output, so an unpacked text can be sent into a file. The exit code is 0
 * if all went well, 1 for findings or a failure, and 2 with the help text if the command or the
 * number of its values doesn't fit.
 */
#include "ContentCheck.h"
#include "Pack.h"
#include "engine/core/Files.h"

#include <iostream>

static const char* const kHelp = R"(The game's content.

  content check [content folder]             names whatever is wrong in it, with table, row and column
  content pack <content folder> <folder>     writes its tables in the form that the game reads
  content unpack <data file>                 prints the text of a packed table, list or script
)";

static int Check()
{
    std::vector<std::string> found = ContentCheck().Run();
    for (const std::string& line : found)
        std::cout << line << "\n";
    std::cout << (found.empty() ? "All is well.\n" : std::to_string(found.size()) + " findings\n");
    return found.empty() ? 0 : 1;
}

static int PrintUnpacked(const std::string& file)
{
    std::optional<std::string> data = ReadFile(file);
    std::optional<std::string> text = data ? Unpack(*data) : std::nullopt;
    if (!text)
        std::cerr << file << (data ? " is no data file, or has another key\n" : " can't be read\n");
    // Prints nothing after a failure.
    std::cout << text.value_or("");
    return text ? 0 : 1;
}

int main(int count, char** arguments)
{
    std::vector<std::string> given(arguments + 1, arguments + count);
    std::string command = given.empty() ? "" : given[0];
    if (command == "check" && given.size() <= 2)
    {
        // Has to be set before Check, which takes no folder itself. Without one, the folder that
        // GameFolders has already is used.
        if (given.size() == 2)
            GameFolders().content = given[1];
        return Check();
    }
    if (command == "pack" && given.size() == 3)
        return PackContent(given[1], given[2]) ? 0 : 1;
    if (command == "unpack" && given.size() == 2)
        return PrintUnpacked(given[1]);
    std::cerr << kHelp;
    return 2;
}
