/*
 * Shows the domination of the player's alliance, the city counts of the world and the state of the
 * last stand. The mediator pulls figures from the models and pushes them into the screen, which
 * keeps no game state of its own. A successful status read refreshes everything, while the
 * heartbeat refreshes only the last stand part, whose countdown moves on each second. The start
 * button's event goes back through the mediator to the last stand model.
 */
#include <algorithm>
#include <cmath>

#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringUtils.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/domination/AllianceDominationStatusCollection.h"
#include "models/domination/DominationStatusModel.h"
#include "screens/endgames/BaseDominationTabScreen.h"
#include "server/GameWorldModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WidgetTools.h"
#include "ui/bars/ProgressBarWithText.h"
#include "widgets/endgames/ContentBox.h"
#include "widgets/endgames/IconWithVerticallyCenteredMultiText.h"

namespace korvadia {

// How far the player's alliance is on its way to rule the world.
class DominationAllianceScreen : public BaseDominationTabScreen {
public:
    static constexpr EventId<> LAST_STAND_START_TRIGGERED{"LAST_STAND_START_TRIGGERED"};  // bubbles

    // Creates the three boxes with their fixed texts. Figures, captions and bar values stay empty
    // until the mediator sets them on registration.
    DominationAllianceScreen() {
        auto* const alliance = addBox(_gettext("Alliance Status"), true);
        addCaption(*alliance)->set_text(_gettext("Current domination:"));
        _domination = addBar(*alliance);
        _ownCities = addFigure(*alliance, "dominance_icon_own_cities");

        auto* const world = addBox(_gettext("World status"), false);
        _allCities = addFigure(*world, "dominance_icon_valid_cities_world");
        _allCities->set_mainText(_gettext("Total valid cities in the world:"));
        _freeCities = addFigure(*world, "dominance_icon_valid_cities_free");
        _freeCities->set_mainText(_gettext("Total valid cities without alliances:"));

        _lastStand = addBox(_gettext("Last stand"), true);
        _lastStandCaption = addCaption(*_lastStand);
        _lastStandProgress = addBar(*_lastStand);
        _start = _lastStand->addToContentContainer(
            make<KorvaButton>(_gettext("Start"), "BACKGROUND_RED BORDER_ORNAMENTAL_BUTTON"));
        _start->set_name("start");
        _start->set_width(scaled(200));
        _start->set_customTriggered(LAST_STAND_START_TRIGGERED);
    }

    // The goal is the bar's maximum, so the bar is full when the goal is reached and not at 100
    // percent. With a goal of 50, a domination of 12.5 fills a quarter of it.
    void setAllianceStatusProgress(double percentage, double goal) {
        _domination->set_maximum(goal);
        _domination->set_value(percentage);
        _domination->set_text(StringUtils::withDecimalSign(toText(percentage)) + "% / " +
                              StringUtils::toRoundedString(goal, 2) + "%");
    }
    void setAllianceControlledCities(int cities, const std::string& allianceName) {
        _ownCities->set_mainText(_gettext("Total valid cities controlled by %1s: ", allianceName));
        _ownCities->set_subText(std::to_string(cities));
    }
    void setCitiesInWorld(int all, int withoutAlliance) {
        _allCities->set_subText(std::to_string(all));
        _freeCities->set_subText(std::to_string(withoutAlliance));
    }

    // Hides the whole box with its caption, bar and button. The other last stand methods change
    // only the parts inside and don't bring the box back.
    void removeLastStand() { setShown(*_lastStand, false); }
    // Without enough domination there is no time to show, so the bar goes. The button stays
    // visible but disabled, to show what the goal unlocks.
    void showLastStandOutOfReach() {
        _lastStandCaption->set_text(_gettext("Reach world domination to enable Last Stand"));
        setShown(*_lastStandProgress, false);
        offerStart(true, false);
    }
    // Serves both the wait before the last stand and the last stand itself. share is the elapsed
    // part of the current phase from 0 to 1, and secondsLeft runs to the end of that phase. The
    // button is offered only during the wait.
    void showLastStand(bool hasStarted, double share, double secondsLeft) {
        _lastStandCaption->set_text(hasStarted ? _gettext("Hold your domination until time runs out")
                                               : _gettext("Time left before Last Stand starts"));
        setShown(*_lastStandProgress, true);
        // Truncated rather than rounded, so that the bar doesn't look full too early: 0.999 gives
        // 99. The maximum of 100 comes from addBar.
        _lastStandProgress->set_value(std::trunc(share * 100));
        _lastStandProgress->set_text(DateUtils::getDurationWithLabels(std::max(0.0, secondsLeft)));
        offerStart(!hasStarted, true);
    }

private:
    ContentBox* addBox(std::string title, bool isFramed) {
        auto* const box = _scrollContainer->add<ContentBox>(isFramed);
        box->setTitle(std::move(title));
        return box;
    }
    static Label* addCaption(ContentBox& box) {
        auto* const caption = box.addToContentContainer(make<Label>("", "BOLD ALIGN_CENTER SMALL_TEXT MULTILINE"));
        caption->anchor().percentWidth(100);
        return caption;
    }
    // The maximum of 100 suits the last stand bar, which counts in percent. The domination bar
    // gets the goal instead when its data arrives.
    static ProgressBarWithText* addBar(ContentBox& box) {
        auto* const bar = box.addToContentContainer(make<ProgressBarWithText>("NewUiProgressBarRed"));
        bar->anchor().percentWidth(90);
        bar->set_touchable(false);
        bar->set_maximum(100);
        return bar;
    }
    static IconWithVerticallyCenteredMultiText* addFigure(ContentBox& box, const std::string& icon) {
        auto* const figure = box.addToContentContainer(make<IconWithVerticallyCenteredMultiText>());
        figure->set_iconTextureId(icon);
        figure->anchor().percentWidth(100);
        return figure;
    }
    // Sets visibility and enabled state together, so that neither is left over from an earlier
    // state of the last stand.
    void offerStart(bool isShown, bool isEnabled) {
        setShown(*_start, isShown);
        _start->set_isEnabled(isEnabled);
    }

