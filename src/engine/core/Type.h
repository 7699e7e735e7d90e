#pragma once

#include "engine/core/Colour.h"
#include "engine/core/Component.h"
#include "engine/core/EnumNames.h"
#include "engine/core/ForEach.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <typeinfo>
#include <variant>
#include <vector>

// What scene files, pools and the developer panel know about a component class. A class lists its settable fields and
// its button handlers once, in a static function beside it:
//
//     void UIRetreat::Describe(TypeBuilder<UIRetreat>& type)
//     {
//         FIELDS(type, sprite_cooltime);
//         HANDLERS(type, OnClick);
//     }

// A value on its way from a scene file into a field.
struct FieldValue
{
    std::variant<std::monostate, bool, double, std::string, Object*, std::vector<FieldValue>> value;
};

struct FieldInfo
{
    std::string name;
    // Writes the field; false if the value doesn't fit. index >= 0 writes one place of a list, which grows.
    std::function<bool(Component&, const FieldValue&, int index)> set;
    bool wantsObject = false;               // a widget, a component or an object, or a list of these
    const std::type_info* wanted = nullptr; // then: which class
    bool isList = false;
};

struct HandlerInfo
{
    std::string name;
    std::function<void(Component&, Object& sender)> call;
};

// In which order the components of a frame are stepped, and in which their OnStart runs. Equal numbers: as created.
namespace StepOrder {
inline constexpr int windowRoot = 0, runController = 10, window = 20, screen = 30, rest = 100;
}
namespace StartOrder {
inline constexpr int window = 0, lobby = 10, runController = 20, rest = 100;
}

struct ComponentType
{
    std::string name;
    std::unique_ptr<Component> (*make)() = nullptr;
    int stepOrder = StepOrder::rest;   // a class sets it with: static constexpr int kStepOrder
    int startOrder = StartOrder::rest; // and kStartOrder
    bool hasUpdate = false;
    bool hasFixedUpdate = false;
    std::vector<FieldInfo> fields;
    std::vector<HandlerInfo> handlers;

    const FieldInfo* Field(std::string_view fieldName) const;
    const HandlerInfo* Handler(std::string_view handlerName) const;
};

// Makes a class known by name, so that scene files can place it. Each folder has one function that registers its own.
template <class T>
void RegisterComponent(std::string name);
const ComponentType* FindComponentType(std::string_view name);

template <class T>
class TypeBuilder
{
public:
    using Described = T;

    explicit TypeBuilder(ComponentType& type) : type(type) {}

    template <class Class, class F>
    TypeBuilder& Field(const char* name, F Class::*member);
    template <class Class>
    TypeBuilder& Handler(const char* name, void (Class::*method)())
    {
        type.handlers.push_back(
            {name, [method](Component& target, Object&) { (dynamic_cast<Class&>(target).*method)(); }});
        return *this;
    }
    template <class Class>
    TypeBuilder& Handler(const char* name, void (Class::*method)(Object& sender))
    {
        type.handlers.push_back(
            {name, [method](Component& target, Object& sender) { (dynamic_cast<Class&>(target).*method)(sender); }});
        return *this;
    }

    // Takes over what a base class lists.
    template <class Base>
    TypeBuilder& Inherit()
    {
        TypeBuilder<Base> base(type);
        Base::Describe(base);
        return *this;
    }

private:
    ComponentType& type;
};

#define FIELDS(type, ...) type FOR_EACH(DESCRIBED_FIELD, type, __VA_ARGS__)
#define HANDLERS(type, ...) type FOR_EACH(DESCRIBED_HANDLER, type, __VA_ARGS__)
#define DESCRIBED_FIELD(type, name) .Field(#name, &std::remove_reference_t<decltype(type)>::Described::name)
#define DESCRIBED_HANDLER(type, name) .Handler(#name, &std::remove_reference_t<decltype(type)>::Described::name)

#include "engine/core/Type.inl"
