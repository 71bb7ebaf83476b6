/*
 * Sends reward pictures to the amounts in the header bar and follows them through time: how many
 * fly, where they are, which emitters burst, when a landing is signalled and what the stage's
 * frame rate is. SetUp builds the bar, finds the layer that holds the pictures and counts the
 * landing signals. A test then starts a flight with fly and moves time on with pass or passTo.
 */
#include "messages/LogoutSignals.h"
#include "models/quests/QuestSignals.h"
#include "stage/Particles.h"
#include "support/GameTest.h"
#include "widgets/resources/AnimatedResource.h"
#include "widgets/resources/ResourceHeaderBar.h"
#include "widgets/rewards/AnimationLayer.h"

namespace korvadia {

namespace {

struct Rewards : GameTest, RewardTweenFactory {
    void SetUp() override {
        enter("two-towns");
        bar = show<LayoutGroup>(column({.across = Align::stretch}))->add<ResourceHeaderBar>();
        bar->set_resources({make<ResourcesVo>(1200, 900, 650), 5000});
        rest();
        layer = find<AnimationLayer>();
        get<QuestSignalMap>().add(QuestSignalMap::QUEST_REWARD_TWEEN_FINISHED, this, [this] { ++landings; });
    }
    void fly(const std::vector<const char*>& types) {
        std::vector<RewardAnimationInitialData> requests;
        for (const char* type : types) requests.push_back({type, {300, 700}, "hoplite"});
        bar->setHeaderTargetPositions();
        get<AnimationSignal>().dispatch(requests, RewardStarter::QUEST);
    }
    // Takes the time since the start, not a step: after passTo(1), passTo(1.35) passes 0.35
    // seconds. Times must therefore rise, and a direct call of pass is not counted in.
    void passTo(double seconds) { pass(seconds - std::exchange(_passed, seconds)); }
    // The pictures' container is the layer's last child, looked up anew at each call because the
    // number of children may change.
    Container& pictures() { return static_cast<Container&>(*layer->childAt(layer->numChildren() - 1)); }
    int countBursts() {
        int bursts = 0;
        for (int i = 0; i < layer->numChildren(); ++i)
            if (auto* emitter = dynamic_cast<ParticleEmitter*>(layer->childAt(i))) bursts += emitter->isEmitting();
        return bursts;
    }

    ResourceHeaderBar* bar;
    AnimationLayer* layer;
    int landings = 0;
    double _passed = 0;
};

TEST_F(Rewards, FlyToTheHeaderAndLandTogether) {
    fly({REWARD_RESOURCE_TWEEN_WOOD, REWARD_RESOURCE_TWEEN_IRON});
    // Two types give six pictures, three for each.
    EXPECT_EQ(pictures().numChildren(), 6);
    passTo(1);
    fly({REWARD_TWEEN_GOLD});
    passTo(1.35);
    EXPECT_EQ(countBursts(), 2);
    const auto& amounts = *find<AnimatedResource>()->get_parent();
    for (int i = 0; i < 6; ++i) {
        // Pictures 0 to 2 belong to the first type and end at the first amount, 3 to 5 to the
        // second type and end at the third amount.
        const Point icon = static_cast<ResourceItem*>(amounts.childAt(i < 3 ? 0 : 2))->get_iconPosition();
        EXPECT_LT((pictures().childAt(i)->toStage({}) - icon).length(), 0.5) << i;
    }
    passTo(2.15);
    EXPECT_EQ(landings, 0);
    passTo(2.25);
    EXPECT_EQ(landings, 1);
    passTo(3.35);
    EXPECT_EQ(stage().get_frameRate(), 60);
    EXPECT_EQ(pictures().numChildren(), 0);
    passTo(3.45);
    EXPECT_EQ(stage().get_frameRate(), 12);
    // The gold set out a second after the rest, yet both flights together give a single landing
    // signal.
    EXPECT_EQ(landings, 1);
}

TEST_F(Rewards, ALogoutLeavesNothingInTheAir) {
    fly({REWARD_RESOURCE_TWEEN_WOOD, REWARD_TWEEN_POWER});
    pass(0.3);
    get<WorldLogoutSignal>().dispatch();
    pass(0.1);
    EXPECT_EQ(pictures().numChildren(), 0);
    pass(0.8);
    EXPECT_EQ(countBursts(), 0);
    pass(3);
    EXPECT_EQ(landings, 0);
    EXPECT_EQ(stage().get_frameRate(), 12);
}

TEST_F(Rewards, WhatIsUnknownIsSkippedAndAFifthUnitHasNoBurst) {
    fly({"REWARD_TWEEN_OLIVES"});
    // No time has passed: when there is nothing to fly, the landing is signalled at once.
    EXPECT_EQ(landings, 1);
    fly(std::vector(5, REWARD_TWEEN_UNITS));
    pass(0.9);
    EXPECT_EQ(countBursts(), 4);
    // The fifth picture has risen from its start at 700 by 35 % of the stage's height, cut to a
    // whole number.
    EXPECT_EQ(pictures().childAt(4)->get_y(), std::trunc(700 - 0.35 * stage().get_stageHeight()));
    EXPECT_EQ(landings, 2);
}

TEST_F(Rewards, FlyToTheTargetOrToTheCentre) {
    TARGET_POSITIONS[REWARD_TWEEN_GOLD] = TARGET_POSITIONS[REWARD_RESOURCE_TWEEN_WOOD] = {300, 40};
    TARGET_POSITIONS.erase(REWARD_TWEEN_FAVOR);
    const auto ways = getTweenData(
        {{REWARD_TWEEN_GOLD, {100, 500}}, {REWARD_RESOURCE_TWEEN_WOOD, {100, 440}}, {REWARD_TWEEN_FAVOR, {100, 500}}});
    // The two inner points lie at 30 % and 70 % of the climb: from 500 to 40 it is 460, so 500 -
    // 138 = 362 and 500 - 322 = 178.
    EXPECT_EQ(ways[0].curvePoints, (std::vector<Point>{{150, 362}, {50, 178}, {300, 40}}));
    EXPECT_EQ(ways[1].curvePoints, (std::vector<Point>{{330, 320}, {370, 160}, {300, 40}}));
    // Without an entry in TARGET_POSITIONS the way ends at half the stage's width and 30 % of its
    // height.
    EXPECT_EQ(ways[2].targetPosition, (Point{0.5 * stage().get_stageWidth(), 0.3 * stage().get_stageHeight()}));
}

}  // namespace

}  // namespace korvadia
