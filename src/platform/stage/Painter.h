#pragma once

#include <array>

#include "stage/Color.h"
#include "stage/Geometry.h"

namespace korvadia {

struct BlendMode;
class Container;
class DisplayObject;
class Gpu;
class Texture;
struct Vertex;

// Draws one frame, or one picture, from the display tree. Pictures are gathered and go to the GPU together.
class Painter {
public:
    // Draws into the GPU's target. `matrix` leads from the coordinates of the drawn objects' parent to the target's
    // pixels.
    Painter(Gpu& gpu, const Matrix& matrix);

    // A rectangle in the object's own coordinates with a picture stretched over it.
    struct Picture {
        const Texture* texture = nullptr;  // none: plain colour
        Rect to;
        Color color = 0xffffff;
        std::array<float, 4> alphas{1, 1, 1, 1};  // top left and right, bottom left and right
        // the point of the texture at each corner, from 0 to 1; null: the whole texture
        const std::array<Point, 4>* corners = nullptr;
        bool smoothing = true;
        // whether the picture may move to the nearest whole pixels, where a software renderer is faster
        bool mayMove = true;
    };
    void picture(const Picture& picture);
    void picture(const Texture& texture, const Rect& to) { picture({&texture, to}); }

    void object(DisplayObject& object);    // as it stands in its parent: with place, alpha, blend mode and filter
    void contents(DisplayObject& object);  // without place, alpha, blend mode and filter

    // A view calls this before it draws with OpenGL. Draws what was gathered, and sets the view's blend mode for
    // colours that are not multiplied by alpha. Gives the matrix from the view's coordinates to the GPU's, as a mat3.
    std::array<float, 9> beginOwnDrawing();

    // From the coordinates of the object being drawn to the pixels of the screen or picture.
    const Matrix& matrix() const { return _state.matrix; }
    void set_matrix(const Matrix& matrix) { _state.matrix = matrix; }  // until the present object is done
    double alpha() const { return _state.alpha; }
    void set_blendMode(const BlendMode& mode) { _state.blend = &mode; }
    // From here on only what lies in the rectangle is drawn, until the present object is done.
    void cut(const Rect& local);
    // Lets scaled pictures lose half a texel at their edges, until the present object is done: a software renderer
    // draws them faster so.
    void allowTrimming() { _state.mayTrim = true; }
    Rect seen() const { return _state.matrix.inverted().bounds(_state.clip); }  // in the object's own coordinates

private:
    friend class Container;

    struct State {
        Matrix matrix;
        double alpha = 1;
        const BlendMode* blend = nullptr;
        Rect clip;  // in pixels
        bool isCut = false, mayTrim = false;
    };
    struct Piece;
    bool placeUpright(const Picture& picture, Piece& piece) const;
    bool placeTurned(Piece& piece) const;
    void spareSkill(const Picture& picture, Piece& piece) const;
    void draw(const Picture& picture, Piece& piece) const;
    void put(const Picture& picture, const Piece& piece) const;
    void setColors(const Picture& picture, Vertex* corners) const;

    Gpu& _gpu;
    State _state;
};

}  // namespace korvadia
