/*
 * Reads JSON values leniently and writes them as text. A lookup that finds nothing gives a missing
 * Json, on which each reading method still works, so lookups can be chained without checks.
 * Objects with the keys "0", "1" and so on pass for lists: `at`, `items` and `members` all take
 * their order from `inOrder`. `write` and `writeForLog` share one writer, which for a log leaves
 * out secret members and stops at a limit, and `hideSecrets` goes by the same list of secret keys.
 */
#include "core/Json.h"

#include <algorithm>
#include <bit>
#include <boost/json.hpp>
#include <charconv>
#include <cmath>
#include <limits>

#include "core/JsonValue.h"
#include "core/Number.h"
#include "core/Text.h"

namespace korvadia {

namespace {

namespace json = boost::json;

// The largest size_t, so it lies beyond the end of any array and fails each range check without a
// test of its own.
constexpr std::size_t notAnIndex = -1;

// The number that a key such as "12" stands for.
std::size_t indexOfKey(std::string_view key) {
    // Nine digits can't overflow. A leading zero is refused, so "01" isn't taken for the same
    // index as "1".
    if (key.empty() || key.size() > 9 || (key[0] == '0' && key.size() > 1)) return notAnIndex;
    std::size_t index = notAnIndex;
    const auto end = key.data() + key.size();
    // The whole key must be digits: for "12a" the parsing stops before the end.
    return std::from_chars(key.data(), end, index).ptr == end ? index : notAnIndex;
}

// Each part changes the sum in another way than the same part at another place.
struct Fingerprint {
    std::uint64_t sum = 0;

    // The multiplication between two parts makes their order count, and the shift lets the high
    // bits act on the low ones.
    void add(std::uint64_t part) {
        sum = (sum ^ part) * 0x9e3779b97f4a7c15 + 1;
        sum ^= sum >> 32;
    }
    // `std::hash` promises equal results only within one run of the program, so a fingerprint
    // isn't fit for storing.
    void add(std::string_view text) { add(std::uint64_t(std::hash<std::string_view>()(text))); }
    void add(const json::value& value) {
        // The kind goes in first, so that null, false and 0 differ. So do the integer 1 and the
        // double 1.0.
        add(std::uint64_t(value.kind()));
        switch (value.kind()) {
            case json::kind::null:
                return;
            case json::kind::bool_:
                return add(std::uint64_t(value.get_bool()));
            case json::kind::int64:
                return add(std::uint64_t(value.get_int64()));
            case json::kind::uint64:
                return add(value.get_uint64());
            case json::kind::double_:
                return add(std::bit_cast<std::uint64_t>(value.get_double()));
            case json::kind::string:
                return add(std::string_view(value.get_string()));
            case json::kind::array:
                // Without the size, [[1],2] and [[1,2]] would add the same parts.
                add(std::uint64_t(value.get_array().size()));
                for (const json::value& item : value.get_array()) add(item);
                return;
            case json::kind::object:
                add(std::uint64_t(value.get_object().size()));
                for (const auto& member : value.get_object()) {
                    add(std::string_view(member.key()));
                    add(member.value());
                }
        }
    }
};

// The members of an object in the order of a list: by index if the keys are "0", "1" and so on.
std::vector<const json::key_value_pair*> inOrder(const json::object& object) {
    // Starts with the object's own order, which is the answer whenever the keys don't form a
    // complete list.
    std::vector<const json::key_value_pair*> members(object.size());
    std::transform(object.begin(), object.end(), members.begin(), [](auto& member) { return &member; });
    if (object.empty() || indexOfKey(object.begin()->key()) == notAnIndex) return members;
    std::vector<const json::key_value_pair*> byIndex(object.size());
    for (auto* member : members) {
        const auto index = indexOfKey(member->key());
        // With the keys "0" and "2", index 2 isn't below the size 2, so the object's own order
        // stands. If all pass, the keys being unique, each place is filled and no null pointer is
        // left: "1", "0" is turned into "0", "1".
        if (index >= byIndex.size()) return members;
        byIndex[index] = member;
    }
    return byIndex;
}

// A mark counts anywhere in the key and in any case, so "sessionId" is secret, and "keyboard" too.
bool isSecret(std::string_view key) {
    // the last two are addresses that log the player in
    constexpr std::string_view marks[] = {"password", "hash", "session", "key",         "token",
                                          "ssid",     "gsid", "dsn",     "support_url", "privacy_management_url"};
    const std::string name = lowerCase(key);
    if (name == "h") return true;  // the token of a ban
    return std::any_of(std::begin(marks), std::end(marks), [&](auto mark) { return name.find(mark) != name.npos; });
}

// Appends to one string and gives up once that is longer than `_most` bytes. The result may then
// end anywhere, even within a string, and needn't be valid JSON. A writer is good for one `write`,
// which moves the text out.
class JsonWriter {
public:
    JsonWriter(std::size_t most, bool isForLog) : _most(most), _isForLog(isForLog) {}

