/*
 * Fills in the numbers of the particle effects. Each constructor or factory function starts from a
 * ParticleConfig that holds the texture and overwrites just the fields its effect needs, so the
 * rest keep the base's defaults. The resource and favor effects share their source and speed, gold
 * is the favor effect in other colors, and the four bursts differ only in their two colors. Reward
 * sizes go through scaled(), while the effects for the selected town use plain numbers.
 */
#include "ui/particles/ParticleConfigs.h"

#include "ui/Kit.h"

namespace korvadia {

namespace {

// Multiplying by 1.0 gives doubles whatever scaled() returns, since braces reject a narrowing
// conversion from int. The variance is scaled too, so the spread keeps its proportion to the
// value.
Varied scaledRange(int value, int variance = 0) { return {1.0 * scaled(value), 1.0 * scaled(variance)}; }

void aimAtLandedIcon(ParticleConfig& config) {
    config.sourceX = scaledRange(18);
    config.sourceY = scaledRange(13);
    config.speed = {100, 30};
}

Ref<ParticleConfig> rewardBurst(Ref<Texture> texture, ParticleColor start, ParticleColor finish) {
    return make<GenericRewardParticleConfig>(std::move(texture), start, finish);
}

}  // namespace

ResourceRewardParticleConfig::ResourceRewardParticleConfig(Ref<Texture> texture) : ParticleConfig(std::move(texture)) {
    aimAtLandedIcon(*this);
    capacity = 35;
    lifespan = {0.7, 0.2};
    angle = {270, 2};
    // The angle of 270 points up and a positive second number pulls down, which brings the sparks
    // back. The favor effect turns both round: 90 and -500.
    gravity = {12, 400};
    radialAcceleration = {0, 360};
    tangentialAcceleration = {0, 328};
    startSize = scaledRange(30, 15);
    finishSize = scaledRange(20, 10);
    startColor = {0.63, 0.34, 0.02, 0.78};
    finishColor = {0.47, 0.59, 0, 0.08};
}

FavorRewardParticleConfig::FavorRewardParticleConfig(Ref<Texture> texture) : ParticleConfig(std::move(texture)) {
    aimAtLandedIcon(*this);
    capacity = 45;
    // The variance stays just below the value, so lifetimes spread from 0.1 to 3.9.
    lifespan = {2, 1.9};
    angle = {90, 2};
    gravity = {11.63, -500};
    radialAcceleration = {0, 359.38};
    tangentialAcceleration = {0, 328.36};
    startSize = scaledRange(70, 49);
    finishSize = scaledRange(10, 5);
    startColor = {0.27, 0.20, 0.85, 0.83};
    finishColor = {1, 0.31, 0, 0.08};
}

GoldRewardParticleConfig::GoldRewardParticleConfig(Ref<Texture> texture)
    : FavorRewardParticleConfig(std::move(texture)) {
    // The favor constructor has already run and set its own colors, which are replaced here.
    startColor = {0.80, 0.70, 0.35, 0.83};
    finishColor = {0.90, 0.80, 0.45, 0.08};
}

GenericRewardParticleConfig::GenericRewardParticleConfig(Ref<Texture> texture, ParticleColor start,
                                                         ParticleColor finish)
    : ParticleConfig(std::move(texture)) {
    capacity = 45;
    lifespan = {0.8, 0.3};
    // 285 to either side spans 570 degrees, more than a full turn, so no direction is left out.
    angle = {43, 285};
    speed = {180, 30};
    radialAcceleration = {130, 132};
    startSize = scaledRange(70, 50);
    finishSize = scaledRange(13, 5);
    startRotation = {0, 41};
    startColor = start;
    finishColor = finish;
}

Ref<ParticleConfig> GenericRewardParticleConfig::createConfigForUnitsAndPower(Ref<Texture> texture) {
    return rewardBurst(std::move(texture), {1, 0.58, 0, 0.62}, {1, 0.45, 0, 0.69});
}

Ref<ParticleConfig> GenericRewardParticleConfig::createConfigForCoinsOfWar(Ref<Texture> texture) {
    return rewardBurst(std::move(texture), {0.72, 0.36, 0.22, 0.62}, {0.81, 0.47, 0.34, 0.69});
}

Ref<ParticleConfig> GenericRewardParticleConfig::createConfigForCoinsOfWisdom(Ref<Texture> texture) {
    return rewardBurst(std::move(texture), {0.09, 0.54, 0.70, 0.62}, {0.48, 0.78, 0.93, 0.69});
}

Ref<ParticleConfig> GenericRewardParticleConfig::createConfigForCulture(Ref<Texture> texture) {
    return rewardBurst(std::move(texture), {0.69, 0.58, 0.31, 0.62}, {0.96, 0.91, 0.67, 0.69});
}

Ref<ParticleConfig> GlowParticlesConfig::createConfigForSelectedTown(Ref<Texture> texture) {
    auto glow = make<ParticleConfig>(std::move(texture));
    glow->capacity = 15;
    glow->lifespan = {5, 1};
    glow->sourceX = {0, 20};
    // A single number leaves the variance to the default of Varied.
    glow->sourceY = {-20};
    glow->angle = {270};
    glow->radialAcceleration = {0, 1};
    glow->startSize = {4, 2};
    glow->finishSize = {7, 2};
    glow->startColor = {0, 0.6, 1, 0.4};
    glow->startColorVariance = {0, 0.1, 0.1, 0.1};
    glow->finishColor = {0, 0.4, 1, 0};
    // The last variance is 0, as is the last number of the finish color, so each dot ends wholly
    // transparent instead of vanishing at a stroke.
    glow->finishColorVariance = {0, 0, 0.1, 0};
    return glow;
}

Ref<ParticleConfig> SparksParticlesConfig::forSelectedTown(Ref<Texture> texture) {
    auto sparks = make<ParticleConfig>(std::move(texture));
    sparks->capacity = 15;
    sparks->lifespan = {2.5, 0.2};
    sparks->sourceX = {0, 20};
    sparks->angle = {270, 2};
    sparks->speed = {10, 4};
    // Pulls the same way as the angle points, so the sparks gain speed while they rise.
    sparks->gravity = {0, -5};
    sparks->tangentialAcceleration = {0, 15};
    sparks->startSize = {10, 5};
    sparks->finishSize = {5, 2};
    sparks->startColor = {0, 0.6, 1, 0.6};
    sparks->startColorVariance = {0, 0, 0.2, 0};
    sparks->finishColor = {0.3, 0.6, 1, 0};
    return sparks;
}

}  // namespace korvadia
