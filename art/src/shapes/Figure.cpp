// Gods, soldiers and townspeople: one body, seven heads tall, in many poses. As on the vases, head and legs are seen
// from the side and the chest from the front. What it wears and holds is in art/drawings.
#include <sstream>
#include <stdexcept>

#include "../Ornaments.h"
#include "Drawing.h"

namespace korvadia::art {

namespace {

// The body is 100 high and stands on the origin, facing right.
constexpr double thighLength = 24, shinLength = 23, ankleHeight = 3.5, upperArmLength = 16, forearmLength = 14.5;
constexpr double headSize = 0.148;  // heads are drawn large

// Both directions are measured in the picture and not from the trunk, so leaning moves the
// shoulder but doesn't turn the arm. reach shortens only the upper arm: 0.55 leaves 8.8 of 16.
struct Arm {
    double upper, lower;  // directions: 0 ahead, 90 down
    double reach = 1;     // less where the elbow points at us
};

// The ground is at y 0 and y grows downward, so a hip at -50 is 50 above it. A positive lean tips
// the trunk ahead. Ankles should stay within about 47 of the hip, the length of a straight leg, as
// the shin isn't stretched to reach further.
struct Pose {
    std::string_view name;
    Point hip;
    double lean;
    Point backFoot, frontFoot;  // the ankles
    Arm back, front;
    bool holdsInFront = true;
    double aim = 0, slide = 0;  // how what is held turns from upright, and how far it is pushed through the hand
};

constexpr double down = -ankleHeight;
constexpr Pose poses[] = {
    {"stand", {0, -50}, 0, {-8, down}, {9, down}, {108, 60}, {62, -18}},
    {"offer", {0, -50}, 0, {-8, down}, {9, down}, {112, 30}, {72, -32}},
    {"speak", {0, -49.5}, -3, {-10, down}, {12, down}, {118, -165}, {32, -42}},
    {"command", {0, -48}, -2, {-15, down}, {16, down}, {135, -100}, {-4, -14}, false},
    {"run", {0, -43}, 14, {-37, -17}, {21, down}, {172, 100}, {24, -62}},
    {"dance", {0, -49}, -7, {-5, down}, {17, -17}, {-160, -95}, {-18, -78}},
    {"lift", {0, -43}, -6, {-24, down}, {22, down}, {-138, -72}, {-52, -108}, true},
    {"shoulder", {0, -49}, 4, {-12, down}, {13, down}, {170, -92}, {80, 50}, false},
    {"lunge", {-3, -39}, 15, {-39, -7}, {23, down}, {-160, -80}, {55, 0}, false, 100, 26},
    {"smite", {0, -44}, -3, {-24, down}, {27, down}, {176, -98}, {14, -6}, false, 32},
    {"heave", {0, -41}, 10, {-31, -6}, {25, down}, {152, -128}, {28, -38}, false, -8},
    {"rage", {0, -45}, 4, {-33, -14}, {17, down}, {160, -140}, {18, -30}, false, -12},
    {"pipe", {0, -47}, -10, {-8, down}, {22, -20}, {130, 160}, {20, -62}},
    {"show", {0, -50}, 0, {-8, down}, {9, down}, {108, 60}, {78, -58}},
    {"kneel", {-8, -25}, 5, {-28, -9}, {24, down}, {186, 2, 0.55}, {-2, -2}},
    {"draw", {-3, -46}, -2, {-24, -5}, {19, down}, {186, 0, 0.55}, {-3, -3}},
    {"sling", {3, -43}, -21, {-19, down}, {32, down}, {178, -112}, {-22, -28}, false},
    {"hurl", {0, -44}, -12, {-23, down}, {25, down}, {150, 172}, {-12, -50}, false},
    {"throw", {0, -45}, 2, {-27, -6}, {23, down}, {-150, -78}, {8, -14, 0.8}, false, 104},
    {"level", {0, -46}, -3, {-22, -5}, {20, down}, {148, 72}, {-8, -70}, false, 84, 24},
    {"thrust", {-4, -43}, 12, {-30, -6}, {19, down}, {118, 48}, {62, -14}, false, 66, 14},
    {"guard", {0, -47}, 2, {-19, -5}, {17, down}, {-150, -80}, {75, 10}, false, 102, 6},
    {"charge", {-3, -40}, 14, {-33, -12}, {23, down}, {178, -112}, {62, -12}, false, 20},
    {"unveil", {0, -50}, -1, {-8, down}, {9, down}, {122, -152}, {14, -84}, false},
    {"admire", {2, -49.5}, -7, {-4, down}, {12, down}, {132, -132}, {38, -62}},
    {"sit", {-9, -31}, -3, {9, down}, {19, down}, {105, 8}, {25, -50}},
    {"ride", {0, -50}, 6, {8, -16}, {10, -15}, {-176, -90}, {55, 5}, false, 84, 24},
    {"astride", {0, -44}, 0, {-27, down}, {25, down}, {-150, -78}, {96, 60}, false},
    {"beg", {-8, -27}, 10, {-25, -4}, {-22, -4}, {48, -28}, {24, -34}},
    {"leap", {0, -56}, 10, {-26, -26}, {27, -24}, {10, -14}, {-4, -24}},
    {"balance", {0, -50}, -9, {-4, down}, {17, -27}, {150, 120}, {120, 100}},
    {"bear", {0, -44}, 24, {-15, down}, {17, down}, {120, 10}, {96, -8}},
    {"cling", {-4, -62}, 18, {10, -34}, {13, -33}, {40, 10}, {34, 4}},
    {"box", {-2, -45}, 5, {-22, -5}, {19, down}, {122, -62}, {2, -12}},
    {"drive", {0, -48}, 14, {-8, down}, {8, down}, {40, -10}, {25, 0}},
};

// What is done with a thing, unless the recipe names a pose.
constexpr std::pair<std::string_view, std::string_view> usualPoses[] = {
    {"bow", "draw"},  {"sling", "sling"},  {"sword", "smite"},     {"boulder", "lift"},     {"discus", "hurl"},
    {"torch", "run"}, {"jar", "shoulder"}, {"basket", "shoulder"}, {"thunderbolt", "throw"}};

Pose poseNamed(std::string_view name) {
    const auto found = std::ranges::find(poses, name, &Pose::name);
    if (found == std::end(poses)) throw std::runtime_error("No pose " + std::string(name));
    return *found;
}

// "step" moves the legs of who walks, "swing" the arm of who strikes.
Pose poseOf(const Layer& layer, double time) {
    const std::string thing = layer.text("hold");
    std::string name = layer.text("pose");
    // A pose in the recipe wins; the thing in the hand only fills in for a missing one.
    for (const auto& [held, usual] : usualPoses)
        if (name.empty() && held == thing) name = usual;
    const double swing = layer.number("swing", 100);
    if (name.empty() && (thing == "pick" || thing == "axe")) {
        // These tools have no entry in the table. At swing 100 way is -10 and the forearms point
        // ahead and a little up; at 0 it is 90 and they point nearly down, while the lean grows
        // from 10 to 30 degrees.
        const double way = 90 - swing;
        return {
            "",   {-6, -45}, 30 - swing * 0.2, {-24, down}, {14, down}, {way * 0.7 + 12, way - 6}, {way + 34, way - 14},
            true, way + 62};
    }
    // As time goes from 0 to 1 the sine runs through three full cycles, each of two steps.
    const double step = layer.has("pace") ? std::sin(time * 6 * M_PI) : layer.number("step", 0);
    Pose pose = poseNamed(!name.empty() ? name : step > 1 ? "run" : "stand");
    // Swing 100 keeps the pose of the table; at 60 the aim falls from 32 to -8 and the forearm
    // from -98 to -122.
    if (pose.name == "smite") pose.aim += swing - 100, pose.back.lower += (swing - 100) * 0.6;
    if (layer.has("pace") || (pose.name == "stand" && step != 0)) {
        pose.backFoot = {-16 * step, down}, pose.frontFoot = {16 * step, down};
        // The hip sinks as the feet part: at step 1 it is at -47.4, about 46.7 from each ankle and
        // just within a leg's reach. Left at -50, it would be 49 away.
        pose.hip.y = -50 + 2.6 * step * step;
        if (name.empty() && thing.empty())
            pose.back = {100 + 20 * step, 80 + 14 * step}, pose.front = {75 - 15 * step, 35};
    }
    const bool isStaff = thing == "spear" || thing == "sceptre" || thing.ends_with("ident");
    if (pose.name == "show" && isStaff) pose.slide = thing == "bident" || thing == "sceptre" ? -13 : -24;
    // Comes last, so that an aim in the recipe outranks both table and swing.
    pose.aim = layer.number("aim", pose.aim);
    return pose;
}

std::ostream& operator<<(std::ostream& out, Point point) { return out << point.x << ',' << point.y; }

// Builds text for Drawing::add. Points come out as "x,y" and the pieces are parted by spaces;
// fixed notation keeps small numbers from being written with an exponent.
std::string outline(const auto&... pieces) {
    std::ostringstream text;
    text << std::fixed;
    ((text << pieces << ' '), ...);
    return text.str();
}

// Works out the joints from the pose and paints the body from back to front. Points are either in
// figure space, with the origin on the ground, or in trunk space, measured from the hip and turned
// by the lean; onTrunk leads from the second to the first. The pose is settled in the constructor,
// so the layer must be complete by then, and both layer and drawing must outlive the figure.
class Figure {
public:
    Figure(Drawing& d, const Layer& layer)
        : d(d),
          layer(layer),
          pose(poseOf(layer, d.p.time)),
          woman(layer.has("woman")),
          isLong(layer.has("long") || (woman && !layer.has("short"))),
          skin(tone("skin", woman ? bone : glaze)),
          robe(tone("color", woman ? wine : bone)),
          legs(layer.text("legs")) {}