    ContentBox* _lastStand;
    ProgressBarWithText *_domination, *_lastStandProgress;
    IconWithVerticallyCenteredMultiText *_ownCities, *_allCities, *_freeCities;
    Label* _lastStandCaption;
    KorvaButton* _start;
};

// Connects the screen with the status, alliance, world and time models.
class DominationAllianceScreenMediator : public Mediator {
    void onRegister() override {
        _status->readSuccessSignal.add(this, &DominationAllianceScreenMediator::setDominationData);
        _heartbeat->beatPerSecond->add(this, &DominationAllianceScreenMediator::showLastStand);
        _view->on(DominationAllianceScreen::LAST_STAND_START_TRIGGERED, this,
                  [this] { _lastStand->startStandUpMode(); });
        // The signals report only what comes later, so the data at hand is shown at once.
        setDominationData();
    }

    double percentage() const { return _status->getAllianceDominationPercentage(_alliance->get_allianceId()); }

    // Runs at registration and after each successful read. It ends with showLastStand, because a
    // new era, goal or percentage can change which last stand state applies, and the player
    // shouldn't wait for the next beat to see it.
    void setDominationData() {
        const int own = _alliance->get_allianceId();
        _view->setAllianceStatusProgress(percentage(), _status->currentGoal);
        _view->setAllianceControlledCities(_status->getAmountOfControlledCitiesByAlliance(own),
                                           _status->getAllianceName(own));
        _view->setCitiesInWorld(_status->totalCities, _status->getUnownedCities());
        showLastStand();
    }

    // Picks one of four states, and the order of the tests matters: the contest is over, the goal
    // is missed, no start date is known, or a phase is running. Losing the goal therefore hides
    // the countdown even if a start date exists.
    void showLastStand() {
        if (_status->era == DominationStatusModel::POST_DOMINATION) return _view->removeLastStand();
        if (percentage() < _status->currentGoal) return _view->showLastStandOutOfReach();
        const double now = _heartbeat->get_currentServertimeInSec(), start = _lastStand->getLastStartedAt();
        if (start == 0) return _view->showLastStand(false, 0, 0);  // no date is set yet
        // At the very second of the start this is still false, and the wait shows as complete with
        // 0 seconds left.
        const bool hasStarted = start < now;
        // The wait is measured back from the automatic start. With 2 days and a start at 1000000,
        // it begins at 827200; at 913600 the share is 0.5 and 86400 seconds are left.
        const double from = hasStarted ? start : start - _world->lastStandAutoStartDays * 86400.0;
        const double end = hasStarted ? _lastStand->getLastFinishedAt() : start;
        // An empty phase, such as a wait of 0 days, would divide by zero, so its share is 0.
        _view->showLastStand(hasStarted, end > from ? (now - from) / (end - from) : 0, end - now);
    }

    Inject<AllianceDominationStatusCollection> _lastStand;
    Inject<AllianceModel> _alliance;
    Inject<DominationAllianceScreen> _view;
    Inject<DominationStatusModel> _status;
    Inject<GameWorldModel> _world;
    Inject<HeartbeatModel> _heartbeat;
};

void wireDominationAllianceScreen(Wiring& wiring) {
    wiring.screen<DominationAllianceScreen, DominationAllianceScreenMediator>(ViewStates::DOMINATION_TAB_SCREEN /
                                                                              "DominationAllianceScreen");
}

}  // namespace korvadia
