#pragma once

#include <string>
#include <vector>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

// The state of a change of the e-mail address. Times are in seconds.
struct EmailStatusVo : Counted {
    static Ref<EmailStatusVo> parse(Json answer);

    // ACTIVE: the change must be confirmed; PENDING: the next change must wait
    enum State { NORMAL, ACTIVE, PENDING } state = NORMAL;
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
    std::string startedAt;  // as a text from the server; empty if no vacation is planned
    int daysForSale = 0;
    int goldPerDay = 0;
    std::vector<Past> history;
};

}  // namespace korvadia
