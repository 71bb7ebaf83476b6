#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/Ref.h"

namespace boost::json {
class value;
}

namespace korvadia {

struct JsonMember;

// A view of the server's untyped data that doesn't own them: pass it on, never keep it; a JsonValue keeps data. What is
// missing or of another type reads as the default, and numbers may come as text.
class Json {
public:
    Json() = default;
    explicit Json(const boost::json::value& value) : _value(&value) {}
    explicit Json(boost::json::value&&) = delete;

    explicit operator bool() const;  // neither missing nor null
    bool isMissing() const { return !_value; }
    bool isNull() const;
    bool isObject() const;
    bool isArray() const;
    bool isText() const;
    bool isNumber() const;
    bool isInteger() const;  // a whole number within 32 bits

    // An array has the keys "0", "1" and so on.
    bool has(std::string_view key) const;  // true for a null, too
    Json operator[](std::string_view key) const;

    int integer(int otherwise = 0) const;
    double number() const;  // NaN when missing, 0 when null
    double number(double missing) const;
    bool flag() const;  // false only for missing, null, false, 0 and ""; "0" is true
    std::string text(std::string_view otherwise = {}) const;

    // A list may come as an array or as an object. An object's items are in the order in which the server wrote them,
    // or by index if their keys are "0", "1" and so on.
    std::size_t size() const;
    Json at(std::size_t index) const;
    std::vector<Json> items() const;
    std::vector<JsonMember> members() const;
    template <class T>
    std::vector<Ref<T>> listOf() const {
        std::vector<Ref<T>> all;
        all.reserve(size());
        for (const Json item : items()) all.push_back(T::parse(item));
        return all;
    }

    std::uint64_t fingerprint() const;  // tells whether data are the same as others, without keeping those

    // As JSON text.
    std::string write() const;
    // For logs and reports: nothing that grants access. Passwords, hashes, sessions, keys and tokens are left out at
    // any depth, and addresses end before their query. The end may be missing once the text has more UTF-16 code units
    // than `enough`.
    std::string writeForLog(std::size_t enough) const;
    // A text that may repeat these data, without what `writeForLog` leaves out.
    std::string hideSecrets(std::string text) const;

    // The value's memory ends with the data. A copy must name a storage of its own: `boost::json::value(*json.raw(),
    // {})`.
    const boost::json::value* raw() const { return _value; }

private:
    const boost::json::value* _value = nullptr;
};

struct JsonMember {
    std::string key;
    Json value;
};

}  // namespace korvadia
