// Gods, heroes and townspeople: one figure in profile that looks to the right, as the vase painters drew them.
#include <algorithm>
#include <cmath>

#include "../Ornaments.h"
#include "../Painter.h"

namespace korvadia::art {

namespace {

// Contours, pupils and the dark stroke beneath two-colour lines share this brown, so changing it
// shifts them together.
constexpr Color line = hex(0x24140f);

// A half figure is 240 wide and 336 high; the head is 100 high and begins at (66, 46).
class Person {
public:
    // Reads the colours once, each from the layer or else from a default; fair skin is the default
    // for "woman". Painter and layer are held by reference and must outlive the object, which
    // person() ensures by drawing within one statement.
    Person(Painter& painter, const Layer& layer)
        : p(painter),
          c(painter.canvas),
          layer(layer),
          woman(layer.has("woman")),
          skin(layer.color("skin", woman ? hex(0xf3dfc4) : hex(0xd58a55))),
          hair(layer.color("hair", hex(0x2a1a14))),
          robe(layer.color("robe", bone)),
          cloak(layer.color("cloak", wine)) {}

    // Works from back to front, since each part simply covers what was painted before it. The head
    // lies over the collar and the hair behind it, the arm crosses the body, and the hand comes
    // last so that its fingers close over the staff or the held thing. Moving a call changes what
    // hides what.
    void draw() {
        const bool full = layer.has("full");
        if (layer.has("wings")) wings();
        if (layer.has("hood") || layer.has("veil")) behindHead();
        // At most one of these is drawn: snakes win over a braid, and a braid over the loose hair.
        // A woman with "bun" gets nothing here, because hairCap() adds the knot later.
        if (layer.has("snakes"))
            snakes();
        else if (layer.has("braid"))
            plait();
        else if (woman && !layer.has("bun"))
            longHair();
        // Before the body, so robe and arm may overlap the shaft.
        staff();
        full ? longRobe() : body();
        head();
        headgear();
        arm();
        held();
        hand();
    }

private:
    Canvas& shape(const char* path) { return c.svg(path); }
    // Fills the path with a gradient running from light at height "from" to dark at height "to",
    // then strokes the edge. The fill has to keep the path, or the stroke would have nothing to
    // follow. Both heights are in the coordinates in force at the call, so inside a moved or
    // turned block they are local ones.
    void paint(const char* path, Color light, Color dark, double from, double to, double edge = 2.4) {
        shape(path).fillDownKeep(light, dark, from, to);
        c.stroke(line, edge);
    }
    // One colour gives both ends of the gradient, 0.16 lighter above and 0.26 darker below. The
    // compiler picks this overload when a number, not a second colour, follows the first.
    void paint(const char* path, Color color, double from, double to, double edge = 2.4) {
        paint(path, lighter(color, 0.16), darker(color, 0.26), from, to, edge);
    }
    // Strokes without filling. Calling it twice on one path, first wide in the dark colour and
    // then narrower in another, makes an outlined band: widths 14 and 9 leave 2.5 of dark on
    // either side.
    void lines(const char* path, Color color, double width) { shape(path).stroke(color, width); }

    void wings() {
        const Color feather = layer.color("wings", white);
        // Counts down so that the longest feather is painted last and lies on top. The turn goes
        // from -73 degrees at i = 5, almost straight up, to -158 at i = 0, backwards and a little
        // up, while the size factor grows from 0.69 to 1.04.
        for (int i = 5; i >= 0; --i) {
            // Without this save and its restore the turns would add up from feather to feather
            // instead of starting afresh at the shoulder.
            cairo_save(c.cairo());
            cairo_translate(c.cairo(), 62, 190);
            cairo_rotate(c.cairo(), (-158 + i * 17) * M_PI / 180);
            // The shading from -20 to 20 is measured after the turn, so it runs across the feather
            // and not down the picture. The rib below takes the same size factor and must keep it
            // to stay inside the feather.
            c.svg("M0,-9 C50,-26 120,-22 150,4 C110,20 40,18 0,12Z", 0, 0, 1.04 - i * 0.07)
                .fillDownKeep(lighter(feather, 0.1), darker(feather, 0.22), -20, 20);
            c.stroke(line, 2);
            c.svg("M12,2 C60,-4 100,-4 138,4", 0, 0, 1.04 - i * 0.07).stroke(darker(feather, 0.5), 1.3);
            cairo_restore(c.cairo());
        }
    }

    void behindHead() {
        // A hood wins if a veil is given too. The default colours are repeated in headgear(),
        // which paints the front of the same cloth; change them in both places or front and back
        // will differ.
        const Color cloth = layer.has("hood") ? layer.color("hood", hex(0x2b2326)) : layer.color("veil", bone);
        paint("M118,28 C84,18 46,40 44,92 C42,140 30,170 14,214 L120,214 L128,120Z", cloth, 20, 214);
    }

    void longHair() {
        // Reaches under the head as far as x = 112; head() and the body cover the inner part
        // later, so only the hair at the nape and back stays visible.
        paint("M96,50 C60,52 54,92 60,120 C64,146 48,164 44,196 C62,214 92,206 104,190 L112,120Z", lighter(hair, 0.12),
              darker(hair, 0.1), 50, 200);
        lines("M70,110 C74,150 58,170 56,198 M82,120 C86,156 72,178 70,202 M94,130 C98,160 88,180 86,200",
              lighter(hair, 0.3), 1.6);
    }

