#pragma once

#include "core/Ref.h"

namespace korvadia {

class DisplayObject;
class Image;
class LayoutData;
class Scale9TextureId;

// Places views next to others. Positions are cut to whole pixels.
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

    // For what lies inside a frame: as far from the edges as the frame's borders are wide.
    static Ref<LayoutData> createScale9InnerFrameLayoutData(const Scale9TextureId& frame);
    // For the frame round a view that is placed by `inside`.
    static Ref<LayoutData> createScale9FrameLayoutData(const LayoutData& inside, const Scale9TextureId& frame);
};

}  // namespace korvadia