    Point neck() const { return onTrunk({1, -35}); }

    void draw() {
        d.isFigure = true;
        wearOnTrunk("wings", "wings", glaze);
        if (!isLong) wearOnTrunk("cloak", "chlamys", wine);
        for (const char* behind : {"quiver", "tail"}) wearOnTrunk(behind, behind, glaze);
        if (layer.has("veil")) veil();
        if (legs != "none" && pose.name != "ride") leg(pose.backFoot);
        if (legs != "none") leg(pose.frontFoot);
        // With the back forearm pointing steeply up, the thing is held behind the body and painted
        // before the trunk. Otherwise it comes after the arm that holds it and before the hand,
        // whose fingers close over it.
        const bool isRaised = !pose.holdsInFront && pose.back.lower < -60;
        if (isRaised) held();
        trunk();
        dress();
        head();
        arm(-1);
        if (!isRaised && !pose.holdsInFront) held();
        hand(-1);
        arm(1);
        if (layer.has("shawl") && pose.name != "show") d.use("shawl", elbow(1), 1, 0, tone("shawl", wine));
        if (pose.holdsInFront) held();
        hand(1);
        if (layer.has("shield") && !layer.has("head") && !layer.has("bust")) shield();
    }

private:
    Color tone(std::string_view key, Color otherwise) const { return fired(layer.color(key, otherwise)); }
    Point onTrunk(Point point) const { return pose.hip + point.turned(pose.lean); }
    // side is 1 for the front arm and -1 for the back one.
    Point shoulder(int side) const { return onTrunk({side * (woman ? 7.2 : 8.6), -27.3}); }
    const Arm& armOf(int side) const { return side > 0 ? pose.front : pose.back; }
    Point elbow(int side) const {
        return shoulder(side) + Point{upperArmLength * armOf(side).reach, 0}.turned(armOf(side).upper);
    }
    Point grip(int side) const { return elbow(side) + Point{forearmLength + 1, 0}.turned(armOf(side).lower); }
    // The law of cosines gives how far along the line from hip to ankle the knee lies. At a
    // distance of 40 that is 20.6, and the knee stands out 12.3 to the front; from 47 on the leg
    // is straight.
    Point knee(Point ankle) const {
        const Point way = ankle - pose.hip;
        const double far = std::min(way.length(), thighLength + shinLength),
                     along = (far * far + thighLength * thighLength - shinLength * shinLength) / (2 * far);
        return pose.hip +
               Point{along, -std::sqrt(std::max(0.0, thighLength * thighLength - along * along))}.turned(way.degrees());
    }

