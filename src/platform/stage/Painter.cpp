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

    // Cuts the shown texels at the middle of the outermost ones, so that no program has to keep the neighbours on the
    // page out. False: the picture is too small.
    bool trim(double least, double most) {
        if (fromEnd - from < 2) return false;
        from = std::max(from, least);
        fromEnd = std::min(fromEnd, most);
        return true;
    }

    // Moves both ends a hair inwards: a pixel whose middle lies on an edge would read the neighbour beyond it by a
    // rounding error.
    void keepOffEdges() {
        const double hair = std::clamp((fromEnd - from) / 2, -1.0 / 64, 1.0 / 64);
        from += hair;
        fromEnd -= hair;
    }

    static bool isWhole(double value) { return std::abs(value - std::round(value)) < 1e-3; }
    bool isOneToOne() const {
        return std::abs(std::abs(atEnd - at) - std::abs(fromEnd - from)) < 1e-3 && isWhole(from) && isWhole(fromEnd);
    }
    bool isSharp() const { return isWhole(at) && isOneToOne(); }  // each pixel shows exactly one texel
    // Moves both ends to whole pixels. If the middle of a pixel lies right on an edge, OpenGL gives the pixel to the
    // picture below; in a window, whose rows it counts from the bottom, to the one above.
    void snap(bool isTurned) {
        constexpr double hair = 1e-6;  // neighbouring tiles differ at their common edge by rounding errors
        const auto edge = [&](double to) {
            return isTurned ? std::floor(to + 0.5 + hair) : std::ceil(to - 0.5 - hair);
        };
        at = edge(at);
        atEnd = edge(atEnd);
    }
};

// Cuts a span into up to three parts: where smoothing would read beyond these texels, the outermost texels are
// repeated.
struct Bands {
    Bands(const Span& to, double least, double most) {
        const Span span = to.at < to.atEnd ? to : Span{to.atEnd, to.at, to.fromEnd, to.from};
        const double perPixel = least < most ? (span.fromEnd - span.from) / (span.atEnd - span.at) : 0;
        const auto texelAt = [&](double pixel) { return span.from + (pixel - span.at) * perPixel; };
        const auto repeat = [&](double from, double to, double pixel) {
            const double texel = std::clamp(texelAt(pixel), least, most);
            add({from, to, texel, texel});
        };
        if (perPixel == 0) {
            repeat(span.at, span.atEnd, span.at);
            return;
        }
        const auto pixelWith = [&](double texel) {
            return std::clamp(std::round(span.at + (texel - span.from) / perPixel), span.at, span.atEnd);
        };
        const auto [first, last] = std::minmax({pixelWith(least), pixelWith(most)});
        repeat(span.at, first, span.at);
        add({first, last, texelAt(first), texelAt(last)});
        repeat(last, span.atEnd, span.atEnd);
    }
    void add(const Span& band) {
        // the part covers the middle of a pixel
        if (std::floor(band.atEnd - 0.5) >= std::ceil(band.at - 0.5)) all[count++] = band;
    }
    const Span* begin() const { return all.data(); }
    const Span* end() const { return all.data() + count; }

    std::array<Span, 3> all;
    int count = 0;
};

// The texels that a picture may read, in 1/8 texels: at least one texel, since the GPU takes half a texel off each
// side.
std::array<std::uint16_t, 4> limitsOf(const Span& x, const Span& y) {
    const auto limit = [](const Span& span, int side) {
        const double middle = (span.from + span.fromEnd) / 2;
        const double half = std::max(0.5, std::abs(span.fromEnd - span.from) / 2);
        return std::uint16_t(std::max(0.0, (middle + side * half) * 8 + 0.5));
    };
    return {limit(x, -1), limit(y, -1), limit(x, 1), limit(y, 1)};
}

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

constexpr double worthBands = 32 * 32;  // pixels

// Whether a picture can do without smoothing, as each pixel shows one texel. For a software renderer, which then saves
// most of its time, the picture is moved to whole pixels.
bool sharpen(Gpu::Look& look, const Gpu& gpu, Span& x, Span& y, bool mayMove) {
    const bool isSharp = x.isSharp() && y.isSharp();
    if (!isSharp && !(gpu.isSoftware() && mayMove && x.isOneToOne() && y.isOneToOne())) return false;
    look.filter = Gpu::Filter::any;
    if (!gpu.isSoftware()) return true;
    x.snap(false);
    y.snap(gpu.get_target().frameBuffer == 0);
    return true;
}

