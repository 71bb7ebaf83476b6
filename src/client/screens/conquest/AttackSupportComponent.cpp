/*
 * Lists troop movements as rows whose button opens the profile of the destination town. The
 * component throws its rows away and builds new ones from a sorted list with each call. Through
 * the wiring a row gets a mediator of its own, which tells it whether the conquest is shared,
 * passes the heartbeat on to it and turns its event into navigation.
 */
#include "screens/conquest/AttackSupportComponent.h"

#include <algorithm>

#include "foundation/dates/DateUtils.h"
#include "messages/TextLinkFollowedSignal.h"
#include "models/conquest/ConquestModel.h"
#include "models/links/ViewstateNavigator.h"
#include "server/time/HeartbeatModel.h"
#include "widgets/movements/MovementsListItemRenderer.h"

namespace korvadia {

class ConquestMovementsItemRenderer : public MovementsListItemRenderer {
public:
    static constexpr EventId<int> TOWN_TRIGGERED{"triggered"};

    ConquestMovementsItemRenderer()
        : MovementsListItemRenderer({.title = Label::INTERSTITIAL_TEXT_STYLE,
                                     .destination = Label::INTERSTITIAL_TEXT_STYLE,
                                     .time = "calibri-black-construction-time"}) {}

    bool sharedConquest = false;  // a shared conquest shows dates in place of countdowns

private:
    std::string getTravelTime(const IngameCommandData& command) const override {
        return sharedConquest ? DateUtils::getColloquialDate(command.finishAt, true)
                              : MovementsListItemRenderer::getTravelTime(command);
    }
    bool isDetailArrowVisible(const IngameCommandData&) const override { return false; }
    bool isCancelButtonVisible(const IngameCommandData&) const override { return false; }
    void onButtonTriggeredHandler() override { raise(TOWN_TRIGGERED, get_item()->destinationTownID); }
};

class ConquestSharedMovementsMediator : public Mediator {
    void onRegister() override {
        // The flag is copied once for each row, so a row that already exists doesn't notice a
        // later change in the model. The rows built by the next setParsedMovements read it anew.
        _row->sharedConquest = _conquest->sharedConquest;
        _row->on(ConquestMovementsItemRenderer::TOWN_TRIGGERED, this, [this](int townId) {
            _navigator->openTownProfileScreen(townId);
            _followed->dispatch(nullptr);
        });
        _beat->add(this, [this](double serverTimeMs) { _row->onHeartbeat(serverTimeMs); });
        // The row gets the current server time by hand here, so it needn't wait for the next beat
        // to have one.
        _row->onHeartbeat(_heartbeat->get_currentServertime());
    }

    Inject<ConquestMovementsItemRenderer> _row;
    Inject<ConquestModel> _conquest;
    Inject<HeartbeatModel> _heartbeat;
    Inject<HeartbeatSignal> _beat;
    Inject<TextLinkFollowedSignal> _followed;
    Inject<ViewstateNavigator> _navigator;
};

AttackSupportComponent::AttackSupportComponent() : LayoutGroup(column()) {}

void AttackSupportComponent::setParsedMovements(IngameCommands movements) {
    std::ranges::stable_sort(movements, IngameCommandData::compareCommandsByArrivalTime);
    // The partition has to come after the sort and has to be stable, or the order by arrival
    // within the two groups would be lost. Support 10, attack 20, support 30, attack 40 becomes
    // attack 20, attack 40, support 10, support 30.
    std::ranges::stable_partition(movements, [](const auto& movement) { return !movement->isSupport(); });
    removeChildren();
    for (const auto& movement : movements) {
        auto* row = add<ConquestMovementsItemRenderer>();
        row->anchor().percentWidth(100);
        row->set_data(movement);
    }
}

void wireConquestMovements(Wiring& wiring) {
    wiring.mediator<ConquestMovementsItemRenderer, ConquestSharedMovementsMediator>();
}

}  // namespace korvadia