    // Bones are drawn hanging down from their joint.
    void along(Point from, Point to, double thick, auto draw) {
        // Turns the y axis from one joint towards the other. thick widens across the bone only,
        // and the length is that of the drawing, whatever the distance.
        d.at(from, 1, (to - from).degrees() - 90, [&] {
            cairo_scale(d.c.cairo(), thick, 1);
            draw();
        });
    }
    double build() const { return layer.number("build", woman ? 0.86 : 1); }

    void wearOnTrunk(const char* key, const char* drawing, Color otherwise) {
        if (layer.has(key)) d.use(drawing, pose.hip, 1, pose.lean, tone(key, otherwise));
    }

    void leg(Point ankle) {
        static constexpr const char* shin =
            "M-2.7,0 C-5.6,4 -5.2,9 -3.2,14 C-2,17.5 -1.6,20 -1.6,23.5 H1.5 C1.3,16 2.4,8 3,0 C2,-3 -2,-3 -2.7,0Z";
        const Point joint = knee(ankle);
        along(pose.hip, joint, build(),
              [&] { d.add("M-6,-3 C-8.8,4 -6.6,14 -2.8,23 C-2,26.5 2.5,26.5 3,23 C5.6,16 7.6,6 5,-4Z"); });
        if (legs == "goat") {
            along(joint, ankle, 1, [&] { d.add("limb 0,0,3.4 -7,11,2.2 0,22,1.4 + M-2,22 H2 L4.5,26.5 H-2Z"); });
            return d.lay(skin);
        }
        along(joint, ankle, build(), [&] { d.add(shin); });
        // An ankle at -5 tips the toes down by 16.5 degrees, one on the ground by none. Higher
        // than 12 the foot hangs and follows the shin: under an upright shin it points down by 35.
        const double tiptoe = ankle.y < -12 ? (ankle - joint).degrees() - 55 : (down - ankle.y) * 11;
        d.at(ankle, 1, tiptoe, [&] { d.add("M-1.6,-1.5 C-2,1 -3.2,2 -2.8,3.5 H10.5 C10,2.3 6.5,2 1.5,-1.8Z"); });
        // Thigh, shin and foot are laid as one part, so no line shows at knee or ankle. Greaves
        // and muscles come after, as they lie on top.
        d.lay(skin);
        along(joint, ankle, build(), [&] {
            if (layer.has("greaves"))
                d.add("M-2.6,1 C-5.4,5 -5,9 -3.2,14 L-1.8,19.5 H1.6 C1.8,14 2.6,8 3,0 C2,-3 -1,-2 -2.6,1Z").lay(wine);
            else if (d.shows(2.2))
                d.cut("M0.4,-1.6 C-1,-0.4 -0.8,1.4 0.8,2.2 M-1.6,5 C-0.4,9 -0.8,13 -0.6,17");
        });
        if (d.shows(2.2) && !isLong) along(pose.hip, joint, build(), [&] { d.cut("M-2.5,7 C-2.4,12 -1,16 0,19"); });
    }