    void plait() {
        // Seven overlapping knots, each over the lower edge of the one before: they are 22 high
        // but only 16 apart. The square term bends the braid outwards, from x = 70 at the first
        // knot to 29.2 at the last, while the half width shrinks from 13 to 8.8.
        for (int i = 0; i < 7; ++i) {
            c.ellipse(70 - i * 5 - i * i * 0.3, 118 + i * 16, 13 - i * 0.7, 11)
                .fillDownKeep(lighter(hair, 0.24), darker(hair, 0.12), 108 + i * 16, 130 + i * 16);
            c.stroke(line, 2.2);
        }
        // The tie starts at 220 and hides the lower end of the last knot, which is centred at 214
        // and ends at 225.
        c.roundRect(24, 220, 16, 8, 3).fillKeep(gold);
        c.stroke(line, 1.8);
    }

    // Each snake starts within the outline of the head, which is painted later and hides the blunt
    // ends.
    void snakes() {
        for (const char* path :
             {"M100,60 C80,20 60,40 50,18 C46,8 36,10 34,20", "M96,70 C60,40 44,70 26,52 C18,44 10,52 14,60",
              "M92,84 C60,72 48,104 22,92 C12,88 8,98 14,104", "M94,104 C66,104 60,140 34,132 C24,130 20,140 28,146",
              "M110,54 C104,20 84,14 88,-2 C90,-12 100,-12 102,-4", "M124,52 C130,26 118,12 130,2 C138,-4 146,2 142,10",
              "M98,118 C78,130 78,160 56,162 C46,164 46,174 54,176"}) {
            // Dark edge, body and highlight are laid on one snake before the next begins, so that
            // snakes cross over each other with their edges whole. Widths 15 and 10.5 leave 2.25
            // of edge on each side.
            lines(path, line, 15);
            lines(path, layer.color("snakes", hex(0x6f8f3c)), 10.5);
            lines(path, lighter(layer.color("snakes", hex(0x6f8f3c)), 0.4), 2.5);
        }
    }

    void body() {
        // Armour replaces the whole dress, so "woven", "bare" and "hem" have no effect on the
        // trunk once it is given.
        if (layer.has("armour")) return cuirass();
        // chiton with folds, and the cloak over the near shoulder
        constexpr const char* chiton =
            "M84,152 C60,164 34,172 24,206 C14,250 10,300 6,340 L204,340 C204,290 200,240 186,204 C178,180 156,168 "
            "138,156 C124,172 100,170 84,152Z";
        // The lower edge is at 340, below the 336 that person() fits into the box, so the closing
        // outline does not cross the bottom of a half figure.
        paint(chiton, robe, 150, 340);
        // Takes the same path as the fill so that the flowers end at the edge of the cloth. It
        // comes before the folds, which then run over the pattern.
        woven(chiton, layer.color("woven", darker(robe, 0.4)), 340);
        lines(
            "M112,176 C112,230 106,290 104,340 M132,172 C140,230 140,290 142,340 M152,176 C168,230 170,290 172,340 "
            "M94,172 C86,230 80,280 78,340",
            darker(robe, 0.42).with_alpha(0.8), 2);
        lines("M84,153 C100,172 124,174 138,157", layer.color("hem", gold), 5);
        // The two thin lines lie about 3 above and 4 below the middle of the coloured band and
        // border it; all three curves have to move together.
        lines("M84,150 C100,168 124,170 139,153 M84,157 C100,177 124,179 138,162", line, 1.2);
        // Leaves out the cloak with its hem and pin; arm() then cuts the sleeve from the robe's
        // colour to match.
        if (layer.has("bare")) return;
        paint(
            "M82,152 C52,160 26,172 16,206 C8,250 4,300 2,340 L150,340 C156,300 130,250 104,216 C92,200 82,176 82,152Z",
            cloak, 150, 340);
        lines("M70,162 C72,210 100,260 118,340 M52,170 C50,220 76,280 86,340 M36,184 C30,230 48,290 54,340",
              darker(cloak, 0.55).with_alpha(0.85), 2);
        lines("M86,160 C88,190 100,208 110,220 C134,250 154,296 149,338", layer.color("hem", gold), 4);
        c.circle(90, 166, 7).fillKeep(gold);
        c.stroke(line, 2);
    }

    void cuirass() {
        const Color metal = layer.color("armour", hex(0xb98a45));
        // The cloak goes first because it hangs behind the metal, which covers its inner edge.
        paint("M60,170 C20,180 8,230 4,340 L60,340Z", cloak, 170, 340);
        lines("M44,186 C30,230 26,290 24,340", darker(cloak, 0.55), 2);
        paint(
            "M84,154 C58,166 42,178 40,212 C40,250 48,276 46,304 L178,304 C184,270 192,240 186,206 C180,182 156,168 "
            "138,158 C124,172 100,172 84,154Z",
            lighter(metal, 0.35), darker(metal, 0.35), 150, 310);
        lines(
            "M66,222 C80,246 108,244 114,222 C122,244 152,246 168,220 M114,222 V286 M92,262 C98,268 106,268 112,264 "
            "M118,264 C124,268 134,268 140,262",
            darker(metal, 0.6), 2.2);
        lines("M84,157 C100,176 124,178 138,161", gold, 5);
        paint("M46,300 H180 V318 H46Z", layer.color("belt", wine), 300, 318, 2);
        // Eight strips, 15.5 wide at steps of 17.3, leave gaps of 1.8 and run from x = 44 to
        // 180.6, just about the width of the belt above. Changing their number or step means
        // refitting the other.
        for (int i = 0; i < 8; ++i) {
            c.roundRect(44 + i * 17.3, 318, 15.5, 30, 3).fillDownKeep(lighter(robe, 0.1), darker(robe, 0.3), 318, 345);
            c.stroke(line, 1.8);
        }
    }

