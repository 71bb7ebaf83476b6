#pragma once

#include "core/Ref.h"
#include "stage/Geometry.h"

namespace korvadia {

class RenderTexture;

// What a view looks like, drawn once and shown until something in the view changes:
//     if (RenderTexture* picture = _kept.renew(area)) {
//         RenderTexture::Drawing drawing(*picture, _kept.get_matrix());
//         ...
//     }
class KeptPicture {
public:
    KeptPicture();
    KeptPicture(const KeptPicture&) = delete;
    ~KeptPicture();
    static int count;  // how many exist; while there are none, views don't report each change

    void forget() { _isOld = true; }
    // Gives the picture if it has to be drawn anew, and null while it still holds. With a `resolution` of 0.5, the
    // picture has half as many pixels in each direction as the screen has there.
    RenderTexture* renew(const Rect& area, double resolution = 1);
    RenderTexture& get_picture() const { return *_picture; }
    const Rect& get_area() const { return _area; }
    Matrix get_matrix() const { return {1, 0, 0, 1, -_area.x, -_area.y}; }

private:
    Ref<RenderTexture> _picture;
    Rect _area;
    double _scale = 0;
    bool _isOld = true;
};

}  // namespace korvadia
