// People of the town and the field, small enough to stand before their houses.
#include <array>
#include <cmath>
#include <initializer_list>
#include <span>
#include <string>

#include "Drawing.h"

namespace korvadia::art {

namespace {

// A point of the figure, with y growing downward. The limbs and tools are built as chains of such
// points, each found from the one before by an angle and a length.
struct Joint {
    double x, y;
    // The place in that direction: 0 is down, 90 ahead.
    Joint toward(double degrees, double length) const {
        // Sine goes to x and cosine to y because 0 points down: from (49, 58), 90 degrees and
        // length 10 give (59, 58). Negative angles go backward and 180 goes up.
        return {x + std::sin(degrees * M_PI / 180) * length, y + std::cos(degrees * M_PI / 180) * length};
    }
};

// Takes x, y pairs in a flat list, so the count must be even. The ink goes first and wider; the
// colour on top leaves a rim of 0.75 * d.edge on both sides. The span only views the list, which
// lives as long as the call.
void bone(Drawing& d, std::initializer_list<double> points, Color color, double thick) {
    const std::span line(points.begin(), points.size());
    d.c.polygon(line, false).stroke(ink, thick + d.edge * 1.5);
    d.c.polygon(line, false).stroke(color, thick);
}

// The trunk of a horse with its legs and tail, the breast at (56, 62).
void horse(Drawing& d, Color coat) {
    // Paints from back to front: tail and the darker far legs, then the trunk that hides their
    // upper ends, then the near legs over the trunk.
    const Color far = darker(coat, 0.3), tail = darker(coat, 0.45);
    d.paint("M4,56 C-8,54 -13,66 -9,90 C-3,86 2,74 8,66Z", tail);
    bone(d, {55, 70, 71, 73, 66, 87}, far, 6);
    bone(d, {18, 72, 22, 84, 17, 96}, far, 6);
    d.paint("M38,50 C44,44 58,44 63,54 C66,66 60,77 53,78 C40,74 26,76 14,80 C2,80 -2,66 5,57 C16,50 28,56 38,52Z",
            coat);
    bone(d, {53, 74, 56, 85, 53, 96}, coat, 6.4);
    bone(d, {10, 74, 3, 84, 6, 96}, coat, 6.4);
    // Hooves go under the three legs that end at y = 96. The far foreleg is lifted, ends at y = 87
    // and gets none.
    for (double x : {53.0, 6.0, 17.0}) bone(d, {x - 1, 97, x + 3, 97}, hex(0x2a1a14), 4);
}

// A wing that is raised backward from (x, y).
void feathers(Drawing& d, double x, double y, Color color, double size) {
    // Counts down so that the longest feather, i = 0, lies on top. It points up and back at -112
    // degrees; i = 4 points straight back at -180 and is shortened to 0.64 of the length.
    for (int i = 4; i >= 0; --i) {
        // Saved and restored for each feather, or the turns and scales would add up.
        cairo_save(d.c.cairo());
        cairo_translate(d.c.cairo(), x, y);
        cairo_rotate(d.c.cairo(), (-112 - i * 17) * M_PI / 180);
        cairo_scale(d.c.cairo(), size * (1 - i * 0.09), size);
        d.paint("M0,-6 C18,-11 42,-9 56,0 C40,9 18,8 0,6Z", i % 2 ? darker(color, 0.08) : color, 0.1, 0.14);
        cairo_restore(d.c.cairo());
    }
}

// One figure that looks to the right, 100 high, in a tunic.
class Folk {
public:
    // Reads the options once, then sets the transform under which the whole figure is drawn.
    // "pace" replaces a fixed step by a sine that makes three full cycles while time goes from 0
    // to 1; without it, step is 0.6 unless the layer gives one. A swing of 100 is the resting
    // value that the sword poses are measured from.
    Folk(Painter& p, const Layer& layer)
        : d(p, layer),
          layer(layer),
          woman(layer.has("woman")),
          tool(layer.text("hold")),
          legs(layer.text("legs")),
          skin(layer.color("skin", woman ? hex(0xf3dfc4) : hex(0xc98150))),
          tunic(layer.color(hex(0xf6ead2))),
          step(layer.has("pace") ? std::sin(p.time * 6 * M_PI) : layer.number("step", 0.6)),
          swing(layer.number("swing", 100)) {
        // Together the three calls scale about the foot point (50, 100), so the ground stays at y
        // = 100 at any size. With horse legs, x = 38 is put there instead, which moves the figure
        // forward and makes room for the hindquarters and tail.
        cairo_translate(d.c.cairo(), 50, 100);
        // The boulder reaches up to y = -29. At 0.76 that lands at 100 - 129 * 0.76 = 2; at 0.88
        // it would stand about 13 units above the field.
        const double size = tool == "boulder" ? 0.76 : 0.88;  // leaves room for what is held up
        cairo_scale(d.c.cairo(), layer.has("bull") ? 1.1 : size, size);
        cairo_translate(d.c.cairo(), legs == "horse" ? -38 : -50, -100);
    }