    // Takes the place of body() for a full figure, with the same neckline, so head() and arm() fit
    // both. "goat" replaces robe, feet and cloak together.
    void longRobe() {
        // the whole standing figure: 240 wide, 640 high
        if (layer.has("goat")) return goatLegs();
        // Feet before the robe: they start near 588 and the robe reaches down to 594, so the cloth
        // hides where they are cut off.
        paint(
            "M96,590 C92,604 84,610 84,616 L132,616 C134,608 126,600 126,588Z M140,590 C138,604 134,608 134,616 "
            "L190,616 C186,606 170,602 168,588Z",
            skin, 580, 620);
        paint(
            "M84,152 C60,164 36,172 28,206 C26,290 44,340 48,380 C52,450 44,530 40,594 L204,594 C200,520 190,440 "
            "188,380 C190,330 198,260 188,204 C178,180 156,168 138,156 C124,172 100,170 84,152Z",
            robe, 150, 600);
        lines(
            "M112,176 C112,300 100,450 96,592 M132,172 C142,300 132,450 136,592 M154,176 C172,300 158,450 166,592 "
            "M94,172 C84,300 74,450 70,592",
            darker(robe, 0.42).with_alpha(0.8), 2.2);
        meander(c, 44, 572, 158, 16, layer.color("hem", gold));
        paint(
            "M82,152 C50,160 26,172 18,206 C14,300 26,380 26,450 C50,470 90,440 112,400 C150,380 176,330 184,300 "
            "C150,290 124,250 104,216 C92,200 82,176 82,152Z",
            cloak, 150, 460);
        lines("M66,164 C64,230 90,300 140,352 M48,176 C44,250 60,330 104,398 M32,200 C30,290 38,370 60,448",
              darker(cloak, 0.55).with_alpha(0.85), 2.2);
        // Follows the front edge of the cloak by its own, slightly different points, so a new cut
        // of the cloak needs a new hem as well.
        lines("M86,160 C88,190 100,208 110,222 C130,254 152,288 182,300 C172,334 148,378 110,400 C88,438 50,468 28,450",
              layer.color("hem", gold), 4.5);
        c.circle(90, 166, 7).fillKeep(gold);
        c.stroke(line, 2);
    }

    // The lower half of a satyr, with hooves and a tail.
    void goatLegs() {
        const Color fur = layer.color("goat", hex(0x7a4a2a));
        // The tail comes first so that the near end is hidden under the legs. It swings out to x =
        // -10, to the left of the box.
        lines("M50,340 C10,320 10,380 -10,360", line, 14);
        lines("M50,340 C10,320 10,380 -10,360", fur, 9);
        // The same leg twice: first the far one, darker by 0.2, then the near one in full colour,
        // 66 further right and over it.
        for (int leg = 0; leg < 2; ++leg) {
            cairo_save(c.cairo());
            cairo_translate(c.cairo(), leg * 66, 0);
            paint(
                "M44,310 C30,380 40,430 70,460 C50,500 52,540 60,580 L92,580 C90,540 96,500 110,462 C120,420 126,370 "
                "122,310Z",
                leg ? fur : darker(fur, 0.2), 310, 590);
            paint("M56,578 L96,578 L104,614 L50,614Z", hex(0x2a1a14), 578, 614);
            lines("M60,350 l8,22 M84,340 l4,26 M70,400 l10,20 M96,390 l-2,24 M76,500 l4,24 M64,540 l6,18",
                  lighter(fur, 0.4), 2.4);
            cairo_restore(c.cairo());
        }
        // The bare trunk is painted last because it reaches down to about 345 and covers the tops
        // of the legs, which begin at 310.
        paint(
            "M84,152 C60,164 36,178 34,220 C34,270 44,300 44,330 C90,350 150,350 184,330 C186,290 194,240 184,204 "
            "C176,180 156,168 138,156 C124,172 100,170 84,152Z",
            skin, 150, 345);
        lines("M114,200 V300 M70,222 C86,242 108,240 114,222 C122,240 146,242 162,222", darker(skin, 0.5), 2.4);
    }

