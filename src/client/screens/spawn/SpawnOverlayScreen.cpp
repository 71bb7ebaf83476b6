/*
 * Shows the gate's display with a list of mission rows below it and keeps both in step with the
 * happening's models. Each update of the general or the missions model leads to the mediator's
 * refresh(), which hands the missions to the view and leaves the screen once the happening is
 * finished. The view reuses its rows as long as the list stays the same. On a first visit during
 * an active happening, a timer also opens the info popup.
 */
#include "core/Mediator.h"
#include "core/Timer.h"
#include "foundation/device/EncryptedLocalStoreService.h"
#include "messages/ViewStates.h"
#include "models/happenings/SpawnHappeningModels.h"
#include "screens/spawn/SpawnMagicStonesDisplay.h"
#include "screens/spawn/SpawnMissionRenderer.h"
#include "server/sync/NotificationPollingService.h"
#include "stage/Stage.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"
#include "widgets/events/SpawnSkin.h"

namespace korvadia {

// The gate, and below it the missions. While a mission is running or has its reward ready, only that one is shown.
class SpawnOverlayScreen : public ScrollableOverlayFrameScreen {
public:
    SpawnOverlayScreen() {
        _scrollContainer->set_layout(
            column({.gap = scaled(5), .padding = {scaled(5), scaled(10)}, .across = Align::stretch}));
        _magicStoneDisplay = _scrollContainer->add<SpawnMagicStonesDisplay>();
    }

    using ScrollableOverlayFrameScreen::set_title;

    // A pending mission takes the place of the whole list: if one of three missions is sent, three
    // rows go and one new row comes. With an unchanged list the rows stay, but each still gets its
    // mission again, because the mission's content may be new.
    void showMissions(const std::vector<Ref<SpawnMission>>& missions, const Ref<SpawnMission>& pending) {
        _magicStoneDisplay->set_isHintShown(!pending);
        const auto shown = pending ? std::vector{pending} : missions;
        if (shown != _shownMissions) replaceRows(shown);
        for (std::size_t i = 0; i < shown.size(); ++i) _rows[i]->set_mission(shown[i]);
    }

private:
    // Ends all touches, so that a tap on an old row can't start another mission.
    void replaceRows(const std::vector<Ref<SpawnMission>>& missions) {
        // The rows are taken off the screen while the pointers to them are still at hand, and the
        // list is emptied before new ones are added. Afterwards _rows has one entry for each
        // mission, which the loop in showMissions() relies on. The screen must be on the stage
        // here, because get_stage() is used at the end.
        for (auto* const row : _rows) row->removeFromParent(true);
        _rows.clear();
        for (std::size_t i = 0; i < missions.size(); ++i)
            _rows.push_back(_scrollContainer->add<SpawnMissionRenderer>());
        _shownMissions = missions;
        get_stage()->pageTurned();
    }

    SpawnMagicStonesDisplay* _magicStoneDisplay;
    std::vector<SpawnMissionRenderer*> _rows;
    std::vector<Ref<SpawnMission>> _shownMissions;
};

class SpawnOverlayScreenMediator : public Mediator {
    static constexpr std::string_view SPAWN_INFO = "SPAWN_INFO";

    void onRegister() override {
        _frame->showTownSelector();
        _view->set_title(_gettext(SpawnSkin::of(_spawn->get_skin()).windowTitle));
        _view->on(SpawnMagicStonesDisplay::OPEN_INFO, this, &SpawnOverlayScreenMediator::openInfo);
        for (Signal<>* const changed : {&_missions->get_updateSignal(), &_spawn->get_updateSignal()})
            changed->add(this, &SpawnOverlayScreenMediator::refresh);
        // Shows what the models know already, so the player needn't wait for the fetch below.
        refresh();
        _fetch->dispatch();  // the player may have sent troops on another device
        // The key serves as its own value, so anything else in the store counts as a first visit.
        // A visit while the happening is inactive doesn't use up the first one.
        if (_spawn->get_isHappeningActive() && EncryptedLocalStoreService::getProperty(SPAWN_INFO) != SPAWN_INFO)
            _firstVisit.start(400);
    }

    void refresh() {
        _view->showMissions(_missions->get_missions(), _missions->get_pendingMission());
        // the gate was closed on another device
        if (_spawn->get_isFinished()) _navigate->to(ViewStates::CLOSE_ALL_OVERLAYS);
    }

    void openInfo() { _navigate->to(ViewStates::SPAWN_INFO_POPUP); }
    // The visit is noted when the timer fires, not when it starts, so until then it still counts
    // as the first. Opening the info by hand doesn't note it.
    void onFirstVisit() {
        EncryptedLocalStoreService::setProperty(SPAWN_INFO, SPAWN_INFO);
        openInfo();
    }

    Timer _firstVisit{this, &SpawnOverlayScreenMediator::onFirstVisit};
    Inject<DoDummyFetchSignal> _fetch;
    Inject<NavigationSignal> _navigate;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<SpawnHappeningGeneralModel> _spawn;
    Inject<SpawnHappeningMissionsModel> _missions;
    Inject<SpawnOverlayScreen> _view;
};

void wireSpawnOverlayScreen(Wiring& wiring) {
    wiring.screen<SpawnOverlayScreen, SpawnOverlayScreenMediator>(ViewStates::SPAWN_HAPPENING);
}

}  // namespace korvadia
