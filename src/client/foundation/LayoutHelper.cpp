/*
 * Computes positions and sizes of views from those of other views. Nothing is remembered, so a
 * call holds only until one of the views moves or changes its size; elements must have their final
 * size before they are placed. Centring in a container uses only the container's size, while the
 * other placements also use the position of the reference and so expect both views in the same
 * coordinates.
 */
#include "foundation/LayoutHelper.h"

#include <algorithm>
#include <cmath>

#include "stage/Image.h"

namespace korvadia {

namespace {

double middleX(const DisplayObject& view) { return view.get_x() + view.get_width() / 2; }
double middleY(const DisplayObject& view) { return view.get_y() + view.get_height() / 2; }
// An element 50 wide around 75.5 would start at 50.5 and is put at 50.
void centerOnX(DisplayObject& element, double x) { element.set_x(std::trunc(x - element.get_width() / 2)); }
void centerOnY(DisplayObject& element, double y) { element.set_y(std::trunc(y - element.get_height() / 2)); }

}  // namespace

void LayoutHelper::centerElementInContainerHorizontally(DisplayObject& element, const DisplayObject& container) {
    // The element's position counts from the container's own corner, so the container's x is left
    // out.
    centerOnX(element, container.get_width() / 2);
}
void LayoutHelper::centerElementInContainerVertically(DisplayObject& element, const DisplayObject& container) {
    centerOnY(element, container.get_height() / 2);
}
void LayoutHelper::centerAlignHorizontally(DisplayObject& element, const DisplayObject& reference) {
    centerOnX(element, middleX(reference));
}
void LayoutHelper::centerAlignVertically(DisplayObject& element, const DisplayObject& reference) {
    centerOnY(element, middleY(reference));
}

void LayoutHelper::positionRightOf(DisplayObject& element, const DisplayObject& reference) {
    // The edges touch without a gap.
    element.set_x(reference.get_x() + reference.get_width());
    centerAlignVertically(element, reference);
}

void LayoutHelper::positionLeftOf(DisplayObject& element, const DisplayObject& reference) {
    element.set_x(reference.get_x() - element.get_width());
    centerAlignVertically(element, reference);
}

void LayoutHelper::positionBetween(DisplayObject& element, const DisplayObject& first, const DisplayObject& second) {
    // Halfway between the two centres, not in the middle of the gap: for views from 0 to 100 and
    // from 200 to 220 this is 130, not 150.
    centerOnX(element, (middleX(first) + middleX(second)) / 2);
    centerOnY(element, (middleY(first) + middleY(second)) / 2);
}

void LayoutHelper::scaleImageToTargetCropped(Image& image, const DisplayObject& target) {
    const auto& texture = *image.get_texture();
    // Measured by the texture and not by the image's present size, so repeated calls give the same
    // result. The larger ratio leaves one side standing out if the proportions differ.
    const double factor =
        std::max(target.get_width() / texture.get_width(), target.get_height() / texture.get_height());
    image.resize(texture.get_width() * factor, texture.get_height() * factor);
}

}  // namespace korvadia
