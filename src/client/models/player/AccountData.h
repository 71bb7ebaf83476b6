#pragma once

#include <string>
#include <vector>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

// Where a change of the e-mail address stands. Times are in seconds.
struct EmailStatusVo : Counted {
    static Ref<EmailStatusVo> parse(Json answer);

    enum State { NORMAL, ACTIVE, PENDING } state = NORMAL;  // active: to be confirmed; pending: the next one must wait
    std::string currentEmail, newEmail, oldEmail;
    double waitingEndsAt = 0;
};

// The player's vacations. Times are in seconds.
struct VacationVo : Counted {
    static Ref<VacationVo> parse(Json answer);

    struct Past {
        double startedAt, endedAt;
    };

    int unusedDays = 0;
    double newDaysAt = 0;
    double playerCreatedAt = 0;
    std::string startedAt;  // in the server's words; empty: there is none to come
    int daysForSale = 0;
    int goldPerDay = 0;
    std::vector<Past> history;
};

}  // namespace korvadia