    // Painting order is depth: cloak, far arm, legs, body, head, near arm with its tool, shield.
    // Moving a call changes what covers what.
    void draw() {
        // Pick and axe are held in both hands, so the far arm is left out and strike() takes the
        // place of carry().
        const bool swung = tool == "pick" || tool == "axe";
        if (layer.has("cloak")) d.paint("M46,25 C34,32 28,54 24,78 L40,82 L52,40Z", layer.color("cloak", wine));
        // Wings stand in for arms here, so the early return skips the tool and the shield; of the
        // parts shared with other figures only cloak, chest and head remain.
        if (legs == "bird") {
            bird();
            return head();
        }
        if (!swung) arm(farArm(), darker(skin, 0.24));
        if (legs == "horse") {
            horse(d, layer.color("coat", hex(0x6f4426)));
        } else if (legs == "fish") {
            fish();
        } else if (legs == "rider") {
            // A rider shows one bent leg, and gets the robe over it like a person on foot.
            limb({Joint{49, 58}, Joint{64, 68}, Joint{60, 86}}, skin, 6.4);
        } else if (!woman) {
            // The legs take opposite strides, the far one first and darker. A woman gets none, as
            // her robe hangs to y = 95.
            leg(-step, darker(skin, 0.24));
            leg(step, skin);
        }
        (legs.empty() && !layer.has("bull")) || legs == "rider" ? robe() : chest();
        // The bull's head takes the place of the human one, so helmet, cap and hair options have
        // no effect with it.
        layer.has("bull") ? bull() : head();
        if (swung)
            strike();
        else
            carry();
        if (layer.has("shield")) {
            // Last of all, so that the shield covers the body and whatever the near arm holds
            // there.
            d.disc(56, 46, 17, 18, layer.color("shield", wine));
            d.c.ellipse(56, 46, 11, 12).stroke(gold, 2.4);
            d.c.circle(56, 46, 4).fill(gold);
        }
    }

private:
    using Bones = std::array<Joint, 3>;

