/*
 * Links the construction screen to the models and sends its orders. An update of the build data or
 * the towns leads to showOffer, which gathers the values of several models in one offer for the
 * view. In the other direction the view's events ask for an upgrade or a demolition. Neither is
 * ordered straight away: the build data are requested first, and the order depends on the offer
 * still matching the one that was on show. An upgrade for gold asks the player in a dialog, which
 * is given the same comparison.
 */
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingBuildDataModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/premium/PremiumModel.h"
#include "models/town/TownModel.h"
#include "screens/construction/BuildingConstructionScreen.h"
#include "server/sync/CheckedOrders.h"
#include "ui/WaitingMediator.h"
#include "ui/dialogs/PremiumDialogData.h"

namespace korvadia {

class BuildingConstructionScreenMediator : public WaitingMediator<BaseOverlayBuildingScreenMediator> {
    using Self = BuildingConstructionScreenMediator;

    void onRegister() override {
        WaitingMediator::onRegister();
        _view->on(BuildingConstructionScreen::UPGRADE_BUILDING, this, &Self::onUpgradeBuildingRequest);
        _view->on(BuildingConstructionScreen::TEAR_DOWN_BUILDING, this, &Self::onTearDownBuildingRequest);
        _buildData->get_updateSignal().add(this, &Self::showOffer);
        _towns->get_updateSignal().add(this, &Self::showOffer);
    }

    void onRequestData() override {
        waitFor([this] { _buildData->updateIfOutdated(); });
        // Shows at once what the model has for this building and town, or an empty offer. When
        // newer data arrive, the update signal calls showOffer again.
        showOffer();
    }

    Ref<BuildingBuildData> getBuildData() const {
        return _buildData->getBuildingBuildDataForTown(_towns->get_activeTownId());
    }

    void showOffer() {
        const auto town = _towns->getTownById(_towns->get_activeTownId());
        const auto data = town ? getBuildData() : nullptr;
        // The empty offer makes the view hide its content. It also covers an active town that
        // isn't known, whose population couldn't be read below.
        if (!data) return _view->set_offer({});
        keepAnswer();
        _view->set_offer({.building = data->getBuildingDataFor(_view->get_currentBuildingType()),
                          .isQueueFull = data->isBuildingOrderQueueFull,
                          .currentPopulation = town->resources->population,
                          .buildCostReductionCost = _premium->buildCostReductionCost,
                          .groupLockedBy = getBuildingForSpecialGroupThatIsAlreadyBuilt(town->id)});
    }

    // The name of another special building that occupies the site, or is ordered there; empty: none.
    std::string getBuildingForSpecialGroupThatIsAlreadyBuilt(int townId) {
        const std::string type = _view->get_currentBuildingType();
        const auto group = DataBuildings::getSiteGroup(type);
        const auto other = std::ranges::find_if(group, [&](std::string_view id) {
            // The building itself doesn't count, as its own level is no obstacle to its upgrade.
            // With A on show and B in the same group, B is found at level 1, and also at level 0
            // if there is an order for it.
            return id != type &&
                   (_buildings->getBuildingLevelFor(townId, id) > 0 || _orders->getBuildingOrder(townId, id));
        });
        return other == group.end() ? "" : DataBuildings::getById(*other)->name;
    }

    void onUpgradeBuildingRequest(const BuildingUpgradeRequestVo& request) {
        // When this is true the request ends here, without a question or an order.
        if (_towns->tellsOfConquest()) return;
        if (request.buildForGold)
            handleReducedPriceUpgradeForBuilding(request.buildingType);
        else
            sendIfOffered(request.buildingType, false,
                          {this, &Self::requestUpgradeForBuilding, request.buildingType, false});
    }

    // The calls name no level or price, and another device may have ordered the level that is on show.
    void sendIfOffered(const std::string& buildingType, bool isTearDown, Callable<> order) {
        // whileOffered is called now and so keeps the offer that the player tapped. The check it
        // returns runs later, on the answer, and compares that offer with the new one.
        _checkedOrders->send(
            askForBuildData(), [isOffered = whileOffered(buildingType, isTearDown)](Json) { return isOffered(); },
            std::move(order));
    }

    std::function<bool()> whileOffered(const std::string& buildingType, bool isTearDown) {
        // The shown offer is fetched when the check is made, the present one each time the check
        // runs, and then for the town active at that time. A different level stops the order, and
        // so does a higher price: if 100 wood was shown, 90 passes and 120 doesn't. A demolition
        // costs nothing that was on show, so it skips the price.
        return [=, this, shown = getOffer(buildingType)] {
            const auto now = getOffer(buildingType);
            return now && now->nextLevel == shown->nextLevel && now->tearDownLevel == shown->tearDownLevel &&
                   (isTearDown || shown->resourceCost->covers(*now->resourceCost));
        };
    }

    Ref<BuildingData> getOffer(const std::string& buildingType) const {
        return _buildData->getBuildingBuildDataForTownForSpecificBuilding(_towns->get_activeTownId(), buildingType);
    }

    void handleReducedPriceUpgradeForBuilding(const std::string& buildingType) {
        // Read once, so that the question and the amount handed to the dialog name the same price.
        const int gold = _premium->buildCostReductionCost;
        const auto question = make<PremiumDialogData>(
            GoldSpending::BUILDING_BUILD_COST_REDUCTION, _gettext("Construction cost reduction"),
            _ngettext("Do you really want to spend %s gold to upgrade this building using 25% fewer resources?",
                      "Do you really want to spend %s gold to upgrade this building using 25% fewer resources?", gold),
            Callable<>(this, [=, this] { requestUpgradeForBuilding(buildingType, true); }));
        question->goldAmount = gold;
        // The comparison starts from the offer at the time of the question, so it covers changes
        // made while the dialog is open.
        question->isDue = whileOffered(buildingType, false);
        question->readAhead = {this, [this](const Callable<>& order) {
                                   // Every answer passes here, because the comparison is left to
                                   // isDue.
                                   _checkedOrders->send(askForBuildData(), [](Json) { return true; }, order);
                               }};
        _showDialog->dispatch(question);
    }

    void requestUpgradeForBuilding(const std::string& buildingType, bool isReduced) {
        _orders->build(buildingType, true, isReduced, {this, &Self::onBuildSuccess});
    }

    void onTearDownBuildingRequest(const std::string& buildingType) {
        if (_towns->tellsOfConquest()) return;
        // The demolition is a callback, too, so it waits for the same check as an upgrade; the
        // true leaves the price out of it.
        sendIfOffered(buildingType, true,
                      {this, [=, this] { _orders->tearDown(buildingType, true, {this, &Self::onBuildSuccess}); }});
    }

    void onBuildSuccess() {
        // Runs after an upgrade and after a demolition. It returns to where the screen was opened
        // from, and if there is no such place it closes all overlays.
        const auto back = _view->get_backNavigationObject();
        _navigation->dispatch(back ? back : make<NavigationVO>(ViewStates::CLOSE_ALL_OVERLAYS));
    }

    Inject<BuildingBuildDataModel> _buildData;
    Inject<BuildingConstructionScreen> _view;
    Inject<CheckedOrders> _checkedOrders;
    Inject<NavigationSignal> _navigation;
    Inject<PremiumModel> _premium;
    Inject<ShowDialogSignal> _showDialog;
};

void wireBuildingConstructionScreen(Wiring& wiring) {
    wiring.screen<BuildingConstructionScreen, BuildingConstructionScreenMediator>(ViewStates::BUILDING_CONSTRUCTION);
}

}  // namespace korvadia
