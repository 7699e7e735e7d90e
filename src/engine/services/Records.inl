// The templates of Records.h: lists, maps and records inside of records.

namespace RecordDetail {

template <class T>
struct IsVector : std::false_type
{};
template <class T>
struct IsVector<std::vector<T>> : std::true_type
{};
template <class T>
struct IsMap : std::false_type
{};
template <class T>
struct IsMap<OrderedMap<std::string, T>> : std::true_type
{};
template <class T>
struct IsOptional : std::false_type
{};
template <class T>
struct IsOptional<std::optional<T>> : std::true_type
{};

template <class T>
concept Pointer = requires(T& value)
{
    typename T::element_type;
    value.reset();
};

bool Parse(std::string_view json, const std::function<bool(const nlohmann::ordered_json&)>& read);

} // namespace RecordDetail

template <class T>
bool Fields::Value(T& value)
{
    if constexpr (RecordDetail::IsVector<T>::value)
        return List(value);
    else if constexpr (RecordDetail::IsMap<T>::value)
        return Map(value);
    else if constexpr (RecordDetail::IsOptional<T>::value)
        return Maybe(
            value, [&]() -> auto& { return value.emplace(); });
    else if constexpr (RecordDetail::Pointer<T>)
        return Maybe(
            value, [&]() -> auto& {
                value.reset(new typename T::element_type);
                return *value;
            });
    else if constexpr (std::is_enum_v<T>)
    {
        int number = static_cast<int>(value);
        bool fits = Value(number);
        value = static_cast<T>(number);
        return fits;
    }
    else
    {
        if (text)
            Open('{');
        else if (!IsObject())
            return false;
        if constexpr (requires { value.ListFields(*this); })
            value.ListFields(*this);
        else
            ListFields(*this, value);
        if (text)
            Close('}');
        return true;
    }
}

template <class T>
bool Fields::List(std::vector<T>& list)
{
    if (text)
    {
        Open('[');
        for (std::size_t i = 0; i < list.size(); ++i)
        {
            Next();
            if constexpr (std::is_same_v<T, bool>)
            {
                bool flag = list[i];
                Value(flag);
            }
            else
                Value(list[i]);
        }
        Close(']');
        return true;
    }
    if (!IsList())
        return false;
    list.clear();
    ForEach([&](std::string_view, const nlohmann::ordered_json& element) {
        T value{};
        Fields(element).Value(value);
        list.push_back(std::move(value));
    });
    return true;
}

template <class T>
bool Fields::Map(OrderedMap<std::string, T>& map)
{
    if (text)
    {
        Open('{');
        for (auto& [name, value] : map)
        {
            Name(name);
            Value(value);
        }
        Close('}');
        return true;
    }
    if (!IsObject())
        return false;
    map.clear();
    ForEach([&](std::string_view name, const nlohmann::ordered_json& element) {
        Fields(element).Value(map[std::string(name)]);
    });
    return true;
}

// What may be absent: null is none.
template <class Pointer, class Make>
bool Fields::Maybe(Pointer& value, Make make)
{
    if (text)
    {
        if (value)
            return Value(*value);
        Null();
        return true;
    }
    value.reset();
    if (IsNull() || Value(make()))
        return true;
    value.reset();
    return false;
}

template <class T>
std::string WriteRecord(const T& record)
{
    std::string text;
    Fields(text).Value(const_cast<T&>(record)); // only read from
    return text;
}

template <class T>
bool ReadRecord(std::string_view json, T& record)
{
    return RecordDetail::Parse(json,
                               [&](const nlohmann::ordered_json& source) { return Fields(source).Value(record); });
}
