/*
 * Keeps copies of the added images and one rectangle around them all, so that a batch out of sight
 * is skipped with one test.
 */
#include "stage/QuadBatch.h"

#include "stage/Painter.h"

namespace korvadia {

void QuadBatch::addImage(const Image& image) {
    const Rect box = image.get_matrix().bounds(image.localBounds());
    _bounds = _images.empty() ? box : _bounds.united(box);
    _images.push_back(image.copy());
    changed();
}

void QuadBatch::draw(Painter& painter) {
    if (painter.seen().intersected(_bounds).isEmpty()) return;
    for (auto& image : _images) painter.object(*image);
}

}  // namespace korvadia
