#pragma once

#include "core/Number.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class HeartbeatByMinuteSignal;
class HeartbeatModel;
class PlayerModel;

// A bonus on the player's first purchase of gold.
struct OneTimeBonus : Counted {
    static Ref<OneTimeBonus> parse(Json raw);
    int bonusOn(int gold) const { return toInt(roundNearest(gold * 0.01 * bonus)); }

    double endsAtMs = 0;  // the server's time
    int bonus = 0;        // percent
};

// The bonus offers for this player. An offer that has ended is removed when the next minute begins.
class CrmIconModel : public BaseUpdatableModel<OneTimeBonus> {
public:
    void postConstruct();
    void initialize(Json initialData) override { BaseUpdatableModel::initialize(initialData["crm_icons"]); }

    Ref<OneTimeBonus> getBonus() const;  // an offer that still runs; null for a player who has already bought gold

private:
    void onMinute(double serverTimeMs);

    Inject<HeartbeatModel> _heartbeat;
    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<PlayerModel> _player;
};

}  // namespace korvadia