bool isEven(const std::array<float, 4>& alphas) {
    return alphas[1] == alphas[0] && alphas[2] == alphas[0] && alphas[3] == alphas[0];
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
    const Matrix toScreen = _gpu.screenMatrix() * _state.matrix;
    _gpu.scissor(_state.isCut ? _state.clip : Rect{});
    _gpu.blendStraight(*_state.blend);
    const auto number = [](double value) { return float(value); };
    return {number(toScreen.a),  number(toScreen.b),  0, number(toScreen.c), number(toScreen.d), 0,
            number(toScreen.tx), number(toScreen.ty), 1};
}

void Painter::setColors(const Picture& picture, Vertex* corners) const {
    const Texture* const texture = picture.texture;
    const bool isPlain = texture && !texture->get_place();
    const double alpha = isPlain ? _state.alpha * texture->get_alpha() : _state.alpha;
    const Color color = isPlain ? tinted(picture.color, texture->get_color()) : picture.color;
    for (int i = 0; i < 4; ++i)
        corners[i].color = i > 0 && picture.alphas[i] == picture.alphas[0]
                               ? corners[0].color
                               : multiplied(color, alpha * std::clamp(picture.alphas[i], 0.f, 1.f));
}

// A picture on its way to the screen.
struct Painter::Piece {
    bool read(const Picture& picture);
    bool keep(const TexturePlace::Tile& tile);
    const Piece& stand(const Span& x, const Span& y);  // sets the corners
    // The middle of the outermost texel that the piece may read. Sides: left, top, right, bottom.
    double limit(int side) const { return limits[side] / 8.0 + (side < 2 ? 0.5 : -0.5); }

    const Texture* texture = nullptr;
    const TexturePlace* place = nullptr;
    Span x, y;                    // where the piece lies, and the texels that it shows
    std::array<Point, 4> texels;  // of the corners
    bool isStraight = true;
    Gpu::Look look;
    std::array<Point, 4> at;                // the corners on the screen
    std::array<std::uint16_t, 4> limits{};  // the outermost texels that it may read
    bool isWithin = false;                  // it reads no texels beyond its limits, even without a check
};

// Finds place and texels of a picture. False: there is nothing to see.
bool Painter::Piece::read(const Picture& picture) {
    const Rect& to = picture.to;
    x = {to.x, to.right(), 0, 0};
    y = {to.y, to.bottom(), 0, 0};
    if (to.isEmpty()) return false;
    texture = picture.texture;
    if (!texture) return true;
    place = texture->get_place();
    if (!place) return texture->get_alpha() > 0;
    const Rect region = texture->get_region(), cover = texture->get_cover();
    if (region.isEmpty()) return false;

    // Texels, counted as if the trimmed parts were there.
    const double width = region.width / cover.width, height = region.height / cover.height;
    const Point origin{region.x - cover.x * width, region.y - cover.y * height};
    static constexpr std::array<Point, 4> all{{{0, 0}, {1, 0}, {0, 1}, {1, 1}}};
    const auto& corners = picture.corners ? *picture.corners : all;
    for (int i = 0; i < 4; ++i) texels[i] = origin + Point{corners[i].x * width, corners[i].y * height};
    isStraight = texels[0].x == texels[2].x && texels[1].x == texels[3].x && texels[0].y == texels[1].y &&
                 texels[2].y == texels[3].y;
    x.from = isStraight ? texels[0].x : region.x;
    x.fromEnd = isStraight ? texels[1].x : region.right();
    y.from = isStraight ? texels[0].y : region.y;
    y.fromEnd = isStraight ? texels[2].y : region.bottom();
    return !isStraight || (x.cutSource(region.x, region.right()) && y.cutSource(region.y, region.bottom()));
}

// Reduces the piece to what one tile of a large texture shows.
bool Painter::Piece::keep(const TexturePlace::Tile& tile) {
    texture = tile.texture.get();
    place = texture->get_place();
    const auto move = [](Span& span, double by) { span.from += by, span.fromEnd += by; };
    Span readX = x, readY = y;
    if (!readX.cutSource(tile.withRim.x, tile.withRim.right())) return false;
    if (!readY.cutSource(tile.withRim.y, tile.withRim.bottom())) return false;
    if (!x.cutSource(tile.shown.x, tile.shown.right())) return false;
    if (!y.cutSource(tile.shown.y, tile.shown.bottom())) return false;
    for (Span* const span : {&x, &readX}) move(*span, -tile.withRim.x);
    for (Span* const span : {&y, &readY}) move(*span, -tile.withRim.y);
    limits = limitsOf(readX, readY);
    return true;
}

const Painter::Piece& Painter::Piece::stand(const Span& x, const Span& y) {
    at = {{{x.at, y.at}, {x.atEnd, y.at}, {x.at, y.atEnd}, {x.atEnd, y.atEnd}}};
    if (isStraight) texels = {{{x.from, y.from}, {x.fromEnd, y.from}, {x.from, y.fromEnd}, {x.fromEnd, y.fromEnd}}};
    return *this;
}

