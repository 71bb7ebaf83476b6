#pragma once

#include "core/Event.h"

namespace korvadia {

// The panels within a system letter by which the player answers an invitation or an application. These events bubble,
// with the id of the invitation or application.
struct RecruitmentPanel {
    static constexpr EventId<int> ACCEPT_INVITATION{"ACCEPT_INVITATION"}, REJECT_INVITATION{"REJECT_INVITATION"};
    static constexpr EventId<int> ACCEPT_APPLICATION{"ACCEPT_APPLICATION"}, REJECT_APPLICATION{"REJECT_APPLICATION"};
    static constexpr EventId<int> WITHDRAW_INVITE{"WITHDRAW_INVITE"}, WITHDRAW_APPLICATION{"WITHDRAW_APPLICATION"};
};

}  // namespace korvadia
