#pragma once

#include <cstdio>
#include <string>
#include <vector>

// What a command line names must be there. False, with a word about the first that isn't.
template <class Names>
bool AreKnown(const std::vector<std::string>& given, const Names& names, const char* what)
{
    for (const std::string& name : given)
        if (!names.contains(name))
        {
            std::fprintf(stderr, "There is no %s \"%s\"\n", what, name.c_str());
            return false;
        }
    return true;
}