    std::string write(const json::value& value) {
        put(value);
        return std::move(_text);
    }

private:
    bool isFull() const { return _text.size() > _most; }

    void put(const json::value& value) {
        switch (value.kind()) {
            case json::kind::object:
                return putObject(value.get_object());
            case json::kind::array:
                return putArray(value.get_array());
            case json::kind::string:
                return putString(value.get_string());
            case json::kind::int64:
                _text += std::to_string(value.get_int64());
                return;
            case json::kind::uint64:
                _text += std::to_string(value.get_uint64());
                return;
            case json::kind::double_:
                // JSON has no way to write NaN or infinity.
                _text += std::isfinite(value.get_double()) ? toText(value.get_double()) : "null";
                return;
            case json::kind::bool_:
                _text += value.get_bool() ? "true" : "false";
                return;
            case json::kind::null:
                _text += "null";
                return;
        }
    }
    void putObject(const json::object& object) {
        // Stands before the next member: the brace for the first, a comma afterwards. Secret
        // members are skipped before the exchange, so they leave no stray comma.
        char before = '{';
        for (auto& [key, value] : object) {
            if (isFull()) return;
            if (_isForLog && isSecret(key)) continue;
            _text += std::exchange(before, ',');
            putText(key);
            _text += ':';
            put(value);
        }
        // No member was written, because the object is empty or all of its members are secret.
        if (before == '{') _text += '{';
        _text += '}';
    }
    void putArray(const json::array& array) {
        char before = '[';
        for (auto& value : array) {
            if (isFull()) return;
            _text += std::exchange(before, ',');
            put(value);
        }
        if (before == '[') _text += '[';
        _text += ']';
    }
    void putString(std::string_view text) {
        // Cutting first spares `withoutQueries` the rest of a very long string.
        if (_isForLog)
            putText(withoutQueries(text.substr(0, _most)));
        else
            putText(text);
    }
    void putText(std::string_view text) {
        _text += '"';
        for (const char c : text) {
            if (isFull()) return;
            constexpr std::string_view plain = "\"\\\b\f\n\r\t", names = "\"\\bfnrt";
            if (const auto at = plain.find(c); at != plain.npos)
                (_text += '\\') += names[at];
            else if (static_cast<unsigned char>(c) < 0x20)
                ((_text += "\\u00") += "01"[c / 16]) += "0123456789abcdef"[c % 16];
            else
                _text += c;
        }
        _text += '"';
    }

