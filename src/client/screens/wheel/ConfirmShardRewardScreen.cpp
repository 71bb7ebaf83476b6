/*
 * Builds the reward picture, the ribbon and the description on top of RewardScreen, and a mediator
 * that fills them. In preRegister the mediator passes the calendar's reward and the hero's name to
 * set_shardReward, which picks the texts and adds the picture. The Continue button changes nothing
 * by itself: it dispatches buttonClickedSignal, and the mediator turns that into a navigation
 * back.
 */
#include "models/heroes/StaticHeroesModel.h"
#include "screens/wheel/WheelHappeningBaseScreen.h"
#include "widgets/rewards/RewardScreen.h"

namespace korvadia {

// Shows the final reward for five shards.
class ConfirmShardRewardScreen : public RewardScreen {
public:
    ConfirmShardRewardScreen() {
        _description =
            _parts->add<Label>("", "CALIBRI MEDIUM_TEXT LARGE_GLOW BLACK_GLOW YELLOW_TEXT MULTILINE ALIGN_CENTER");
        _description->anchor().percentWidth(100);
        auto* const button =
            _parts->add<KorvaButton>(_gettext("Continue"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
        button->on(TRIGGERED, this, [this] { buttonClickedSignal.dispatch(); });
    }

    // The hero is tested first, so a hero reward wins if both kinds are enabled. With neither, the
    // ribbon is left alone and the description stays empty as the constructor made it. Call this
    // once per screen, because every call adds another picture to _centerIcon.
    void set_shardReward(const ShardReward& reward, const std::string& heroName) {
        using Assets = WheelHappeningAssetConstants;
        const WheelTexts& texts = WheelTexts::current();
        if (reward.isHeroRewardEnabled()) {
            _ribbonText->set_text(heroName);
            _description->set_text(_gettext(texts.rewardDescriptionHero));
        } else if (reward.isAdvisorsRewardEnabled()) {
            _ribbonText->set_text(_gettext("All five advisors"));
            _description->set_text(_gettext(texts.rewardDescriptionNoHero));
        }
        _centerIcon->add<AssetLoadedImage>(Assets::getAssetName(Assets::REWARD_SCREEN, reward));
        _centerIcon->set_visible(true);
    }
    Signal<> buttonClickedSignal;

private:
    void initializeComponents() override {
        RewardScreen::initializeComponents();
        onChangeHeaderTitleSignal.dispatch(_gettext(WheelTexts::current().eventTitle));
    }

    Label* _description;
};

class ConfirmShardRewardMediator : public BaseMediator<ConfirmShardRewardScreen> {
    void preRegister() override {
        BaseMediator::preRegister();
        // The name is looked up whatever the reward is, but set_shardReward uses it for a hero
        // reward only.
        const ShardReward& reward = _calendar->get_shardReward();
        _view->set_shardReward(reward, _heroes->getNameOf(reward.heroType));
    }
    void onRegister() override {
        _view->buttonClickedSignal.add(this, [this] { _navigation->to(ViewStates::BACK); });
    }

    Inject<CalendarModel> _calendar;
    Inject<NavigationSignal> _navigation;
    Inject<StaticHeroesModel> _heroes;
};

void wireConfirmShardRewardScreen(Wiring& wiring) {
    SingleScreenHolder::enter<ConfirmShardRewardScreen, ConfirmShardRewardMediator>(
        wiring, ViewStates::WHEEL_CONFIRM_SHARD_REWARD,
        "com.dravenholt.korvadia.mvcs.view.subscreens.happenings.wheel.confirm_reward_screen."
        "ConfirmAdvisorRewardScreen");
}

}  // namespace korvadia
