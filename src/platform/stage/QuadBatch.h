#pragma once

#include <vector>

#include "stage/Image.h"

namespace korvadia {

// Draws images as they were when they were added, and moves them as one. It takes no touches.
class QuadBatch : public DisplayObject {
public:
    QuadBatch() { set_touchable(false); }

    void addImage(const Image& image);

    Rect localBounds() const override { return _bounds; }

protected:
    void draw(Painter& painter) override;

private:
    std::vector<Ref<Image>> _images;
    Rect _bounds;
};

}  // namespace korvadia