    void trunk() {
        d.add(outline("limb", onTrunk({0.3, -28}), woman ? 2.3 : 3.2, neck() + Point{0, -2}, woman ? 2 : 2.6));
        d.at(pose.hip, 1, pose.lean, [&] {
            // Legs and arms follow the full build, but a man's trunk stops at 1.15.
            cairo_scale(d.c.cairo(), woman ? 0.86 : std::min(build(), 1.15), 1);
            d.add(
                "M-3,-32 C-6,-30.5 -10,-31 -11,-27 C-10,-19 -4.4,-15 -4.2,-9 C-4.6,-6 -7,-3 -6.6,2 H5.6 C5.6,-3 4.4,-6 "
                "4.4,-9 C5,-15 10,-19 11,-27 C10,-31 6,-30.5 3,-32Z");
            // The joint at the hip leaves out the line where the trunk meets the legs.
            d.lay(skin, {0, 3}, 9);
            if (d.shows(3) && !woman) d.use("chest");
        });
    }

    void dress() {
        // Bare skin ends it here: no skirt, bodice or armour, even if the recipe asks for them.
        if (layer.has("nude")) return wearOnTrunk("ribs", "ribs", bone);
        if (legs != "none") isLong ? gown() : skirt();
        d.at(pose.hip, 1, pose.lean, [&] {
            if (woman) cairo_scale(d.c.cairo(), 0.88, 1);
            if (!layer.has("kilt")) d.use("bodice", {}, 1, 0, robe);
            if (layer.has("armour")) d.use("cuirass", {}, 1, 0, tone("armour", glaze));
            if (layer.has("aegis")) d.use("aegis");
            if (isLong && layer.has("cloak")) d.use("himation", {}, 1, 0, tone("cloak", wine));
        });
    }

