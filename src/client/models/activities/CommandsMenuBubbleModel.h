#pragma once

#include "core/JsonValue.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class AttackNotificationSignals;

// The running commands that concern the active town.
class CommandsMenuBubbleModel : public BaseModel, public UpdatableModel {
public:
    void initialize(Json) override {}  // asked for when a town becomes active
    void update(Json bubbleData) override;
    void deleteModel(Json) override {}
    void reset() override { _bubble = {}; }

    void forceUpdate();  // asks the server to send them again
    int get_incomingAttacks() const { return _bubble["incoming_attacks_total"].integer(); }
    bool get_hasRunningAttackOnAttackSpot() const;

    Signal<> updateSignal;

private:
    JsonValue _bubble;
    Inject<AttackNotificationSignals> _attacks;
};

}  // namespace korvadia