    // Like bone(), but for exactly three joints: the inked outline first, then the colour.
    void limb(const Bones& bones, Color color, double thick) {
        const double points[] = {bones[0].x, bones[0].y, bones[1].x, bones[1].y, bones[2].x, bones[2].y};
        d.c.polygon(points, false).stroke(ink, thick + d.edge * 1.5);
        d.c.polygon(points, false).stroke(color, thick);
    }
    void arm(const Bones& bones, Color color) { limb(bones, color, 5.4); }
    // One unit of stride turns the thigh by 26 degrees, and the shin bends further back, more so
    // on the trailing leg. A stride of 0.6 gives thigh 15.6 and shin 9.6; -0.6 gives -15.6 and
    // -29.6.
    void leg(double stride, Color color) {
        const double thigh = stride * 26, shin = stride < 0 ? thigh - 14 : thigh - 6;
        const Joint hip{49, 58}, knee = hip.toward(thigh, 18), heel = knee.toward(shin, 20);
        limb({hip, knee, heel}, color, 6.4);
        // The shoe has two points, so the heel is given twice to fill the three joints that limb()
        // takes.
        limb({heel, heel, {heel.x + 5, heel.y + 0.5}}, hex(0x6f4426), 4.4);
    }
    // Both angles are measured from straight down, not from each other, and the forearm is one
    // unit shorter than the upper arm. bent(34, 92) puts the elbow near (56.8, 41.6) and the hand
    // near (69.8, 41.2).
    static Bones bent(double upper, double lower, double length = 14) {
        const Joint shoulder{49, 30}, elbow = shoulder.toward(upper, length);
        return {shoulder, elbow, elbow.toward(lower, length - 1)};
    }
    // Picks the pose by tool; both arms start from the same shoulder. A pose that needs two hands
    // has to be kept in step with nearArm().
    Bones farArm() const {
        if (tool == "basket" || tool == "jar" || tool == "bow") return bent(60, 92);
        if (tool == "dance") return bent(-94, -162 + 14 * step);
        // Mirrors the near arm, with longer bones: the hands end near x = 32 and x = 66 at y =
        // 0.4, under the stone that carry() draws.
        if (tool == "boulder") return bent(-128, -174, 19);
        if (tool == "discus") return bent(70, 100);
        // Swings along with the near leg, while an empty near hand swings against it. At step =
        // 0.6 this upper arm stands at 18 degrees and the near one at -18.
        return bent(step * 30, step * 30 + 24);
    }
    Bones nearArm() const {
        if (tool == "bow") return bent(100, -95);
        if (tool == "sling") return bent(-120, 190);
        // At the resting swing of 100 the forearm lies at 92 degrees, and it turns degree for
        // degree with swing.
        if (tool == "sword") return bent(52, 92 + swing - 100);
        if (tool == "speech") return bent(80, 140);
        if (tool == "dance") return bent(94, 166 + 14 * step);
        if (tool == "boulder") return bent(128, 174, 19);
        if (tool == "discus") return bent(-80, -60);
        if (tool == "torch") return bent(80, 130);
        if (tool.empty()) return bent(-step * 30, 20 - step * 30);
        // The common pose for things carried in front, with the hand near (70, 41). Basket, jar,
        // lyre and scroll are drawn at fixed places around that point, so changing these angles
        // means moving them too.
        return bent(34, 92);
    }

    // The bare upper body, used where robe() is not. The cloth from the waist down is painted only
    // when legs is empty, which here means the bull; horse, fish and bird bodies go on below the
    // waist by themselves.
    void chest() {
        d.paint("M39,27 C44,21 56,21 61,27 L62,50 H40Z", skin);
        d.lines("M44,37 C48,40 52,40 55,36 M51,40 V48", darker(skin, 0.45), 1.6);
        if (woman) d.paint("M41,33 C46,36 56,36 61,32 L61,40 C54,43 46,43 40,40Z", tunic);
        if (legs.empty()) d.paint("M38,46 H63 L66,68 H34Z", tunic);
    }

    // A woman to the waist, with wings for arms, and the claws of an eagle.
    void bird() {
        const Color feather = layer.color("feathers", hex(0x8f2f1e)), horn = hex(0xe2b04a);
        d.paint("M42,62 L34,92 L44,87 L51,95 L58,87 L68,92 L59,62Z", darker(feather, 0.3));
        for (int side : {-1, 1}) {
            cairo_save(d.c.cairo());
            cairo_translate(d.c.cairo(), 51 + side * 7, 36);
            // A scale of -1 mirrors the wing, so both sides share one feather shape. The shoulder
            // is moved by side * 7 before the mirroring, while x still runs to the right.
            cairo_scale(d.c.cairo(), side, 1);
            // Again the longest feather comes last and lies on top: i = 5 hangs at 38 degrees with
            // 0.575 of the length, i = 0 rises at -62 with full length.
            for (int i = 5; i >= 0; --i) {
                cairo_save(d.c.cairo());
                cairo_rotate(d.c.cairo(), (i * 20 - 62) * M_PI / 180);
                cairo_scale(d.c.cairo(), 1 - i * 0.085, 1);
                d.paint("M0,-4 C18,-10 42,-9 53,0 C40,8 18,7 0,5Z", i % 2 ? feather : lighter(feather, 0.22));
                cairo_restore(d.c.cairo());
            }
            cairo_restore(d.c.cairo());
            const double x = 51 + side * 8;
            // One shank from y = 74 to y = 90, then three claws that start from its end. The same
            // path is drawn twice, wide in ink and then narrower in horn, to give it an outline.
            d.lines(("M" + std::to_string(x) + ",74 v16 m0,0 l-7,7 m7,-7 v9 m0,-9 l7,7").c_str(), ink, 4 + d.edge);
            d.lines(("M" + std::to_string(x) + ",74 v16 m0,0 l-7,7 m7,-7 v9 m0,-9 l7,7").c_str(), horn, 4);
        }
        d.paint("M40,46 C32,62 36,78 43,80 C48,78 50,72 51,68 C52,72 54,78 59,80 C66,78 70,62 62,46Z", feather);
        chest();
        // This long hair goes over the chest but before head(), which draw() calls next, so the
        // face covers its front edge.
        d.paint("M46,4 C34,8 38,24 32,38 C40,42 46,36 47,24Z", layer.color("hair", hex(0x2a1a14)));
    }

