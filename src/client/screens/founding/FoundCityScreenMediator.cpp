/*
 * Connects the screen for founding a town with the models and the server. Each answer to request
 * is shown together with a fresh set of circumstances for the active town. The way back runs from
 * the screen's signal through a confirmation prompt to the model, whose success signal then closes
 * the overlays or reloads. The player's selection is restored on registration and kept on
 * disposal.
 */
#include "messages/ViewStates.h"
#include "models/academy/Research.h"
#include "models/academy/ResearchesModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/founding/FoundCityModel.h"
#include "models/player/ConfirmationPrompts.h"
#include "models/player/KeptChoices.h"
#include "models/town/TownModel.h"
#include "models/units/GarrisonWatch.h"
#include "screens/founding/FoundCityScreen.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/TargetMediator.h"

namespace korvadia {

class FoundCityHolder : public BaseScreenHolder {
    void preinitialize() override {
        _headerTitle = _gettext("Found city");
        // This id has to match the one in wireFoundCityScreen, and both detail screens name it as
        // the screen they belong to.
        addScreenWithoutTabbarButton(FoundCityScreen::SCREEN_ID);
        addDetailScreen(FoundCityScreen::ISLAND_INFORMATION, FoundCityScreen::SCREEN_ID);
        addDetailScreen(FoundCityScreen::COLONIZING_INFORMATION, FoundCityScreen::SCREEN_ID);
    }
};

class FoundCityScreenMediator : public TargetMediator<FoundCityScreen> {
    void onRegister() override {
        // A restored choice takes effect with the next data, so it has to be in place before any
        // arrive. For the same reason the listeners are added before the base class registers.
        _choices->restore(*_view, get_target()->islandId);
        _view->foundCitySignal.add(this, &FoundCityScreenMediator::colonise);
        _signals->add(FoundCitySignalMap::ON_DATA_LOADED, this, [this](Ref<FoundCityData> data) {
            // Showing the data would update the unit tiles under the open amount panel. They are
            // left aside and read again instead; without an earlier answer they are shown in any
            // case.
            if (AmountPanel::isAnyOpen() && hasAnswer()) return readQuietly();  // it was opened meanwhile
            _view->show(data, circumstances());
        });
        _signals->add(FoundCitySignalMap::ON_COLONISATION_REQUEST_SUCCESS, this, &FoundCityScreenMediator::onSailed);
        TargetMediator::onRegister();
        _garrison.start([this] { readQuietly(); });
    }
    void onDispose() override { _choices->keep(*_view); }
    void request() override { _founding->getInfo(get_target()->islandId, get_target()->numberOnIsland); }

    // The answer may come late, when the player is already looking at another place. Then the window stays open.
    void onSailed(int islandId, int numberOnIsland) {
        // If the window shows place 3 of an island and the success is for place 5, the overlays
        // stay and the data are reloaded, as the units that sailed may have changed the stock.
        const auto place = get_target();
        if (place->islandId == islandId && place->numberOnIsland == numberOnIsland)
            _navigation->to(ViewStates::CLOSE_ALL_OVERLAYS);
        else
            reload();
    }

    // Collected anew for each answer, so a change of the active town or a finished research shows
    // up with the next data.
    FoundCityScreen::Circumstances circumstances() const {
        const int town = _towns->get_activeTownId();
        return {.townId = town,
                .isBerthResearched = _researches->isResearchedInTown(Research::BERTH, town),
                .isFoundationResearched = _researches->isResearchedInTown(Research::COLONIZE_SHIP, town),
                .townAcademyLevel = _buildings->getBuildingLevelFor(town, "academy"),
                .townDocksLevel = _buildings->getBuildingLevelFor(town, "docks"),
                .townFoundationBuildingRequirements = _world->townFoundationBuildingRequirements,
                .gameWorldSpeed = _world->gameSpeed};
    }

    void colonise(const UnitCounts& units) {
        _prompts->ask(ConfirmationPromptsSettingsData::FOUND_CITY, _gettext("Found city?"),
                      _gettext("Do you want to found a city on this island? After the command has been given it cannot "
                               "be canceled."),
                      {this, &FoundCityScreenMediator::colonisationConfirmed, units});
    }
    void colonisationConfirmed(const UnitCounts& units) {
        _founding->colonise(units, get_target()->islandId, get_target()->numberOnIsland);
    }

    GarrisonWatch _garrison;
    Inject<BuildingsModel> _buildings;
    Inject<FoundCityModel> _founding;
    Inject<FoundCitySignalMap> _signals;
    Inject<KeptChoices> _choices;
    Inject<GameWorldModel> _world;
    Inject<NavigationSignal> _navigation;
    Inject<ConfirmationPrompts> _prompts;
    Inject<ResearchesModel> _researches;
    Inject<TownModel> _towns;
};

void wireFoundCityScreen(Wiring& wiring) {
    wiring.holder<FoundCityHolder>(ViewStates::FOUND_CITY);
    wiring.holderScreen<FoundCityScreen, FoundCityScreenMediator>(ViewStates::FOUND_CITY, FoundCityScreen::SCREEN_ID);
}

}  // namespace korvadia
