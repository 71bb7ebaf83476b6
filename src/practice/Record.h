#pragma once

#include <boost/json.hpp>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

namespace korvadia::practice {

namespace json = boost::json;

// The state consists of JSON only, so that people can write it. A missing value, or one of another type, reads as the
// default.
using Record = json::object;
using Id = std::int64_t;
using Seconds = std::int64_t;
using Table = std::map<Id, Record>;

constexpr Seconds day = 86400;
inline Seconds gmtOffset = 3600;  // the servers' time zone, which never changes while they run
inline Seconds nextMidnight(Seconds now) { return ((now + gmtOffset) / day + 1) * day - gmtOffset; }

std::string inWords(Seconds moment, const char* format);  // in the servers' time zone, with a format of strftime

double number(const Record& record, std::string_view key, double otherwise = 0);
std::int64_t whole(const Record& record, std::string_view key, std::int64_t otherwise = 0);
std::string text(const Record& record, std::string_view key, std::string_view otherwise = {});
bool flag(const Record& record, std::string_view key, bool otherwise = false);

// The object under a key, which is created if it is missing. The reference is valid until a member is added to the
// record.
Record& part(Record& record, std::string_view key);
json::array& list(Record& record, std::string_view key);  // the same for an array

// Reads what a person or save() has written. Comments and trailing commas are allowed; an error names the line.
Record recordFrom(std::string_view written);

Id idOf(std::string_view key);  // throws if the key is no id
json::object byId(const Table& table);

}  // namespace korvadia::practice
