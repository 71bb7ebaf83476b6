/*
 * Reads and writes the JSON records that hold the state. The plain readers never fail on a missing
 * value or one of the wrong type, but return the given default, while part and list put an empty
 * container in its place. recordFrom and idOf are strict and throw instead.
 */
#include "practice/Record.h"

#include <algorithm>
#include <charconv>
#include <ctime>
#include <stdexcept>

namespace korvadia::practice {

std::string inWords(Seconds moment, const char* format) {
    // The offset is added by hand and the result formatted as GMT, so the machine's own time zone
    // plays no part. With an offset of 3600, moment 0 is "01:00" in "%H:%M". Words that don't fit
    // into the buffer give an empty string.
    const std::time_t time = moment + gmtOffset;
    char words[64];
    std::tm parts{};
    return {words, std::strftime(words, sizeof words, format, gmtime_r(&time, &parts))};
}

double number(const Record& record, std::string_view key, double otherwise) {
    const json::value* value = record.if_contains(key);
    if (!value || !value->is_number()) return otherwise;
    return value->to_number<double>();
}

std::int64_t whole(const Record& record, std::string_view key, std::int64_t otherwise) {
    const json::value* value = record.if_contains(key);
    if (value && value->is_int64()) return value->get_int64();
    // Other numbers lose their fraction: 2.9 becomes 2. The limits keep the conversion defined,
    // since a double beyond the range of the integer must not be cast: 1e30 becomes 2 to the power
    // of 62.
    return std::int64_t(std::clamp(number(record, key, double(otherwise)), -0x1p62, 0x1p62));
}

std::string text(const Record& record, std::string_view key, std::string_view otherwise) {
    const json::value* value = record.if_contains(key);
    return std::string(value && value->is_string() ? std::string_view(value->get_string()) : otherwise);
}

bool flag(const Record& record, std::string_view key, bool otherwise) {
    const json::value* value = record.if_contains(key);
    return value && value->is_bool() ? value->get_bool() : otherwise;
}

Record& part(Record& record, std::string_view key) {
    json::value& value = record[key];
    // A value of another type is lost here: an empty object replaces it.
    return value.is_object() ? value.get_object() : value.emplace_object();
}

json::array& list(Record& record, std::string_view key) {
    json::value& value = record[key];
    return value.is_array() ? value.get_array() : value.emplace_array();
}

Record recordFrom(std::string_view written) {
    json::stream_parser parser({}, {.allow_comments = true, .allow_trailing_commas = true});
    boost::system::error_code error;
    const std::size_t read = parser.write_some(written.data(), written.size(), error);
    if (!error && parser.done())
        if (const json::value value = parser.release(); value.is_object()) return value.get_object();
    const auto line = 1 + std::count(written.begin(), written.begin() + std::ptrdiff_t(read), '\n');
    throw std::runtime_error("line " + std::to_string(line) + ": " +
                             (error ? error.message() : "no whole JSON object"));
}

Id idOf(std::string_view key) {
    Id id = 0;
    const auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), id);
    // The whole key must be a positive number: "12" is an id, but "", "0", "-3", "+5" and "12a"
    // are refused.
    if (error != std::errc() || end != key.data() + key.size() || id < 1)
        throw std::runtime_error("\"" + std::string(key) + "\" is no id");
    return id;
}

json::object byId(const Table& table) {
    json::object all;
    // JSON keys are text, so the ids are written as such; idOf turns them back.
    for (const auto& [id, record] : table) all[std::to_string(id)] = record;
    return all;
}

}  // namespace korvadia::practice
