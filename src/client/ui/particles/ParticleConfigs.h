#pragma once

#include "stage/Particles.h"

namespace korvadia {

// Sparks that shoot up from an icon of the header, and fall back.
struct ResourceRewardParticleConfig : ParticleConfig {
    explicit ResourceRewardParticleConfig(Ref<Texture> texture);
};

// Large dots that drop for a moment, and are pulled upwards.
struct FavorRewardParticleConfig : ParticleConfig {
    explicit FavorRewardParticleConfig(Ref<Texture> texture);
};
struct GoldRewardParticleConfig : FavorRewardParticleConfig {
    explicit GoldRewardParticleConfig(Ref<Texture> texture);
};

// A burst to all sides.
struct GenericRewardParticleConfig : ParticleConfig {
    GenericRewardParticleConfig(Ref<Texture> texture, ParticleColor start, ParticleColor finish);

    static Ref<ParticleConfig> createConfigForUnitsAndPower(Ref<Texture> texture);
    static Ref<ParticleConfig> createConfigForCoinsOfWar(Ref<Texture> texture);
    static Ref<ParticleConfig> createConfigForCoinsOfWisdom(Ref<Texture> texture);
    static Ref<ParticleConfig> createConfigForCulture(Ref<Texture> texture);
};

// Over the active town on the map: a slow blue glow, and sparks that rise.
struct GlowParticlesConfig {
    static Ref<ParticleConfig> createConfigForSelectedTown(Ref<Texture> texture);
};
struct SparksParticlesConfig {
    static Ref<ParticleConfig> forSelectedTown(Ref<Texture> texture);
};

}  // namespace korvadia
