/*
 * Fills the tab that explains the contest and shows what its winners get. The mediator hands its
 * table of pages to the base mediator; on registration it also picks the artifact to show and
 * listens for the rules button. When setData runs, it switches the invitation between the call to
 * fight and the winners' notice. The button's event opens a second screen, a web view whose
 * mediator takes the address from the game world model. The function at the end ties both screens
 * to their view states.
 */
#include "messages/ViewStates.h"
#include "models/gods/DataArtifacts.h"
#include "screens/olympus/BaseOlympusTabMediator.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/text/TitleWithOrnamentalLine.h"
#include "widgets/endgames/ContentBox.h"
#include "widgets/endgames/RewardBox.h"
#include "widgets/webview/BaseWebViewScreen.h"

namespace korvadia {

// The stage of the contest, and the winners' prizes.
class OlympusInfoScreen : public BaseOlympusTabScreen {
public:
    static constexpr EventId<> INFO_TRIGGERED{"INFO_TRIGGERED"};  // bubbles

    // The invitation is created without a text, and stays so until the mediator calls set_isWon.
    OlympusInfoScreen() {
        auto* const parts = addScroller();
        _invitation = parts->add<TitleWithOrnamentalLine>();
        _rewards = parts->add<RewardBox>("units_banner_purple");
        _rewards->addReward("banner_of_olympus", _gettext("Banner of Olympus"),
                            _gettext("Show off your profile with a new icon for the battle rank."));
        _rewards->addReward("olympus_award_win_world", _gettext("Olympic blessing"),
                            _gettext("Exclusive award, win the world and you will become an Olympians."));

        auto* const rules = parts->add<ContentBox>(true)->addToContentContainer(
            make<KorvaButton>(_gettext("Olympus Rules"), KorvaButton::STYLE_NAME_LIST_PURPLE_BUTTON));
        rules->anchor().percentWidth(100);
        // The mediator listens on the screen, not on this button, so the event has to bubble up to
        // be heard.
        rules->set_customTriggered(INFO_TRIGGERED);
    }

    void updateArtifactReward(const std::string& artifactId) { _rewards->showArtifact(artifactId); }
    // The flag follows the stage alone: the mediator passes true in POST_TEMPLE_STAGE, and nothing
    // here checks which alliance has won.
    void set_isWon(bool isWon) {
        _invitation->set_text(
            isWon ? _gettext("All players in the alliance will be awarded with following rewards.")
                  : _gettext("To earn the following rewards, conquer and hold Olympus and ascend among Gods!"));
    }

private:
    TitleWithOrnamentalLine* _invitation;
    RewardBox* _rewards;
};

// The third value, a title in the tables of the other tabs, is left empty here. The last row names
// just its stage, so its other values keep their defaults.
constexpr OlympusStagePage INFO_PAGES[]{
    {OlympusStatusModel::PRE_TEMPLE_STAGE,
     OlympusStagePage::COUNTDOWN,
     {},
     _id("Small temples will be open soon, scout the world for the best ones and prepare.")},
    {OlympusStatusModel::SMALL_TEMPLE_STAGE,
     OlympusStagePage::COUNTDOWN,
     {},
     _id("Small temples are open, capture them and harness their powers!")},
    {OlympusStatusModel::LARGE_TEMPLE_STAGE,
     OlympusStagePage::COUNTDOWN,
     {},
     _id("Large temples have spawned, capture them and prepare for Olympus.")},
    {OlympusStatusModel::OLYMPUS_STAGE,
     OlympusStagePage::COUNTDOWN,
     {},
     _id("Olympus has spawned, capture it and prove your worthiness above all other Greeks.")},
    {OlympusStatusModel::POST_TEMPLE_STAGE},
};

class OlympusInfoScreenMediator : public BaseOlympusTabMediator {
public:
    OlympusInfoScreenMediator() : BaseOlympusTabMediator(INFO_PAGES) {}

private:
    void onRegister() override {
        BaseOlympusTabMediator::onRegister();
        // The world's own artifact needs both the feature and a name. With the feature on but an
        // empty name, hasArtifact is false and the golden fleece is shown instead.
        const bool hasArtifact = _features->isArtifactLevelsEnabled && !_gameWorld->artifact.empty();
        _view->updateArtifactReward(hasArtifact ? _gameWorld->artifact : DataArtifacts::ARTIFACT_GOLDEN_FLEECE);
        _view->on(OlympusInfoScreen::INFO_TRIGGERED, this, [this] {
            _navigation->to(ViewStates::OLYMPUS_RULES_INFO_SCREEN,
                            make<NavigationChain>(ViewStates::OLYMPUS_TAB_SCREEN));
        });
    }
    void setData() override {
        BaseOlympusTabMediator::setData();
        _view->set_isWon(_status->stage == OlympusStatusModel::POST_TEMPLE_STAGE);
    }

    Inject<OlympusInfoScreen> _view;
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _gameWorld;
    Inject<NavigationSignal> _navigation;
};

struct OlympusRulesInfoScreen : BaseWebViewScreen {
    std::string getWindowTitle() const override { return _gettext("Window title|Olympus Rules"); }
    std::string getTitleBarTextureName() const override { return "overlay_title_bar_purple"; }
};

class OlympusRulesInfoScreenMediator : public BaseWebViewMediator<OlympusRulesInfoScreen> {
    void onRegister() override {
        BaseWebViewMediator::onRegister();
        // The address is handed over once, on registration, so a later change in the model does
        // not reach a screen that is already open.
        _view->set_url(_gameWorld->olympusWikiUrl);
    }

    Inject<GameWorldModel> _gameWorld;
};

void wireOlympusInfoScreen(Wiring& wiring) {
    // The name after the slash is the id that OlympusTabScreen gives to its tab, so change both
    // together. The rules screen has a view state of its own, to which the button's listener
    // navigates.
    wiring.screen<OlympusInfoScreen, OlympusInfoScreenMediator>(ViewStates::OLYMPUS_TAB_SCREEN / "OlympusInfoScreen");
    wiring.screen<OlympusRulesInfoScreen, OlympusRulesInfoScreenMediator>(ViewStates::OLYMPUS_RULES_INFO_SCREEN);
}

}  // namespace korvadia
