/*
 * Lets a player start a vacation and buy days for it, and works out when it ends. The state is the
 * account's "vacation" record, which is reached through vacationOf so that the yearly renewal
 * happens before the days are read. A vacation is requested by startVacation, begins an hour
 * later, and is ended by endVacation, either on request or by isOnVacation when its time is up.
 * "days" is lowered only at the end; until then daysLeft computes what remains.
 */
#include <algorithm>
#include <chrono>

#include "practice/Player.h"
#include "practice/features/settings/Accounts.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {
namespace {

constexpr int yearlyDays = 14, yearlyBonusDays = 5, shortestVacation = 48;  // `shortestVacation` is in hours
constexpr Seconds hour = 3600, delay = hour;

// The first midnight after `now`, by the local date of `moment`, on which its day and month
// return. Someone registered on 10 May 2023 at 15:00 gets, on 1 June 2024, the midnight of 10 May
// 2025. A date of 29 February falls on 1 March in other years, as sys_days carries the extra day
// over.
Seconds nextAnniversary(Seconds moment, Seconds now) {
    using namespace std::chrono;
    year_month_day date = floor<days>(sys_seconds(seconds(moment + gmtOffset)));
    const auto midnight = [&] { return sys_seconds(sys_days(date)).time_since_epoch().count() - gmtOffset; };
    while (midnight() <= now) date += years(1);
    return midnight();
}

// The account's vacation. Its days are renewed on each anniversary of the registration.
Record& vacationOf(Record& account, Seconds now) {
    Record& vacation = part(account, "vacation");
    const Seconds renewal = nextAnniversary(whole(account, "registered_at", now), now);
    // The stored anniversary lies far behind the next one only if it has passed. A shift of an
    // hour stays within the day's tolerance and gives no new days.
    if (whole(vacation, "new_days_at", renewal) + day < renewal) {  // the clocks may have changed
        for (const char* spent : {"days", "bonus_days"}) vacation.erase(spent);
        // Keeps the anniversary itself and not the time of this call, as daysLeft counts from it.
        // This has to happen before "new_days_at" is overwritten.
        vacation["renewed_at"] = vacation["new_days_at"];
    }
    vacation["new_days_at"] = renewal;
    // emplace fills in only what is missing: at the first use or after the renewal above.
    vacation.emplace("days", yearlyDays);
    vacation.emplace("bonus_days", yearlyBonusDays);
    return vacation;
}

// A day that has begun counts as a whole one. Days before a renewal were taken from the old ones.
std::int64_t daysLeft(const Record& vacation, Seconds now) {
    // With 14 days, 49 hours of vacation count as 3 days and leave 11. During the hour before the
    // start, `lasts` is negative and counts as 0, so no day is taken.
    const Seconds since = std::max(whole(vacation, "started_at", now), whole(vacation, "renewed_at"));
    const Seconds lasts = now - since;
    return std::max<std::int64_t>(0, whole(vacation, "days") - (std::max<Seconds>(0, lasts) + day - 1) / day);
}

json::value vacationAnswer(const Visit& visit) {
    Record& account = accountOf(visit);
    Record& vacation = vacationOf(account, visit.world.now());
    Record answer{{"unused_vacation_days", vacation["days"]},
                  {"can_buy_new_days_at", vacation["new_days_at"]},
                  {"player_created_at", whole(account, "registered_at")},
                  {"max_vacation_days_bonus", vacation["bonus_days"]},
                  {"buy_vacation_days_gold", goldFor("buy_vacation_days")},
                  {"vacation_logs", list(vacation, "log")}};
    if (vacation.contains("started_at"))
        answer["vacation_started_at"] = inWords(whole(vacation, "started_at"), "on %d/%m/%Y at %H:%M");
    return answer;
}

json::value startVacation(const Visit& visit) {
    Record& vacation = vacationOf(accountOf(visit), visit.world.now());
    if (vacation.contains("started_at")) throw Refusal("Your vacation has already been activated.");
    if (whole(vacation, "days") == 0) throw Refusal("You have no vacation days left.");
    // The entry blocks a second request at once, while isOnVacation stays false until the hour is
    // over.
    vacation["started_at"] = visit.world.now() + delay;
    return vacationAnswer(visit);
}

json::value buyVacationDays(const Visit& visit) {
    Record& vacation = vacationOf(accountOf(visit), visit.world.now());
    const std::int64_t days = whole(visit.params, "days"), most = whole(vacation, "bonus_days");
    if (days < 1) throw Refusal("Choose how many days you want to buy.");
    if (days > most) throw Refusal("You cannot buy that many days.");
    // The gold goes first, so that a refusal there leaves the days as they were. Buying 2 of 5
    // bonus days with 14 at hand leaves 3 and gives 16.
    spendGold(visit.world, visit.player, int(days) * goldFor("buy_vacation_days"));
    vacation["bonus_days"] = most - days;
    vacation["days"] = whole(vacation, "days") + days;
    return vacationAnswer(visit);
}

constexpr const char* vacationShape =
    "unused_vacation_days:int, can_buy_new_days_at:number, player_created_at:number, vacation_started_at?:prose, "
    "max_vacation_days_bonus:int, buy_vacation_days_gold:number, vacation_logs[](started_at:int, ended_at:int)";

const Call<Visit> vacationCalls[] = {
    {"ApiPlayer.getVacation", "", vacationShape, vacationAnswer},
    {"ApiPlayer.startVacation", "", vacationShape, startVacation},
    {"ApiPlayer.buyVacationDays", "days:int", vacationShape, buyVacationDays},
};

}  // namespace

bool isOnVacation(Record& account, Seconds now) {
    if (!account.contains("vacation")) return false;
    Record& vacation = part(account, "vacation");
    // Without a start the default lies just after `now`, so it reads as not begun.
    const Seconds start = whole(vacation, "started_at", now + 1);
    if (start > now) return false;
    // fixed at the start, as a renewal doesn't make the vacation longer
    vacation.emplace("ends_at", start + std::max(whole(vacation, "days") * day, shortestVacation * hour));
    const Seconds end = whole(vacation, "ends_at");
    // Ends it at the planned moment, however late this is noticed, so the log and the days used
    // don't grow with the delay.
    return !(end <= now && endVacation(account, end));
}

// Needs a vacation with "started_at". The days are settled before that entry is erased, as
// daysLeft counts from it, and the log has the newest vacation first.
bool endVacation(Record& account, Seconds now) {
    Record& vacation = vacationOf(account, now);
    const Seconds start = whole(vacation, "started_at");
    if (now < start + shortestVacation * hour) return false;
    vacation["days"] = daysLeft(vacation, now);
    json::array& log = list(vacation, "log");
    log.insert(log.begin(), Record{{"started_at", start}, {"ended_at", now}});
    for (const char* key : {"started_at", "ends_at"}) vacation.erase(key);
    return true;
}

Record vacationRefusal(Record& account, Seconds now) {
    const Record& vacation = vacationOf(account, now);
    return {{"status", "confirm_terminate_vacation"},
            {"vacation_timeframe", {{"start", whole(vacation, "started_at")}}},
            {"min_vacation_hours", shortestVacation},
            {"unused_vacation_days", daysLeft(vacation, now)}};
}

extern const Feature vacationFeature{.calls = vacationCalls};

}  // namespace korvadia::practice