    void skirt() {
        const auto hem = [&](Point foot, double side) {
            const Point thigh = knee(foot) - pose.hip;
            return pose.hip + thigh * 0.5 + Point{0, side * 6.8}.turned(thigh.degrees());
        };
        // While walking the back foot can be ahead; without the swap the two ends of the hem would
        // change places and twist the cloth.
        const bool crossed = pose.backFoot.x > pose.frontFoot.x;
        const Point back = hem(crossed ? pose.frontFoot : pose.backFoot, 1),
                    front = hem(crossed ? pose.backFoot : pose.frontFoot, -1), sag = (back + front) * 0.5 + Point{0, 5};
        d.add(outline('M', onTrunk({-4.8, -9.5}), 'Q', onTrunk({-9, -3}), back, 'Q', sag, front, 'Q', onTrunk({7, -5}),
                      onTrunk({4.8, -9.5}), 'Z'))
            .lay(robe);
        if (!d.shows(3)) return;
        // The weights are those of the hem's quadratic curve, so each fold ends right on it: at
        // 0.2 they are 0.64, 0.32 and 0.04.
        for (double t : {0.2, 0.4, 0.6, 0.8})
            d.cut(outline('M', onTrunk({8 * t - 4, -7}), 'L',
                          back * ((1 - t) * (1 - t)) + sag * (2 * t * (1 - t)) + front * (t * t)));
    }

    // Down to the ankles, with a woven band and a hem.
    void gown() {
        const auto [backFoot, frontFoot] =
            std::minmax(pose.backFoot, pose.frontFoot, [](Point a, Point b) { return a.x < b.x; });
        const double stride = (backFoot.x + frontFoot.x) / 2;  // it hangs as wide as ever when the feet pass each other
        // With both feet at x 0 the hem runs from -10 to 9. A lifted back foot takes its end of
        // the hem along, while the front end stays at -5.
        const Point back{std::min(backFoot.x - 5.5, stride - 10), std::min(backFoot.y, -5.0)},
            front{std::max(frontFoot.x + 4, stride + 9), -5};
        const std::string cloth = outline(
            'M', onTrunk({-4.4, -9.5}), 'C', onTrunk({-11, -2}), onTrunk({-9, 9}), knee(backFoot) + Point{-6.5, 3}, 'L',
            back, 'L', front, 'L', knee(frontFoot) + Point{4, 0}, 'Q', knee(frontFoot) + Point{3.4, -5},
            (pose.hip + knee(frontFoot)) * 0.5 + Point{5.4, -5}, 'L', onTrunk({4.4, -9.5}), 'Z');
        d.add(cloth).lay(robe);
        if (!d.shows(4)) return;
        // Band, folds and hem may run past the cloth; the clip cuts them to its shape.
        cairo_save(d.c.cairo());
        d.c.svg(cloth.c_str());
        cairo_clip(d.c.cairo());
        const Color trim = robe == glaze ? wine : glaze;
        const Point middle = (back + front) * 0.5, lap = (knee(backFoot) + knee(frontFoot)) * 0.5;
        if (layer.has("woven")) {
            d.use("woven", {0, -50}, 1, 0, isLight(robe) ? glaze : bone);
            d.add(outline("taper 1.8,3 M", onTrunk({0.5, -9}), 'Q', lap, middle)).lay(trim);
        } else {
            for (double t : {-0.32, -0.11, 0.11, 0.32})
                d.cut(outline('M', onTrunk({t * 8, -8}), 'Q', lap + Point{t * 22, 0}, middle + (front - back) * t));
        }
        d.at(back, 1, (front - back).degrees(), [&] {
            d.add("box -5,-6,70,8").lay(trim);
            // The meander gets its colour directly and not through the cast, so a statue goes
            // without it.
            if (d.shows(1.4) && !layer.has("cast")) meander(d.c, -4, -5, 64, 4, clayBright);
        });
        cairo_restore(d.c.cairo());
    }

