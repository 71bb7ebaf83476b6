#pragma once

#include "core/Mediator.h"

namespace korvadia {

class HeartbeatSignal;
class OrderRow;
class OrderRules;
class PremiumModel;
class PremiumRequestFailedSignal;
class PremiumRequestSentSignal;

// Tells a row of a queue the order's time, price and obstacles: at once, and every second.
//     wiring.mediator<ResearchRow, OrderRowMediator, OrderRow>();
class OrderRowMediator : public Mediator {
public:
    void onRegister() override;

private:
    void onUpdate();

    Inject<HeartbeatSignal> _heartbeat;
    Inject<OrderRow> _row;
    Inject<OrderRules> _rules;
    Inject<PremiumModel> _premium;
    Inject<PremiumRequestFailedSignal> _purchaseFailed;
    Inject<PremiumRequestSentSignal> _purchaseSent;
};

}  // namespace korvadia
