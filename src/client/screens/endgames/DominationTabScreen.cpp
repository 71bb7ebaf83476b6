/*
 * Holds the tabs of the domination window and keeps their data current. The info tab is there from
 * the start, and the others are added once the status is known and the contest has begun. From
 * then on each heartbeat checks whether the status is outdated and, if so, asks for it again
 * through the open signal.
 */
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/domination/AllianceDominationStatusCollection.h"
#include "models/domination/DominationOpenSignal.h"
#include "models/domination/DominationStatusModel.h"
#include "server/time/EndWatch.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "ui/WaitingMediator.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/navigation/TabScreen.h"
#include "ui/navigation/TabScreenMediator.h"

namespace korvadia {

class DominationTabScreen : public TabScreen {
public:
    DominationTabScreen() {
        addTab(make<TabData>("DominationInfoScreen", _gettext("Info"), "tab_icon_domination"));
        topOffset = OverlayFrameOffsets::getTopOffsetDefault();
    }
};

// Adds the tabs that the present era has, and reads the state again after each turn of the contest.
class DominationTabScreenMediator : public WaitingMediator<TabScreenMediator> {
    void onRegister() override {
        WaitingMediator::onRegister();
        _status->readSuccessSignal.add(this, &DominationTabScreenMediator::onDominationStatusLoaded);
        // If no read is due, the status at hand is used at once.
        if (!_status->isReadDue()) onDominationStatusLoaded();
        waitFor([this] { _open->dispatch({}); });
    }

    void onDominationStatusLoaded() {
        // The check starts only when a status has been loaded.
        _heartbeat->beatPerSecond->add(this, &DominationTabScreenMediator::checkModelExpired);
        if (_status->era == DominationStatusModel::PRE_DOMINATION) return;
        TabScreen& screen = get_tabScreen();
        // The alliance tab needs a membership and a contest that isn't over. The ranking tab below
        // remains after the end.
        if (_alliance->get_isInAlliance() && _status->era != DominationStatusModel::POST_DOMINATION)
            screen.addTab(make<TabData>("DominationAllianceScreen", _gettext("Alliance"), "tab_icon_alliance"));
        screen.addTab(make<TabData>("DominationRankingScreen", _gettext("Ranking"), "tab_icon_alliance_ranking"));
    }

    void checkModelExpired() { _turns.look(); }

    bool isOutdated() const {
        const double end = _lastStand->getLastFinishedAt();
        // An end of 0 or less means that no end is known, and doesn't count as passed.
        const bool hasLastStandEnded = end > 0 && _heartbeat->get_currentServertimeInSec() >= end;
        // The era limits the second case: once a read reports the contest as over, the passed end
        // no longer asks for another.
        return _status->isReadDue() || (hasLastStandEnded && _status->era == DominationStatusModel::DOMINATION);
    }

    // The first function tells whether a read is needed, the second requests it and reports back
    // through onEnd.
    EndWatch _turns{[this] { return isOutdated(); },
                    [this](Callable<> onEnd) { _open->dispatch({this, [onEnd] { onEnd(); }}); }};
    Inject<AllianceDominationStatusCollection> _lastStand;
    Inject<AllianceModel> _alliance;
    Inject<DominationOpenSignal> _open;
    Inject<DominationStatusModel> _status;
    Inject<HeartbeatModel> _heartbeat;
};

void wireDominationTabScreen(Wiring& wiring) {
    wiring.screen<DominationTabScreen, DominationTabScreenMediator>(ViewStates::DOMINATION_TAB_SCREEN);
}

}  // namespace korvadia