    void head() {
        const bool old = layer.has("old");
        // The neck is darker than the face and painted before it, so the chin seems to throw a
        // shadow and covers the upper edge.
        paint("M100,128 L100,166 C108,176 124,174 132,164 L128,128Z", darker(skin, 0.06), darker(skin, 0.3), 120, 170);
        paint(
            "M106,48 C132,46 146,58 148,74 L150,82 C151,88 157,96 163,104 C165,108 160,110 155,110 C154,113 155,115 "
            "158,116 C159,118 156,119 155,120 "
            "C158,122 157,126 154,127 C152,130 155,134 153,138 C150,145 138,146 128,142 C110,140 96,130 92,112 C84,92 "
            "86,52 106,48Z",
            lighter(skin, 0.14), darker(skin, 0.12), 50, 146);
        // One large eye replaces the usual eye, brow, nostril and mouth. This branch leaves early
        // and so has to call beard() and hairCap() itself, here with the hair over the beard.
        if (layer.has("oneeye")) {
            c.ellipse(137, 84, 15, 12).fillKeep(white);
            c.stroke(line, 2.6);
            // Iris and pupil sit at 140 while the white is centred at 137, which turns the gaze to
            // the right.
            c.circle(140, 84, 6.5).fillKeep(hex(0xb5301f));
            c.circle(140, 84, 3).fill(line);
            lines("M116,70 C126,62 146,60 152,70", line, 4.5);
            beard();
            return hairCap();
        }
        // the eye is seen from the front
        shape("M129,91 C134,84 144,84 149,90 C143,96 134,96 129,91Z").fillKeep(hex(0xfff8ea));
        c.stroke(line, 1.8);
        c.circle(140.5, 89.8, 3.4).fill(line);
        // Age shows in the brow, which takes a darkened hair colour and grows from 2.6 to 3.6
        // wide.
        lines("M126,82 C134,75 144,75 150,79", old ? darker(hair, 0.3) : line, old ? 3.6 : 2.6);
        lines("M152,108 C149,110 146,108 146,105 M148,119 C151,119 154,119 157,119", line, 1.6);
        // Lips go over the mouth line just drawn; the cheek is see-through so that the shading of
        // the face still shows.
        if (woman) {
            shape("M148,119 C151,115 155,115 158,117 L157,120 L157,123 C153,126 149,123 148,119Z").fill(hex(0xb5402c));
            c.circle(136, 110, 6).fill(hex(0xd97a5c).with_alpha(0.4));
        }
        if (old) lines("M124,98 C128,102 134,102 138,100 M136,68 C141,66 145,68 148,71", darker(skin, 0.5), 1.3);
        // A helmet covers the skull, so the hair is left out, and with it the bun and the earring
        // that hairCap() would add. The beard follows the hair in order to lie over it at the
        // temple.
        if (!layer.has("helmet")) hairCap();
        beard();
    }

    void hairCap() {
        // Only a patch of hair above the ear is left. Returning here also skips bun and earring.
        if (layer.has("bald")) {
            paint("M90,104 C86,92 88,84 92,78 C100,84 102,96 100,110 C98,116 92,112 90,104Z", hair, 78, 116, 1.8);
            return;
        }
        // waves along the forehead and down to the neck
        paint(
            "M146,70 C142,76 134,70 130,76 C126,82 120,76 116,82 C114,90 118,96 112,102 C112,112 104,122 98,128 "
            "C90,134 80,122 80,108 "
            "C70,100 72,66 86,52 C100,38 132,38 146,56 C150,62 150,66 146,70Z",
            lighter(hair, 0.14), darker(hair, 0.1), 40, 130);
        lines(
            "M140,62 C120,50 98,58 92,80 M130,68 C114,62 100,72 96,92 M90,66 C82,82 82,98 88,114 M104,98 C100,106 "
            "98,114 94,120",
            lighter(hair, 0.38), 1.5);
        if (woman && layer.has("bun")) {
            // The light spot at (72, 86) lies up and to the left of the centre (76, 92), which
            // makes the knot look round.
            c.circle(76, 92, 17).fillRoundKeep(lighter(hair, 0.2), hair, 72, 86, 20);
            c.stroke(line, 2.2);
            lines("M64,88 C72,82 82,86 86,96 M68,100 C74,96 82,100 84,104", lighter(hair, 0.38), 1.4);
        }
        if (woman) {
            c.circle(110, 116, 4).fillKeep(gold);
            c.stroke(line, 1.4);
        }
    }

    void beard() {
        // A full beard wins over stubble when both are given. Its tip reaches 184, over the neck
        // and onto the chest, which works because head() runs after the body.
        if (layer.has("beard")) {
            paint(
                "M112,96 C112,108 120,114 128,112 C136,112 142,108 148,112 C152,114 154,114 156,114 C150,118 148,118 "
                "149,122 C152,124 156,124 157,126 "
                "C158,140 158,160 146,178 C142,172 138,176 134,184 C130,176 126,174 122,178 C114,160 100,140 100,116 "
                "C102,104 108,98 112,96Z",
                lighter(hair, 0.14), darker(hair, 0.1), 96, 184);
            lines(
                "M118,118 C122,140 130,156 134,176 M130,118 C134,138 142,156 144,170 M110,118 C112,134 118,150 124,164 "
                "M143,126 C147,140 150,152 148,164",
                lighter(hair, 0.38), 1.5);
            // The beard has covered much of the mouth line, so the lip is drawn again on top. On a
            // one-eyed head this is the only mouth line there is.
            lines("M146,119 C151,121 155,120 158,120", hex(0x8a3a26), 2.2);
        } else if (layer.has("stubble")) {
            paint(
                "M112,100 C114,112 124,118 134,118 C142,118 146,114 150,114 L156,114 C150,118 148,118 149,122 C152,124 "
                "156,124 157,127 C158,136 156,146 148,150 C132,154 112,142 104,124 C102,112 106,102 112,100Z",
                lighter(hair, 0.14), darker(hair, 0.1), 100, 150);
            lines("M120,122 C126,134 134,140 142,146 M134,122 C140,132 146,138 148,144", lighter(hair, 0.38), 1.4);
        }
    }