    // The tail starts at y = 48 and the chest, painted afterwards, reaches y = 50, which hides the
    // join. The hair down the back is laid here for the same reason: chest and head must cover it.
    void fish() {
        const Color scales = layer.color("scales", hex(0x3f8f98));
        d.paint("M40,48 C36,70 44,90 64,92 C76,92 84,86 86,78 L98,84 L96,66 L84,58 L80,70 C76,78 66,76 62,48Z", scales);
        d.lines("M44,58 q4,5 8,0 q4,5 8,0 M46,67 q4,5 8,0 q4,5 8,0 M51,76 q4,5 8,0 q4,5 8,0", lighter(scales, 0.5),
                1.8);
        d.paint("M46,4 C34,8 38,26 30,44 C40,50 48,38 47,24Z", layer.color("hair", hex(0x2a1a14)));
    }

    // The first horn comes before the skull, which covers its root; the second horn and the ear
    // come after and sit on top.
    void bull() {
        const Color horn = hex(0xf2e3c6);
        d.paint("M47,8 C37,6 33,-4 38,-13 C41,-5 46,-2 54,0Z", horn);
        d.paint("M40,26 C38,8 48,-2 59,2 C66,5 76,14 78,21 C78,28 71,30 66,28 C60,32 46,34 40,26Z", skin);
        d.paint("M56,4 C56,-6 62,-12 70,-13 C68,-6 68,0 64,7Z", horn);
        d.paint("M47,7 C40,6 36,10 35,14 C40,16 45,14 49,11Z", darker(skin, 0.2));
        d.c.circle(61, 12, 2.4).fill(hex(0xf0b030));
        d.c.circle(74, 22, 1.6).fill(ink);
    }

    // The length decides what is seen of the legs that were painted before: a woman's robe ends at
    // y = 95, the long one at 90, the short one at 70. "woman" is tested first, so for her "long"
    // does no more than take away the belt.
    void robe() {
        if (woman) {
            d.paint("M42,26 C46,22 54,22 58,26 L60,46 L68,95 H32 L39,46Z", tunic);
            d.lines("M45,50 L41,92 M52,50 L53,92 M57,50 L62,92", darker(tunic, 0.35), 1.8);
        } else if (layer.has("long")) {
            d.paint("M41,26 C45,22 55,22 59,26 L62,46 L66,90 H34 L38,46Z", tunic);
            d.paint("M42,26 C34,40 36,64 44,76 C56,74 64,60 62,48 C52,48 46,38 46,25Z", layer.color("sash", wine));
        } else {
            d.paint("M41,26 C45,22 55,22 59,26 L61,46 L67,70 H32 L39,46Z", tunic);
            d.lines("M44,52 L41,67 M52,52 L53,67", darker(tunic, 0.35), 1.8);
        }
        if (!layer.has("long")) d.lines("M40,47 H60", hex(0x8a4520), 3.2);
    }

