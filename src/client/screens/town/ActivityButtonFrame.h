#pragma once

#include "widgets/activity/ActivityButtonUi.h"
#include "widgets/activity/DecoratedFrame.h"

namespace korvadia {

// Buttons to the active town's three queues. A queue without orders has no button.
class ActivityButtonFrame : public DecoratedFrame {
public:
    static constexpr const char *BUILDING = "building", *RECRUITMENT = "recruitment", *RESEARCH = "research";

    void set_runningBuildingOrders(int count) { _construction->set_amount(count); }
    void set_runningRecruitmentOrders(int count) { _recruitment->set_amount(count); }
    void set_runningResearchOrders(int count) { _research->set_amount(count); }

private:
    ActivityButtonUi* _construction = addButton(BUILDING);
    ActivityButtonUi* _recruitment = addButton(RECRUITMENT);
    ActivityButtonUi* _research = addButton(RESEARCH);
};

}  // namespace korvadia
