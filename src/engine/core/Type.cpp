/*
 * Keeps the descriptions of component classes and finds them by name. A new type first gets its
 * plain class name; publishing sets the final name and enters it into the map that lookups read.
 */
#include "engine/core/Type.h"

#include <cstdlib>
#include <cxxabi.h>
#include <deque>
#include <map>

namespace {

// Built at the first call, so it is ready however early a class is registered.
std::map<std::string, const ComponentType*, std::less<>>& Published()
{
    static std::map<std::string, const ComponentType*, std::less<>> types;
    return types;
}

// Without namespaces: "TownMenu".
std::string PlainTypeName(const char* mangled)
{
    int status = 0;
    std::unique_ptr<char, decltype(&std::free)> whole(abi::__cxa_demangle(mangled, nullptr, nullptr, &status),
                                                      &std::free);
    std::string name = status == 0 ? whole.get() : mangled;
    // Cuts behind the last colons; a name without any stays whole.
    std::size_t colon = name.rfind("::");
    return colon == std::string::npos ? name : name.substr(colon + 2);
}

template <class List>
auto Named(const List& list, std::string_view name) -> decltype(&list.front())
{
    for (const auto& entry : list)
        if (entry.name == name)
            return &entry;
    return nullptr;
}

} // namespace

const FieldInfo* ComponentType::Field(std::string_view fieldName) const { return Named(fields, fieldName); }
const HandlerInfo* ComponentType::Handler(std::string_view handlerName) const { return Named(handlers, handlerName); }

const ComponentType* FindComponentType(std::string_view name)
{
    auto found = Published().find(name);
    return found == Published().end() ? nullptr : found->second;
}

ComponentType& TypeDetail::NewType(const char* mangledName)
{
    // A deque doesn't move its elements when it grows at the end, so the pointers in the map stay
    // valid.
    static std::deque<ComponentType> types;
    ComponentType& type = types.emplace_back();
    type.name = PlainTypeName(mangledName);
    return type;
}

void TypeDetail::Publish(ComponentType& type, std::string name)
{
    type.name = name;
    // A name published twice leads to the later type.
    Published().insert_or_assign(std::move(name), &type);
}
