#pragma once

#include "engine/core/Colour.h"
#include "engine/core/ForEach.h"
#include "engine/core/OrderedMap.h"
#include "engine/core/Vector.h"

#include <concepts>
#include <cstdint>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// Plain structs kept as JSON by the names of their fields, in their order. A struct lists its fields once:
//
//     void Saved_PlayData_Relic::ListFields(Fields& fields)
//     {
//         KEEP(fields, originalGameDataID, count, newMark);
//     }
//
// or, if it belongs to somebody else, a function ListFields(Fields&, Struct&) stands beside it. What a text lacks or
// holds in another form stays as the struct was made; what the struct doesn't know is passed over.
template <class T>
std::string WriteRecord(const T& record);
template <class T>
bool ReadRecord(std::string_view json, T& record); // false if the text is no JSON of this form

class Fields
{
public:
    explicit Fields(std::string& text) : text(&text) {}
    explicit Fields(const nlohmann::ordered_json& source) : source(&source) {}

    template <class T>
    Fields& operator()(std::string_view name, T& field)
    {
        if (text)
        {
            Name(name);
            Value(field);
        }
        else if (const nlohmann::ordered_json* member = Member(name))
            Fields(*member).Value(field);
        return *this;
    }

    // Writes the value, or reads it and tells whether it was of this form.
    bool Value(bool& value);
    bool Value(int& value);
    bool Value(std::int64_t& value);
    bool Value(float& value);
    bool Value(double& value);
    bool Value(std::string& value);
    bool Value(Vec2& value);
    bool Value(Vec3& value);
    bool Value(Colour& value);
    template <class T>
    bool Value(T& value);

private:
    template <class T>
    bool List(std::vector<T>& list);
    template <class T>
    bool Map(OrderedMap<std::string, T>& map);
    template <class Pointer, class Make>
    bool Maybe(Pointer& value, Make make);

    void Open(char bracket);
    void Close(char bracket);
    void Name(std::string_view name);
    void Next(); // before each element of a list
    void Null();

    bool IsNull() const;
    bool IsObject() const;
    bool IsList() const;
    const nlohmann::ordered_json* Member(std::string_view name) const;
    // The elements of a list, or the values of an object with their names.
    void ForEach(const std::function<void(std::string_view name, const nlohmann::ordered_json& element)>& take) const;

    std::string* text = nullptr;
    const nlohmann::ordered_json* source = nullptr;
};

#define KEEP(fields, ...) fields FOR_EACH(KEPT_FIELD, fields, __VA_ARGS__)
#define KEPT_FIELD(fields, name) (#name, name)

#include "engine/services/Records.inl"
