/*
 * Turns short text strokes into filled shapes with incised edges on a cairo canvas. A drawing
 * opens a group when it is made and sets up its field, and its destructor puts the finished group
 * on the canvas. Strokes pass through use and follow to add, which collects outlines as pixel
 * paths in _part; lay, layFlat and cut then paint that part and empty it. The last colour laid is
 * remembered, since later lines take their contrast from it.
 */
#include "Drawing.h"

#include <sstream>
#include <stdexcept>

#include "../Ornaments.h"

namespace korvadia::art {

namespace {

// Takes the first word off the text.
std::string_view takeWord(std::string_view& text) {
    // On blank text the search gives npos, which the minimum turns into the whole length. The
    // space after a word is left for the next call to skip.
    text.remove_prefix(std::min(text.size(), text.find_first_not_of(' ')));
    const std::string_view word = text.substr(0, text.find(' '));
    text.remove_prefix(word.size());
    return word;
}

// Commas count as spaces, and reading stops at the first thing that is no number: "3,4 x 5" gives
// 3 and 4.
std::vector<double> numbers(std::string_view text) {
    std::string spaced(text);
    std::ranges::replace(spaced, ',', ' ');
    std::istringstream in(spaced);
    std::vector<double> all;
    for (double number; in >> number;) all.push_back(number);
    return all;
}

Color colorOf(std::string_view word, Color own) {
    if (word != "own" && !findColor(word, own)) throw std::runtime_error("No colour " + std::string(word));
    return own;
}

}  // namespace

Drawing::Drawing(Painter& p, const Layer& layer, Field field) : p(p), c(p.canvas), layer(layer) {
    // In a square field "at" is x, y and side, with x, y the middle of the lower edge; on the
    // whole picture it is x, y and an optional scale.
    const auto at = numbers(layer.text("at"));
    const double side = field == square && !at.empty() ? at.at(2) : layer.size(p.look.size) * p.shorter();
    edge = std::clamp(150 / side, 1.6, 5.0);
    _hair = c.scale * layer.number("line", field == whole ? 1.3 : std::clamp(side * 0.009, 0.55, 2.2));
    if (layer.has("cast")) _cast = layer.color("cast", bone);
    // The group also saves the state of the context, so popping it undoes the moves below. A part
    // has no group of its own and paints into the one already open.
    if (!p.isPart) cairo_push_group(c.cairo());
    const Point moved{layer.number("dx", 0), layer.number("dy", 0)};
    const double mirror = layer.has("flip") ? -1 : 1;
    if (field == whole) {
        if (!at.empty())
            move(Point{at[0], at.at(1)} + moved, (at.size() > 2 ? at[2] : 1) * mirror, layer.number("r", 0));
        return;
    }
    const Point middle = at.empty()
                             ? Point{layer.number("x", p.look.x) * p.width, layer.number("y", p.look.y) * p.height}
                             : Point{at[0], at[1] - side / 2};
    // The middle is the origin while turning and mirroring; the next move then puts 0,0 at the
    // upper left corner.
    move(middle + moved, side / 100 * mirror, layer.number("r", 0));
    move({-50, -50}, 1);
}

Drawing::~Drawing() {
    if (p.isPart) return;
    cairo_t* k = c.cairo();
    cairo_pattern_t* drawn = cairo_pop_group(k);
    cairo_save(k);
    if (layer.has("margin") || (isFigure && !p.look.onClay && std::min(c.width, c.height) <= 90)) {
        const Color margin = layer.color("margin", clayBright);
        cairo_set_source_rgb(k, margin.r, margin.g, margin.b);
        // Twelve copies of the silhouette, each pushed 1.7 in another direction, make the rim.
        // They go first so that the drawing covers all but their outer edge.
        for (int turn = 0; turn < 360; turn += 30) {
            const Point off = Point{1.7, 0}.turned(turn);
            at(off, 1, 0, [&] { cairo_mask(k, drawn); });
        }
    }
    cairo_set_source(k, drawn);
    cairo_paint(k);
    cairo_restore(k);
    cairo_pattern_destroy(drawn);
}

// A point is scaled, then turned, then shifted. Only x takes the sign of the size, so a negative
// one swaps left and right.
void Drawing::move(Point place, double size, double turn) {
    cairo_translate(c.cairo(), place.x, place.y);
    cairo_rotate(c.cairo(), turn * M_PI / 180);
    cairo_scale(c.cairo(), size, std::abs(size));
}

bool Drawing::shows(double units) const {
    Point pixels{units, 0};
    // With a canvas scale of 1 and half a pixel to the unit, 4 units make 2 pixels and fail, 5
    // make 2.5 and pass.
    cairo_user_to_device_distance(c.cairo(), &pixels.x, &pixels.y);
    return pixels.length() > 2.4 * c.scale;
}

Drawing& Drawing::add(std::string_view outline) {
    if (const auto plus = outline.find(" + "); plus != outline.npos)
        return add(outline.substr(0, plus)).add(outline.substr(plus + 3));
    std::string_view rest = outline;
    const std::string_view kind = takeWord(rest);
    if (kind == "taper") {
        const auto radii = numbers(takeWord(rest));
        addTaper(rest, radii);
    } else if (kind == "limb") {
        const auto n = numbers(rest);
        std::vector<Point> joints;
        std::vector<double> radii;
        for (std::size_t i = 0; i + 2 < n.size(); i += 3) joints.push_back({n[i], n[i + 1]}), radii.push_back(n[i + 2]);
        addChain(joints, radii);
    } else if (kind == "disc") {
        const auto n = numbers(rest);
        c.ellipse(n.at(0), n.at(1), n.at(2), n.back());
    } else if (kind == "box") {
        const auto n = numbers(rest);
        c.rect(n.at(0), n.at(1), n.at(2), n.at(3));
    } else {
        c.svg(std::string(outline).c_str());
    }
    keep();
    return *this;
}

void Drawing::keep() {
    cairo_save(c.cairo());
    // Under the identity matrix the path is copied in pixels, so pieces added under different
    // moves can make up one part. Restoring the state doesn't touch the path, so it is cleared by
    // hand.
    cairo_identity_matrix(c.cairo());
    _part.emplace_back(cairo_copy_path(c.cairo()), cairo_path_destroy);
    cairo_restore(c.cairo());
    cairo_new_path(c.cairo());
}

void Drawing::addChain(const std::vector<Point>& middles, const std::vector<double>& radii) {
    for (std::size_t i = 1; i < middles.size(); ++i) {
        const Point a = middles[i - 1], b = middles[i];
        // Each pair of joints becomes a capsule. For a bone pointing right, across is 90 degrees:
        // the first arc goes from 90 to 270 round the left end, the second from 270 to 450 round
        // the right.
        const double across = (b - a).degrees() * M_PI / 180 + M_PI / 2;
        cairo_new_sub_path(c.cairo());
        cairo_arc(c.cairo(), a.x, a.y, radii[i - 1], across, across + M_PI);
        cairo_arc(c.cairo(), b.x, b.y, radii[i], across + M_PI, across + 2 * M_PI);
        cairo_close_path(c.cairo());
    }
}

// A stroke of the brush that swells and thins: the radii are spread evenly along it.
void Drawing::addTaper(std::string_view path, const std::vector<double>& radii) {
    c.svg(std::string(path).c_str());
    const Path flat(cairo_copy_path_flat(c.cairo()), cairo_path_destroy);
    cairo_new_path(c.cairo());
    std::vector<std::vector<Point>> strokes;
    for (int i = 0; i < flat->num_data; i += flat->data[i].header.length) {
        const auto type = flat->data[i].header.type;
        if (type == CAIRO_PATH_MOVE_TO) strokes.emplace_back();
        // A closing carries no point of its own, so the stroke returns to its first one.
        strokes.back().push_back(type == CAIRO_PATH_CLOSE_PATH
                                     ? strokes.back().front()
                                     : Point{flat->data[i + 1].point.x, flat->data[i + 1].point.y});
    }
    for (const auto& points : strokes) {
        std::vector<double> along{0};
        for (std::size_t i = 1; i < points.size(); ++i)
            along.push_back(along.back() + (points[i] - points[i - 1]).length());
        // Radii 1, 3, 1 on a length of 40 give steps of 20; at 30 the radius is half between 3 and
        // 1, so 2. The tiny minimum keeps a stroke of no length from dividing by zero.
        const double step = std::max(along.back(), 1e-9) / std::max<double>(1, double(radii.size()) - 1);
        for (double& way : along) {
            const std::size_t i = std::min(std::size_t(way / step), radii.size() - 1);
            way = std::lerp(radii[i], radii[std::min(i + 1, radii.size() - 1)], way / step - double(i));
        }
        addChain(points, along);
    }
}

// White is laid over glaze, which shows at its edge.
void Drawing::incise(Color color, Point joint, double jointRadius) {
    cairo_t* k = c.cairo();
    cairo_save(k);
    // With the even-odd rule the joint's circle is a hole in the large rectangle, so no line is
    // drawn there. The clip comes before the identity matrix, as the joint is in drawing units.
    if (jointRadius > 0) {
        cairo_set_fill_rule(k, CAIRO_FILL_RULE_EVEN_ODD);
        c.rect(-4000, -4000, 8000, 8000).circle(joint.x, joint.y, jointRadius);
        cairo_clip(k);
    }
    cairo_identity_matrix(k);
    // Atop paints only where the group already has something, so a dark part gets its line over
    // earlier parts but none against empty ground.
    if (!isLight(color)) cairo_set_operator(k, CAIRO_OPERATOR_ATOP);
    for (const Path& path : _part) cairo_append_path(k, path.get());
    // Twice the width, because the fill that follows covers the inner half.
    c.stroke(isLight(color) ? glaze : clayBright, 2 * _hair);
    cairo_restore(k);
}

void Drawing::lay(Color color, Point joint, double jointRadius) {
    color = _cast.value_or(color);
    if (jointRadius > 0 && isLight(color)) {  // the edge goes on around the joint, behind what is there
        // For light colours incise leaves this operator as it is. Painted behind, the whole edge
        // shows only where nothing lies yet.
        cairo_set_operator(c.cairo(), CAIRO_OPERATOR_DEST_OVER);
        incise(color, {}, 0);
        cairo_set_operator(c.cairo(), CAIRO_OPERATOR_OVER);
    }
    // All edges come before any fill, so lines between overlapping pieces of the same part
    // disappear under it.
    incise(color, joint, jointRadius);
    layFlat(color);
}

void Drawing::layFlat(Color color) {
    _last = _cast.value_or(color);
    cairo_save(c.cairo());
    cairo_identity_matrix(c.cairo());
    // Filled one by one, so pieces that run in opposite senses can't cancel each other where they
    // overlap.
    for (const Path& path : _part) cairo_append_path(c.cairo(), path.get()), c.fill(_last);
    cairo_restore(c.cairo());
    _part.clear();
}

void Drawing::cut(std::string_view path) {
    // The line goes through _part too, so the part before it must be laid first, or its outline
    // would be stroked here and then dropped.
    add(path);
    cairo_save(c.cairo());
    cairo_identity_matrix(c.cairo());
    for (const Path& line : _part) cairo_append_path(c.cairo(), line.get());
    c.stroke(isLight(_last) ? glaze : clayBright, _hair * 0.9);
    cairo_restore(c.cairo());
    _part.clear();
}

void Drawing::use(const std::string& name, Point place, double size, double turn, Color own) {
    at(place, size, turn, [&] {
        for (const std::string& stroke : p.recipes.drawing(name).strokes) follow(stroke, own);
    });
}

void Drawing::follow(std::string_view stroke, Color own) {
    const std::string_view word = takeWord(stroke);
    if (word == "row") {
        const auto n = numbers(takeWord(stroke));
        // "row 3,10" repeats the rest of the stroke at x 0, 10 and 20. follow takes its text by
        // value, so each round reads it from the start.
        for (int i = 0; i < n.at(0); ++i)
            at(Point{n.at(1), n.size() > 2 ? n[2] : 0} * i, 1, 0, [&] { follow(stroke, own); });
    } else if (word == "fan") {
        const auto n = numbers(takeWord(stroke));
        for (int i = 0; i < n.at(0); ++i)
            at({}, std::pow(n.size() > 2 ? n[2] : 1, i), n.at(1) * i, [&] { follow(stroke, own); });
    } else if (word == "use") {
        const std::string name(takeWord(stroke));
        const auto n = numbers(takeWord(stroke));
        const std::string_view color = takeWord(stroke);
        use(name, n.empty() ? Point{} : Point{n.at(0), n.at(1)}, n.size() > 2 ? n[2] : 1, n.size() > 3 ? n[3] : 0,
            color.empty() ? own : colorOf(color, own));
    } else if (word == "put") {
        put(stroke);
    } else if (word == "fine") {
        if (shows(numbers(takeWord(stroke)).at(0))) follow(stroke, own);
    } else if (word == "cut") {
        cut(stroke);
    } else if (word == "flat") {
        const Color color = colorOf(takeWord(stroke), own);
        add(stroke).layFlat(color);
    } else if (word == "shadow") {
        add(stroke).layFlat(glaze.with_alpha(0.24));
    } else if (word == "ground") {
        const auto n = numbers(stroke);
        const double shadow[] = {n.at(0) + 3, 0, n.at(1), 0, n[1] - 5, 7, n[0] + 12, 7};
        c.polygon(shadow).fill(glaze.with_alpha(0.24));
        c.rect(n[0], -0.5, n[1] - n[0], 2.4).fill(glaze);
    } else if (word == "key") {
        const Color color = colorOf(takeWord(stroke), own);
        const auto n = numbers(stroke);
        meander(c, n.at(0), n.at(1), n.at(2), n.at(3), color);
    } else {
        add(stroke).lay(colorOf(word, own));
    }
}

// "x,y,side layer": a layer of the recipes on a square that stands at the place.
void Drawing::put(std::string_view stroke) {
    const auto n = numbers(takeWord(stroke));
    const Layer layers[] = {Layer(stroke)};
    Point side{n.at(2), 0}, unit{1, 0};
    cairo_user_to_device_distance(c.cairo(), &unit.x, &unit.y);
    // The length of one logical pixel in drawing units. With a canvas scale of 2 and 4 device
    // pixels to the unit it is 0.5, so a side of 20 gives a part 40 wide.
    const double pixel = c.scale / unit.length();
    Painter part(c, p.icons, p.recipes, p.time);
    part.width = part.height = side.x / pixel;
    part.look = blackFigure(1);
    part.isPart = true;
    at({n[0] - side.x / 2, n[1] - side.x}, pixel, 0, [&] { part.run(layers); });
}

void Drawing::paintOutline(Color color) {
    if (isFired()) return keep(), lay(fired(color));
    c.fillKeep(keepsColor ? color : toned(color));
    c.stroke(glaze, edge);
}

void Drawing::paint(const char* path, Color color) {
    c.svg(path);
    paintOutline(color);
}

void Drawing::disc(double x, double y, double rx, double ry, Color color) {
    c.ellipse(x, y, rx, ry);
    paintOutline(color);
}

Color Drawing::lineColor(Color color) const {
    if (!isFired()) return color;
    // A line in the colour of the last part would vanish, so it takes the contrasting one instead.
    return fired(color) != _last ? fired(color) : isLight(_last) ? glaze : clayBright;
}

void Drawing::lines(const char* path, Color color, double width) { c.svg(path).stroke(lineColor(color), width); }

void paintDrawing(Painter& p, const Layer& asked) {
    Layer layer = Layer(p.recipes.drawing(asked.word).head).with(asked).at(p.time);
    const bool isThing = layer.has("thing"), isWhole = layer.has("whole");
    // Must be set before the drawing is made, as the constructor reads the line width.
    if (isThing && !p.look.onClay) layer.set("line", p.shorter() < 50 ? "1.3" : "1.8");
    Drawing d(p, layer, isWhole ? Drawing::whole : Drawing::square);
    d.isFigure = !isThing && !isWhole;
    const Color own = layer.color(isThing && !layer.has("at") ? p.look.ink : glaze);
    d.use(layer.word, {}, 1, 0, p.look.onClay && !isWhole ? figured(own) : own);
}

}  // namespace korvadia::art
