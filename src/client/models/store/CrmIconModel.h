#pragma once

#include "core/Number.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class HeartbeatByMinuteSignal;
class HeartbeatModel;
class PlayerModel;

// More gold for the player's first purchase of some.
struct OneTimeBonus : Counted {
    static Ref<OneTimeBonus> parse(Json raw);
    int bonusOn(int gold) const { return toInt(roundNearest(gold * 0.01 * bonus)); }

    double endsAtMs = 0;  // the server's time
    int bonus = 0;        // percent
};

// The offers that this player has. Those that have ended go with the next minute.
class CrmIconModel : public BaseUpdatableModel<OneTimeBonus> {
public:
    void postConstruct();
    void initialize(Json initialData) override { BaseUpdatableModel::initialize(initialData["crm_icons"]); }

    Ref<OneTimeBonus> getBonus() const;  // one that still runs; none for a player who has bought gold

private:
    void onMinute(double serverTimeMs);

    Inject<HeartbeatModel> _heartbeat;
    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<PlayerModel> _player;
};

}  // namespace korvadia
