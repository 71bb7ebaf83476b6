/*
 * Lets a Painter draw into a texture instead of the window. A Drawing makes the texture the GPU's
 * target and empties it; its destructor puts the former target back, so drawings may nest if the
 * inner one ends first. The framebuffer is made at the first opening, and again when the GPU's
 * generation has changed.
 */
#include "stage/RenderTexture.h"

#include <GLES3/gl3.h>

#include <cmath>
#include <stdexcept>
#include <utility>

#include "stage/Stage.h"

namespace korvadia {

RenderTexture::RenderTexture(double width, double height, double scale)
    : _scale(scale > 0 ? scale : Stage::current().get_contentScale()) {
    if (width <= 0 || height <= 0) throw std::invalid_argument("A picture must have dimensions");
    // The allowance keeps rounding errors from adding a pixel: 100 * 1.1 gives 110.00000000000001,
    // which becomes 110, not 111.
    const int pixelWidth = int(std::ceil(width * _scale - 1e-6)), pixelHeight = int(std::ceil(height * _scale - 1e-6));
    _texture = Texture::over(Gpu::present().takeOwn(PixelFormat::rgba, pixelWidth, pixelHeight))
                   ->sized(pixelWidth / _scale, pixelHeight / _scale);
}

RenderTexture::~RenderTexture() {
    const Gpu* const gpu = Gpu::current();
    // A framebuffer of an earlier generation went with its context, and its number may now belong
    // to another.
    if (gpu && _generation == gpu->generation()) glDeleteFramebuffers(1, &_frameBuffer);
}

bool RenderTexture::isOld() const { return _revision != Gpu::present().revision(); }

Gpu::Target RenderTexture::open() {
    Gpu& gpu = Gpu::present();
    const TexturePlace& place = *_texture->get_place();
    const bool isNew = std::exchange(_generation, gpu.generation()) != gpu.generation();
    if (isNew) glGenFramebuffers(1, &_frameBuffer);
    const Gpu::Target outer = gpu.get_target();
    gpu.set_target({_frameBuffer, place.width, place.height});
    if (isNew) {
        place.page->array->attachToFrameBuffer();
        if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
            throw std::runtime_error("The GPU can't draw into a picture");
    }
    _revision = gpu.revision();
    place.renewEdition();
    gpu.clear(0, 0);
    return outer;
}

// `_outer` is declared before `painter`, so open() has run when the painter is made.
RenderTexture::Drawing::Drawing(RenderTexture& texture, const Matrix& matrix)
    : _outer(texture.open()), painter(Gpu::present(), Matrix{texture._scale, 0, 0, texture._scale, 0, 0} * matrix) {}

RenderTexture::Drawing::~Drawing() { Gpu::present().set_target(_outer); }

}  // namespace korvadia
