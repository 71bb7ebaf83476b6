/*
 * Flies pictures of rewards over the screen, with a burst of sparks where an emitter is at hand,
 * and raises ADD_RESOURCES once a starter's flights have landed. playTween starts the pictures and
 * queues burst and landing as waiting tweens on the stage's clock; a counter per starter tells
 * when the last landing has come. cleanUpTweens drops whatever is still under way, without raising
 * the event.
 */
#include "widgets/rewards/AnimationLayer.h"

#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/particles/ParticleConfigs.h"
#include "ui/particles/ParticleTextureFactory.h"

namespace korvadia {

AnimationLayer::AnimationLayer() {
    using Type = RewardTweenFactory;
    using Generic = GenericRewardParticleConfig;
    const auto dot = ParticleTextureFactory::makeTexture();
    const auto emitters = [this](int count, const Ref<ParticleConfig>& config) {
        std::vector<ParticleEmitter*> made;
        while (count-- > 0) made.push_back(add<ParticleEmitter>(config));
        return made;
    };
    // The three resource types share one group. In a batch of wood, stone and iron the indexes run
    // from 0 to 2, so each flight still gets an emitter of its own.
    const auto resources = emitters(3, make<ResourceRewardParticleConfig>(dot));
    _emitters = {
        {Type::REWARD_RESOURCE_TWEEN_WOOD, resources},
        {Type::REWARD_RESOURCE_TWEEN_STONE, resources},
        {Type::REWARD_RESOURCE_TWEEN_IRON, resources},
        {Type::REWARD_TWEEN_UNITS, emitters(4, Generic::createConfigForUnitsAndPower(dot))},
        {Type::REWARD_TWEEN_FAVOR, emitters(1, make<FavorRewardParticleConfig>(dot))},
        {Type::REWARD_TWEEN_POWER, emitters(1, Generic::createConfigForUnitsAndPower(dot))},
        {Type::REWARD_TWEEN_COINS_OF_WAR, emitters(1, Generic::createConfigForCoinsOfWar(dot))},
        {Type::REWARD_TWEEN_COINS_OF_WISDOM, emitters(1, Generic::createConfigForCoinsOfWisdom(dot))},
        {Type::REWARD_TWEEN_CULTURE, emitters(1, Generic::createConfigForCulture(dot))},
        {Type::REWARD_TWEEN_GOLD, emitters(1, make<GoldRewardParticleConfig>(dot))},
    };
    // Added after the emitters, so the pictures lie above the sparks.
    _pictures = add<Container>();
    set_touchable(false);
}

void AnimationLayer::playTween(const std::vector<RewardAnimationData>& flights, RewardStarter starter) {
    // Without a flight nothing would ever count down, so the event is raised at once.
    if (flights.empty()) return raise(ADD_RESOURCES, starter);
    for (std::size_t index = 0; auto& flight : flights) {
        const bool isCurved = !flight.curvePoints.empty();
        const bool isUnit = flight.animationType == RewardTweenFactory::REWARD_TWEEN_UNITS;
        const Point burst = isCurved ? tweenResource(flight)
                            : isUnit ? tweenUnitReward(flight)
                                     : tweenItemToCenter(flight);
        // The 1.2 and 0.8 match the flight times given to launch in tweenResource and flyStraight,
        // and have to change with them.
        const Schedule schedule = isCurved ? Schedule{1, 1.2, 2.4} : Schedule{0.6, 0.8, 3};
        if (auto* emitter = emitterFor(flight.animationType, index++)) {
            emitter->place(burst.x, burst.y);
            after(schedule.burst, {emitter, [emitter] { emitter->start(0.5); }});
        }
        // Three flights set the counter to 3, and the third landing raises the event. If the same
        // starter begins another batch meanwhile, the count grows and one event covers both.
        ++_runningTweenCounter[starter];
        after(schedule.landing, {this, &AnimationLayer::unlockResources, starter});
        after(schedule.end, {});  // keeps the frame rate up while the sparks fade
    }
}

ParticleEmitter* AnimationLayer::emitterFor(const std::string& type, std::size_t index) const {
    const auto found = _emitters.find(type);
    if (found == _emitters.end()) return nullptr;
    const auto& group = found->second;
    // A lone emitter serves every index. In a larger group, a flight past the last emitter gets no
    // sparks.
    return group.size() == 1 ? group[0] : index < group.size() ? group[index] : nullptr;
}

Point AnimationLayer::tweenResource(const RewardAnimationData& flight) {
    for (const double delay : {0.0, 0.05, 0.1}) {
        auto* tween = launch(*_pictures->add<AssetLoadedImage>(flight.textureId), flight.startPosition, 1.2);
        tween->along(flight.curvePoints)->delay = delay;
    }
    return flight.targetPosition;
}

Point AnimationLayer::tweenUnitReward(const RewardAnimationData& flight) {
    auto* picture = _pictures->add<ImageWithBorder>(flight.textureId);
    // flyStraight reads the picture's size, which has to be settled by then.
    picture->validate();
    const Point start = flight.startPosition;
    // Units rise by 35 percent of the stage's height and ignore the target: from y 600 on a stage
    // of 1000 they go to 250.
    return flyStraight(*picture, start, {start.x, std::trunc(start.y - 0.35 * Stage::current().get_stageHeight())});
}

Point AnimationLayer::tweenItemToCenter(const RewardAnimationData& flight) {
    auto* picture = _pictures->add<AssetLoadedImage>(flight.textureId);
    // Half the size is taken off so that the centre lands on the target: a picture of 60 by 40
    // bound for 300, 200 ends at 270, 180.
    const Point end = flight.targetPosition - Point{picture->get_width(), picture->get_height()} * 0.5;
    return flyStraight(*picture, flight.startPosition, {std::trunc(end.x), std::trunc(end.y)});
}

Point AnimationLayer::flyStraight(DisplayObject& picture, Point start, Point end) {
    launch(picture, start, 0.8)->move(end.x, end.y);
    return end + Point{picture.get_width(), picture.get_height()} * 0.5;
}

Tween* AnimationLayer::launch(DisplayObject& picture, Point start, double seconds) {
    picture.place(start.x, start.y);
    auto tween = make<Tween>(&picture, seconds, ease::quadraticOut);
    tween->onComplete = {&picture, [this, &picture] { removeTweenedObject(picture); }};
    Stage::current().clock().add(tween);
    // The local reference ends here. The clock's own keeps the tween alive for callers that still
    // add a path or a delay.
    return tween.get();
}

void AnimationLayer::removeTweenedObject(DisplayObject& picture) {
    auto fading = make<Tween>(&picture, 0.5, ease::quadraticOut);
    fading->fade(0)->onComplete = {&picture, [&picture] { picture.removeFromParent(true); }};
    Stage::current().clock().add(fading);
}

// Calls later by a tween that moves nothing, so that `cleanUpTweens` ends the call, too.
void AnimationLayer::after(double seconds, Callable<> call) {
    auto waiting = make<Tween>(this, seconds);
    waiting->onComplete = std::move(call);
    Stage::current().clock().add(waiting);
}

void AnimationLayer::unlockResources(RewardStarter starter) {
    if (--_runningTweenCounter[starter] == 0) raise(ADD_RESOURCES, starter);
}

void AnimationLayer::cleanUpTweens() {
    auto& clock = Stage::current().clock();
    clock.removeAll(this);
    // Landed pictures that are still fading are children too, so the loop reaches their tweens
    // before the pictures go.
    for (int i = 0; i < _pictures->numChildren(); ++i) clock.removeAll(_pictures->childAt(i));
    _pictures->removeChildren(true);
    _runningTweenCounter.clear();
}

void AnimationLayer::dispose() {
    // The cleanup needs the stage's clock and the child pictures, so it comes before the base
    // class disposes, and is skipped on a repeated call or with no stage left.
    if (!isDisposed() && Stage::latest()) cleanUpTweens();
    Control::dispose();
}

}  // namespace korvadia
