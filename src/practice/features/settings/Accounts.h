#pragma once

#include "practice/Feature.h"

// What belongs to an account, and so holds in all worlds. Its record has "name", "password", "email" and
// "registered_at", and may have
//     "email_validated"
//     "email_change"   {"old_email", "requested_at"}: "email" is the new one
//     "vacation"       {"days", "bonus_days"}, what he can still take and buy; "started_at", and the past ones in
//     "log":
//                      {"started_at", "ended_at"}
namespace korvadia::practice {

Record& accountOf(const Visit& visit);  // a settler has none, and is refused

std::string emailOf(const Record& account, Seconds now);  // a change counts when the new address is confirmed

// A new password counts from its first use on, and until then the old one does too.
std::string offerPassword(Record& account);
bool fits(Record& account, const std::string& hash);

bool isOnVacation(const Record& account, Seconds now);
bool endVacation(Record& account, Seconds now);        // false: it is too early
Record vacationRefusal(Record& account, Seconds now);  // what a world answers meanwhile

}  // namespace korvadia::practice