    // It falls from the head, and a lifted hand draws it forward.
    void veil() {
        // In "unveil" the front edge follows the hand, otherwise it ends at the neck. draw calls
        // this before legs and trunk, so the cloth hangs behind them.
        const Point top = neck() + Point{-1, -15}, edge = pose.name == "unveil" ? grip(1) : neck();
        d.add(outline('M', top, 'Q', top + Point{-11, 0}, onTrunk({-12.5, -26}), 'L', onTrunk({-17, 16}), 'L',
                      onTrunk({-11, 10}), 'L', onTrunk({0, 0}), 'L', Point{edge.x - 4, -36}, 'L',
                      Point{edge.x + 2, -28}, 'L', edge, 'Q', Point{edge.x * 0.6, top.y + 5}, top, 'Z'))
            .lay(tone("veil", wine));
        if (pose.name == "unveil")
            for (double x : {-1.0, -5.0, -9.0})
                d.cut(outline('M', edge, 'Q', edge + Point{x, 14}, Point{edge.x + x, -40 + x}));
    }

    void head() {
        // The head takes only three tenths of the lean, so it stays nearly upright when the body
        // bends. The move inside puts point 116,138 of the head drawings on the neck.
        d.at(neck(), headSize * layer.number("headsize", 1), pose.lean * 0.3, [&] {
            d.move({-116, -138}, 1);
            // A ready face stands for the whole head: no hair, beard or hat is added.
            if (layer.has("face")) return d.use("face-" + layer.text("face"), {}, 1, 0, skin);
            const Color hair = tone("hair", glaze);
            const bool isBare = !layer.has("helmet") && !layer.has("hood") && !layer.has("curls");
            // Painted before the profile, so that the locks fall behind the face.
            if (layer.has("locks") || (woman && !layer.has("bun") && !layer.has("veil")))
                d.use("locks", {}, 1, 0, hair);
            d.use(woman ? "profile-woman" : "profile", {}, 1, 0, skin);
            if (layer.has("jowls")) d.use("jowls", {}, 1, 0, skin);
            if (isBare || woman) d.use(layer.has("bald") ? "fringe" : "hair", {}, 1, 0, hair);
            // Unless the recipe gives a colour, a beard turns wine beside glaze hair, to stand out
            // from it, and otherwise matches the hair.
            for (const char* part : {"beard", "stubble", "curlbeard"})
                if (layer.has(part)) d.use(part, {}, 1, 0, tone(part, hair == glaze ? wine : hair));
            for (const char* part : {"bun", "braid", "snakes", "curls", "topknot"})
                if (layer.has(part)) d.use(part, {}, 1, 0, hair);
            for (const char* part :
                 {"hood", "cap", "pilos", "hat", "turban", "sakkos", "raised-helmet", "diadem", "polos"})
                if (layer.has(part)) d.use(part, {}, 1, 0, tone(part, wine));
            for (const char* part : {"laurelled", "horns", "crescent", "rayed", "earring"})
                if (layer.has(part)) d.use(part, {}, 1, 0, tone(part, bone));
            if (layer.has("helmet")) d.use(woman ? "helmet-attic" : "helmet", {}, 1, 0, tone("helmet", wine));
        });
    }

