// The templates of Type.h: how each kind of field takes its value.

namespace TypeDetail {

template <class T>
struct IsVector : std::false_type
{};
template <class T>
struct IsVector<std::vector<T>> : std::true_type
{};
template <class T>
struct IsRef : std::false_type
{};
template <class T>
struct IsRef<Ref<T>> : std::true_type
{};
template <class T>
struct IsOptional : std::false_type
{};
template <class T>
struct IsOptional<std::optional<T>> : std::true_type
{};

template <class F>
struct TargetOf
{
    using type = void;
};
template <class T>
struct TargetOf<T*>
{
    using type = T;
};
template <class T>
struct TargetOf<Ref<T>>
{
    using type = T;
};

template <class F>
const std::type_info* WantedType()
{
    if constexpr (IsVector<F>::value)
        return WantedType<typename F::value_type>();
    else
        return &typeid(typename TargetOf<F>::type);
}

template <class F>
constexpr bool WantsObject()
{
    if constexpr (IsVector<F>::value)
        return WantsObject<typename F::value_type>();
    else
        return std::is_pointer_v<F> || IsRef<F>::value;
}

template <class F>
bool Assign(F& field, const FieldValue& from)
{
    const auto& value = from.value;
    if constexpr (IsVector<F>::value)
    {
        const auto* list = std::get_if<std::vector<FieldValue>>(&value);
        if (!list)
            return false;
        F read(list->size());
        for (std::size_t i = 0; i < list->size(); ++i)
        {
            typename F::value_type element{};
            if (!Assign(element, (*list)[i]))
                return false;
            read[i] = std::move(element);
        }
        field = std::move(read);
        return true;
    }
    else if constexpr (IsOptional<F>::value)
    {
        typename F::value_type inner{};
        if (!Assign(inner, from))
            return false;
        field = std::move(inner);
        return true;
    }
    else if constexpr (WantsObject<F>())
    {
        if (std::holds_alternative<std::monostate>(value))
        {
            field = nullptr;
            return true;
        }
        Object* const* target = std::get_if<Object*>(&value);
        if (!target)
            return false;
        using Target = typename TargetOf<F>::type;
        if constexpr (std::is_same_v<Target, Object>)
            field = *target;
        else
        {
            Target* component = *target ? (*target)->template Get<Target>() : nullptr;
            if (*target && !component)
                return false;
            field = component;
        }
        return true;
    }
    else if constexpr (std::is_same_v<F, bool>)
    {
        const bool* flag = std::get_if<bool>(&value);
        if (flag)
            field = *flag;
        return flag;
    }
    else if constexpr (std::is_same_v<F, std::string>)
    {
        const std::string* text = std::get_if<std::string>(&value);
        if (text)
            field = *text;
        return text;
    }
    else if constexpr (std::is_same_v<F, Colour>)
    {
        const std::string* text = std::get_if<std::string>(&value);
        auto colour = text ? Colour::Parse(*text) : std::nullopt;
        if (colour)
            field = *colour;
        return colour.has_value();
    }
    else if constexpr (std::is_same_v<F, Vec2> || std::is_same_v<F, Vec3>)
    {
        std::vector<float> numbers;
        if (!Assign(numbers, from) || numbers.size() < 2)
            return false;
        field = F{numbers[0], numbers[1]};
        if constexpr (std::is_same_v<F, Vec3>)
            field.z = numbers.size() > 2 ? numbers[2] : 0;
        return true;
    }
    else if constexpr (std::is_enum_v<F>)
    {
        const std::string* text = std::get_if<std::string>(&value);
        auto parsed = text ? ParseEnum<F>(*text) : std::nullopt;
        if (parsed)
            field = *parsed;
        return parsed.has_value();
    }
    else
    {
        static_assert(std::is_arithmetic_v<F>, "this kind of field has no form in scene files");
        const double* number = std::get_if<double>(&value);
        if (number)
            field = static_cast<F>(*number);
        return number;
    }
}

ComponentType& NewType(const char* mangledName);
void Publish(ComponentType& type, std::string name);

template <class T>
std::unique_ptr<Component> Make()
{
    return std::make_unique<T>();
}

template <class T>
ComponentType& Describe()
{
    ComponentType& type = NewType(typeid(T).name());
    type.make = &Make<T>;
    type.hasUpdate = !std::is_same_v<decltype(&T::Update), void (Component::*)()>;
    type.hasFixedUpdate = !std::is_same_v<decltype(&T::FixedUpdate), void (Component::*)()>;
    if constexpr (requires { T::kStepOrder; })
        type.stepOrder = T::kStepOrder;
    if constexpr (requires { T::kStartOrder; })
        type.startOrder = T::kStartOrder;
    if constexpr (requires(TypeBuilder<T> & builder) { T::Describe(builder); })
    {
        TypeBuilder<T> builder(type);
        T::Describe(builder);
    }
    return type;
}

template <class T>
ComponentType& TypeFor()
{
    static ComponentType& type = Describe<T>();
    return type;
}

} // namespace TypeDetail

template <class T>
const ComponentType& TypeOf()
{
    return TypeDetail::TypeFor<T>();
}

template <class T>
void RegisterComponent(std::string name)
{
    TypeDetail::Publish(TypeDetail::TypeFor<T>(), std::move(name));
}

template <class T>
template <class Class, class F>
TypeBuilder<T>& TypeBuilder<T>::Field(const char* name, F Class::*member)
{
    FieldInfo field;
    field.name = name;
    field.wantsObject = TypeDetail::WantsObject<F>();
    field.isList = TypeDetail::IsVector<F>::value;
    field.wanted = field.wantsObject ? TypeDetail::WantedType<F>() : nullptr;
    field.set = [member](Component& target, const FieldValue& value, int index) {
        auto& place = dynamic_cast<Class&>(target).*member;
        if constexpr (TypeDetail::IsVector<F>::value)
        {
            if (index >= 0)
            {
                typename F::value_type element{};
                if (!TypeDetail::Assign(element, value))
                    return false;
                if (place.size() <= static_cast<std::size_t>(index))
                    place.resize(static_cast<std::size_t>(index) + 1);
                place[static_cast<std::size_t>(index)] = std::move(element);
                return true;
            }
        }
        return index < 0 && TypeDetail::Assign(place, value);
    };
    type.fields.push_back(std::move(field));
    return *this;
}
