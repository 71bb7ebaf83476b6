/*
 * Explains the contest, counts the days to its start and, once it is over, names the winner. One
 * screen holds the parts for all eras, and showEra switches them on and off, so the screen isn't
 * rebuilt when the era changes. The mediator fills it at registration and after each successful
 * status read, and the heartbeat renews only the days left. A second, small screen opens the wiki
 * page in a web view, reached by the info button.
 */
#include <algorithm>

#include "foundation/dates/DateUtils.h"
#include "messages/TextLinkFollowedSignal.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/domination/DominationStatusModel.h"
#include "models/gods/DataArtifacts.h"
#include "screens/endgames/BaseDominationTabScreen.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WidgetTools.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "widgets/endgames/ContentBox.h"
#include "widgets/endgames/DaysLeftBox.h"
#include "widgets/endgames/RewardBox.h"
#include "widgets/webview/BaseWebViewScreen.h"

namespace korvadia {

// The rules of the domination contest, its prizes and its present state.
class DominationInfoScreen : public BaseDominationTabScreen {
public:
    static constexpr EventId<> INFO_TRIGGERED{"INFO_TRIGGERED"};                    // bubbles
    static constexpr EventId<> JOIN_ALLIANCE_TRIGGERED{"JOIN_ALLIANCE_TRIGGERED"};  // bubbles

    // Adds all parts in their order. Each era shows some of them.
    DominationInfoScreen() {
        _state = _scrollContainer->add<Label>("", Label::MULTILINE_BOLD_CENTERED_STYLE);

        // Text and button share a group, so that showEra can hide the invitation as a whole.
        _noAlliance = _scrollContainer->add<LayoutGroup>(column({.gap = scaled(10), .across = Align::center}));
        _noAlliance->add(wideText(_gettext("Join an alliance now and take part on the battle for world domination.")));
        _noAlliance->add(button(_gettext("Join Alliance"), 400, JOIN_ALLIANCE_TRIGGERED));

        _victory = _scrollContainer->add<ContentBox>(true);
        _winner = _victory->addToContentContainer(wideText("", Label::MULTILINE_BOLD_CENTERED_STYLE));
        _winnersShare = _victory->addToContentContainer(wideText());
        _victory->addToContentContainer(
            wideText(_gettext("All players in the alliance will be awarded with following rewards.")));

        // Kept in a member because it disappears with the rules when the contest is over. The
        // ornament below the rewards stays in every era and needs no pointer.
        _firstLine = addOrnament("ornament_scale3");
        _daysLeft = _scrollContainer->add<DaysLeftBox>();
        _rulesBox = _scrollContainer->add<ContentBox>();
        _rules = _rulesBox->addToContentContainer(wideText());

        // The rewards are visible in all eras: they follow the rules before the end and the
        // winner's box after it.
        _rewards = _scrollContainer->add<RewardBox>("units_banner_red");
        _rewards->addReward("winner_icon_big_lvl1", _gettext("Swords of domination"),
                            _gettext("Show off your profile with a new icon for the Battle rank"));
        _rewards->addReward("domination_victors", _gettext("Domination Victors"),
                            _gettext("Exclusive award for winning the world."));
        addOrnament("ornament_scale_double3");

        _wiki = _scrollContainer->add<ContentBox>(true);
        _wiki->addToContentContainer(wideText(_gettext("Click here to learn more about this feature in the web view")));
        _wiki->addToContentContainer(button(_gettext("Info"), 205, INFO_TRIGGERED));

        _peaceBox = _scrollContainer->add<ContentBox>(true);
        _peace = _peaceBox->addToContentContainer(wideText());
        // Must come last, as it touches parts created above. It gives the screen a valid look
        // until the mediator has data, which may not be the case at registration.
        showEra(DominationStatusModel::PRE_DOMINATION, true);
    }

