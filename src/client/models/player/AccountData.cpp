/*
 * Turns the server's answers about the e-mail address and the vacations into value objects, each
 * in one pass and without keeping the answer.
 */
#include "models/player/AccountData.h"

namespace korvadia {

Ref<EmailStatusVo> EmailStatusVo::parse(Json answer) {
    const std::string state = answer["state"].text();
    auto status = make<EmailStatusVo>();
    // Any other state, also a missing one, counts as NORMAL, so no unknown text gets through.
    status->state = state == "active" ? ACTIVE : state == "pending" ? PENDING : NORMAL;
    status->currentEmail = answer["current_email"].text();
    status->newEmail = answer["new_email"].text();
    status->oldEmail = answer["old_email"].text();
    status->waitingEndsAt = answer["date_process_timeout"].number(0);
    return status;
}

Ref<VacationVo> VacationVo::parse(Json answer) {
    auto vacation = make<VacationVo>();
    vacation->unusedDays = answer["unused_vacation_days"].integer();
    vacation->newDaysAt = answer["can_buy_new_days_at"].number(0);
    vacation->playerCreatedAt = answer["player_created_at"].number(0);
    // Kept as a text, unlike the times in the history, which are numbers.
    vacation->startedAt = answer["vacation_started_at"].text();
    vacation->daysForSale = answer["max_vacation_days_bonus"].integer();
    vacation->goldPerDay = answer["buy_vacation_days_gold"].integer();
    // The history keeps the server's order, and a time that is missing becomes 0.
    for (const Json past : answer["vacation_logs"].items())
        vacation->history.push_back({past["started_at"].number(0), past["ended_at"].number(0)});
    return vacation;
}

}  // namespace korvadia