    // These tests are independent, so pieces can be combined, and a later one covers an earlier
    // one: a crown sits on a veil, and a helmet hides the roots of the horns.
    void headgear() {
        if (layer.has("horns")) {
            paint("M96,58 C84,30 92,8 112,2 C104,18 106,36 114,50Z", layer.color("horns", hex(0xd9c49a)), 0, 58);
            paint("M122,52 C116,28 126,10 144,6 C136,20 136,36 138,50Z", layer.color("horns", hex(0xd9c49a)), 0, 58);
        }
        if (layer.has("helmet")) helmet(layer.color("helmet", hex(0xc79a4e)));
        if (layer.has("hood")) {
            const Color cloth = layer.color("hood", hex(0x2b2326));
            // The front half of the cloth that behindHead() began. It covers the hair but leaves
            // the face open, its edge running from the brow at (150, 60) back to the neck.
            paint(
                "M150,60 C146,34 116,22 90,32 C58,46 50,90 56,130 C60,160 70,176 92,184 C92,160 92,140 96,122 C96,96 "
                "116,74 150,60Z",
                lighter(cloth, 0.14), darker(cloth, 0.3), 24, 184);
            lines("M140,44 C104,40 76,66 74,110 C74,140 78,160 86,174", lighter(cloth, 0.3), 1.8);
        }
        if (layer.has("veil")) {
            const Color cloth = layer.color("veil", bone);
            paint(
                "M132,42 C110,28 74,34 62,66 C52,98 58,140 52,176 C72,186 90,176 94,160 C92,130 98,96 108,70 C114,58 "
                "124,50 132,42Z",
                lighter(cloth, 0.1), darker(cloth, 0.2), 30, 180);
            lines("M112,42 C86,50 72,90 74,172 M100,40 C76,52 64,92 63,176", darker(cloth, 0.45), 1.6);
        }
        if (layer.has("crown")) {
            paint("M88,66 C104,48 130,46 150,60 L156,34 L142,46 L134,24 L122,42 L108,22 L102,46 L84,34Z",
                  lighter(gold, 0.3), darker(gold, 0.25), 24, 66);
            lines("M90,62 C106,46 130,44 150,56", darker(gold, 0.5), 1.6);
            // Only the first pair needs to name its type; the list takes its element type from
            // that one.
            for (auto [x, y] : {std::pair{108, 50}, {124, 46}, {139, 50}}) c.circle(x, y, 2.6).fill(wine);
        }
        if (layer.has("diadem")) {
            lines("M82,74 C98,52 128,50 149,64", line, 9);
            lines("M82,74 C98,52 128,50 149,64", layer.color("diadem", gold), 5.6);
            c.circle(143, 58, 5).fillKeep(layer.color("jewel", wine));
            c.stroke(line, 1.6);
        }
        if (layer.has("laurelled")) {
            const Color leaf = layer.color("laurelled", hex(0x7f9f45));
            // Nine pairs of leaves on an arc around (115, 80). The angle goes from 188 to 316
            // degrees, and as y grows downwards this leads from the back of the head at about (79,
            // 76) over the top to the forehead at about (141, 61).
            for (int i = 0; i < 9; ++i)
                for (int side : {-1, 1}) {
                    const double a = (188 + i * 16) * M_PI / 180, x = 115 + 36 * std::cos(a), y = 80 + 27 * std::sin(a);
                    cairo_save(c.cairo());
                    cairo_translate(c.cairo(), x, y);
                    // A quarter turn added to the angle points the leaf roughly along the arc;
                    // half a radian to either side then spreads the pair.
                    cairo_rotate(c.cairo(), a + M_PI / 2 + side * 0.5);
                    c.svg("M0,0 C5,-6 13,-6 18,0 C13,5 5,5 0,0Z").fillKeep(i % 2 ? leaf : lighter(leaf, 0.2));
                    c.stroke(line, 1.1);
                    cairo_restore(c.cairo());
                }
        }
        if (layer.has("cap")) {
            const Color cloth = layer.color("cap", wine);
            paint(
                "M84,76 C78,46 98,20 128,24 C148,26 156,40 150,50 C146,44 138,44 136,48 C146,56 150,62 149,70 C128,58 "
                "104,60 84,76Z",
                cloth, 20, 76);
            lines("M84,75 C104,58 130,57 149,69", gold, 4);
        }
        if (layer.has("hat")) {
            const Color cloth = layer.color("hat", hex(0xa9763f));
            paint("M92,58 C92,36 104,26 118,26 C134,26 144,38 146,54Z", cloth, 26, 58);
            // The brim follows the crown of the hat and hides its lower edge, since the two
            // overlap between 46 and 58.
            paint("M60,66 C84,46 150,44 178,62 C168,68 160,66 150,66 C124,58 94,62 78,72 C70,72 64,70 60,66Z", cloth,
                  46, 72);
        }
    }

