#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <stdexcept>
#include <type_traits>

#include "core/Json.h"

namespace korvadia {

struct JsonError : std::runtime_error {
    using runtime_error::runtime_error;
};
struct JsonMissingError : JsonError {  // there is no text at all
    using JsonError::JsonError;
};
struct JsonSyntaxError : JsonError {
    using JsonError::JsonError;
};

// JSON data that are kept, and can be changed. Copies share one value; copy() makes another.
class JsonValue {
public:
    using Path = std::initializer_list<std::string_view>;

    JsonValue();  // null
    JsonValue(std::nullptr_t) : JsonValue() {}
    explicit JsonValue(Json original);
    template <std::integral T>
    JsonValue(T number) : JsonValue(std::is_same_v<T, bool> ? ofFlag(number) : ofInteger(number)) {}
    JsonValue(double number);
    JsonValue(std::string_view text);
    JsonValue(const std::string& text) : JsonValue(std::string_view(text)) {}
    JsonValue(const char* text) : JsonValue(std::string_view(text)) {}
    template <class T>
    JsonValue(const std::vector<T>& items) : JsonValue(array()) {
        for (const auto& item : items) append(item);
    }
    static JsonValue object();
    static JsonValue array();
    // A text that isn't JSON throws a JsonSyntaxError, a default string_view a JsonMissingError. The value's memory
    // only grows while it lives: take a copy() of what will be changed again and again.
    static JsonValue parse(std::string_view text);

    Json view() const;
    operator Json() const { return view(); }
    Json operator[](std::string_view key) const { return view()[key]; }
    JsonValue copy() const { return JsonValue(view()); }

    // `set` and `append` copy what they are given. A key keeps its place when its value is changed, and objects on the
    // way to a path's last key are made where there are none.
    JsonValue& set(std::string_view key, const JsonValue& value) { return set({key}, value); }
    JsonValue& set(Path path, const JsonValue& value);
    JsonValue& append(const JsonValue& item);
    JsonValue& remove(std::string_view key) { return remove({key}); }
    JsonValue& remove(Path path);

private:
    static JsonValue ofFlag(bool flag);
    static JsonValue ofInteger(std::int64_t number);
    explicit JsonValue(Counted* kept) : _kept(kept) {}
    Ref<Counted> _kept;
};

}  // namespace korvadia