    // The face comes first and one covering goes over it. The first match wins: helmet, cap, bald,
    // then plain hair, so "helmet bald" shows the helmet.
    void head() {
        d.paint("M44,14 C44,2 60,2 61,11 L65,16 L61,18 C61,24 56,26 50,25 C45,23 44,19 44,14Z", skin);
        d.c.ellipse(58, 12.5, 1.5, 1.9).fill(ink);
        const Color hair = layer.color("hair", hex(0x2a1a14));
        if (layer.has("helmet")) {
            d.paint("M34,20 C32,-2 52,-8 62,1 C50,0 42,8 42,24Z", layer.color("helmet", wine));
            d.paint("M43,24 C40,4 60,0 62,11 L54,12 L55,24Z", hex(0xd0a04e));
        } else if (layer.has("cap")) {
            d.paint("M42,13 C43,4 46,-5 52,-9 C58,-4 62,3 63,11Z", layer.color("cap", hex(0xa9763f)));
            // The beard under the cap takes the colour of the hair, though the cap hides the hair
            // itself.
            if (!woman) d.paint("M50,20 C54,21 58,19 62,18 C62,28 56,31 51,27Z", hair);
        } else if (layer.has("bald")) {
            d.paint("M43,12 C41,20 44,28 49,26 L50,19 C47,18 45,16 43,12Z", hex(0xe9dfd0));
            d.paint("M50,22 C54,23 58,21 61,19 C63,33 56,37 49,29Z", hex(0xe9dfd0));
        } else {
            d.paint("M42,20 C38,2 56,-4 62,8 C56,8 52,10 51,16 C48,18 46,20 42,20Z", hair);
            if (woman) d.disc(41, 10, 5, 5, hair);
        }
    }

    // The two-point form of limb(), with a thinner rim of ink for slender things such as shafts
    // and strings of iron or wood.
    void line(Joint from, Joint to, Color color, double thick) {
        const double points[] = {from.x, from.y, to.x, to.y};
        d.c.polygon(points, false).stroke(ink, thick + d.edge * 1.1);
        d.c.polygon(points, false).stroke(color, thick);
    }

    // A tool with a long handle in both hands.
    void strike() {
        // The swing angle runs from the shoulder: 0 is down, 90 ahead, 180 overhead. The head of
        // the tool leads the hand by 6 degrees. At swing = 90 the hand is at (73, 30) and the end
        // of the handle near (97.7, 25).
        const Joint shoulder{50, 30}, hand = shoulder.toward(swing, 23), end = shoulder.toward(swing + 6, 48);
        line(hand.toward(swing + 180, 8), end, hex(0x9a6437), 3);
        const Joint before = end.toward(swing + 90, 13), behind = end.toward(swing - 90, 13);
        if (tool == "pick") {
            // Both tips are drawn back 5 toward the holder while the middle is pushed out by 3,
            // which bends the iron into an arc.
            const Joint tip = before.toward(swing + 180, 5), tail = behind.toward(swing + 180, 5);
            const Bones iron{tip, end.toward(swing, 3), tail};
            limb(iron, hex(0xb9bcbc), 3.4);
        } else {
            if (layer.has("bull")) {
                // With the bull the axe gets a second, larger blade on the opposite side of the
                // handle.
                const Joint top = end.toward(swing + 90, 15), a = top.toward(swing, 11),
                            b = top.toward(swing + 180, 11);
                const double blade[] = {end.x, end.y, a.x, a.y, b.x, b.y};
                d.c.polygon(blade).fillKeep(hex(0xcfd2d2));
                d.c.stroke(ink, d.edge);
            }
            // A triangle with its point on the handle and its edge 12 away and 18 long. At swing =
            // 90 the edge lies level near y = 37, from x = 88.7 to 106.7.
            const Joint low = end.toward(swing - 90, 12), a = low.toward(swing, 9), b = low.toward(swing + 180, 9);
            const double blade[] = {end.x, end.y, a.x, a.y, b.x, b.y};
            d.c.polygon(blade).fillKeep(hex(0xcfd2d2));
            d.c.stroke(ink, d.edge);
        }
        // The arm follows the tool so that the hand closes over the handle. Its elbow lags 12
        // degrees behind, which keeps the arm slightly bent.
        arm({shoulder, shoulder.toward(swing - 12, 12), hand}, skin);
    }

