/*
 * Draws a blurred, coloured silhouette of a view and then the view itself on top. The silhouette
 * is kept in a texture and made again only when renew() returns one to fill: the view is drawn
 * into it, blurred sideways into a second texture and blurred vertically back.
 */
#include "stage/GlowFilter.h"

#include <GLES3/gl3.h>

#include <cmath>

#include "stage/DisplayObject.h"
#include "stage/RenderTexture.h"

namespace korvadia {

namespace {

constexpr double glowSpread = 1.5;  // the standard deviation of a blur of 1, in pixels of the glow

// Makes the four corners from the vertex number alone, so no buffer is needed: 0 to 3 give (-1,
// -1), (1, -1), (-1, 1) and (1, 1).
constexpr char softenVertexShader[] = R"(
void main() { gl_Position = vec4(vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0 - 1.0, 0.0, 1.0); }
)";

// Averages alpha along one direction with Gaussian weights; a spread of 1.5 reaches 5 texels to
// each side. Texels beyond the edge add weight but no alpha, as if empty.
constexpr char softenFragmentShader[] = R"(
uniform PAGE picture;
uniform ivec2 direction;
uniform float spread;
out vec4 color;
void main() {
    ivec2 last = textureSize(picture, 0).xy - 1;
    int reach = int(ceil(3.0 * spread));
    float sum = 0.0, weights = 0.0;
    for (int i = -reach; i <= reach; ++i) {
        float weight = exp(-0.5 * float(i * i) / (spread * spread));
        ivec2 at = ivec2(gl_FragCoord.xy) + i * direction;
        if (at == clamp(at, ivec2(0), last)) sum += weight * TEXEL(picture, at).a;
        weights += weight;
    }
    color = vec4(sum / weights);
}
)";

void soften(const RenderTexture& from, RenderTexture& to, int x, int y, double spread) {
    const RenderTexture::Drawing drawing(to);
    const unsigned program = GlowFilter::program(Gpu::present());
    glUseProgram(program);
    glUniform1i(glGetUniformLocation(program, "picture"), 0);
    glUniform2i(glGetUniformLocation(program, "direction"), x, y);
    glUniform1f(glGetUniformLocation(program, "spread"), float(spread));
    glActiveTexture(GL_TEXTURE0);
    from.get_texture()->get_place()->page->array->bind();
    // The result has to replace what the target holds, over its whole area.
    glDisable(GL_BLEND);
    glDisable(GL_SCISSOR_TEST);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
}

}  // namespace

unsigned GlowFilter::program(Gpu& gpu) { return gpu.program("soften", softenVertexShader, softenFragmentShader); }

void GlowFilter::draw(DisplayObject& object, Painter& painter) {
    // The shader divides by the spread, so it mustn't be 0.
    const double spread = std::max(0.1, _blur * glowSpread);
    // Leaves room for the shader's reach of three deviations: a spread of 3 at a resolution of 0.5
    // needs 18 units on each side.
    const Rect area = object.localBounds().grownBy(std::ceil(3 * spread / _resolution));
    if (RenderTexture* const glow = _glow.renew(area, _resolution)) {
        RenderTexture half(_glow.get_area().width, _glow.get_area().height, glow->get_scale());
        {
            // Its block ends the drawing into the glow before soften() reads from it.
            RenderTexture::Drawing drawing(*glow, _glow.get_matrix());
            drawing.painter.contents(object);
        }
        soften(*glow, half, 1, 0, spread);
        soften(half, *glow, 0, 1, spread);
    }
    const float alpha = float(_alpha);
    painter.picture({_glow.get_picture().get_texture().get(), _glow.get_area(), _color, {alpha, alpha, alpha, alpha}});
    painter.contents(object);
}

}  // namespace korvadia
