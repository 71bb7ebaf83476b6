/*
 * Draws a rectangular frame with its own shader. The four corners, with their colour, lie in a GPU
 * buffer that is filled again when size or colour changes, while thickness and alpha are passed at
 * each drawing. The GPU's generation tells whether the buffer's number is still valid; after a
 * loss, the next drawing makes a new one.
 */
#include "stage/CustomBorder.h"

#include <GLES3/gl3.h>

#include "stage/Gpu.h"
#include "stage/Painter.h"
#include "stage/Texture.h"

namespace korvadia {

namespace {

constexpr char borderVertexShader[] = R"(
uniform mat3 toScreen;
uniform vec4 multiplier;
layout(location = 0) in vec2 at;
layout(location = 1) in vec4 color;
out vec2 own;
out vec4 tint;
void main() {
    gl_Position = vec4((toScreen * vec3(at, 1.0)).xy, 0.0, 1.0);
    own = at;
    tint = color * multiplier;
}
)";

// The quad covers the whole rectangle, and the inside loses its alpha. With thickness 3 and 100 x
// 40, texels with x between 3 and 97 and y between 3 and 37 become transparent.
constexpr char borderFragmentShader[] = R"(
uniform vec3 border;  // thickness, width - thickness, height - thickness
in vec2 own;
in vec4 tint;
out vec4 color;
void main() {
    bool inside = border.x < own.x && own.x < border.y && border.x < own.y && own.y < border.z;
    color = vec4(tint.rgb, max(0.0, tint.a - (inside ? 1.0 : 0.0)));
}
)";

}  // namespace

CustomBorder::CustomBorder(Color color, int thickness, double width, double height)
    : _color(color), _thickness(thickness), _width(width), _height(height) {
    upload();
}

CustomBorder::~CustomBorder() { releaseBuffer(); }

void CustomBorder::releaseBuffer() {
    // In another generation the number could belong to someone else's buffer. current() is tested
    // for null, as there may be no GPU any more.
    if (Gpu::current() && Gpu::current()->generation() == _generation) glDeleteBuffers(1, &_buffer);
    // Marks that there is no buffer, so a second release does nothing and a later upload() makes a
    // new one.
    _generation = -1;
}

void CustomBorder::dispose() {
    DisplayObject::dispose();
    releaseBuffer();
}

void CustomBorder::set_width(double width) {
    if (_width == width) return;
    _width = width;
    upload();
    changed();
}

void CustomBorder::set_height(double height) {
    if (_height == height) return;
    _height = height;
    upload();
    changed();
}

void CustomBorder::set_thickness(int thickness) {
    if (_thickness == thickness) return;
    _thickness = thickness;
    // No upload, as the thickness isn't in the buffer; draw() passes it as a uniform.
    changed();
}

void CustomBorder::set_color(Color color) {
    if (_color == color) return;
    _color = color;
    upload();
    changed();
}

void CustomBorder::upload() {
    const int generation = Gpu::present().generation();
    // Within a generation the same buffer is filled again, so none is left behind.
    if (_generation != generation) glGenBuffers(1, &_buffer);
    _generation = generation;
    // Each part becomes a value from 0 to 1: 0x336699 gives 0.2, 0.4 and 0.6.
    const auto part = [&](int shift) { return (_color >> shift & 0xff) / 255.f; };
    const float r = part(16), g = part(8), b = part(0), w = float(_width), h = float(_height);
    // Each corner is x, y, r, g, b, a. The order, upper two and then lower two, makes a triangle
    // strip cover the rectangle.
    const float corners[] = {0, 0, r, g, b, 1, w, 0, r, g, b, 1, 0, h, r, g, b, 1, w, h, r, g, b, 1};
    glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    glBufferData(GL_ARRAY_BUFFER, sizeof corners, corners, GL_STATIC_DRAW);
}

void CustomBorder::draw(Painter& painter) {
    const auto toScreen = painter.beginOwnDrawing();
    if (_generation != Gpu::present().generation()) upload();  // the GPU has lost the old buffer
    const unsigned program = Gpu::present().program(BORDER_PROGRAM_NAME, borderVertexShader, borderFragmentShader);
    glUseProgram(program);
    glUniformMatrix3fv(glGetUniformLocation(program, "toScreen"), 1, false, toScreen.data());
    glUniform4f(glGetUniformLocation(program, "multiplier"), 1, 1, 1, float(painter.alpha()));
    // The inner edges are cut to whole numbers: width 100.5 with thickness 2 gives 98, so the
    // right side is 2.5 wide.
    glUniform3f(glGetUniformLocation(program, "border"), float(_thickness), float(int(_width - _thickness)),
                float(int(_height - _thickness)));
    glBindBuffer(GL_ARRAY_BUFFER, _buffer);
    // Six floats are 24 bytes per corner, and the colour starts after the first 8. Inputs 0 and 1
    // are the locations in the vertex shader.
    constexpr int stride = 6 * sizeof(float);
    glVertexAttribPointer(0, 2, GL_FLOAT, false, stride, nullptr);
    glVertexAttribPointer(1, 4, GL_FLOAT, false, stride, reinterpret_cast<const void*>(2 * sizeof(float)));
    for (const int input : {0, 1}) glEnableVertexAttribArray(input);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    // Enabled inputs are shared GL state and would otherwise stay on for whatever is drawn next.
    for (const int input : {0, 1}) glDisableVertexAttribArray(input);
}

}  // namespace korvadia
