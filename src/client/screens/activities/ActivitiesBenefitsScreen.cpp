/*
 * Lists the active benefits with their effects and the time at which they end. The mediator
 * fetches them from BenefitsCollection when it is registered and follows no signal, so the list
 * stays as it was read until the mediator is registered again.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/ViewStates.h"
#include "models/benefits/BenefitsCollection.h"
#include "screens/activities/AbstractEnhancementContainer.h"
#include "screens/activities/ActivityListScreen.h"
#include "ui/BaseMediator.h"
#include "ui/times/ConstructionTime.h"

namespace korvadia {

class BenefitContainer : public AbstractEnhancementContainer<Benefit> {
    void show(const Benefit& benefit) override {
        showEnhancement(benefit.iconTextureId, benefit.name, benefit.effectsText);
        // The end is shown as a date in server time rather than as a remaining duration, so the
        // row needs no heartbeat to keep its text right.
        const auto end = DateUtils::createDateFromTimestamp(benefit.endTimeSec);
        _end->startAnew(_gettext("Active until: \n") + DateUtils::getColloquialDateWithServerTime(end));
    }

    // The head container comes from the base class, which is constructed first, so it can be used
    // in this initialiser.
    ConstructionTime* _end = _headInformationContainer->add<ConstructionTime>("benefit-end-time");
};

// The effects that help every player of the world at present.
class ActivitiesBenefitsScreen : public ActivityListScreen {
public:
    ActivitiesBenefitsScreen() : ActivityListScreen("") { _list->set_rowClass<BenefitContainer>(); }
    void set_benefits(const std::vector<Ref<Benefit>>& benefits) { _list->refresh(benefits); }
};

class ActivitiesBenefitsScreenMediator : public BaseMediator<ActivitiesBenefitsScreen> {
    void onRegister() override { _view->set_benefits(_benefits->getAllActiveAugmentationBenefits()); }

    Inject<BenefitsCollection> _benefits;
};

void wireActivitiesBenefitsScreen(Wiring& wiring) {
    wiring.holderScreen<ActivitiesBenefitsScreen, ActivitiesBenefitsScreenMediator>(ViewStates::ACTIVITIES,
                                                                                    "ActivitiesBenefitsScreen");
}

}  // namespace korvadia
