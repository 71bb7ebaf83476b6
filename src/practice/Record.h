#pragma once

#include <boost/json.hpp>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>

namespace korvadia::practice {

namespace json = boost::json;

// The world's state is JSON through and through, so that a person can write it: what is missing or of another type
// reads as the default.
using Record = json::object;
using Id = std::int64_t;
using Seconds = std::int64_t;
using Table = std::map<Id, Record>;

constexpr Seconds day = 86400, gmtOffset = 3600;  // of the servers' time zone
constexpr Seconds nextMidnight(Seconds now) { return ((now + gmtOffset) / day + 1) * day - gmtOffset; }

std::string inWords(Seconds moment, const char* format);  // as strftime does, in that time zone

double number(const Record& record, std::string_view key, double otherwise = 0);
std::int64_t whole(const Record& record, std::string_view key, std::int64_t otherwise = 0);
std::string text(const Record& record, std::string_view key, std::string_view otherwise = {});
bool flag(const Record& record, std::string_view key, bool otherwise = false);

// The object under a key; an empty one is put there when it is missing. Good until the record gets another member.
Record& part(Record& record, std::string_view key);
json::array& list(Record& record, std::string_view key);  // the same for an array

// What a person or save() has written. Comments and trailing commas are welcome; an error names its line.
Record recordFrom(std::string_view written);

Id idOf(std::string_view key);  // throws unless it is one
json::object byId(const Table& table);

}  // namespace korvadia::practice
