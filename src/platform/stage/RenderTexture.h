#pragma once

#include "stage/Gpu.h"
#include "stage/Painter.h"
#include "stage/Texture.h"

namespace korvadia {

// A picture that views are drawn into:
//     RenderTexture::Drawing drawing(picture);
//     drawing.painter.object(*view);
class RenderTexture : public Counted {
public:
    // `scale`: pixels to a unit; -1: as many as the stage has.
    RenderTexture(double width, double height, double scale = -1);
    ~RenderTexture() override;

    const Ref<Texture>& get_texture() const { return _texture; }
    double get_scale() const { return _scale; }
    // Whether the GPU has lost the picture, or a texture has changed its pixels since it was drawn.
    bool isOld() const;

    // Empties the picture. Until this object ends, everything is drawn into the picture.
    class Drawing {
    public:
        explicit Drawing(RenderTexture& texture, const Matrix& matrix = {});
        ~Drawing();

    private:
        Gpu::Target _outer;

    public:
        Painter painter;
    };

private:
    Gpu::Target open();

    Ref<Texture> _texture;
    double _scale;
    unsigned _frameBuffer = 0;
    int _generation = -1, _revision = -1;
};

}  // namespace korvadia
