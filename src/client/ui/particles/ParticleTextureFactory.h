#pragma once

#include "stage/Texture.h"

namespace korvadia {

struct ParticleTextureFactory {
    // A soft white dot in the size for this device. It is drawn again when the GPU has lost it.
    static Ref<Texture> makeTexture();
};

}  // namespace korvadia