    // Any era other than the running or the finished one counts as not yet started. Each call sets
    // the visibility of every part that depends on the era, so eras can follow each other in any
    // order.
    void showEra(std::string_view era, bool isInAlliance) {
        const bool isRunning = era == DominationStatusModel::DOMINATION;
        const bool isOver = era == DominationStatusModel::POST_DOMINATION;
        _state->set_text(isOver      ? _gettext("The battle for world domination has ended.")
                         : isRunning ? _gettext("The battle for world domination has started.")
                                     : _gettext("The battle for world domination has not yet started."));
        // The invitation appears only while the contest runs and the player has no alliance.
        setShown(*_noAlliance, isRunning && !isInAlliance);
        setShown(*_daysLeft, !isRunning && !isOver);
        for (DisplayObject* const part : std::initializer_list<DisplayObject*>{_firstLine, _rulesBox, _wiki})
            setShown(*part, !isOver);
        for (ContentBox* const part : {_victory, _peaceBox}) setShown(*part, isOver);
    }

    void showArtifact(const std::string& id) { _rewards->showArtifact(id); }

    // elapsed and wholeWait are both in seconds and are measured from the start of the game world,
    // so their ratio is the progress of the wait.
    void setStart(std::string date, double elapsed, double wholeWait) {
        _daysLeft->setStartDateText(std::move(date));
        _daysLeft->setProgress(elapsed, wholeWait);
    }
    // Once the start has passed the difference is negative, and it is clamped to 0 before it is
    // turned into days.
    void setDaysLeft(int seconds) { _daysLeft->setDaysLeft(DateUtils::getRemainingDays(std::max(0, seconds))); }

    void setDominationData(double goal, int lastStandDays) {
        _rules->set_text(
            _gettext("The first alliance to achieve a domination of %1s% and hold it for %2s days, will become the "
                     "victor of the world and receive the following rewards:",
                     goal, lastStandDays));
    }

    // Fills the victory box and the peace box, but doesn't show them. That is left to showEra.
    void setWinner(const std::string& name, double percentage, const std::string& endDate) {
        _winner->set_text(name);
        _winnersShare->set_text(_gettext("has dominated the world with %1s% of the total valid cities.", percentage));
        _peace->set_text(_gettext("The world is now under the rule of %1s, no battles can be fought.", name) + "\n\n" +
                         _gettext("%1s this world will close.", endDate));
    }

private:
    // Returns a label that isn't in any container yet, so the caller decides where it goes. Full
    // width lets long translations wrap within the box.
    static Ref<Label> wideText(std::string text = {}, const char* style = Label::MULTILINE_CENTERED_STYLE) {
        auto label = make<Label>(std::move(text), style);
        label->anchor().percentWidth(100);
        return label;
    }
    // Takes the width unscaled and scales it here. The event type is raised when the button is
    // triggered, so no listener is needed on the button itself.
    static Ref<KorvaButton> button(std::string label, int width, EventId<> type) {
        auto button = make<KorvaButton>(std::move(label), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_width(scaled(width));
        button->set_customTriggered(type);
        return button;
    }
    // Returns the centering row and not the picture, so that hiding it removes the whole line from
    // the column.
    DisplayObject* addOrnament(const char* picture) {
        auto* const line = _scrollContainer->add<LayoutGroup>(row({.along = Align::center}));
        line->add<AssetLoadedScale3Image>(picture);
        return line;
    }

    Label *_state, *_winner, *_winnersShare, *_rules, *_peace;
    LayoutGroup* _noAlliance;
    ContentBox *_victory, *_rulesBox, *_wiki, *_peaceBox;
    DaysLeftBox* _daysLeft;
    DisplayObject* _firstLine;
    RewardBox* _rewards;
};

// Translates the status model into calls on the screen and turns the screen's two events into
// navigation.
class DominationInfoScreenMediator : public Mediator {
    void onRegister() override {
        _status->readSuccessSignal.add(this, &DominationInfoScreenMediator::setDominationData);
        _heartbeat->beatPerSecond->add(this, &DominationInfoScreenMediator::showDaysLeft);
        // The tab screen travels along as a navigation chain, so the wiki screen knows the place
        // it belongs to.
        _view->on(DominationInfoScreen::INFO_TRIGGERED, this, [this] {
            _navigate->to(ViewStates::DOMINATION_WIKI_SCREEN, make<NavigationChain>(ViewStates::DOMINATION_TAB_SCREEN));
        });
        _view->on(DominationInfoScreen::JOIN_ALLIANCE_TRIGGERED, this, [this] {
            _navigate->to(ViewStates::ALLIANCE_FINDER);
            _followed->dispatch(nullptr);
        });
        // The world's own artifact is shown only if the feature is on and the world names one. In
        // all other cases a fixed artifact takes its place, so the reward box isn't left without
        // one.
        const bool hasPrize = _features->isArtifactLevelsEnabled && !_world->artifact.empty();
        _view->showArtifact(hasPrize ? _world->artifact : DataArtifacts::ARTIFACT_ATHENAS_CORNUCOPIA);
        setDominationData();
    }

