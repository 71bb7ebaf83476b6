#pragma once

#include <optional>
#include <span>

#include "core/Ref.h"
#include "stage/Geometry.h"

namespace korvadia {

class Image;
struct GradientStop;

struct ImageUtils {
    // Covers a box without distortion: a smaller image grows, and what then stands out of the box is cut off.
    static void fitImageToSizeKeepRatio(Image& image, int desiredWidth, int desiredHeight);
    static void scaleSmallImageUp(Image& image, int desiredWidth, int desiredHeight);
};

struct ContainerUtils {
    // A part of a disc in a square of twice its radius. Angles are in degrees, clockwise from the right. Despite its
    // name, `endAngle` is how far the part reaches from `startAngle`.
    static Ref<Image> createCircleImage(int radius, int startAngle, int endAngle,
                                        std::span<const GradientStop> gradient, std::optional<Matrix> matrix = {});
};

}  // namespace korvadia
