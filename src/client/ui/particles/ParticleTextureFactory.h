#pragma once

#include "stage/Texture.h"

namespace korvadia {

struct ParticleTextureFactory {
    // A soft white dot in the device's own size. It comes back after a lost GPU.
    static Ref<Texture> makeTexture();
};

}  // namespace korvadia
