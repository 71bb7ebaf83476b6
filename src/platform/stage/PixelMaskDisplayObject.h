#pragma once

#include "stage/Container.h"

namespace korvadia {

class RenderTexture;

// Shows its children only where another view, the mask, has opaque pixels, or only where the mask has none. The mask is
// no child, but its place counts in this container's coordinates.
class PixelMaskDisplayObject : public Container {
public:
    static constexpr const char* MASK_MODE_NORMAL = "mask";
    static constexpr const char* MASK_MODE_INVERTED = "maskinverted";

    // Not animated: the result is drawn once, until the mask is set anew.
    explicit PixelMaskDisplayObject(double scaleFactor = -1, bool isAnimated = true);
    ~PixelMaskDisplayObject() override;

    void set_mask(Ref<DisplayObject> mask);
    bool get_inverted() const { return _inverted; }
    void set_inverted(bool inverted);
    bool get_isAnimated() const { return _isAnimated; }
    void set_isAnimated(bool isAnimated) { _isAnimated = isAnimated; }

    void refreshRenderTextures();
    void clearRenderTextures();
    void dispose() override;

protected:
    void draw(Painter& painter) override;

private:
    void renderMasked();

    const double _scaleFactor;
    bool _isAnimated;
    bool _inverted = false;
    bool _isRendered = false;
    Ref<DisplayObject> _mask;
    Ref<RenderTexture> _maskTexture, _contentTexture;
    int _generation = 0;
};

}  // namespace korvadia
