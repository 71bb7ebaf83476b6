/*
 * Feeds the gods page from the models and carries the player's choices back to them. Any change of
 * town, buildings or gods leads to updateTempleData, which gathers a complete TempleData for the
 * screen. The temple model holds the selected god and the flag that forces a new selection, so
 * both outlive a single update. Changing the god goes through a question first, and a second
 * mediator clears the selection for the holder.
 */
#include "messages/LogErrorSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/SoundSignal.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/gods/GodsModel.h"
#include "models/temple/BuildingTempleModel.h"
#include "models/town/TownModel.h"
#include "screens/temple/ChangeGodDialog.h"
#include "screens/temple/TempleHolder.h"
#include "screens/temple/TempleScreen.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/BaseMediator.h"

namespace korvadia {

class TempleScreenMediator : public BaseMediator<TempleScreen> {
    using Self = TempleScreenMediator;

    void onRegister() override {
        _view->templeChangeGodSignal.add(this, &Self::askToWorship);
        _view->on(TempleScreen::GOD_UI_SWITCHED, this, &Self::onGodSelected);
        _activeTownChanged->add(this, &Self::showActiveTown);
        _towns->resourceUpdateSignal.add(this, &Self::updateTempleData);
        _towns->get_updateSignal().add(this, &Self::updateTempleData);
        _buildings->get_updateSignal().add(this, &Self::updateTempleData);
        _gods->get_updateSignal().add(this, &Self::updateTempleData);
        _heartbeat->add(this, &Self::onHeartbeat);
        // Fills the screen right away, as the signals above report only later changes.
        showActiveTown();
    }

    // Selects a god anew: the one that the player has selected before or, in another town, the worshipped one. Other
    // updates keep the selection.
    void showActiveTown() {
        _temple->canForceGodSelectionUpdate = true;
        updateTempleData();
    }

    void updateTempleData() {
        const auto town = _towns->get_activeTown();
        // Leaves before the flag is read, so a forced selection stays pending until there is an
        // active town.
        if (!town) return;
        TempleData temple;
        temple.currentlyWorshippedGod = _gods->getGod(town->godType);
        temple.availableGods = DataGods::getAll();
        temple.templeLevel = _buildings->getBuildingLevelFor(town->id, DataBuildings::TEMPLE);
        temple.buildingInfo = DataBuildings::getById(DataBuildings::TEMPLE);
        // Reading the flag also clears it, so exactly one update forces the selection and the
        // following ones keep what the player sees.
        temple.forceGodSelectionUpdate = std::exchange(_temple->canForceGodSelectionUpdate, false);
        temple.selectedGod = _temple->selectedGod;
        _view->showTemple(temple);
    }

    void onHeartbeat(double serverTimeMs) {
        // The model ticks before the display reads the god's favor. Without a town the display is
        // still refreshed.
        if (const auto town = _towns->get_activeTown()) _gods->favorTick(serverTimeMs, town->godType);
        _view->tickFavor();
    }

    void onGodSelected(const std::string& godType) {
        // Stored before the sound is looked up, so a god without a sound is still remembered as
        // selected.
        _temple->selectedGod = godType;
        const std::string sound = SoundNames::getGodSelectionChangedSoundName(godType);
        if (sound.empty()) return _log->logMessage("WARNING: Sound name not found for god: " + godType);
        _sound->dispatch({sound, SoundNames::getGodSelectionChangedFadeSoundNameList(godType)});
    }

    void askToWorship(Ref<God> god) {
        // No question is asked if this call returns true.
        if (_towns->tellsOfConquest()) return;
        // The question carries the call to changeGod and the god's type with it, so this class
        // doesn't handle the answer.
        const auto question = make<ChangeGodDialogData>(
            _gettext("Worship %1s?", god->name), _gettext("Are you sure you want to worship this god?"),
            Callable<>(&*_temple, &BuildingTempleModel::changeGod, god->type));
        question->god = god;
        question->hasGod = _towns->get_isWorshippingGod();
        // Looks up the active town at the time of the call, not when the question was created. It
        // turns false if there is no town or if the town worships this god by then.
        question->isDue = [towns = &*_towns, god] {
            const auto town = towns->get_activeTown();
            return town && town->godType != god->type;
        };
        _showDialog->dispatch(question);
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<BuildingsModel> _buildings;
    Inject<BuildingTempleModel> _temple;
    Inject<GodsModel> _gods;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<LogErrorSignals> _log;
    Inject<ShowDialogSignal> _showDialog;
    Inject<SoundSignal> _sound;
    Inject<TownModel> _towns;
};

// Keeps the selected god while the player looks at other pages of the temple, and forgets it in another town.
class TempleHolderMediator : public Mediator {
    // Clears what an earlier visit left behind. On a change of town, forget has to run before the
    // screen's showActiveTown reads the selection, or the old town's choice would carry over.
    void preRegister() override {
        forget();
        _activeTownChanged->add(this, &TempleHolderMediator::forget);
    }
    void forget() { _temple->selectedGod.clear(); }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<BuildingTempleModel> _temple;
};

// Both mediators are bound under the same view state and share the selection through
// BuildingTempleModel.
void wireTempleScreen(Wiring& wiring) {
    wiring.holder<TempleHolder, TempleHolderMediator>(ViewStates::BUILDING_TEMPLE);
    wiring.holderScreen<TempleScreen, TempleScreenMediator>(ViewStates::BUILDING_TEMPLE, TempleHolder::GODS);
}

}  // namespace korvadia
