/*
 * Shows the ranking of the alliances and the time until it is calculated again. The mediator
 * passes the status model's list to the screen after each successful read, while the heartbeat
 * changes only the countdown. The rows are therefore not refreshed every second.
 */
#include <algorithm>

#include "foundation/dates/DateUtils.h"
#include "messages/ViewStates.h"
#include "models/domination/DominationStatusModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "ui/lists/BaseList.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "widgets/endgames/RankingItemRenderer.h"

namespace korvadia {

class DominationRankingScreen : public BaseOverlayFrameScreen {
public:
    // The layout is a chain: the plate hangs below the caption, the header below the plate and the
    // list below the header. The list also has a bottom anchor, so it takes the remaining height.
    // A new part in between must be linked into this chain.
    DominationRankingScreen() : BaseOverlayFrameScreen(make<AnchorLayout>()) {
        set_title(_gettext("Domination"));
        auto* const caption =
            add<Label>(_gettext("Time before the next ranking update:"), Label::MULTILINE_BOLD_CENTERED_STYLE);
        caption->anchor().top(scaled(30)).sides(0);
        auto* const plate = add<LayoutGroup>(row({.padding = {scaled(8), scaled(30)}}));
        plate->set_background(ground("queue_title_bg"));
        plate->anchor().top(scaled(8), caption).centerX();
        _timer = plate->add<Label>("", "BEIGE_TEXT BOLD");
        auto* const header = add<RankingListHeader>(
            std::array{_gettext("Rank"), _gettext("Alliance Name"), _gettext("Valid cities"), _gettext("Domination")});
        header->anchor().top(scaled(20), plate).sides(0);
        _rankingList = add<BaseList>();
        _rankingList->set_rowClass<RankingItemRenderer>();
        _rankingList->anchor().top(0, header).sides(0).bottom(scaled(30));
    }

    // Past the due time the countdown stays at zero until new data brings a later timestamp: -5 is
    // shown like 0.
    void updateTimer(int secondsLeft) {
        _timer->set_text(DateUtils::convertSecondsToFormattedString(std::max(0, secondsLeft)));
    }
    void updateRankingData(const std::vector<Ref<RankingVo>>& alliances) { _rankingList->refresh(alliances); }

private:
    Label* _timer;
    BaseList* _rankingList;
};

class DominationRankingScreenMediator : public Mediator {
    void onRegister() override {
        _status->readSuccessSignal.add(this, &DominationRankingScreenMediator::setDominationStatus);
        _heartbeat->beatPerSecond->add(this, &DominationRankingScreenMediator::updateTimer);
        // Shows the data at hand, as the signals cover only later changes.
        setDominationStatus();
    }

    // Sets the timer too, because a read can bring a new calculation time.
    void setDominationStatus() {
        updateTimer();
        _view->updateRankingData(_status->rankingList);
    }
    void updateTimer() {
        _view->updateTimer(difference(_status->nextCalculationTimestamp, _heartbeat->get_currentServertimeInSec()));
    }

    Inject<DominationRankingScreen> _view;
    Inject<DominationStatusModel> _status;
    Inject<HeartbeatModel> _heartbeat;
};

void wireDominationRankingScreen(Wiring& wiring) {
    wiring.screen<DominationRankingScreen, DominationRankingScreenMediator>(ViewStates::DOMINATION_TAB_SCREEN /
                                                                            "DominationRankingScreen");
}

}  // namespace korvadia
