/*
 * Keeps the page of a siege up to date while troops are still arriving. Each answer is shown and
 * then decides when to ask again: shortly after the next arrival, or after a pause if that moment
 * has passed. Publishing and unpublishing also lead to a new load. If the siege was under way when
 * the page opened, the page is left once the takeovers model no longer has it.
 */
#include "foundation/dates/TimerUtils.h"
#include "messages/ViewStates.h"
#include "models/conquest/ConquestModel.h"
#include "models/map/TakeoversModel.h"
#include "models/town/TownModel.h"
#include "screens/activities/ActivityTakeoverDetailScreen.h"
#include "screens/activities/CommandDetailMediator.h"
#include "server/time/DoublingPause.h"

namespace korvadia {

class ActivityTakeoverDetailScreenMediator : public CommandDetailMediator<ActivityTakeoverDetailScreen> {
    using Self = ActivityTakeoverDetailScreenMediator;
    static constexpr int ARRIVAL_DELAY = 500;  // ms

    void open() override {
        hear(ActivitiesSignalMap::ON_COMMAND_CONQUEST_INFOS_AVAILABLE, &Self::onCommandConquestInfosAvailable);
        _view->shareSignal.add(this, &Self::onShareSignal);
        _conquests->publishSignal.add(this, &Self::load);
        _conquests->unPublishSignal.add(this, &Self::load);
        if (isUnderWay())  // otherwise the model doesn't know this siege, and won't hear of its end
            _takeovers->get_updateSignal().add(this, &Self::leaveOnceOver);
        waitFor([this] { load(); });
        _conquests->getAllData(_towns->get_activeTownId());
    }

    // Another siege of the same town may take this one's place, but ends at another moment.
    bool isUnderWay() const { return _takeovers->isUnderWay(_listed->destinationTownID, toInt(_listed->finishAt)); }
    void leaveOnceOver() {
        if (!isUnderWay()) _view->navigateBackToOverview();
    }

    // Both waits are stopped first, since a load can also come from a publish signal. Otherwise an
    // older timer could fire as well and ask a second time.
    void load() {
        _arrival.stop();
        _pause.stop();
        _commands->getCommanConquestInformation(_listed);
    }

    void onCommandConquestInfosAvailable(Ref<IngameCommandData> siege) {
        _view->setDetailData(siege, _temples->getTempleById(siege->destinationTownID));
        // With no commands on the way there is no arrival to wait for, so neither timer is
        // started.
        if (siege->takeoverCommands.empty()) return _pause.reset();
        // Only the front command is timed, so it has to be the next to arrive. With finishAt 100
        // and a server time of 98000, the delay is 100000 + 500 - 98000 = 2500 ms.
        const double delay =
            siege->takeoverCommands.front()->finishAt * 1000 + ARRIVAL_DELAY - _heartbeat->get_currentServertime();
        // A delay of 500 or less means that the front command's time has come, yet the answer
        // still lists it. Asking again at once could repeat without a break, so the pause decides
        // when. A later arrival resets the pause and uses the timer.
        if (delay <= ARRIVAL_DELAY) return _pause.start();
        _pause.reset();
        _arrival.start(TimerUtils::getBoundsCheckedDelay(delay));
    }

    // An empty publicId means that the siege isn't published yet, so the same button serves both
    // ways.
    void onShareSignal() {
        _listed->publicId.empty() ? _conquests->publish(toInt(_listed->id)) : _conquests->unpublish(toInt(_listed->id));
    }

    void openOtherLink(const LinkHeaderVO&) override { _navigator->openTownProfileScreen(_listed->destinationTownID); }

    Timer _arrival{this, &Self::load};
    DoublingPause _pause{this, &Self::load};

    Inject<ConquestModel> _conquests;
    Inject<TakeoversModel> _takeovers;
    Inject<TownModel> _towns;
};

void wireActivityTakeoverDetailScreen(Wiring& wiring) {
    wiring.holderScreen<ActivityTakeoverDetailScreen, ActivityTakeoverDetailScreenMediator>(
        ViewStates::ACTIVITIES, IngameCommandData::TAKEOVER_DETAIL_SCREEN);
}

}  // namespace korvadia