    // Poses the near arm, draws the tool, then the arm over it. Some tools hang on the computed
    // hand, others have fixed coordinates that fit one pose of nearArm(). A tool without a branch
    // here, such as "speech" or "dance", shows the arm alone.
    void carry() {
        const Bones bones = nearArm();
        const Joint hand = bones[2];
        const Color wood = hex(0x9a6437), iron = hex(0xd8dada);
        if (tool == "spear" || tool == "fork" || tool == "staff") {
            // The height that the shaft and head are measured from. For a spear the shaft starts
            // at y = 6 and the point spans -10 to 10, so it covers the end of the wood; a staff
            // starts at y = 20.
            const double top = tool == "staff" ? 12 : -2;
            line({hand.x, top + 8}, {hand.x, 97}, wood, 2.6);
            if (tool == "spear") {
                const double tip[] = {hand.x, top - 8, hand.x + 5, top + 5, hand.x, top + 12, hand.x - 5, top + 5};
                d.c.polygon(tip).fillKeep(iron);
                d.c.stroke(ink, d.edge * 0.8);
            } else if (tool == "fork") {
                for (double side : {-8.0, 0.0, 8.0})
                    line({hand.x + side, top - 6}, {hand.x + side, top + 9}, wood, 2.6);
                line({hand.x - 8, top + 10}, {hand.x + 8, top + 10}, wood, 2.6);
            }
        } else if (tool == "sword") {
            // The blade turns 1.4 times as fast as the forearm, like a wrist that follows through:
            // at swing = 50 the forearm is at 42 degrees and the blade at 80.
            const double turn = 150 + (swing - 100) * 1.4;
            line(hand, hand.toward(turn, 27), iron, 4);
            line(hand.toward(turn + 90, 5), hand.toward(turn - 90, 5), gold, 2.4);
        } else if (tool == "bow") {
            d.lines("M74,10 C88,20 88,50 74,60", ink, 3 + d.edge);
            d.lines("M74,10 C88,20 88,50 74,60", wood, 3);
            d.lines("M74,10 L58,35 L74,60", hex(0xf4e6ca), 1.4);
            line({54, 35}, {88, 35}, iron, 1.8);
        } else if (tool == "sling") {
            d.c.ellipse(hand.x + 4, hand.y - 6, 20, 7).stroke(hex(0x6f4426), 2.4);
            d.disc(hand.x + 23, hand.y - 6, 4.5, 4.5, hex(0xcfc2ab));
        } else if (tool == "torch") {
            line(hand.toward(-30, 6), hand.toward(165, 15), wood, 4);
            // Fixed to fit the torch pose, whose hand is near (73, 24); the base of the flame at y
            // = 20 covers the upper end of the stick.
            d.paint("M70,20 C62,10 72,4 72,-9 C84,-2 88,12 80,20Z", hex(0xf0a030), 0.5, 0.1);
        } else if (tool == "boulder") {
            d.paint("M30,-3 L29,-17 L42,-29 L58,-28 L70,-16 L68,-3 L50,2Z", hex(0xb3a58e));
        } else if (tool == "discus") {
            d.disc(hand.x - 3, hand.y, 9, 9, hex(0xd0a04e));
        } else if (tool == "basket") {
            d.paint("M58,38 H84 L80,54 H62Z", hex(0xc79a52));
            for (double x : {62.0, 70.5, 79.0}) d.disc(x, 36, 4.6, 4.6, layer.color("fill", hex(0xc23f26)));
        } else if (tool == "jar") {
            d.paint("M66,20 H76 V25 C86,32 82,50 74,56 H68 C60,50 56,32 66,25Z", hex(0xb8612f));
            d.lines("M60,38 H82", ink, 2.6);
        } else if (tool == "lyre") {
            d.lines("M66,52 C56,40 64,26 62,16 M80,52 C90,40 82,26 84,16 M60,22 H86", ink, 4 + d.edge);
            d.lines("M66,52 C56,40 64,26 62,16 M80,52 C90,40 82,26 84,16 M60,22 H86", gold, 4);
            d.lines("M69,24 V50 M73,24 V50 M77,24 V50", hex(0xfff8ea), 1.4);
            d.paint("M62,46 H84 C84,58 62,58 62,46Z", hex(0xb07a3c));
        } else if (tool == "scroll") {
            d.paint("M66,30 H84 V50 H66Z", hex(0xf4e6ca));
            d.lines("M69,36 H81 M69,42 H81", hex(0x8a6a48), 2);
        }
        arm(bones, skin);
    }

