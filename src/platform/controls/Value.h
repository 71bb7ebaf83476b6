#pragma once

#include <concepts>
#include <string>
#include <string_view>

#include "core/Ref.h"

namespace korvadia {

// A value of any kind, for properties that are set by name. Numbers are converted; anything else can only be read as
// the type that was put in, or as a base of it.
class Value {
public:
    Value() = default;
    Value(std::nullptr_t) {}
    template <class T>
        requires std::is_arithmetic_v<T>
    Value(T number) : _kind(NUMBER), _number(static_cast<double>(number)) {}
    Value(const char* text) : Value(std::string(text)) {}
    Value(std::string_view text) : Value(std::string(text)) {}
    Value(std::string text) : _kind(TEXT), _text(std::move(text)) {}
    template <class T>
        requires std::derived_from<T, Counted>
    Value(Ref<T> object) : _kind(OBJECT), _object(object) {}

    bool isNone() const { return _kind == NONE || (_kind == OBJECT && !_object); }
    bool isText() const { return _kind == TEXT; }
    // Null if the value is of another type.
    template <class T>
    Ref<T> object() const {
        return dynamic_cast<T*>(_object.get());
    }

    // Throws if the value is of another type.
    template <class T>
    T as() const {
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
            return static_cast<T>(number());
        else if constexpr (std::convertible_to<std::string, T>)
            return text();
        else
            return Object<T>::of(*this);
    }

    // Calls the setter if the names are the same.
    template <class T, class Base, class Taken>
    bool to(std::string_view wanted, std::string_view name, T* object, void (Base::*set)(Taken)) const {
        if (wanted != name) return false;
        (object->*set)(as<std::remove_cvref_t<Taken>>());
        return true;
    }

private:
    template <class T>
    struct Object;
    enum Kind { NONE, NUMBER, TEXT, OBJECT };

    double number() const;
    const std::string& text() const;
    [[noreturn]] static void refuse(const char* wanted);

    Kind _kind = NONE;
    double _number = 0;
    std::string _text;
    Ref<Counted> _object;
};

template <class T>
struct Value::Object<Ref<T>> {
    static Ref<T> of(const Value& value) {
        if (value.isNone()) return nullptr;
        auto* const object = dynamic_cast<T*>(value._object.get());
        if (!object) refuse("another kind of object");
        return object;
    }
};

}  // namespace korvadia