    void arm(int side) {
        if (layer.has("armless")) return;
        along(shoulder(side), elbow(side), build(), [&] {
            cairo_scale(d.c.cairo(), 1, armOf(side).reach);
            d.add("M-3,-1 C-4.2,4 -3.5,10 -2,16 C-1,18.4 1,18.4 2,16 C3.5,10 4.2,4 3,-1 C2,-4 -2,-4 -3,-1Z");
        });
        along(elbow(side), grip(side), build(),
              [&] { d.add("M-2,0 C-3.2,4 -2,9 -1.2,14 H1.2 C2,9 3.2,4 2,0 C1,-2.4 -1,-2.4 -2,0Z"); });
        // Both bones are one part, so the elbow shows no line, and the joint lets the arm grow out
        // of the shoulder.
        d.lay(skin, shoulder(side), 5);
    }

    void hand(int side) {
        if (layer.has("armless")) return;
        // True for the hand that has the main thing: the front one if holdsInFront, else the back
        // one.
        const bool isMain = pose.holdsInFront == (side > 0);
        const bool grips =
            layer.has(isMain ? "hold" : "carry") || layer.text("hold") == "bow" || (!isMain && layer.has("veil"));
        if (!isMain && layer.has("carry")) thing(layer.text("carry"), grip(side), 0, 0);
        d.at(grip(side), 1, armOf(side).lower, [&] {
            d.add(grips ? "M-2.4,-1.2 C-1,-2.6 2.4,-2.8 2.6,-1 V1.4 C2,2.8 -1,2.4 -2.4,1.2Z"
                        : "M-2.4,-1.2 L0,-1.8 L2,-3.6 L2.6,-3 L1.6,-1.2 L6.4,-1.2 C6,0.6 2,1.9 -2.4,1.2Z");
            d.lay(skin, {-2.6, 0}, 2.2);
            if (grips && d.shows(1)) d.cut("M0.6,-1.1 H2.5 M0.6,0 H2.6 M0.6,1.1 H2.5");
        });
    }

    void held() {
        const std::string name = layer.text("hold");
        if (name.empty() || layer.has("armless")) return;
        const Point hand = grip(pose.holdsInFront ? 1 : -1);
        // A shortened back arm means the bow is drawn: the string bends through the back hand and
        // an arrow is added. Either way the string ends 24 above and below the hand that holds the
        // bow.
        if (name == "bow" && pose.back.reach < 1) {
            d.add(outline("taper 0.4 M", hand + Point{-9, -24}, 'L', grip(-1), 'L', hand + Point{-9, 24}))
                .layFlat(glaze);
            d.at(hand, 1, 0, [&] { d.add("M7,-2.4 L15,0 L7,2.4Z + box -4,-0.6,12,1.2").lay(glaze); });
        } else if (name == "bow") {
            d.add(outline("taper 0.3 M", hand + Point{-9, -24}, 'L', hand + Point{-9, 24})).layFlat(glaze);
        }
        thing(name, hand, pose.aim, pose.slide);
    }

    // A drawing made for the hand, or a silhouette that stands on it.
    void thing(const std::string& name, Point hand, double aim, double slide) {
        const Color color = tone("held", glaze);
        // The slide runs along the thing's own axis: with aim 100 and slide 26 it moves about 25.6
        // ahead and 4.5 down.
        if (d.p.recipes.hasDrawing("held-" + name))
            return d.use("held-" + name, hand + Point{0, -slide}.turned(aim), 1, aim, color);
        const double size = layer.number("holdsize", 17);
        // At size 17 its corner is 6.5 behind and 16 above the hand, so it stands upright on the
        // palm whatever the aim.
        d.at(hand + Point{2 - size / 2, 1 - size}, size / Icons::field, 0, [&] {
            d.p.icons.outline(name, d.c.cairo());
            d.add("").lay(color);
        });
    }

