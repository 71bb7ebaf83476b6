/*
 * Scales and crops images to fill a box, and turns a drawn sector of a disc into an image. The
 * crop doesn't touch the pixels: it moves the texture corners inwards and gives the image the size
 * of the box.
 */
#include "foundation/ImageUtils.h"

#include <algorithm>

#include "stage/Bitmap.h"
#include "stage/Gpu.h"
#include "stage/Image.h"

namespace korvadia {

namespace {

// A smaller excess than this is not worth a crop and stays.
constexpr double HALF_A_PIXEL = 0.5;

// How much of each end is cut off, as a share of the whole.
double cropFor(double size, double desired) { return size - desired > HALF_A_PIXEL ? (1 - desired / size) / 2 : 0; }

}  // namespace

void ImageUtils::scaleSmallImageUp(Image& image, int desiredWidth, int desiredHeight) {
    // The larger ratio covers both sides, and the 1 keeps an image from shrinking. An image of 100
    // x 50 for a box of 200 x 200 gets the factor 4 and becomes 400 x 200.
    const double factor = std::max({1., desiredWidth / image.get_width(), desiredHeight / image.get_height()});
    image.resize(image.get_width() * factor, image.get_height() * factor);
}

void ImageUtils::fitImageToSizeKeepRatio(Image& image, int desiredWidth, int desiredHeight) {
    scaleSmallImageUp(image, desiredWidth, desiredHeight);
    const double left = cropFor(image.get_width(), desiredWidth);
    const double top = cropFor(image.get_height(), desiredHeight);
    if (left == 0 && top == 0) return;
    image.resize(desiredWidth, desiredHeight);
    // Corners run from left to right, then from top to bottom. For 400 x 200 in a box of 200 x
    // 200, left is 0.25 and top 0, so the texture is shown from 0.25 to 0.75 across.
    for (int corner = 0; corner < 4; ++corner)
        image.set_textureCorner(corner, {corner % 2 ? 1 - left : left, corner / 2 ? 1 - top : top});
}

Ref<Image> ContainerUtils::createCircleImage(int radius, int startAngle, int endAngle,
                                             std::span<const GradientStop> gradient, std::optional<Matrix> matrix) {
    auto drawn = Bitmap::sector(radius, startAngle, endAngle, gradient, matrix);
    auto place = Gpu::present().take(PixelFormat::rgba, drawn.width, drawn.height);
    place->write(drawn.pixels);
    // Moved only after the write, which still needs the pixels.
    place->kept = std::move(drawn.pixels);
    return make<Image>(Texture::over(std::move(place)));
}

}  // namespace korvadia
