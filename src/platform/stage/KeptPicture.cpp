/*
 * Rounds a view's area outwards to whole pixels and hands out its picture only when it must be
 * drawn anew; the picture counts as drawn from then on, so the caller has to draw it.
 */
#include "stage/KeptPicture.h"

#include <cmath>

#include "stage/RenderTexture.h"
#include "stage/Stage.h"

namespace korvadia {

int KeptPicture::count = 0;

KeptPicture::KeptPicture() { ++count; }
KeptPicture::~KeptPicture() { --count; }

RenderTexture* KeptPicture::renew(const Rect& area, double resolution) {
    const double scale = Stage::current().get_contentScale() * resolution;
    // On whole pixels, so that the picture is as sharp as the view.
    const double left = std::floor(area.x * scale) / scale, top = std::floor(area.y * scale) / scale;
    // At scale 2, an area from 10.3 to 15.3 gets left 10 and width 5.5, which is 11 pixels.
    const Rect whole{left, top, std::ceil((area.right() - left) * scale) / scale,
                     std::ceil((area.bottom() - top) * scale) / scale};
    if (!_isOld && _area == whole && _scale == scale && !_picture->isOld()) return nullptr;
    if (!_picture || _area.width != whole.width || _area.height != whole.height || _scale != scale)
        _picture = make<RenderTexture>(whole.width, whole.height, scale);
    _area = whole;
    _scale = scale;
    _isOld = false;
    return _picture.get();
}

}  // namespace korvadia
