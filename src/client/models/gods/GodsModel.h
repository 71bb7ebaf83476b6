#pragma once

#include <map>
#include <string>

#include "core/Inject.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class HeartbeatModel;

// What the player has with a god.
struct God : Counted {
    int get_favor(double serverTimeMs) const;  // grows hour by hour, up to the maximum

    std::string type;
    double favor = 0;  // when the server told it
    double favorPerHour = 0;
    double toldAtMs = 0;
    int maxFavor = 0;
};

class GodsModel : public Listener, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override;

    Ref<God> getGod(std::string_view godType) const;  // the empty god where there is none
    int getFavor(std::string_view godType) const;     // now

private:
    std::map<std::string, Ref<God>, std::less<>> _gods;
    int _maxFavor = 0;  // the same for all
    Inject<HeartbeatModel> _heartbeat;
};

}  // namespace korvadia