    Drawing d;
    // A reference, so the layer passed to the constructor must outlive the figure.
    const Layer& layer;
    // Members are initialised in the order they are declared, and the default skin depends on
    // woman, so woman has to stay ahead of skin.
    bool woman;
    std::string tool, legs;
    Color skin, tunic;
    double step, swing;
};

// A horse that looks to the right: "steed white wings".
void steed(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color coat = layer.color(hex(0x6f4426)), mane = layer.color("mane", darker(coat, 0.4));
    // Makes room for the tail, which reaches back to about x = -13 in the coordinates of horse().
    cairo_translate(d.c.cairo(), 14, 3);
    if (layer.has("wings")) feathers(d, 38, 56, layer.color("wings", hex(0xd9cdb8)), 0.9);
    horse(d, coat);
    d.paint(
        "M36,58 C36,38 44,22 54,14 L55,4 L61,11 C70,16 78,27 83,35 C83,41 78,43 74,41 L64,36 C64,46 66,54 63,64 "
        "C54,72 42,70 36,58Z",
        coat);
    d.paint("M55,9 C40,10 32,30 31,54 L39,50 C40,36 46,24 56,16Z", mane);
    d.c.circle(65, 22, 2.2).fill(ink);
    if (layer.has("wings")) feathers(d, 44, 58, layer.color("wings", hex(0xfff8ea)), 1);
}

// "folk wine hold=spear step=-1~1": "legs=horse", "legs=bird", "legs=fish" and "bull" make half a beast of it; "woman",
// "long" for a robe with a sash, "cap", "helmet", "bald", "cloak", "shield"; "pace" walks there and back in a clip.
void folk(Painter& p, const Layer& layer) {
    // The layer is const, so the turn is set on a copy, and the copy must be a named variable
    // because Folk keeps a reference to it. At time 0.5 the sine behind "pace" passes through
    // zero, so the figure turns while its legs are together.
    Layer turned = layer;
    if (layer.has("pace") && p.time >= 0.5) turned.set("flip", "1");
    Folk(p, turned).draw();
}

// A general in his light car behind two horses.
void chariot(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    // Draws something at its own place and size; the restore brings back the coordinates of the
    // chariot for the next part.
    auto at = [&](double x, double y, double size, auto draw) {
        cairo_save(d.c.cairo());
        cairo_translate(d.c.cairo(), x, y);
        cairo_scale(d.c.cairo(), size, size);
        draw();
        cairo_restore(d.c.cairo());
    };
    const Color wood = layer.color(hex(0x8f2f1e));
    // Runs a line of options as a layer of its own on the same canvas, in a field of 100 x 100, so
    // horses and driver reuse the named shapes. The time is not handed on, so the poses are
    // written as fixed options.
    auto team = [&](const char* options) {
        Painter part(d.c, p.icons, p.recipes);
        part.width = part.height = 100;
        const Layer horses[] = {Layer(options)};
        part.run(horses);
    };
    // From back to front: the far horse, a little higher and smaller, the near horse, the driver,
    // then shaft, car and wheel.
    at(38, 12, 0.66, [&] { team("steed stone 1"); });
    at(31, 19, 0.7, [&] { team("steed brown 1"); });
    // The foot point (50, 100) comes to (-10 + 33, 8 + 66) = (23, 74), the bottom of the car,
    // whose body is painted next and hides the legs.
    at(-10, 8, 0.66, [&] { team("folk white cloak=wine hold=speech step=0.2 1"); });
    d.lines("M30,66 L52,60", ink, 3 + d.edge);
    d.lines("M30,66 L52,60", hex(0x9a6437), 3);
    d.paint("M4,52 C12,56 20,54 28,44 C36,48 36,62 33,74 H6 C3,66 3,60 4,52Z", wood);
    d.lines("M8,62 C16,65 24,62 32,54", gold, 2.6);
    d.c.circle(20, 80, 14).stroke(ink, 4 + d.edge * 1.4);
    d.c.circle(20, 80, 14).stroke(hex(0xc98a52), 4);
    // The spokes end about 13 units from the hub, just under the rim's radius of 14; the gold disc
    // then covers their crossing.
    d.lines("M20,67 V93 M7,80 H33 M11,71 L29,89 M29,71 L11,89", hex(0x5a3018), 2.4);
    d.disc(20, 80, 3.4, 3.4, gold);
}

// The names by which layers ask for these shapes; chariot() answers to "quadriga".
constexpr NamedShape all[] = {{"folk", folk}, {"steed", steed}, {"quadriga", chariot}};

}  // namespace

std::span<const NamedShape> folkShapes() { return all; }

}  // namespace korvadia::art