    void helmet(Color metal) {
        const Color crest = layer.color("crest", wine);
        // The crest comes before the metal, which covers its root.
        paint("M146,36 C132,2 78,-2 54,40 C40,68 44,108 30,150 C52,146 64,120 66,92 C70,60 96,36 146,36Z",
              lighter(crest, 0.2), darker(crest, 0.3), 0, 150);
        lines("M130,22 C100,12 72,24 60,52 M118,30 C92,26 74,40 66,64 M56,64 C50,92 52,116 44,138", darker(crest, 0.6),
              1.8);
        // The outline is open in front of the face, so the eye that head() painted stays visible
        // between cheek piece and brow.
        paint(
            "M148,76 C150,50 134,34 110,36 C84,38 74,62 78,92 C80,118 76,134 84,148 C94,152 104,146 106,134 C116,140 "
            "130,138 132,126 C124,118 122,108 124,98 C126,88 136,84 148,82 L156,92 L157,84 C154,80 152,78 148,76Z",
            lighter(metal, 0.35), darker(metal, 0.35), 36, 150);
        lines("M92,52 C84,70 86,100 90,140 M104,44 C126,42 140,54 142,70 M112,126 C116,130 122,130 126,128",
              darker(metal, 0.55), 1.8);
        lines("M100,92 C104,84 112,80 120,82", lighter(metal, 0.7), 1.8);
    }

    void staff() {
        const std::string kind = layer.text("staff");
        // No staff at all. A name that matches none of the cases below still gets the plain shaft.
        if (kind.empty()) return;
        const Color metal = layer.color("metal", gold);
        // A bow has no shaft and returns early. Its grip passes through (209, 197), where hand()
        // puts the raised hand. It also reads "metal", but with a wooden default instead of gold.
        if (kind == "bow") {
            lines("M192,58 L192,338", hex(0xf4e6ca), 2);
            for (auto [color, width] : {std::pair{line, 12.0}, {layer.color("metal", hex(0xa8703c)), 7.5}})
                lines(
                    "M192,58 C196,44 206,48 204,58 C244,110 216,160 209,197 C216,236 244,288 204,338 C206,348 196,352 "
                    "192,338",
                    color, width);
            return;
        }
        // The shaft begins 30 below "top": from 56 to 340 on a half figure, from 50 to 612 on a
        // full one. The heads have fixed heights and are drawn after it to cover its upper end, so
        // "top" cannot be moved alone.
        const double top = layer.has("full") ? 20 : 26, end = layer.has("full") ? 612 : 340;
        // The dark pass is 4 wider, which leaves an edge of 2 on each side of the metal.
        auto both = [&](const char* path, double width) {
            lines(path, line, width + 4);
            lines(path, metal, width);
        };
        c.roundRect(205, top + 30, 7, end - top - 30, 3).fillKeep(kind == "sceptre" ? metal : hex(0x8a5a30));
        c.stroke(line, 2);
        if (kind == "trident") {
            both("M186,28 C186,64 230,64 230,28 M208,18 V66", 5);
            for (double x : {186.0, 208.0, 230.0}) {
                // Barb points are left base, tip and right base. The middle prong gives (200, 22),
                // (208, 2), (216, 22); the outer tips stand 10 lower.
                const double tip = x == 208 ? 2 : 12, barb[] = {x - 8, tip + 20, x, tip, x + 8, tip + 20};
                c.polygon(barb).fillKeep(metal);
                c.stroke(line, 2);
            }
        } else if (kind == "bident") {
            both("M192,14 C188,50 198,64 208,66 C218,64 228,50 224,14", 5.5);
        } else if (kind == "spear") {
            paint("M208.5,0 C220,20 220,34 212,54 L205,54 C197,34 197,20 208.5,0Z", lighter(metal, 0.4),
                  darker(metal, 0.3), 0, 54, 2);
        } else if (kind == "sceptre") {
            c.circle(208.5, 44, 13).fillRoundKeep(lighter(metal, 0.5), darker(metal, 0.2), 204, 38, 16);
            c.stroke(line, 2.2);
            palmette(c, 208.5, 32, 26, metal);
        } else if (kind == "crook") {
            both("M208,60 C206,30 190,26 186,40 C184,50 194,54 198,46", 6);
        }
    }

