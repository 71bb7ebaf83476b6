/*
 * Chooses the models behind the daily gift. The feature switch is copied at initialize(), so
 * ladder() and state() agree until the next initialize() or reset().
 */
#include "models/gifts/LoginBonusFacade.h"

#include "server/FeatureModel.h"

namespace korvadia {

void LoginBonusFacade::initialize(Json) {
    _isBound = true;
    _hasMysteryBox = _features->isMysteryBoxEnabled;
}

IStaticLoginBonusModel& LoginBonusFacade::ladder() const {
    if (_hasMysteryBox) return *_mysteryBoxLadder;
    return *_gifts;
}

IUpdatableLoginBonusModel& LoginBonusFacade::state() const {
    if (_hasMysteryBox) return *_mysteryBox;
    return *_gifts;
}

}  // namespace korvadia
