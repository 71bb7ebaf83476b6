/*
 * Cuts a container's children to the shape of a mask by way of two off-screen textures. The mask
 * goes into the first; the children go into the second, and then the mask's picture on top, in a
 * blend mode that keeps or removes what it covers. draw() paints just the second texture. A new
 * mask or a change of inversion makes both textures anew; without a mask the children are drawn as
 * in a plain container.
 */
#include "stage/PixelMaskDisplayObject.h"

#include <algorithm>
#include <stdexcept>

#include "core/Number.h"
#include "stage/BlendMode.h"
#include "stage/RenderTexture.h"

namespace korvadia {

PixelMaskDisplayObject::PixelMaskDisplayObject(double scaleFactor, bool isAnimated)
    : _scaleFactor(scaleFactor), _isAnimated(isAnimated) {}

PixelMaskDisplayObject::~PixelMaskDisplayObject() = default;

void PixelMaskDisplayObject::set_mask(Ref<DisplayObject> mask) {
    _mask = std::move(mask);
    clearRenderTextures();
    if (!_mask) return;
    const double width = _mask->get_width(), height = _mask->get_height();
    if (width == 0 || height == 0) {
        _mask = nullptr;
        throw std::invalid_argument("Mask must have dimensions. Current dimensions are " + toText(width) + "x" +
                                    toText(height) + ".");
    }
    refreshRenderTextures();
}

void PixelMaskDisplayObject::set_inverted(bool inverted) {
    _inverted = inverted;
    refreshRenderTextures();
}

void PixelMaskDisplayObject::refreshRenderTextures() {
    clearRenderTextures();
    if (!_mask) return;
    // Fractions are cut off, so a mask 0.5 wide would come to 0, which RenderTexture refuses; it
    // gets 1 instead.
    const int width = std::max(1, int(_mask->get_width())), height = std::max(1, int(_mask->get_height()));
    _maskTexture = make<RenderTexture>(width, height, _scaleFactor);
    _contentTexture = make<RenderTexture>(width, height, _scaleFactor);
}

void PixelMaskDisplayObject::clearRenderTextures() {
    _maskTexture = _contentTexture = nullptr;
    _isRendered = false;
    changed();
}

void PixelMaskDisplayObject::dispose() {
    clearRenderTextures();
    Container::dispose();
}

void PixelMaskDisplayObject::renderMasked() {
    {
        // This drawing must end, and give the target back, before the one into the content begins.
        RenderTexture::Drawing drawing(*_maskTexture);
        drawing.painter.object(*_mask);
    }
    RenderTexture::Drawing drawing(*_contentTexture);
    drawChildren(drawing.painter);
    drawing.painter.set_blendMode(*BlendMode::named(_inverted ? MASK_MODE_INVERTED : MASK_MODE_NORMAL));
    const Texture& mask = *_maskTexture->get_texture();
    drawing.painter.picture(mask, {0, 0, mask.get_width(), mask.get_height()});
}

void PixelMaskDisplayObject::draw(Painter& painter) {
    if (!_contentTexture) return Container::draw(painter);
    const int generation = Gpu::current()->generation();
    // In a new GPU generation the pixels drawn before are gone, so even a still picture is drawn
    // again.
    if (_isAnimated || !_isRendered || _generation != generation) {
        renderMasked();
        _isRendered = true;
        _generation = generation;
    }
    const Texture& content = *_contentTexture->get_texture();
    painter.picture(content, {0, 0, content.get_width(), content.get_height()});
}

}  // namespace korvadia
