/*
 * Builds the window that holds the activity tabs and decides which of them the player gets. The
 * mediator reads three facts from the advisor, benefit and world models and stores them as flags
 * on the view. The view then turns the flags into tabs in preinitialize, next to the tabs that are
 * added in every case. The flags are read once there, so they have to be in place before it runs.
 */
#include "messages/ViewStates.h"
#include "models/benefits/BenefitsCollection.h"
#include "models/commands/IngameCommandData.h"
#include "models/premium/DataAdvisor.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "server/GameWorldModel.h"
#include "ui/BaseMediator.h"
#include "ui/Kit.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// The window of all activities. Its tabs are chosen when it opens, and stay while it is open.
class ActivitiesHolder : public BaseScreenHolder {
public:
    // Input for preinitialize, written by the mediator. A change after the tabs are built adds or
    // removes nothing.
    bool isEndGameOlympus = false, hasCurator = false, hasBenefits = false;

private:
    void preinitialize() override {
        using Command = IngameCommandData;
        _headerTitle = _gettext("Activities");
        addTabbarScreen(Command::MOVEMENTS_SCREEN, _gettext("Movements"));
        addTabbarScreen("ActivitiesTradeScreen", _gettext("noun|Trade"));
        addTabbarScreen("ActivitiesCastPowersScreen", _ngettext("Spell", "Spells", 2));
        if (isEndGameOlympus) {
            addTabbarScreen("ActivitiesAllianceCommand", _gettext("Alliance Commands"));
            addTabbarScreen("ActivitiesCastAlliancePowersScreensmall", _gettext("Small temples"));
            addTabbarScreen("ActivitiesCastAlliancePowersScreenlarge", _gettext("Large temples"));
        }
        addDetailScreen(Command::STANDARD_DETAIL_SCREEN, Command::MOVEMENTS_SCREEN);
        addDetailScreen(Command::TAKEOVER_DETAIL_SCREEN, Command::MOVEMENTS_SCREEN);
        if (hasCurator) addTabbarScreen(Command::OVERVIEW_SCREEN, _gettext("Commands"));
        if (hasBenefits) addTabbarScreen("ActivitiesBenefitsScreen", _gettext("Effects"));
        // The remembered view stack may end in a tab that this opening lacks. If its top is
        // ActivitiesBenefitsScreen and hasBenefits is now false, hasScreen fails and the stack is
        // reset. The check has to follow the last registration, or a valid screen would count as
        // unknown.
        if (!_navigator->hasScreen(_navVO->get_topmostViewstackItem())) _navVO->resetViewStack();
    }
};

class ActivitiesHolderMediator : public BaseMediator<ActivitiesHolder> {
    // The flags are set ahead of the base call, so that the view has them before registration goes
    // on.
    void preRegister() override {
        _view->hasCurator = _advisors->isAdvisorCurrentlyActive(DataAdvisor::TYPE_CURATOR);
        _view->hasBenefits = _benefits->hasAugmentationBenefits();
        _view->isEndGameOlympus = _world->get_isEndGameOlympus();
        BaseMediator::preRegister();
    }

    Inject<BenefitsCollection> _benefits;
    Inject<GameWorldModel> _world;
    Inject<PremiumFeaturesModel> _advisors;
};

void wireActivitiesHolder(Wiring& wiring) {
    wiring.holder<ActivitiesHolder, ActivitiesHolderMediator>(ViewStates::ACTIVITIES);
}

}  // namespace korvadia
