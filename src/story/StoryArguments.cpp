/*
 * Stores lists of values under running keys and hands single ones back.
 */
#include "story/StoryArguments.h"

int StoryArguments::AddBindFuncParameter(std::vector<Value> values)
{
    // Clear() leaves the count as it is, so an old key never meets new values.
    bindFunctionParameter.emplace(++bindFuncCount, std::move(values));
    return bindFuncCount;
}

const StoryArguments::Value& StoryArguments::GetBindFuncParamter(int key, std::size_t index) const
{
    // Static, since a reference to it leaves the function.
    static const Value nothing;
    const auto found = bindFunctionParameter.find(key);
    return found != bindFunctionParameter.end() && index < found->second.size() ? found->second[index] : nothing;
}