    void shield() {
        const Point middle = (elbow(1) + grip(1) * 2) * (1 / 3.0) + Point{0, 2};
        d.use(layer.text("form", "hoplon"), middle, 1, 0, tone("shield", wine));
        if (layer.has("blazon")) d.use(layer.text("blazon"), middle, 1, 0, bone);
    }

    Drawing& d;
    const Layer& layer;
    const Pose pose;
    // The constructor relies on this order: isLong, skin and robe are worked out from woman.
    const bool woman, isLong;
    const Color skin, robe;
    const std::string legs;
};

// "folk wine hold=spear shield helmet": a whole figure, with room above it. "pace" walks there and back in a clip.
void folk(Painter& p, const Layer& layer) {
    Layer turned = layer;
    // The drawing gets the turned layer and the figure the plain one; the flip mirrors the whole
    // field, so the figure needs no pose for walking back.
    if (layer.has("pace") && p.time >= 0.5) turned.set("flip", "1");
    Drawing d(p, turned);
    // Puts the origin at the middle of the lower edge; a body of 100 takes 90 of the field.
    d.move({50, 100}, 0.9);
    Figure(d, layer).draw();
}

// "person bust beard": the same from near, down to the hip unless it says "bust" or "head".
void person(Painter& p, const Layer& layer) {
    const bool isHead = layer.has("head"), isBust = layer.has("bust");
    // So many units of the body fill the side of the square: a bust at 52 is enlarged by 100 / 52,
    // about 1.92.
    const double seen = isHead ? 33 : isBust ? 52 : 62;
    const Point neck = isHead ? Point{49, 70} : isBust ? Point{36, 56} : Point{38, 42};
    Layer near = layer;
    const double side = layer.size(1) * p.shorter();
    // The drawing would else fall back to the size of the look and no longer match the side used
    // for line and clip.
    if (!layer.has("size")) near.set("size", "1");
    near.set("line", std::to_string(std::clamp(side / seen * 0.3, 0.7, 1.9)));
    // Set before the drawing opens its group, so the clip holds when the finished group is
    // painted. Unless round or boxed, the clip is four sides wide and in effect cuts above and
    // below.
    if (layer.has("round"))
        p.canvas.circle(p.width / 2, p.height / 2 - 0.5, p.shorter() * layer.number("clip", 0.41));
    else
        p.canvas.rect(layer.number("x", p.look.x) * p.width - side * (layer.has("boxed") ? 0.5 : 2),
                      layer.number("y", p.look.y) * p.height - side / 2, side * (layer.has("boxed") ? 1 : 4), side);
    cairo_clip(p.canvas.cairo());
    Drawing d(p, near);
    // The figure settles its pose and the drawing's constructor doesn't read it, so this may come
    // between the two but not later.
    if (isHead || isBust) near.set("pose", "show");
    if (isHead) near.set("armless", "1");
    Figure figure(d, near);
    d.move(neck, 100 / seen);
    // Brings the figure's neck to that point, however the pose leans or crouches.
    d.move(figure.neck() * -1, 1);
    figure.draw();
}

// "ship rows=2 sail=wine", "round" for a freighter.
void ship(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    d.isFigure = true;
    const Color sail = fired(layer.color("sail", bone));
    // The sail is painted first, and the hull and oars go over it.
    if (!layer.has("mastless")) d.use("sail", {}, 1, 0, sail);
    if (layer.has("sign")) p.icon(layer.text("sign"), 53, 31, 24, isLight(sail) ? wine : bone);
    d.use(layer.has("round") ? "freighter" : "galley");
    // Counts down, so the row furthest from the origin is painted first: with 2 rows, one at
    // 2.4,-3 and then one at 0,0.
    for (int row = int(layer.number("rows", 1)); row-- > 0;) d.use("oars", {row * 2.4, row * -3.0});
}

constexpr NamedShape all[] = {{"folk", folk}, {"person", person}, {"ship", ship}};

}  // namespace

std::span<const NamedShape> figureShapes() { return all; }

}  // namespace korvadia::art
