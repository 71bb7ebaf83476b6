#include "stage/Painter.h"

#include <algorithm>
#include <cmath>

#include "stage/BlendMode.h"
#include "stage/DisplayObject.h"
#include "stage/Filter.h"
#include "stage/Gpu.h"
#include "stage/Texture.h"

namespace korvadia {

namespace {

// One direction of a picture that stands upright: where it lies, and what it shows there.
struct Span {
    double at, atEnd;
    double from, fromEnd;

    // Cuts what lies outside; false: nothing is left.
    static bool cut(double& a, double& aEnd, double& b, double& bEnd, double least, double most) {
        const double low = std::min(a, aEnd), high = std::max(a, aEnd);
        if (low >= least && high <= most) return low < high;
        if (high <= least || low >= most) return false;
        const double perA = (bEnd - b) / (aEnd - a), start = a, startB = b;
        a = std::clamp(a, least, most);
        aEnd = std::clamp(aEnd, least, most);
        b = startB + (a - start) * perA;
        bEnd = startB + (aEnd - start) * perA;
        return a != aEnd;
    }
    bool cutPlace(double least, double most) { return cut(at, atEnd, from, fromEnd, least, most); }
    bool cutSource(double least, double most) { return cut(from, fromEnd, at, atEnd, least, most); }

