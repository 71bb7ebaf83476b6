// The ground of the town, in terraces above a bay, and its building sites.
#include "../Ornaments.h"
#include "Drawing.h"

namespace korvadia::art {

namespace {

using Line = std::vector<Point>;

// The height of a line through the points, without corners.
double along(const Line& points, double x) {
    const std::size_t last = points.size() - 1;
    std::size_t i = 1;
    while (i < last && x > points[i].x) ++i;
    const auto slope = [&](std::size_t k) {
        // At the first and last point there is only one neighbour, so the point itself stands in
        // for the other.
        const Point way = points[std::min(k + 1, last)] - points[k ? k - 1 : 0];
        return way.y / way.x;
    };
    const Point a = points[i - 1], b = points[i];
    const double wide = b.x - a.x, t = (x - a.x) / wide;
    return std::lerp(a.y, b.y, t * t * (3 - 2 * t)) + wide * t * (1 - t) * (slope(i - 1) * (1 - t) - slope(i) * t);
}

// This line and the terraces' edges run from -300 to 1700, the stretch that below() walks along.
const Line shore = {{-300, 730}, {-60, 745}, {60, 785},  {160, 800},  {236, 722},  {330, 694},  {450, 700}, {560, 716},
                    {700, 742},  {806, 792}, {888, 878}, {1040, 935}, {1250, 985}, {1440, 960}, {1700, 900}};

// One step of the hillside. The cypresses are given by x alone; their feet come from the edge, so
// they follow when it is changed.
struct Terrace {
    Color color;
    Line edge;  // the upper one
    std::vector<double> cypresses;
};
// From the back to the front, since each is painted over the lower part of the one before.
const Terrace terraces[] = {
    {hex(0xc9763f),
     {{-300, -40}, {200, 8}, {430, -14}, {700, -34}, {960, 10}, {1200, 24}, {1700, -20}},
     {-60, -30, 980, 1500}},
    {hex(0xd48444),
     {{-300, 100}, {60, 84}, {300, 34}, {560, -8}, {820, 36}, {1050, 112}, {1300, 136}, {1700, 80}},
     {-160, -130, 30, 60, 92, 1010, 1040, 1072, 1330, 1360, 1560}},
    {hex(0xdf924e),
     {{-300, 240},
      {60, 222},
      {240, 206},
      {400, 214},
      {560, 236},
      {720, 268},
      {900, 272},
      {1040, 244},
      {1220, 212},
      {1432, 226},
      {1700, 200}},
     {-90, 40, 70, 372, 398, 1490, 1520}},
    {hex(0xe8a35e),
     {{-300, 520},
      {60, 486},
      {300, 470},
      {520, 470},
      {700, 456},
      {900, 446},
      {1060, 420},
      {1250, 392},
      {1432, 420},
      {1700, 400}},
     {-140, -110, 22, 50, 1470, 1500}},
};

// These are guides for pave() and not for along(), so x may turn back, as from 90 to 86 in the
// second road.
const Line roads[] = {
    {{-280, 350},
     {-100, 326},
     {90, 328},
     {230, 326},
     {350, 330},
     {385, 425},
     {520, 440},
     {640, 436},
     {780, 432},
     {900, 436},
     {915, 530},
     {1010, 562},
     {1200, 566},
     {1400, 540},
     {1720, 500}},
    {{60, 326}, {90, 334}, {86, 420}, {110, 540}, {200, 608}, {380, 616}, {520, 650}, {600, 660}},
    {{660, 436}, {622, 450}, {606, 540}, {598, 620}, {600, 670}, {740, 700}, {790, 760}},
    {{980, 556}, {1010, 580}, {1016, 680}, {1034, 760}, {1070, 830}, {1250, 870}, {1720, 800}},
};

// Adds all that lies below the line, moved down by "down", to the path. It is left open, and a
// stroke also follows the right side and the bottom at 1400, so these should lie outside the
// window.
Canvas& below(Canvas& c, const Line& line, double down = 0) {
    for (double x = -300; x <= 1700; x += 5) cairo_line_to(c.cairo(), x, along(line, x) + down);
    cairo_line_to(c.cairo(), 1700, 1400), cairo_line_to(c.cairo(), -300, 1400);
    return c;
}

void pave(Canvas& c, const Line& road) {
    cairo_move_to(c.cairo(), road[0].x, road[0].y);
    for (std::size_t i = 1; i + 1 < road.size(); ++i) {
        // Curves end midway between two points and use the points themselves only as controls, so
        // the road rounds its corners and touches just the first and last. The second road's first
        // curve goes from (60,326) towards (90,334) and ends at (88,377).
        const Point end = i + 2 == road.size() ? road.back() : (road[i] + road[i + 1]) * 0.5;
        cairo_curve_to(c.cairo(), road[i].x, road[i].y, road[i].x, road[i].y, end.x, end.y);
    }
    c.stroke(hex(0xefbb7e), 13);
}

void bay(Canvas& c) {
    // Sand from 24 above the shore. The water, painted next, leaves only this strip of it.
    below(c, shore, -24).fill(hex(0xf0c78e));
    below(c, shore).fillDownKeep(hex(0x5a8c9c), hex(0x3b6474), 700, 1250);
    c.stroke(glaze, 3.5);
    below(c, shore, 11).stroke(bone.with_alpha(0.6), 1.8);
    below(c, shore, 21).stroke(bone.with_alpha(0.35), 1.4);
    for (int row = 0; row < 17; ++row)
        for (double x = -320 + row % 2 * 13.0, y = 730 + row * 40; x < 1760; x += 26)
            if (y > std::max(along(shore, x), along(shore, x + 26)) + 32)
                runningWave(c, x, y, 26, 16, bone.with_alpha(0.26));
}

// A window onto the town's surroundings: "country left=0 top=0" begins at the town picture's corner.
void country(Painter& p, const Layer& layer) {
    Canvas& c = p.canvas;
    // Moves the whole country the other way, so the rest can use the town picture's coordinates.
    // Windows with different corners therefore fit together.
    cairo_translate(c.cairo(), -layer.number("left", 0), -layer.number("top", 0));
    Drawing(p, layer, Drawing::whole).use("horizon");
    for (const Terrace& terrace : terraces) {
        below(c, terrace.edge).fillKeep(terrace.color);
        c.stroke(glaze, 2.2);
    }
    for (const Line& road : roads) pave(c, road);
    // Comes after the roads and terraces, whose lower parts the water has to cover.
    bay(c);
    c.grain(glaze, 0.04, 1, 2);
    Drawing d(p, layer, Drawing::whole);
    d.use("town-houses");
    for (const Terrace& terrace : terraces)
        for (double x : terrace.cypresses)
            d.use("cypress", {x, along(terrace.edge, x)}, 0.5 + 0.07 * (int(std::abs(x)) / 10 % 4));
    d.use("countryside");
}

// The dashed ground plan of what may be built, and a stele with its sign: "site at=140,170 wide=150 sign=sign-temple".
void site(Painter& p, const Layer& layer) {
    Drawing d(p, layer, Drawing::whole);
    // The depth follows the width up to 46: 150 wide gives 46, while 60 wide gives 19.8. The back
    // edge is 0.8 of the front, so the plan seems to lie flat.
    const double half = layer.number("wide", 150) / 2, deep = std::min(46.0, half * 0.66), dashes[] = {8, 6};
    cairo_set_dash(d.c.cairo(), dashes, 2, 0);
    // Flat ends, since round ones would reach into the gaps of 6 between the dashes.
    cairo_set_line_cap(d.c.cairo(), CAIRO_LINE_CAP_BUTT);
    const double plan[] = {-half, 0, -half * 0.8, -deep, half * 0.8, -deep, half, 0};
    d.c.polygon(plan).fillKeep(bone.with_alpha(0.16));
    d.c.stroke(glaze, 2.2);
    // Back to solid lines, or the stele and its sign would be dashed too.
    cairo_set_dash(d.c.cairo(), nullptr, 0, 0);
    d.move({0, -deep * 0.35}, std::min(1.0, half / 44));
    d.use("site-stele");
    d.use(layer.text("sign", "sign-statue"), {-16, -44}, 0.32);
}

// A scaffold and a crane over the right third of what is drawn.
void worksite(Painter& p, const Layer& layer) {
    const Canvas& c = p.canvas;
    // cairo may still hold back drawing; the pixels read below are complete only after this. The
    // layer must come after the building, as it measures what is already there.
    cairo_surface_flush(c.surface());
    const int w = c.pixelWidth(), h = c.pixelHeight();
    int left = w, right = 0, top = h, bottom = 0;
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x)
            if (c.row(y)[x] >> 24 > 128)
                left = std::min(left, x), right = std::max(right, x), top = std::min(top, y), bottom = y;
    // On an empty picture left is still w and right 0, so nothing is drawn.
    if (right <= left) return;
    const double unit = p.width / w, foot = bottom * unit;
    // A third of the building's width, but at least 40, is set against 70, then held down by the
    // height above the foot and by 1.25. A building 210 wide with its foot at 200 gives the
    // smaller of 1 and 1.57, so 1.
    const double size = std::min({std::max((right - left) * unit / 3, 40.0) / 70, (foot - 2) / 126, 1.25});
    Drawing(p, layer, Drawing::whole).use("scaffolding", {std::min(right * unit, p.width - 2) - size * 42, foot}, size);
}

constexpr NamedShape all[] = {{"country", country}, {"site", site}, {"worksite", worksite}};

}  // namespace

std::span<const NamedShape> townShapes() { return all; }

}  // namespace korvadia::art
