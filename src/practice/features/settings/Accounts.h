#pragma once

#include "practice/Feature.h"

// Data that belong to an account, and so to all worlds. Its record has "name", "password", "email" and "registered_at",
// and may have:
//     "email_validated"
//     "email_change"   {"old_email", "requested_at"}: "email" is the new address
//     "vacation"       {"days", "bonus_days"}: what the player can still take and buy; "started_at";
//                      "log": past vacations as {"started_at", "ended_at"}
namespace korvadia::practice {

Record& accountOf(const Visit& visit);  // refuses a settler, who has no account

std::string emailOf(const Record& account, Seconds now);  // a new address counts when it is confirmed

// Gives the account a new password. Until that is used for the first time, the old one is valid, too, and whoever asks
// again gets the same.
std::string offerPassword(Record& account);
bool fits(Record& account, const std::string& hash);

bool isOnVacation(Record& account, Seconds now);       // ends a vacation whose days are used up
bool endVacation(Record& account, Seconds now);        // false: the vacation can't end yet
Record vacationRefusal(Record& account, Seconds now);  // the answer of a world during a vacation

}  // namespace korvadia::practice
