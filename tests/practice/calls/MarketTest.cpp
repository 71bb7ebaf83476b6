#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTrades) {
    ask("ApiTownInfo.getTrading", {{"target_id", neighbour}});
    ask("ApiTownInfo.trade", {{"target_id", neighbour}, {"wood", 1}, {"iron", 0}, {"stone", 0}});
    ask("ApiTrade.cancel", {{"id", firstOf("trades")}});
}

}  // namespace
}  // namespace korvadia::practice
