#pragma once

#include "runstate/RemoveAction.h"

#include <cstddef>
#include <string>
#include <unordered_map>
#include <variant>
#include <vector>

// A story wants sites ahead to change, all that have the needed labels and none of the prohibited ones. Of each, a
// comma parts several.
struct SiteOrder
{
    std::string needLabels, prohibitedLabels;
    std::string change;         // the site to become, or the labels to get
    int least = 0, most = 0;    // how many; a call for one leaves this out
    std::string ifDone, ifNone; // what the story goes on with
    std::string inNextArea;     // the order waits for it, with this encounter
};

// What functions of a story hand to tags that take several values: such a tag carries only a key.
class StoryArguments
{
public:
    using Value = std::variant<std::monostate, std::string, int, float, bool, eRemoveAction, SiteOrder>;

    int AddBindFuncParameter(std::vector<Value> values);                // the key: never the same twice
    const Value& GetBindFuncParamter(int key, std::size_t index) const; // empty: nothing is there
    void Clear() { bindFunctionParameter.clear(); }

    template <class T>
    T Get(int key, std::size_t index) const // of another type, or nothing: T's own default
    {
        const T* value = std::get_if<T>(&GetBindFuncParamter(key, index));
        return value ? *value : T{};
    }

private:
    int bindFuncCount = 0;
    std::unordered_map<int, std::vector<Value>> bindFunctionParameter;
};
