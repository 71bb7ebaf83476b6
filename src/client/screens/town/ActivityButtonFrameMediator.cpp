/*
 * Keeps the numbers on the three queue buttons current and opens the matching queue when one is
 * triggered. Each order model's update and each change of town lead to count, which reads all
 * three numbers anew for the active town. As nothing is added up between calls, a missed or
 * repeated signal can't make the numbers drift.
 */
#include "messages/ViewStates.h"
#include "models/academy/BuildingAcademyModel.h"
#include "models/academy/ResearchesModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/town/TownModel.h"
#include "models/units/UnitOrderModel.h"
#include "screens/town/ActivityButtonFrame.h"
#include "ui/Kit.h"

namespace korvadia {

class ActivityButtonFrameMediator : public Mediator {
    void onRegister() override {
        // The loop stores plain pointers in one list, so the three signals must have the same
        // type.
        for (auto* update : {&_constructions->get_updateSignal(), &_recruitments->get_updateSignal(),
                             &_researches->get_updateSignal()})
            update->add(this, &ActivityButtonFrameMediator::count);
        _activeTownChanged->add(this, &ActivityButtonFrameMediator::count);
        // Sets the first numbers, since the signals fire only on later changes.
        count();
        _view->on(ActivityButtonUi::ACTIVITY_TRIGGERED, this, &ActivityButtonFrameMediator::onActivityButtonTriggered);
    }

    void count() {
        // The town is looked up on every call, so the same method serves both order updates and a
        // change of town.
        const int town = _towns->get_activeTownId();
        _view->set_runningBuildingOrders(_constructions->getNumberOfRunningOrdersForTown(town));
        _view->set_runningRecruitmentOrders(_recruitments->getNumberOfRunningOrdersForTown(town));
        _view->set_runningResearchOrders(_researches->getNumberOfRunningResearchesForTown(town));
    }

    // The first two types are compared by name, and any other type counts as research.
    void onActivityButtonTriggered(const std::string& type) {
        if (type == ActivityButtonFrame::BUILDING) return _navigation->to(ViewStates::BUILDING_QUEUE_SCREEN);
        if (type == ActivityButtonFrame::RECRUITMENT) return _navigation->to(ViewStates::RECRUITMENT_QUEUE_SCREEN);
        // Only the research queue calls on the academy model, and it does so before the screen
        // opens.
        _academy->getAcademyData();
        _navigation->to(ViewStates::RESEARCH_QUEUE_SCREEN);
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<ActivityButtonFrame> _view;
    Inject<BuildingAcademyModel> _academy;
    Inject<BuildingOrderModel> _constructions;
    Inject<NavigationSignal> _navigation;
    Inject<ResearchOrderModel> _researches;
    Inject<TownModel> _towns;
    Inject<UnitOrderModel> _recruitments;
};

void wireActivityButtonFrame(Wiring& wiring) { wiring.mediator<ActivityButtonFrame, ActivityButtonFrameMediator>(); }

}  // namespace korvadia
