/*
 * Holds the three tabs of the contest and keeps their shared data fresh while any of them is open.
 * On entry it asks for the contest's data, with the help in front if the player has not seen it
 * yet. After that two checks run every second: one for the end of the discipline, one for overdue
 * trainings. When the number of trainings falls, the athlete is read again to learn what the
 * finished one has brought.
 */
#include "core/Timer.h"
#include "messages/ViewStates.h"
#include "models/contest/KorvathlonAthleteModel.h"
#include "models/contest/KorvathlonModel.h"
#include "models/contest/KorvathlonOpenSignal.h"
#include "models/contest/KorvathlonSkinData.h"
#include "models/contest/KorvathlonTrainingOrders.h"
#include "models/player/PlayerSettingsModel.h"
#include "server/time/EndWatch.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "ui/WaitingMediator.h"
#include "ui/navigation/TabScreen.h"
#include "ui/navigation/TabScreenMediator.h"

namespace korvadia {

class KorvathlonTabScreen : public TabScreen {
public:
    KorvathlonTabScreen() { allowTownChange(); }

    void set_skinData(const KorvathlonSkinData& skin) {
        const auto add = [&](std::string_view id, std::string label, std::string_view icon) {
            addTab(make<TabData>(id, std::move(label), skin.getTexture(icon)));
        };
        // Each id must equal the name under which the tab's screen is wired below
        // KORVATHLON_TAB_SCREEN, or the tab would not lead to it.
        add("KorvathlonTrainingScreen", _gettext("Training"), "tab_training");
        add("KorvathlonSkillsScreen", _gettext("Skills"), "tab_skills");
        add("KorvathlonCompetitionScreen", _gettext("Contest"), "tab_competition");
    }
};

class KorvathlonTabScreenMediator : public WaitingMediator<TabScreenMediator> {
    using Self = KorvathlonTabScreenMediator;
    static constexpr std::string_view HELP_HINT = "korvathlon_tutorial_mobile";

    void preRegister() override { _view->set_skinData(_skins->get_skinData()); }

    void onRegister() override {
        WaitingMediator::onRegister();
        _heartbeat->beatPerSecond->add(this, &Self::checkDisciplineDuration);
        _heartbeat->beatPerSecond->add(this, [this] { _trainingEnds.look(); });
        _orders->get_updateSignal().add(this, &Self::onTrainingsChanged);
        onTrainingsChanged();
        // Kept in a variable because showHelp marks the hint as seen, while the choice of the
        // waiting mode below still needs the old answer.
        const bool isHelpDue = _settings->get_playerSettings().isNoticeDue(HELP_HINT);
        if (isHelpDue) showHelp();
        waitFor([this] { _open->dispatch({}); }, isHelpDue ? Waiting::UNSEEN : LoadingUISignal::STANDARD_DELAY);
        // Checks at once, so that a contest that is already over doesn't stay open until the next
        // beat.
        checkDisciplineDuration();
    }

    // Opens the help, for the player to read while the data are loading.
    void showHelp() {
        _settings->noteSeen(HELP_HINT);
        _navigate->to(ViewStates::KORVATHLON_INFO_POPUP);
    }

    bool hasDisciplineEnded() const {
        // The end is given in seconds and the server time in milliseconds: an end of 1700 becomes
        // 1700000 and counts as reached from that very millisecond. An end of 0 means that none is
        // known, and must not pass for one long gone.
        const double end = _athlete->get_disciplineEndTime() * 1000;
        return end > 0 && end <= _heartbeat->get_currentServertime();
    }

    void checkDisciplineDuration() {
        const bool isLast = _athlete->getCurrentDisciplineId() == _contest->getLastDisciplineId();
        // After the last discipline nothing follows, so the contest closes. After an earlier one,
        // _ends asks for the data of the next.
        if (hasDisciplineEnded() && isLast) return _navigate->to(ViewStates::CLOSE_ALL_OVERLAYS);
        // While a request from waitFor is still running, its answer will bring the new data, so no
        // second one is sent.
        if (!isWaiting()) _ends.look();
    }

    void onTrainingsChanged() {
        // Stores the new number and returns the old one. A fall from 3 to 2 means that a training
        // has ended and starts the timer; a rise from 2 to 3 doesn't. The first call compares with
        // 0 and so never starts it.
        const int before = std::exchange(_trainings, _orders->getCurrentElementNumber());
        if (_trainings < before) _skillPoints.start(0);
    }

    // The first function tells whether the end has come, the second asks the server for news and
    // reports through onEnd when the answer is there.
    EndWatch _ends{[this] { return hasDisciplineEnded(); },
                   [this](Callable<> onEnd) { _open->dispatch({this, [onEnd] { onEnd(); }}); }};
    // The result of a training shows in every tab, so all tabs wait for its end.
    EndWatch _trainingEnds{[this] { return _orders->isAnyOverdue(_heartbeat->get_currentServertime()); },
                           [this](Callable<> onEnd) { _orders->getTrainingOrders(onEnd); }};
    int _trainings = 0;
    // Reads what a training has brought, once its end and all other news of the same answer are known.
    Timer _skillPoints{this, [this] { _athlete->read(); }};
    Inject<HeartbeatModel> _heartbeat;
    Inject<KorvathlonAthleteModel> _athlete;
    Inject<KorvathlonModel> _contest;
    Inject<KorvathlonOpenSignal> _open;
    Inject<KorvathlonSkinDataFactory> _skins;
    Inject<KorvathlonTabScreen> _view;
    Inject<KorvathlonTrainingOrders> _orders;
    Inject<NavigationSignal> _navigate;
    Inject<PlayerSettingsModel> _settings;
};

void wireKorvathlonTabScreen(Wiring& wiring) {
    wiring.screen<KorvathlonTabScreen, KorvathlonTabScreenMediator>(ViewStates::KORVATHLON_TAB_SCREEN);
}

}  // namespace korvadia