// Cuts off what the clip hides. Left to the GPU, the clip would need a draw call of its own.
bool Painter::placeUpright(const Picture& picture, Piece& piece) const {
    Span &x = piece.x, &y = piece.y;
    const Matrix& matrix = _state.matrix;
    const Rect& clip = _state.clip;
    x.at = matrix.a * x.at + matrix.tx;
    x.atEnd = matrix.a * x.atEnd + matrix.tx;
    y.at = matrix.d * y.at + matrix.ty;
    y.atEnd = matrix.d * y.atEnd + matrix.ty;
    piece.isWithin = !piece.place || !picture.smoothing || sharpen(piece.look, _gpu, x, y, picture.mayMove);
    if (!picture.smoothing && _gpu.isSoftware()) {
        x.keepOffEdges();
        y.keepOffEdges();
    }
    if (_state.mayTrim && !piece.isWithin && _gpu.isSoftware())
        piece.isWithin = x.trim(piece.limit(0), piece.limit(2)) && y.trim(piece.limit(1), piece.limit(3));
    if (isEven(picture.alphas)) {
        if (!x.cutPlace(clip.x, clip.right()) || !y.cutPlace(clip.y, clip.bottom())) return false;
        if (_gpu.isSoftware()) spareSkill(picture, piece);
    } else if (_state.isCut)
        piece.look.scissor = clip;
    return true;
}

// Finds the simplest program that can draw the piece. A large stretched picture counts as simple: draw() cuts it into
// bands.
void Painter::spareSkill(const Picture& picture, Piece& piece) const {
    Gpu::Look& look = piece.look;
    look.pixels = std::abs((piece.x.atEnd - piece.x.at) * (piece.y.atEnd - piece.y.at));
    if (!piece.place)
        look.skill = Gpu::Skill::filling;
    else if (piece.isWithin || look.pixels > worthBands)
        look.skill = picture.color == 0xffffff && _state.alpha * picture.alphas[0] >= 1 ? Gpu::Skill::copying
                                                                                        : Gpu::Skill::tinting;
}

bool Painter::placeTurned(Piece& piece) const {
    const Span &x = piece.x, &y = piece.y;
    piece.stand(x, y);
    for (Point& corner : piece.at) corner = _state.matrix * corner;
    const Rect box = _state.matrix.bounds({x.at, y.at, x.atEnd - x.at, y.atEnd - y.at});
    const Rect visible = box.intersected(_state.clip);
    if (_state.isCut && visible != box) piece.look.scissor = _state.clip;
    return !visible.isEmpty();
}

void Painter::picture(const Picture& picture) {
    Piece piece;
    if (!piece.read(picture)) return;
    piece.look = {_state.blend, picture.smoothing ? Gpu::Filter::linear : Gpu::Filter::nearest};
    if (!piece.place) piece.look.filter = Gpu::Filter::any;
    piece.limits = limitsOf(piece.x, piece.y);
    if (!piece.place || piece.place->tiles.empty()) return draw(picture, piece);
    for (auto& tile : piece.place->tiles)
        if (Piece part = piece; part.keep(tile)) draw(picture, part);
}

void Painter::draw(const Picture& picture, Piece& piece) const {
    const bool isUpright = piece.isStraight && _state.matrix.b == 0 && _state.matrix.c == 0;
    if (!(isUpright ? placeUpright(picture, piece) : placeTurned(piece))) return;
    if (piece.place && !piece.place->page) piece.texture->arrive();

    if (!isUpright) return put(picture, piece);
    if (piece.isWithin || piece.look.skill == Gpu::Skill::all) return put(picture, piece.stand(piece.x, piece.y));
    const Bands columns(piece.x, piece.limit(0), piece.limit(2)), rows(piece.y, piece.limit(1), piece.limit(3));
    for (const Span& y : rows)
        for (const Span& x : columns) put(picture, piece.stand(x, y));
}

void Painter::put(const Picture& picture, const Piece& piece) const {
    Vertex* const out = _gpu.quad(piece.place, piece.look);
    setColors(picture, out);
    const int left = piece.place ? piece.place->x : 0, top = piece.place ? piece.place->y : 0;
    std::array<std::uint16_t, 4> limits = piece.limits;
    for (int side = 0; side < 4; ++side) limits[side] += 8 * (side % 2 ? top : left);
    for (int i = 0; i < 4; ++i) {
        out[i].x = float(piece.at[i].x);
        out[i].y = float(piece.at[i].y);
        out[i].u = float(piece.texels[i].x + left);
        out[i].v = float(piece.texels[i].y + top);
        out[i].limits = limits;
    }
}

void Painter::cut(const Rect& local) {
    _state.clip = _state.clip.intersected(_state.matrix.bounds(local));
    _state.isCut = true;
}

}  // namespace korvadia
