/*
 * Paints a round dot in memory and uploads it, with a callback that paints the dot anew.
 */
#include "ui/particles/ParticleTextureFactory.h"

#include "stage/Bitmap.h"
#include "ui/Kit.h"

namespace korvadia {

namespace {

struct DotPainter : Listener {
    static Bitmap paint(int radius) {
        constexpr GradientStop FADING[]{{0xffffff, 1, 50.0 / 255}, {0xffffff, 0, 1}};
        return Bitmap::disc(radius, FADING);
    }
    void restore(Texture& dot) { dot.update(paint(static_cast<int>(dot.get_width()) / 2).pixels); }
};

}  // namespace

Ref<Texture> ParticleTextureFactory::makeTexture() {
    // Static, as textures keep its address for their callback and may outlive this call.
    static DotPainter painter;
    const Bitmap dot = DotPainter::paint(scaled(16));
    return Texture::fromPixels(dot.width, dot.height, dot.pixels, {&painter, &DotPainter::restore});
}

}  // namespace korvadia