    void arm() {
        // hand() makes the same test, so arm and hand vanish together, while held() goes on
        // drawing its thing.
        if (layer.has("armless")) return;
        // the near arm, bent, with the hand at the staff or raised before the chest
        paint(raised() ? "M42,200 C42,244 74,278 116,273 C152,266 180,238 209,210 L197,194 C170,217 142,236 120,239 "
                         "C98,240 88,222 86,196Z"
                       : "M42,200 C42,250 76,286 120,284 C154,276 174,248 194,222 L181,206 C160,228 144,246 122,250 "
                         "C98,250 88,226 86,196Z",
              skin, 196, 290);
        lines(raised() ? "M58,214 C62,238 84,256 112,256" : "M58,214 C62,242 84,264 114,266",
              lighter(skin, 0.5).with_alpha(0.5), 5);
        // Both poses start from the same shoulder and differ towards the wrist. Arm, highlight,
        // bracer, bracelet and the place in hand() form one set for each pose and must be changed
        // together.
        const char* bracer = raised() ? "M126,271 C152,262 170,247 187,231 L176,212 C160,224 144,233 128,238Z"
                                      : "M132,281 C154,270 168,254 180,239 L168,220 C156,233 144,244 130,249Z";
        if (layer.has("armour")) {
            const Color metal = layer.color("armour", hex(0xb98a45));
            paint(bracer, lighter(metal, 0.3), darker(metal, 0.3), 212, 280);
            // Five strips hang from the shoulder and fan out, turned from 10 degrees at the back
            // to -14 at the front. The shoulder plate is painted afterwards and hides their upper
            // ends.
            for (int i = 0; i < 5; ++i) {
                cairo_save(c.cairo());
                cairo_translate(c.cairo(), 34 + i * 13, 200 + i * 2.5);
                cairo_rotate(c.cairo(), (10 - i * 6) * M_PI / 180);
                c.roundRect(-7, 0, 13, 34, 4).fillDownKeep(lighter(robe, 0.1), darker(robe, 0.3), 0, 34);
                c.stroke(line, 1.8);
                cairo_restore(c.cairo());
            }
            paint("M82,150 C50,156 28,174 24,206 C42,222 74,222 92,206 C92,184 88,168 92,158Z", lighter(metal, 0.4),
                  darker(metal, 0.3), 150, 216);
            lines("M36,196 C50,206 68,204 84,194 M46,180 C56,186 70,184 82,176", darker(metal, 0.6), 1.8);
        } else {
            paint(raised() ? "M158,256 L166,249 L155,228 L146,233Z" : "M160,263 L167,255 L154,236 L146,243Z", gold, 228,
                  262, 2);
        }
        // sleeve
        const Color cloth = layer.has("bare") ? robe : cloak;
        // Armour has its own shoulder plate, so the sleeve is left out. Otherwise the sleeve
        // covers the upper end of the arm.
        if (!layer.has("armour")) {
            paint("M82,156 C50,162 30,180 28,216 C34,236 48,243 66,241 C84,238 94,226 92,210 C86,194 82,176 82,156Z",
                  cloth, 150, 244);
            lines("M66,168 C58,190 56,214 62,236 M50,178 C44,196 44,214 48,230", darker(cloth, 0.5), 1.8);
            lines("M31,222 C40,234 70,240 89,220", layer.color("hem", gold), 3.4);
        }
    }

    // Any staff at all raises the arm, even one whose name staff() does not know.
    bool raised() const { return !layer.text("staff").empty(); }

    void hand() {
        if (layer.has("armless")) return;
        cairo_save(c.cairo());
        // The raised hand at (208, 197) lies on the shaft, which runs from x = 205 to 212. The
        // shape below is drawn around the origin, so its shading from -16 to 16 moves along.
        cairo_translate(c.cairo(), raised() ? 208 : 193, raised() ? 197 : 208);
        paint("M-14,-4 C-14,-14 -4,-17 6,-16 C15,-16 17,-10 16,-2 C16,8 12,15 2,15 C-8,15 -14,8 -14,-4Z", skin, -16,
              16);
        lines("M0,-8 C6,-9 11,-9 15,-8 M0,-1 C6,-2 11,-2 16,-1 M0,6 C5,5 10,5 14,6 M-2,-14 C-3,-4 -3,4 0,12", line,
              1.5);
        cairo_restore(c.cairo());
    }

    void held() {
        const std::string icon = layer.text("hold");
        if (icon.empty()) return;
        const Color color = layer.color("held", gold);
        // This and the dividers are drawn by hand at fixed places, so the "holdx", "holdy",
        // "holdsize", "holdr" and "holdflip" settings do not reach them.
        if (icon == "thunderbolt") return thunderbolt(color);
        if (icon == "dividers") {
            for (auto [tone, width] : {std::pair{line, 11.0}, {color, 6.5}})
                lines("M196,130 L174,224 M196,130 L228,220 M196,130 V114 M184,182 C194,190 206,190 215,182", tone,
                      width);
            c.circle(196, 130, 9).fillKeep(gold);
            c.stroke(line, 2.4);
            return;
        }
        // The place is the centre of the icon. By default it spans 128 to 212 in height, so the
        // lowered hand at 208 overlaps its lower end. The size has to be above zero because the
        // stroke width is divided by it.
        const double size = layer.number("holdsize", 84), x = layer.number("holdx", 196),
                     y = layer.number("holdy", 170);
        cairo_save(c.cairo());
        cairo_translate(c.cairo(), x, y);
        cairo_rotate(c.cairo(), layer.number("holdr", 0) * M_PI / 180);
        if (layer.has("holdflip")) cairo_scale(c.cairo(), -1, 1);
        // Read from the last step back: the icon's square is scaled to the wanted size, centred on
        // the origin, then mirrored, turned and moved. Centring comes before the turn, so the icon
        // spins and flips in place.
        cairo_translate(c.cairo(), -size / 2, -size / 2);
        cairo_scale(c.cairo(), size / Icons::field, size / Icons::field);
        p.icons.outline(icon, c.cairo());
        // Dividing by the scale cancels it, so the edge is 6 figure units wide whether the icon is
        // large or small.
        c.stroke(line, 6 * Icons::field / size);
        cairo_set_source_rgb(c.cairo(), line.r, line.g, line.b);
        // Lays the outline colour through the icon's hull as a dark ground. The outline is then
        // set again, as the stroke used up the first, and filled with colour on top.
        cairo_mask_surface(c.cairo(), p.icons.hull(icon, 9), 0, 0);
        p.icons.outline(icon, c.cairo());
        c.fillDown(lighter(color, 0.3), darker(color, 0.12), 0, Icons::field);
        cairo_restore(c.cairo());
    }