    static bool isWhole(double value) { return std::abs(value - std::round(value)) < 1e-3; }
    bool isOneToOne() const {
        return std::abs(std::abs(atEnd - at) - std::abs(fromEnd - from)) < 1e-3 && isWhole(from) && isWhole(fromEnd);
    }
    bool isSharp() const { return isWhole(at) && isOneToOne(); }  // a texel for each pixel, right on it
    // To the pixels that it covers. The middle of one that lies right on an edge belongs to the picture below it in
    // GL's eyes, for which the window stands on its head.
    void snap(bool isTurned) {
        const auto edge = [&](double to) { return isTurned ? std::floor(to + 0.5) : std::ceil(to - 0.5); };
        at = edge(at);
        atEnd = edge(atEnd);
    }
};

std::array<std::uint8_t, 4> multiplied(Color color, double alpha) {
    const double scale = alpha * 255 + 0.5;
    const double byAlpha = alpha;
    return {std::uint8_t((color >> 16 & 0xff) * byAlpha + 0.5), std::uint8_t((color >> 8 & 0xff) * byAlpha + 0.5),
            std::uint8_t((color & 0xff) * byAlpha + 0.5), std::uint8_t(scale)};
}

Color tinted(Color color, Color by) {
    Color result = 0;
    for (int shift = 0; shift < 24; shift += 8)
        result |= ((color >> shift & 0xff) * (by >> shift & 0xff) / 255) << shift;
    return result;
}

// Without a GPU, reading single texels saves a quarter of the time, which large pictures are worth an extra call for.
Gpu::Filter filterFor(const Gpu& gpu, Span& x, Span& y, bool mayMove) {
    if (!x.isOneToOne() || !y.isOneToOne()) return Gpu::Filter::linear;
    if (!gpu.isSoftware()) return x.isSharp() && y.isSharp() ? Gpu::Filter::any : Gpu::Filter::linear;
    if (!mayMove && !(x.isSharp() && y.isSharp())) return Gpu::Filter::linear;
    x.snap(false);
    y.snap(gpu.get_target().frameBuffer == 0);
    return std::abs((x.atEnd - x.at) * (y.atEnd - y.at)) < 64 * 64 ? Gpu::Filter::any : Gpu::Filter::nearest;
}

}  // namespace

Painter::Painter(Gpu& gpu, const Matrix& matrix)
    : _gpu(gpu),
      _state{matrix,
             1,
             BlendMode::named("normal"),
             {0, 0, double(gpu.get_target().width), double(gpu.get_target().height)}} {}

void Painter::object(DisplayObject& object) {
    if (!object._visible || object._alpha <= 0) return;
    const State outer = _state;
    _state.matrix = outer.matrix * object.get_matrix();
    _state.alpha = outer.alpha * std::min(1.0, object._alpha);
    if (object._blendMode) _state.blend = object._blendMode;
    if (object._filter)
        object._filter->draw(object, *this);
    else
        object.draw(*this);
    _state = outer;
}

void Painter::contents(DisplayObject& object) { object.draw(*this); }

std::array<float, 9> Painter::beginOwnDrawing() {
    _gpu.flush();
    ++_gpu.drawCalls;
    const auto [toScreen, size] = std::pair(_gpu.screenMatrix() * _state.matrix, _gpu.get_target());
    const Rect all{0, 0, double(size.width), double(size.height)};
    _gpu.scissor(_state.clip == all ? Rect{} : _state.clip);
    _gpu.blendStraight(*_state.blend);
    const auto number = [](double value) { return float(value); };
    return {number(toScreen.a),  number(toScreen.b),  0, number(toScreen.c), number(toScreen.d), 0,
            number(toScreen.tx), number(toScreen.ty), 1};
}

void Painter::setColors(const Picture& picture, Vertex* corners) const {
    const Texture* const texture = picture.texture;
    const bool isPlain = texture && !texture->get_place();
    const double alpha = isPlain ? _state.alpha * texture->get_alpha() : _state.alpha;
    for (int i = 0; i < 4; ++i) {
        if (i > 0 && picture.colors[i] == picture.colors[0] && picture.alphas[i] == picture.alphas[0]) {
            corners[i].color = corners[0].color;
            continue;
        }
        const Color color = isPlain ? tinted(picture.colors[i], texture->get_color()) : picture.colors[i];
        corners[i].color = multiplied(color, alpha * std::clamp(picture.alphas[i], 0.f, 1.f));
    }
}

void Painter::picture(const Picture& picture) {
    const Texture* const texture = picture.texture;
    const TexturePlace* const place = texture ? texture->get_place() : nullptr;
    if (picture.to.isEmpty() || (texture && !place && texture->get_alpha() <= 0)) return;
    static constexpr std::array<Point, 4> all{{{0, 0}, {1, 0}, {0, 1}, {1, 1}}};
    const auto& corners = picture.corners ? *picture.corners : all;
    const Rect region = place ? texture->get_region() : Rect{};
    if (place && region.isEmpty()) return;

    // Texels, counted as if the trimmed parts were there.
    const Rect cover = place ? texture->get_cover() : Rect{0, 0, 1, 1};
    const double fullWidth = region.width / cover.width, fullHeight = region.height / cover.height;
    const double left = region.x - cover.x * fullWidth, top = region.y - cover.y * fullHeight;
    Span x{picture.to.x, picture.to.right(), left + corners[0].x * fullWidth, left + corners[1].x * fullWidth};
    Span y{picture.to.y, picture.to.bottom(), top + corners[0].y * fullHeight, top + corners[2].y * fullHeight};
    const bool isStraight = corners[0].x == corners[2].x && corners[1].x == corners[3].x &&
                            corners[0].y == corners[1].y && corners[2].y == corners[3].y;
    if (place && isStraight && !(x.cutSource(region.x, region.right()) && y.cutSource(region.y, region.bottom())))
        return;

    const Matrix& matrix = _state.matrix;
    const Rect& clip = _state.clip;
    const bool isUpright = matrix.b == 0 && matrix.c == 0 && isStraight;
    const Rect* scissor = nullptr;
    Gpu::Filter filter = picture.smoothing ? Gpu::Filter::linear : Gpu::Filter::nearest;
    std::array<Point, 4> at;
    if (isUpright) {
        x.at = matrix.a * x.at + matrix.tx;
        x.atEnd = matrix.a * x.atEnd + matrix.tx;
        y.at = matrix.d * y.at + matrix.ty;
        y.atEnd = matrix.d * y.atEnd + matrix.ty;
        if (!place)
            filter = Gpu::Filter::any;
        else if (picture.smoothing)
            filter = filterFor(_gpu, x, y, picture.mayMove);
        const bool isOneColor = picture.colors[1] == picture.colors[0] && picture.colors[2] == picture.colors[0] &&
                                picture.colors[3] == picture.colors[0] && picture.alphas[1] == picture.alphas[0] &&
                                picture.alphas[2] == picture.alphas[0] && picture.alphas[3] == picture.alphas[0];
        if (isOneColor) {
            if (!x.cutPlace(clip.x, clip.right()) || !y.cutPlace(clip.y, clip.bottom())) return;
        } else
            scissor = &clip;
        at = {{{x.at, y.at}, {x.atEnd, y.at}, {x.at, y.atEnd}, {x.atEnd, y.atEnd}}};
    } else {
        at = {{matrix * Point{x.at, y.at}, matrix * Point{x.atEnd, y.at}, matrix * Point{x.at, y.atEnd},
               matrix * Point{x.atEnd, y.atEnd}}};
        const Rect box = matrix.bounds({x.at, y.at, x.atEnd - x.at, y.atEnd - y.at});
        const Rect visible = box.intersected(clip);
        if (visible.isEmpty()) return;
        if (visible != box) scissor = &clip;
        if (!place) filter = Gpu::Filter::any;
    }

    Vertex* const out = _gpu.quad(place ? place->page.get() : nullptr, *_state.blend, filter, scissor);
    setColors(picture, out);
    const std::array<std::uint16_t, 4> limits{std::uint16_t(region.x * 8 + 0.5), std::uint16_t(region.y * 8 + 0.5),
                                              std::uint16_t(region.right() * 8 + 0.5),
                                              std::uint16_t(region.bottom() * 8 + 0.5)};
    for (int i = 0; i < 4; ++i) {
        out[i].x = float(at[i].x);
        out[i].y = float(at[i].y);
        out[i].u = float(isStraight ? (i & 1 ? x.fromEnd : x.from) : left + corners[i].x * fullWidth);
        out[i].v = float(isStraight ? (i & 2 ? y.fromEnd : y.from) : top + corners[i].y * fullHeight);
        out[i].limits = limits;
    }
}

void Painter::cut(const Rect& local) { _state.clip = _state.clip.intersected(_state.matrix.bounds(local)); }

}  // namespace korvadia
