/*
 * Loads the spells on offer for a town, hands them to the screen and passes a cast on to the power
 * model. A request sets what the view must know about the active town and starts the fetch; the
 * answer comes back through onPowersLoaded, which keeps the offer so that followFavor can update
 * it on later heartbeats. The template serves both the tab and the single screen, which differ in
 * where the target's id comes from.
 */
#include "messages/SoundSignal.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingsModel.h"
#include "models/cities/PowerModel.h"
#include "models/gods/AvailablePowerData.h"
#include "models/gods/GodsModel.h"
#include "models/gods/PowerSignalMap.h"
#include "models/temple/NavigateToTempleSignal.h"
#include "models/town/TownModel.h"
#include "screens/cities/CastSpellScreen.h"
#include "server/time/HeartbeatSignal.h"
#include "widgets/holder/SingleScreenHolder.h"
#include "widgets/holder/TargetMediator.h"

namespace korvadia {

// The base depends on View, so its members must be reached through this->; plain names would not
// be looked up there.
template <class View>
class CastSpellScreenMediator : public TargetMediator<View> {
protected:
    // Protected, since CastSpellSingleScreenMediator takes its target from it.
    Inject<TownModel> _towns;

private:
    void onRegister() override {
        this->_view->on(View::TEMPLE_BUTTON_TRIGGERED, this, [this](std::string way) { _toTemple->dispatch(way); });
        this->_view->on(View::CAST_SPELL_BUTTON_TRIGGERED, this, [this](CastPowerDataVo cast) {
            // the target is taken from the navigation, as after a failed reload the offer is still the former town's
            cast.targetCityId = this->get_targetId();
            _powers->castPower(cast);
        });
        _signals->add(PowerSignalMap::ON_POWERS_LOADED, this, &CastSpellScreenMediator::onPowersLoaded);
        _signals->add(PowerSignalMap::ON_POWER_CAST, this, &CastSpellScreenMediator::reload);
        _heartbeat->add(this, &CastSpellScreenMediator::followFavor);
        _sound->dispatch({SoundNames::CITY_CAST_SPELLS});
        // Comes last, so that the listeners are in place before the base starts its own work.
        TargetMediator<View>::onRegister();
    }

    void request() override {
        // Temple and god are those of the active town, while the powers are fetched for the
        // target. Without an active town both flags are false.
        const auto town = _towns->get_activeTown();
        this->_view->set_isTempleBuiltInActiveCity(town && _buildings->getBuildingLevelFor(town->id, "temple") > 0);
        this->_view->set_isGodWorshippedInActiveCity(town && !_gods->getGod(town->godType)->isEmpty());
        _powers->fetchPowersForTown(this->get_targetId());
    }

    void onPowersLoaded(const Ref<AvailablePowerData>& offer) {
        // Must happen before the view gets the offer: its shelf is filled only once, so powers
        // removed later would stay on it.
        if (!_towns->hasTownId(offer->targetCityId)) offer->useOnlyPowersForOtherTowns();
        _offer = offer;
        // Sets the mark that the next heartbeat compares with, so that loading alone does not
        // count as a change of favor.
        _favors = _gods->getFavorForAllGods();
        this->show(offer);
    }

    // Updates the offer when favor has grown. Until then the favor that came with the offer stays.
    void followFavor() {
        const Favors favors = _gods->getFavorForAllGods();
        // The exchange stores the new favor and yields the former one, so each beat is compared
        // with the last. Without an offer the test stops early and _favors stays untouched. Any
        // difference passes, a fall as well as a rise.
        if (!_offer || std::exchange(_favors, favors) == favors) return;
        _offer->favorMap = favors;
        this->_view->set_data(_offer);
    }

    Ref<AvailablePowerData> _offer;
    Favors _favors;

    Inject<PowerModel> _powers;
    Inject<PowerSignalMap> _signals;
    Inject<BuildingsModel> _buildings;
    Inject<GodsModel> _gods;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<NavigateToTempleSignal> _toTemple;
    Inject<SoundSignal> _sound;
};

class CastSpellSingleScreenMediator : public CastSpellScreenMediator<CastSpellSingleScreen> {
    // Here the spell is cast on the player's active town, so both the fetch and the cast use its
    // id.
    int get_targetId() const override { return _towns->get_activeTownId(); }
};

// Adds nothing to its base, but gives the wiring a separate type for this view state.
class SpellSingleScreenHolder : public SingleScreenHolder {};

void wireCastSpellScreens(Wiring& wiring) {
    wiring.holderScreen<CastSpellScreen, CastSpellScreenMediator<CastSpellScreen>>(ViewStates::CITY_DETAIL,
                                                                                   "castSpell");
    wiring.holder<SpellSingleScreenHolder>(ViewStates::SPELL_SINGLESCREEN);
    wiring.holderScreen<CastSpellSingleScreen, CastSpellSingleScreenMediator>(ViewStates::SPELL_SINGLESCREEN,
                                                                              "castSpellSingle");
}

}  // namespace korvadia
