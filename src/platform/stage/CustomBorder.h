#pragma once

#include "stage/Color.h"
#include "stage/DisplayObject.h"

namespace korvadia {

// A frame of one colour with nothing inside, drawn by a GPU program of its own. The thickness is in the frame's own
// pixels.
class CustomBorder : public DisplayObject {
public:
    static constexpr const char* BORDER_PROGRAM_NAME = "CustomBorder";

    explicit CustomBorder(Color color, int thickness, double width = 1, double height = 1);
    ~CustomBorder() override;

    void set_width(double width) override;
    void set_height(double height) override;
    int get_thickness() const { return _thickness; }
    void set_thickness(int thickness);
    void set_color(Color color);

    Rect localBounds() const override { return {0, 0, _width, _height}; }
    void dispose() override;

protected:
    void draw(Painter& painter) override;

private:
    void upload();
    void releaseBuffer();

    Color _color;
    int _thickness;
    double _width, _height;
    unsigned _buffer = 0;
    int _generation = -1;  // the GPU's generation() when the buffer was made
};

}  // namespace korvadia
