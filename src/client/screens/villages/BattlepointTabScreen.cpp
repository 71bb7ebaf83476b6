/*
 * Holds the tabs of one farming village: upgrade, resources, units and trade. A navigation request
 * tells the mediator which village is meant; the mediator looks up that village's relation and
 * lets the view unlock or lock the tabs. Later changes of the relations take the same path, so the
 * tabs follow when the village gets built. A banner for the captain is decided once, at
 * registration.
 */
#include "messages/LogErrorSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "models/premium/DataAdvisor.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "ui/Kit.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/navigation/TabScreenMediator.h"
#include "widgets/promotion/TabScreenWithBanner.h"

namespace korvadia {

class BattlepointTabScreen : public TabScreenWithBanner {
public:
    static constexpr bool IS_KEPT_WITH_FRAME = true;
    // These ids must equal the last part of the paths under which the tabs' screens are wired.
    // RESOURCES and UNITS, for example, reappear as literals in
    // wireBattlepointVillageClaimScreens, so a change there has to be made here too.
    static constexpr std::string_view UPGRADE = ViewStates::BATTLEPOINT_UPGRADE_SCREEN.back(),
                                      RESOURCES = "BattlepointVillageResourcesScreen",
                                      UNITS = "BattlepointVillageUnitsScreen", TRADE = "BattlepointVillageTradeScreen";

    BattlepointTabScreen() {
        addTab(make<TabData>(UPGRADE, _gettext("Noun, upgrade a farm town|Upgrade"), "tab_icon_upgrade"));
        addTab(make<TabData>(RESOURCES, _gettext("Resources"), "tab_icon_resources"));
        addTab(make<TabData>(UNITS, _gettext("Units"), "tab_icon_units"));
        addTab(make<TabData>(TRADE, _gettext("verb|Trade"), "tab_icon_trade"));
        getTabDataFor(RESOURCES).set_guidanceIdentifier(GuideViewNames::BATTLEPOINT_VILLAGE_RESOURCE_TAB);
        allowTownChange();
    }

    // A village that hasn't been built yet has only the tab to build it.
    void set_isUnlocked(bool isUnlocked) {
        // Replaces the label from the constructor, which serves only until the village's state is
        // known.
        getTabDataFor(UPGRADE).set_label(isUnlocked ? _gettext("Upgrade") : _gettext("Build"));
        for (const auto id : {RESOURCES, UNITS, TRADE}) getTabDataFor(id).set_isEnabled(isUnlocked);
        // A built village opens on its resources, an unbuilt one on the only tab that is still
        // enabled.
        initialTabId = isUnlocked ? RESOURCES : UPGRADE;
    }

protected:
    void onEnterStage() override {
        TabScreenWithBanner::onEnterStage();
        registerForGuidance(*this, GuideViewNames::BATTLEPOINT_VILLAGE_TABSCREEN);
    }
};

class BattlepointTabScreenMediator : public TabScreenMediator {
    void onRegister() override {
        TabScreenMediator::onRegister();
        _view->on(TabScreen::REQUEST_DATA, this, &BattlepointTabScreenMediator::onNavigation);
        _view->on(KorvaTabBar::TRIGGERED_INACTIVE, this, &BattlepointTabScreenMediator::onLockedTab);
        // This signal can fire before any village has been requested; updateTabs ignores it until
        // _farmTownId is set.
        _relations->get_updateSignal().add(this, &BattlepointTabScreenMediator::updateTabs);
        const auto captain = DataAdvisor::getByType("captain");
        // The banner appears only if data for the captain exists and the captain isn't active yet.
        if (captain && !_premium->isAdvisorCurrentlyActive("captain"))
            _view->set_bannerAdvisorData(*captain);
        else
            _view->hideBanner();
    }

    void onNavigation(const Ref<NavigationChain>& chain) {
        _farmTownId = chain->targetAs<BattlepointVillageNavigationTarget>()->selectedFarmTownId;
        _view->set_bannerBackNavigationTarget(chain);
        // A missing village is logged here and not again in updateTabs, which returns at once on
        // -1 and leaves the tabs as they were.
        if (_farmTownId == -1)
            _logErrorSignals->logMessage(
                "BattlepointTabScreenMediator received a NavigationChain without a BattlepointVillageNavigationTarget");
        updateTabs();
    }

    void updateTabs() {
        if (_farmTownId == -1) return;
        // The relation is looked up on each call and not kept, so the tabs reflect what the model
        // holds now.
        if (const auto relation = _relations->getFarmtownRelationByFarmtownId(_farmTownId))
            _view->set_isUnlocked(relation->get_isUnlocked());
        else
            _logErrorSignals->logMessage("BattlepointTabScreenMediator could not find a valid FarmtownRelation");
    }

    // Tabs are disabled here only while the village is unbuilt, so one message fits each of them.
    // Stopping the event keeps it from travelling further after the message.
    void onLockedTab(Event& event) {
        _toast->dispatch(_gettext("You have to build the farming village first."), true);
        event.stop();
    }

    // -1 means that no village has been chosen yet.
    int _farmTownId = -1;
    Inject<BattlepointTabScreen> _view;
    Inject<FarmtownRelationsModel> _relations;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<PremiumFeaturesModel> _premium;
    Inject<ToastNotificationSignal> _toast;
};

void wireBattlepointTabScreen(Wiring& wiring) {
    wiring.screen<BattlepointTabScreen, BattlepointTabScreenMediator>(ViewStates::BATTLEPOINT_VILLAGE_TAB_SCREEN);
}

}  // namespace korvadia