    const std::size_t _most;
    const bool _isForLog;
    std::string _text;
};

}  // namespace

// False for null as well as for a missing value; `isNull` tells them apart.
Json::operator bool() const { return _value && !_value->is_null(); }
bool Json::isNull() const { return _value && _value->is_null(); }
bool Json::isObject() const { return _value && _value->is_object(); }
bool Json::isArray() const { return _value && _value->is_array(); }
bool Json::isText() const { return _value && _value->is_string(); }
bool Json::isNumber() const { return _value && _value->is_number(); }
bool Json::isInteger() const { return isNumber() && number() == toInt(number()); }

// A member that is null counts as there.
bool Json::has(std::string_view key) const { return !(*this)[key].isMissing(); }

// An array takes its index as text: "2" gives the third item.
Json Json::operator[](std::string_view key) const {
    const json::value* found = nullptr;
    if (isObject())
        found = _value->get_object().if_contains(key);
    else if (isArray())
        found = _value->get_array().if_contains(indexOfKey(key));
    return found ? Json(*found) : Json();
}

int Json::integer(int otherwise) const {
    if (_value && _value->is_int64()) return static_cast<int>(_value->get_int64());
    // Null would be 0 as a number, but here it gives `otherwise`, just as a missing value, an
    // array or an object does.
    const double number = *this ? this->number() : std::numeric_limits<double>::quiet_NaN();
    return std::isnan(number) ? otherwise : toInt(number);
}

double Json::number() const { return number(std::numeric_limits<double>::quiet_NaN()); }

// `missing` stands in for an absent value only. Null gives 0, true gives 1, and arrays and objects
// give NaN.
double Json::number(double missing) const {
    if (!_value) return missing;
    switch (_value->kind()) {
        case json::kind::int64:
            return static_cast<double>(_value->get_int64());
        case json::kind::uint64:
            return static_cast<double>(_value->get_uint64());
        case json::kind::double_:
            return _value->get_double();
        case json::kind::string:
            return toNumber(_value->get_string());
        case json::kind::bool_:
            return _value->get_bool();
        case json::kind::null:
            return 0;
        default:
            return std::numeric_limits<double>::quiet_NaN();
    }
}

bool Json::flag() const {
    // Any text but the empty one is true, even "0" and "false".
    if (isText()) return !_value->get_string().empty();
    if (isObject() || isArray()) return true;
    const double number = this->number();
    // Null is 0 and a missing value is NaN, so both are false.
    return number != 0 && !std::isnan(number);
}

// Numbers and booleans come as they are written in JSON; null, arrays and objects give
// `otherwise`.
std::string Json::text(std::string_view otherwise) const {
    if (isText()) return std::string(std::string_view(_value->get_string()));
    if (!*this || isObject() || isArray()) return std::string(otherwise);
    return write();
}

std::size_t Json::size() const {
    if (isArray()) return _value->get_array().size();
    return isObject() ? _value->get_object().size() : 0;
}

Json Json::at(std::size_t index) const {
    if (index >= size()) return {};
    // Each call on an object sorts its members anew, so `items` is cheaper for a loop.
    return isArray() ? Json(_value->get_array()[index]) : Json(inOrder(_value->get_object())[index]->value());
}

std::vector<Json> Json::items() const {
    std::vector<Json> items;
    items.reserve(size());
    if (isArray())
        for (auto& value : _value->get_array()) items.emplace_back(value);
    if (isObject())
        for (auto* member : inOrder(_value->get_object())) items.emplace_back(member->value());
    return items;
}

std::vector<JsonMember> Json::members() const {
    std::vector<JsonMember> members;
    members.reserve(size());
    // The count before the push is the item's index, so an array's keys are "0", "1" and so on.
    if (isArray())
        for (auto& value : _value->get_array()) members.push_back({std::to_string(members.size()), Json(value)});
    if (isObject())
        for (auto* member : inOrder(_value->get_object())) members.push_back({member->key(), Json(member->value())});
    return members;
}

std::uint64_t Json::fingerprint() const {
    Fingerprint all;
    // A missing value leaves the sum at 0, while null makes it 1, since its kind is 0 and `add`
    // ends with + 1.
    if (_value) all.add(*_value);
    return all.sum;
}

// As a size_t, -1 is the largest limit, so the writer never counts as full.
std::string Json::write() const { return _value ? JsonWriter(-1, false).write(*_value) : std::string(); }

std::string Json::writeForLog(std::size_t enough) const {
    if (!_value) return {};
    constexpr std::size_t unit = 3;  // bytes in a UTF-16 code unit, at most
    // The limit is in bytes: for `enough` = 10 it is 3 * 11 = 33. `putText` adds byte by byte and
    // may stop within a UTF-8 character, hence the call that follows.
    auto text = JsonWriter(unit * (enough + 1), true).write(*_value);
    dropBrokenEnd(text);
    return text;
}

std::string Json::hideSecrets(std::string text) const {
    constexpr std::size_t shortest = 4;  // a test server's "1" isn't worth a line without any 1
    for (const auto& [key, value] : members()) {
        const std::string secret = isSecret(key) ? value.text() : "";
        // A secret that is an object or array has no text of its own, so it is searched like any
        // other member. The recursion ends at values without members, which return the text
        // unchanged.
        text = secret.size() < shortest ? value.hideSecrets(std::move(text)) : replaceAll(text, secret, "***");
    }
    return text;
}

}  // namespace korvadia