    // The weapon of Zeus: flames at both ends of a grip.
    void thunderbolt(Color color) {
        cairo_save(c.cairo());
        // Close to the lowered hand at (193, 208), which then covers the grip.
        cairo_translate(c.cairo(), 193, 205);
        cairo_rotate(c.cairo(), 0.2);
        // The flames are described upwards only; a vertical scale of -1 mirrors them for the lower
        // end.
        for (int end : {1, -1}) {
            cairo_save(c.cairo());
            cairo_scale(c.cairo(), 1, end);
            for (int pass = 0; pass < 2; ++pass) {
                shape(
                    "M0,-14 L-14,-34 L-5,-52 L-22,-76 L-14,-96 L2,-70 L-6,-50 L4,-30Z M0,-14 L14,-34 L5,-52 L22,-76 "
                    "L14,-96 L-2,-70 L6,-50 L-4,-30Z M-6,-10 C-12,-50 -6,-90 0,-122 C6,-90 12,-50 6,-10Z");
                // The first pass strokes and the second fills, so the colour covers the inner part
                // of the dark edge.
                pass ? c.fillDown(lighter(color, 0.5), color, -120, 0) : c.stroke(line, 6);
            }
            lines("M0,-20 V-108", lighter(color, 0.8), 2);
            cairo_restore(c.cairo());
        }
        c.roundRect(-7, -18, 14, 36, 5).fillKeep(color);
        c.stroke(line, 2);
        cairo_restore(c.cairo());
    }

    // Small woven flowers on what is painted last.
    void woven(const char* path, Color color, double to) {
        if (!layer.has("woven")) return;
        cairo_save(c.cairo());
        shape(path);
        // Clipping uses up the path, so the dots below start clean, and those that cross the edge
        // of the cloth are cut. The restore at the end lifts the clip again.
        cairo_clip(c.cairo());
        // For a lower edge of 340 this gives seven rows, the last one starting from 178 + 6 * 26 =
        // 334. Odd rows are shifted by 13.5, half the distance between flowers.
        for (int row = 0; 178 + row * 26 < to; ++row)
            for (int i = 0; i < 9; ++i) {
                const double x = 4 + i * 27 + row % 2 * 13.5, y = 184 + row * 26;
                for (int k = 0; k < 4; ++k)
                    c.circle(x + 3.6 * std::cos(k * M_PI / 2), y + 3.6 * std::sin(k * M_PI / 2), 1.5).fill(color);
            }
        cairo_restore(c.cairo());
    }

    Painter& p;
    Canvas& c;
    const Layer& layer;
    // Must stay declared before the colours: members are initialised in this order, and the
    // default for skin depends on it.
    bool woman;
    Color skin, hair, robe, cloak;
};

// "person beard robe=bone staff=trident": the whole box is a half figure, unless "head" or "bust" show less of it.
void person(Painter& p, const Layer& layer) {
    // Nothing is saved here, so the clip and the transform set below are still in force on the
    // context afterwards.
    cairo_t* c = p.canvas.cairo();
    double left = 0, top = 0, wide = 240, high = 336;
    // The window only decides what is fitted and centred; it cuts nothing off by itself. Later
    // tests overrule earlier ones, so "bust" wins over "head", and "full" changes just the height.
    if (layer.has("head")) left = 42, top = 14, wide = high = 150;
    if (layer.has("bust")) left = 0, top = 6, wide = high = 232;
    if (layer.has("full")) high = 626;
    // The smaller ratio makes the whole window fit: a canvas of 480 by 480 gives min(2, 1.43) for
    // a half figure, so height decides.
    const double part = layer.size(1), scale = std::min(p.width / wide, p.height / high) * part;
    const double x = layer.number("x", 0.5) * p.width, y = layer.number("y", 0.5) * p.height;
    // Both clips are set before the transform and so stay in canvas units, untouched by flip or
    // scale. Given together they intersect.
    if (layer.has("round")) {
        p.canvas.circle(p.width / 2, p.height / 2 - 0.5, p.shorter() * layer.number("clip", 0.42));
        cairo_clip(c);
    }
    if (layer.has("boxed")) {
        // This inner "part" hides the one above, which has already gone into the scale. With 0.8
        // and a shorter side of 100 the margin is 10.
        const double part = layer.number("boxed", 1), edge = p.shorter() * (1 - part) / 2;
        p.canvas.roundRect(edge, edge, p.width - 2 * edge, p.height - 2 * edge, 4);
        cairo_clip(c);
    }
    cairo_translate(c, x, y);
    if (layer.has("flip")) cairo_scale(c, -1, 1);
    cairo_scale(c, scale, scale);
    // Brings the centre of the window to the origin first, for "head" the point (117, 89). The
    // flip and scale above therefore act around that centre, and it lands exactly on (x, y).
    cairo_translate(c, -left - wide / 2, -top - high / 2);
    Person(p, layer).draw();
}

constexpr NamedShape all[] = {{"person", person}};

}  // namespace

std::span<const NamedShape> peopleShapes() { return all; }

}  // namespace korvadia::art
