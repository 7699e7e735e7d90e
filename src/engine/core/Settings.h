#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

// The key-value store of the player's settings and of all progress that outlasts a run. What changes within a moment is
// written together; who must be sure of it at once calls Flush.
class Settings
{
public:
    explicit Settings(std::string file = {}); // without a file it lives in memory only

    int GetInt(std::string_view key, int byDefault = 0) const;
    float GetFloat(std::string_view key, float byDefault = 0) const;
    std::string GetText(std::string_view key, std::string_view byDefault = "") const;
    void SetInt(std::string_view key, int value);
    void SetFloat(std::string_view key, float value);
    void SetText(std::string_view key, std::string_view value);
    bool Has(std::string_view key) const;
    void Delete(std::string_view key);
    void DeleteAll();

    bool Flush();                          // writes now if something changed
    bool IsLost() const { return isLost; } // the file and the one before it were damaged: this is a new beginning

    static inline std::function<void(bool isDone)> onWrite; // told how each write went

private:
    using Value = std::variant<int, float, std::string>;
    bool Load(); // false: the file is damaged
    template <class T>
    const T* Find(std::string_view key) const;
    void Set(std::string_view key, Value value);

    std::string file;
    std::map<std::string, Value, std::less<>> values;
    bool changed = false, isLost = false;
};

// The store of the running game: the engine's, or a store in memory while there is none.
Settings& GameSettings();
