/*
 * Runs the page of the current discipline: time left, best result, rank, and a button to compete.
 * show() writes everything when the data changes, and showTimes() repeats the part that depends on
 * the clock every second. Free and paid attempts share one event, and the mediator decides at the
 * moment of the tap whether to take part directly or to ask for gold first. A successful attempt
 * comes back as a signal and opens the result dialog.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/ViewStates.h"
#include "screens/contest/KorvathlonResultDialog.h"
#include "screens/contest/KorvathlonScreen.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/boxes/BoxWithOverlyingLabel.h"
#include "widgets/boxes/BannerBox.h"

namespace korvadia {

class KorvathlonCompetitionScreen : public KorvathlonScreen {
public:
    static constexpr EventId<> PARTICIPATE_BUTTON_TRIGGERED{"PARTICIPATE_BUTTON_TRIGGERED"};

    KorvathlonCompetitionScreen() {
        _timeLeft = addFigure(_gettext("The discipline ends in"));
        // Stands until showTimes() gets an end time above 0.
        _timeLeft->set_boxLabel("00:00:00");

        _discipline = _scrollContainer->add<BannerBox>();
        _picture = _discipline->add<ImageWithBackground>();
        _discipline
            ->add<Label>(
                _gettext("Send your athlete into the stadium as often as you like. Only his best result counts."),
                Label::MULTILINE_CENTERED_STYLE)
            ->anchor()
            .percentWidth(100);

        _best = addFigure(_gettext("Your best result"));
        _rank = addFigure(_gettext("Your rank"));

        auto* const buttons = _scrollContainer->add<LayoutGroup>(column({.gap = scaled(10), .across = Align::center}));
        _nextFree = buttons->add<Label>("", Label::MULTILINE_CENTERED_STYLE);
        _nextFree->anchor().percentWidth(100);
        _free = buttons->add<KorvaButton>(_gettext("Compete"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        _free->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
        _paid = buttons->add<GoldButton>(_gettext("Compete"));
        // Both raise the same event, as the mediator finds out by itself whether the attempt is
        // free. The cast gives the list a single type, since the two pointers differ.
        for (KorvaButton* const button : {_free, static_cast<KorvaButton*>(_paid)}) {
            button->set_name("participate");
            button->set_customTriggered(PARTICIPATE_BUTTON_TRIGGERED);
        }
    }

    void updateDisciplineData(const std::string& name, const std::string& pictureId) {
        _discipline->set_title(name);
        _picture->set_imageTextureId(pictureId);
        setShown(*_picture, !pictureId.empty());
    }
    void updateDisciplineTime(double secondsLeft) {
        // Clamped, as the end may have passed before the next discipline is known.
        _timeLeft->set_boxLabel(DateUtils::getDurationWithLabels(std::max(0.0, secondsLeft)));
    }
    // A score of 0 counts as no result yet and shows a dash.
    void updateScore(double score) { _best->set_boxLabel(score == 0 ? "-" : pointsOf(score)); }
    // Rank 0 likewise means none, while 3 becomes "3." with a full stop.
    void updateRank(int rank) { _rank->set_boxLabel(rank == 0 ? "-" : std::to_string(rank) + "."); }

    void updateButtonContainer(bool hasFreeAttempt, int price, double secondsToNextFree) {
        // A free attempt hides the paid button and the countdown, yet both are still filled in, so
        // they are right when they appear.
        setShown(*_free, hasFreeAttempt);
        setShown(*_paid, !hasFreeAttempt);
        setShown(*_nextFree, !hasFreeAttempt);
        _paid->set_price(price);
        _nextFree->set_text(_gettext("Next free attempt in %1s",
                                     DateUtils::convertSecondsToFormattedString(std::max(0.0, secondsToNextFree))));
    }

private:
    // The box sits in a frame of its own, because the anchor that leaves room below needs an
    // AnchorLayout around it. Callers get the box, not the frame, as they set its label later.
    BoxWithOverlyingLabel* addFigure(const std::string& title) {
        auto* const frame = _scrollContainer->add<LayoutGroup>(make<AnchorLayout>());
        auto* const box = frame->add<BoxWithOverlyingLabel>();
        // leaves room for the plate, which hangs over the edge
        box->anchor().bottom(scaled(BoxWithOverlyingLabel::TOP_BOTTOM_PADDING));
        box->set_titleRenderer(title);
        return box;
    }

    BoxWithOverlyingLabel *_timeLeft, *_best, *_rank;
    BannerBox* _discipline;
    Label* _nextFree;
    ImageWithBackground* _picture;
    KorvaButton* _free;
    GoldButton* _paid;
};

class KorvathlonCompetitionScreenMediator : public KorvathlonMediator<KorvathlonCompetitionScreen> {
    using Self = KorvathlonCompetitionScreenMediator;

    void onRegister() override {
        KorvathlonMediator::onRegister();
        _rankings->get_updateSignal().add(this, &Self::show);
        _heartbeat->beatPerSecond->add(this, &Self::showTimes);
        _view->on(KorvathlonCompetitionScreen::PARTICIPATE_BUTTON_TRIGGERED, this, &Self::onParticipate);
        _participationSuccess->add(this, &Self::showResult);
    }

    void show() override {
        const std::string& discipline = _athlete->getCurrentDisciplineId();
        _view->updateDisciplineData(_skin->disciplineName(discipline), _skin->getDisciplineImage(discipline));
        _view->updateScore(_rankings->get_score());
        _view->updateRank(_rankings->get_position());
        showTimes();
    }

    void showTimes() {
        // Server time is in milliseconds, the contest's times in seconds: 90,000 becomes 90, and
        // an end at 150 leaves 60 seconds.
        const double now = _heartbeat->get_currentServertime() / 1000;
        if (const double end = _athlete->get_disciplineEndTime(); end > 0) _view->updateDisciplineTime(end - now);
        // Asked every second, so that the free button can replace the paid one when an attempt
        // comes due, without waiting for a signal.
        _view->updateButtonContainer(_athlete->hasFreeAttempt(), _athlete->getNextParticipationPrice(),
                                     _athlete->nextFreeParticipationAt() - now);
    }

    // `askForGold` looks for the price anew when the player agrees, as the next free attempt may have come by then.
    void onParticipate() {
        // A free attempt starts at once, as there is no price to agree to.
        if (_athlete->hasFreeAttempt()) return _athlete->participate();
        const auto text = [](int price) {
            return _ngettext("Do you want to compete again for %s gold?", "Do you want to compete again for %s gold?",
                             price);
        };
        askForGold(
            GoldSpending::KORVATHLON_EXTRA_ATTEMPT, _gettext("Another attempt"), text,
            [this] { return _athlete->getNextParticipationPrice(); }, [this] { _athlete->participate(); });
    }

    void showResult(const KorvathlonResultData& result) {
        // The rankings may not include this attempt yet, so the better score counts as the best:
        // 820 now against 790 before gives 820, while 700 leaves 790.
        _showDialog->dispatch(make<KorvathlonResultDialogData>(result, std::max(result.score, _rankings->get_score())));
    }

    Inject<HeartbeatModel> _heartbeat;
    Inject<KorvathlonParticipationSuccessSignal> _participationSuccess;
    Inject<KorvathlonRankingsModel> _rankings;
};

void wireKorvathlonCompetitionScreen(Wiring& wiring) {
    wiring.screen<KorvathlonCompetitionScreen, KorvathlonCompetitionScreenMediator>(ViewStates::KORVATHLON_TAB_SCREEN /
                                                                                    "KorvathlonCompetitionScreen");
}

}  // namespace korvadia
