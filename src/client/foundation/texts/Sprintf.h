#pragma once

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

namespace korvadia {

// A value as it stands in a text.
struct TextValue {
    TextValue(std::string_view text) : text(text) {}
    TextValue(const std::string& text) : text(text) {}
    TextValue(const char* text) : text(text) {}
    template <std::integral Number>
    TextValue(Number number) : text(std::to_string(number)) {}
    TextValue(double number);
    TextValue(bool flag) : text(flag ? "true" : "false") {}

    std::string text;
};

struct Sprintf {
    // Puts the values in the places "%1s", "%2s" and so on; what a value holds is never taken for a place. With
    // `plural` the first value stands for every "%s", and nothing else is filled.
    static std::string sprintf(std::string_view text, std::initializer_list<TextValue> values, bool plural = false);
};

}  // namespace korvadia
