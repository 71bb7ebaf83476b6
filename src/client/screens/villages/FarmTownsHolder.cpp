/*
 * Sets up the tabs of the village window. The mediator finds out whether the captain is active
 * before the tabs are made, as that decides about the last one.
 */
#include "screens/villages/FarmTownsHolder.h"

#include "core/Mediator.h"
#include "messages/ViewStates.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/villages/FarmAssistantData.h"
#include "ui/Kit.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {

void FarmTownsHolder::preinitialize() {
    _headerTitle = _gettext("Farming villages");
    // The first argument is the key under which a screen registers itself for this window, as
    // "expansion" in wireFarmTownExpansionScreen(). It isn't shown and must match there.
    addTabbarScreen("expansion", _gettext("Noun, upgrade a farm town|Upgrade"));
    addTabbarScreen("lootResources", _gettext("Loot"));
    addTabbarScreen("demandUnits", _gettext("Units"));
    addTabbarScreen("demandResources", _gettext("verb|Demand"));
    addTabbarScreen("trade", _gettext("noun|Trade"));
    // The way back may lead to the captain's overview though his time has ended meanwhile.
    if (hasCaptain || _navVO->get_topmostViewstackItem() == FarmAssistantIslandData::CITIES_SCREEN)
        addTabbarScreen(FarmAssistantIslandData::CITIES_SCREEN, _gettext("Farming village overview"));
}

void FarmTownsHolder::initialize() {
    BaseScreenHolder::initialize();
    registerForGuidance(*this, GuideViewNames::FARMTOWN_HOLDER);
}

class FarmTownsHolderMediator : public Mediator {
    // Done before registration because preinitialize() reads the flag while it adds the tabs; a
    // later change would add none.
    void preRegister() override { _holder->hasCaptain = _advisors->isAdvisorCurrentlyActive("captain"); }

    Inject<FarmTownsHolder> _holder;
    Inject<PremiumFeaturesModel> _advisors;
};

void wireFarmTownsHolder(Wiring& wiring) {
    wiring.holder<FarmTownsHolder, FarmTownsHolderMediator>(ViewStates::FARMTOWN);
}

}  // namespace korvadia