    // A finished contest sets the winner first and then goes on to the shared part below, as the
    // era switch at the end is needed there too.
    void setDominationData() {
        const int start = _status->nextCalculationTimestamp;
        if (_status->era == DominationStatusModel::POST_DOMINATION) {
            const int winner = _status->winningAllianceId;
            _view->setWinner(_status->getAllianceName(winner), _status->getAllianceDominationPercentage(winner),
                             DateUtils::getColloquialDate(_status->shutdownTimestamp));
        } else if (start <= 0) {
            // Leaves the screen as the constructor set it up. The next successful read runs this
            // method again.
            return;  // the start hasn't been read yet
        }
        // The offset is asked for the moment of the start and not for now, since daylight saving
        // can make the two differ. Its sign is turned for the date functions.
        const int deviceZone = -DateUtils::getClientGMTOffset(start);
        const double begin = _world->gameStartTimestamp;
        // With a game start at 1000, a contest start at 5000 and a server time of 2000, the
        // progress is 1000 of 4000 seconds.
        _view->setStart(DateUtils::getLocalizedDate(start, deviceZone) + " " +
                            DateUtils::getLocalizedTime(DateUtils::createDateFromTimestamp(start), deviceZone),
                        _heartbeat->get_currentServertimeInSec() - begin, start - begin);
        _view->setDominationData(_status->currentGoal, _world->lastStandDurationDays);
        showDaysLeft();
        // Membership is read here, so a change of alliance shows up with the next status read and
        // not with the heartbeat.
        _view->showEra(_status->era, _alliance->get_isInAlliance());
    }
    // Also runs on each beat, possibly before the first status read, so it checks the start
    // itself.
    void showDaysLeft() {
        const int start = _status->nextCalculationTimestamp;
        if (start > 0) _view->setDaysLeft(difference(start, _heartbeat->get_currentServertimeInSec()));
    }

    Inject<AllianceModel> _alliance;
    Inject<DominationInfoScreen> _view;
    Inject<DominationStatusModel> _status;
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _world;
    Inject<HeartbeatModel> _heartbeat;
    Inject<NavigationSignal> _navigate;
    Inject<TextLinkFollowedSignal> _followed;
};

// Adds only the window title to the web view. The address comes from its mediator.
struct DominationWikiScreen : BaseWebViewScreen {
    std::string getWindowTitle() const override { return _gettext("Window title|Domination"); }
};

class DominationWikiScreenMediator : public BaseWebViewMediator<DominationWikiScreen> {
    void onRegister() override {
        // The base registration comes first, and the address and the listener of this screen are
        // added to it.
        BaseWebViewMediator::onRegister();
        _view->set_url(_world->dominationWikiUrl);
        // Navigation inside the web view sets the frame's top offset back to the default.
        _view->on(DominationWikiScreen::NAVIGATE, this, [this] {
            _frame->dispatch(OverlayFrameSignalMap::SET_TOP_OFFSET, OverlayFrameOffsets::getTopOffsetDefault());
        });
    }

    Inject<GameWorldModel> _world;
    Inject<OverlayFrameSignalMap> _frame;
};

void wireDominationInfoScreen(Wiring& wiring) {
    wiring.screen<DominationInfoScreen, DominationInfoScreenMediator>(ViewStates::DOMINATION_TAB_SCREEN /
                                                                      "DominationInfoScreen");
    wiring.screen<DominationWikiScreen, DominationWikiScreenMediator>(ViewStates::DOMINATION_WIKI_SCREEN);
}

}  // namespace korvadia
