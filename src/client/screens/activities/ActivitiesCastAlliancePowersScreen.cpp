/*
 * Lists the powers that the alliance's temples have in effect. One screen class and one mediator
 * serve two screens: the mediator hands the view's id to CastedAlliancePowers and gets back the
 * powers for that screen. It does so once, when it is registered.
 */
#include "messages/ViewStates.h"
#include "models/gods/CastedAlliancePowers.h"
#include "screens/activities/AbstractEnhancementContainer.h"
#include "screens/activities/ActivityListScreen.h"
#include "ui/BaseMediator.h"

namespace korvadia {

class CastAlliancePowerContainer : public AbstractEnhancementContainer<Power> {
public:
    // Moves the effects from their place below the head to the column under the name, so they
    // stand beside the picture.
    CastAlliancePowerContainer() { _headInformationContainer->addChild(_effectsText); }

private:
    void show(const Power& power) override {
        showEnhancement(power.get_textureId(), power.get_name(), power.get_effects());
    }
};

// The effects of the alliance's temples. The screen's id says whether these are the small temples or the large ones.
class ActivitiesCastAlliancePowersScreen : public ActivityListScreen {
public:
    ActivitiesCastAlliancePowersScreen()
        : ActivityListScreen(_gettext("No spells are currently enacted on this city.")) {
        _list->set_rowClass<CastAlliancePowerContainer>();
    }
    void set_powers(const std::vector<Ref<Power>>& powers) { _list->refresh(powers); }
};

class ActivitiesCastAlliancePowersScreenMediator : public BaseMediator<ActivitiesCastAlliancePowersScreen> {
    void onRegister() override { _view->set_powers(_powers->getCastedAlliancePowersForScreen(_view->get_screenID())); }

    Inject<CastedAlliancePowers> _powers;
};

void wireActivitiesCastAlliancePowersScreen(Wiring& wiring) {
    // These ids do more than name the screens, since the mediator passes them on to select the
    // powers.
    for (const char* id : {"ActivitiesCastAlliancePowersScreensmall", "ActivitiesCastAlliancePowersScreenlarge"})
        wiring.holderScreen<ActivitiesCastAlliancePowersScreen, ActivitiesCastAlliancePowersScreenMediator>(
            ViewStates::ACTIVITIES, id);
}

}  // namespace korvadia
