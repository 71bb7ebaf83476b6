/*
 * Holds the player's award ids as a set, so that an award reported twice counts once, and offers a
 * signal for changes.
 */
#pragma once

#include <set>
#include <string>

#include "server/sync/UpdatableModel.h"

namespace korvadia {

// The awards that the player has earned.
class AwardsModel : public Listener, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json award) override;
    void deleteModel(Json deletion) override;
    void reset() override { _awards.clear(); }

    bool hasPlayerAward(std::string_view awardName) const { return _awards.contains(awardName); }
    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    // std::less<> lets hasPlayerAward() search with a string_view without building a string.
    std::set<std::string, std::less<>> _awards;
    Signal<> _updateSignal;
};

}  // namespace korvadia
