/*
 * Computes positions and sizes from the current measures of views and writes them to the element
 * at once, so nothing follows later changes and the element needs its final size before the call.
 * Small helpers centre on one axis, and the public methods combine them. For scale-9 frames the
 * grid is turned into border widths, which become layout offsets inside or outside the frame.
 */
#include "assets/LayoutHelper.h"

#include <algorithm>
#include <cmath>

#include "assets/TextureId.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "stage/Image.h"

namespace korvadia {

namespace {

double middleX(const DisplayObject& view) { return view.get_x() + view.get_width() / 2; }
double middleY(const DisplayObject& view) { return view.get_y() + view.get_height() / 2; }
// Cuts towards zero: a width of 25 centred on 50 gives 37.5 and so 37, while a width of 75 centred
// on 25 gives -12.5 and so -12.
void centerOnX(DisplayObject& element, double x) { element.set_x(std::trunc(x - element.get_width() / 2)); }
void centerOnY(DisplayObject& element, double y) { element.set_y(std::trunc(y - element.get_height() / 2)); }

// Border widths after upscaling. Right and bottom are what the grid leaves over: a frame 100 wide
// with a grid from 20 to 70 has 30 on the right, or 60 at an upscaling of 2.
struct Borders {
    explicit Borders(const Scale9TextureId& frame) {
        const double upscaling = KorvaDeviceCapabilities::upscaling;
        const Rect& middle = frame.scale9Grid;
        left = middle.x * upscaling;
        top = middle.y * upscaling;
        right = (frame.width - middle.right()) * upscaling;
        bottom = (frame.height - middle.bottom()) * upscaling;
    }
    double left, top, right, bottom;
};

}  // namespace

Ref<LayoutData> LayoutHelper::createScale9InnerFrameLayoutData(const Scale9TextureId& frame) {
    const Borders borders(frame);
    auto data = make<LayoutData>();
    data->top(borders.top).right(borders.right).bottom(borders.bottom).left(borders.left);
    return data;
}

Ref<LayoutData> LayoutHelper::createScale9FrameLayoutData(const LayoutData& inside, const Scale9TextureId& frame) {
    const Borders borders(frame);
    // The border is subtracted so that the frame reaches beyond the view: an offset of 10 and a
    // border of 15 give -5. An offset that is not set counts as 0.
    const auto outside = [&](LayoutData::Side side, double border) {
        return inside.get(side).offset.value_or(0) - border;
    };
    auto data = make<LayoutData>();
    data->top(outside(LayoutData::TOP, borders.top))
        .right(outside(LayoutData::RIGHT, borders.right))
        .bottom(outside(LayoutData::BOTTOM, borders.bottom))
        .left(outside(LayoutData::LEFT, borders.left));
    return data;
}

void LayoutHelper::centerElementInContainerHorizontally(DisplayObject& element, const DisplayObject& container) {
    // Only the container's size counts, not its position, so the result is in the container's own
    // coordinates.
    centerOnX(element, container.get_width() / 2);
}
void LayoutHelper::centerElementInContainerVertically(DisplayObject& element, const DisplayObject& container) {
    centerOnY(element, container.get_height() / 2);
}
void LayoutHelper::centerAlignHorizontally(DisplayObject& element, const DisplayObject& reference) {
    // The reference's position counts here, so both views must share one coordinate system.
    centerOnX(element, middleX(reference));
}
void LayoutHelper::centerAlignVertically(DisplayObject& element, const DisplayObject& reference) {
    centerOnY(element, middleY(reference));
}

void LayoutHelper::positionRightOf(DisplayObject& element, const DisplayObject& reference) {
    element.set_x(reference.get_x() + reference.get_width());
    centerAlignVertically(element, reference);
}

void LayoutHelper::positionLeftOf(DisplayObject& element, const DisplayObject& reference) {
    element.set_x(reference.get_x() - element.get_width());
    centerAlignVertically(element, reference);
}

void LayoutHelper::positionBetween(DisplayObject& element, const DisplayObject& first, const DisplayObject& second) {
    centerOnX(element, (middleX(first) + middleX(second)) / 2);
    centerOnY(element, (middleY(first) + middleY(second)) / 2);
}

void LayoutHelper::scaleImageToTargetCropped(Image& image, const DisplayObject& target) {
    const auto& texture = *image.get_texture();
    // The larger ratio is the one that covers both sides: a texture of 100 x 50 on a target of 200
    // x 200 gives max(2, 4) = 4, so the image becomes 400 x 200 and overhangs in width. The image
    // must have a texture.
    const double factor =
        std::max(target.get_width() / texture.get_width(), target.get_height() / texture.get_height());
    image.resize(texture.get_width() * factor, texture.get_height() * factor);
}

}  // namespace korvadia
