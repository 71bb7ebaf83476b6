#pragma once

#include "stage/Container.h"

namespace korvadia {

class RenderTexture;

// Shows its children only where another view, the mask, has opaque pixels. The mask is no child: it is drawn with
// its own place in this container's coordinates. The result is drawn once, until the mask is set anew.
class PixelMaskDisplayObject : public Container {
public:
    PixelMaskDisplayObject();
    ~PixelMaskDisplayObject() override;

    void set_mask(Ref<DisplayObject> mask);

    void refreshRenderTextures();
    void clearRenderTextures();
    void dispose() override;

protected:
    void draw(Painter& painter) override;

private:
    void renderMasked();

    bool _isRendered = false;
    Ref<DisplayObject> _mask;
    Ref<RenderTexture> _maskTexture, _contentTexture;
    int _generation = 0;
};

}  // namespace korvadia
