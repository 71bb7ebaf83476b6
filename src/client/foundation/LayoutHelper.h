#pragma once

namespace korvadia {

class DisplayObject;
class Image;

// Places views by others beside them. Positions are cut to whole pixels.
struct LayoutHelper {
    static void centerElementInContainerHorizontally(DisplayObject& element, const DisplayObject& container);
    static void centerElementInContainerVertically(DisplayObject& element, const DisplayObject& container);
    static void centerAlignHorizontally(DisplayObject& element, const DisplayObject& reference);
    static void centerAlignVertically(DisplayObject& element, const DisplayObject& reference);
    static void positionRightOf(DisplayObject& element, const DisplayObject& reference);
    static void positionLeftOf(DisplayObject& element, const DisplayObject& reference);
    static void positionBetween(DisplayObject& element, const DisplayObject& first, const DisplayObject& second);
    // Covers the target without distorting the image.
    static void scaleImageToTargetCropped(Image& image, const DisplayObject& target);
};

}  // namespace korvadia
