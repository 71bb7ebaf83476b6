#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Ref.h"

namespace boost::json {
class value;
}

namespace korvadia {

// Looks at the server's untyped data for the length of a call: what is missing or of another type reads as the default,
// and numbers may come as text.
class Json {
public:
    Json() = default;
    explicit Json(const boost::json::value& value) : _value(&value) {}
    explicit Json(boost::json::value&&) = delete;

    bool has(std::string_view key) const;
    Json operator[](std::string_view key) const;
    int integer(int otherwise = 0) const;
    std::string text(std::string_view otherwise = {}) const;

    std::size_t size() const;
    Json at(std::size_t index) const;
    template <class T>
    std::vector<Ref<T>> listOf() const {
        std::vector<Ref<T>> all;
        for (std::size_t i = 0; i < size(); ++i) all.push_back(T::parse(at(i)));
        return all;
    }

private:
    const boost::json::value* _value = nullptr;
};

}  // namespace korvadia
