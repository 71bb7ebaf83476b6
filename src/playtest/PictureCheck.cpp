/*
 * Looks through one picture of the stage for flaws that a player would notice, and hands them to
 * the complaint list. run() goes through the things on the stage once and checks buttons and texts
 * on the way: overlapping, cut, cropped or raw texts, and buttons that can't be hit. Texts whose
 * contrast matters are only collected during this walk and measured together at its end. Each
 * thing may carry flags for flaws that are allowed, and these skip the matching check.
 */
#include "playtest/PictureCheck.h"

#include <algorithm>
#include <functional>
#include <numeric>

#include "controls/Button.h"
#include "controls/ListBase.h"
#include "controls/ScreenNavigator.h"
#include "controls/Scroller.h"
#include "controls/TextInput.h"
#include "core/ClassName.h"
#include "core/Pattern.h"
#include "core/Text.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "playtest/ComplaintList.h"
#include "playtest/Contrast.h"
#include "playtest/Sight.h"
#include "stage/Stage.h"
#include "ui/notices/UIToast.h"

namespace korvadia {

namespace {

// Also keeps rounded places from counting as overlaps or as cut off.
constexpr double HAIR = 1.5;  // differences that don't count, in pixels

// The place of the letters in each line, without the room above and below them.
std::vector<Rect> lettersOf(const Text& text) {
    // Cuts 22 percent off the top and as much off the bottom: a line from 0 to 100 counts from 22
    // to 78.
    const Matrix matrix = text.matrixTo(nullptr);
    auto lines = text.get_rangeBoxes(0, static_cast<int>(textLength(text.get_plainText())));
    for (Rect& line : lines)
        line = matrix.bounds({line.x, line.y + line.height * 0.22, line.width, line.height * 0.56});
    return lines;
}

// Whether the player can scroll to the part of `place` that is outside of `room`.
bool scrollsIntoView(const DisplayObject* view, const Rect& place, const Rect& room) {
    // Each flag is a side where `place` sticks out. A scroller around the view clears a side if it
    // still has some way to go there: at position 0 of 300 it clears the bottom, but not the top.
    // Scrollers further out may clear the rest. A place that doesn't stick out gives true at once.
    bool left = place.x<room.x - HAIR, right = place.right()> room.right() + HAIR;
    bool top = place.y<room.y - HAIR, bottom = place.bottom()> room.bottom() + HAIR;
    for (auto* scroller = around<Scroller>(view); scroller; scroller = around<Scroller>(scroller)) {
        const double across = scroller->get_horizontalScrollPosition(), down = scroller->get_verticalScrollPosition();
        if (across > 0) left = false;
        if (down > 0) top = false;
        if (scroller->get_horizontalScrollPolicy() != Scroller::Policy::off &&
            across < scroller->get_maxHorizontalScrollPosition())
            right = false;
        if (scroller->get_verticalScrollPolicy() != Scroller::Policy::off &&
            down < scroller->get_maxVerticalScrollPosition())
            bottom = false;
    }
    return !(left || right || top || bottom);
}

// A disabled control may be faint.
bool isDisabled(const DisplayObject* view) {
    // The recursion climbs from control to control, so a part of an enabled button in a disabled
    // group counts as disabled, too. It needs around() to begin above the given view, or it
    // wouldn't end.
    const auto* const control = around<Control>(view);
    return control && (!control->get_isEnabled() || isDisabled(control));
}

// Scrollers shade an edge behind which there is more, so a text there may be faint.
bool isUnderShadeOfEdge(const Sight::Thing& text) {
    const double shade = scaled(40);
    // A line without width through the middle of the text, longer by the shade at both ends, so
    // that only the upper and lower edges matter. With a shade of 40, a text from 470 to 490 in a
    // room that ends at 500 reaches to 530 and so sticks out.
    const Rect near{text.place.center().x, text.place.y - shade, 0, text.place.height + 2 * shade};
    const bool reachesOut = near.y < text.room.y - HAIR || near.bottom() > text.room.bottom() + HAIR;
    return reachesOut && scrollsIntoView(text.view, near, text.room);
}

// Whether a footer covers the thing, and the player can scroll it out from under the footer.
bool isUnderFooter(const Sight::Thing& thing, const DisplayObject& hit) {
    const auto* const scroller = around<Scroller>(thing.view);
    if (!scroller || isIn(&hit, scroller)) return false;
    // The room that is left above the footer. The thing must begin in it: if the footer starts at
    // 550, a button from 530 to 590 may pass, if it can be scrolled up. A view that covers the
    // room from its top leaves nothing free and so isn't taken for a footer.
    Rect free = thing.room;
    free.height = hit.boundsIn(nullptr).y - free.y;
    return free.bottom() > thing.place.y && scrollsIntoView(thing.view, thing.place, free);
}

// Makes views invisible for as long as this object lives.
class Hidden {
public:
    // Each view may be in the list only once, as a second entry would note an alpha of 0 and put
    // that back last.
    explicit Hidden(const std::vector<DisplayObject*>& views) {
        for (auto* view : views) _alphas.emplace_back(view, view->get_alpha()), view->DisplayObject::set_alpha(0);
    }
    ~Hidden() {
        for (auto& [view, alpha] : _alphas) view->DisplayObject::set_alpha(alpha);
    }

private:
    std::vector<std::pair<DisplayObject*, double>> _alphas;
};

// Serves for a single run(), since the lines and texts it collects are never reset for another
// picture.
class PictureCheck {
public:
    PictureCheck(Stage& stage, ComplaintList& complaints) : _stage(stage), _sight(stage), _complaints(complaints) {}

    void run() {
        for (const Thing* thing : _sight.aboveShade()) {
            if (thing->inView().isEmpty()) continue;
            // What lies below a veil is dimmed by it, so the texts collected so far are spared the
            // contrast check.
            if (isVeil(*thing)) _readables.clear();
            if (auto* button = thing->as<Button>()) checkButton(*thing, *button);
            if (Sight::textOf(*thing).find_first_not_of(" \n") != std::string::npos) checkText(*thing);
        }
        checkContrasts();
    }

private:
    using Thing = Sight::Thing;
    struct Line {
        const Thing* text;
        Rect letters;
    };

    void checkText(const Thing& text) {
        const bool isField = around<TextInput>(text.view);
        for (const Rect& letters : lettersOf(*text.as<Text>())) {
            // Overlaps are looked for only in the visible part of a line, while checkCut() needs
            // the whole line to see what is missing.
            if (!(text.allowed & Flaw::overlap)) checkOverlap({&text, letters.intersected(text.room)});
            if (!(text.allowed & Flaw::cut) && !isField) checkCut(text, letters);
        }
        if (!(text.allowed & Flaw::cropped)) checkCropped(text);
        if (!(text.allowed & Flaw::rawText) && !isField) checkWords(text);
        if (!(text.allowed & Flaw::faint) && !isDisabled(text.view) && !isUnderShadeOfEdge(text))
            _readables.push_back(&text);
    }

    bool isVeil(const Thing& thing) const {
        return thing.isLeaf && thing.view->get_allowed() & Flaw::unreachable &&
               thing.place.width >= _stage.get_stageWidth();
    }

    void checkContrasts() {
        // The contrasts come in the order of _readables, so `text` moves along with them.
        // isMostlyCovered() is asked last, because it reads pixels several times.
        for (auto text = _readables.begin(); const double contrast : contrastsOf(_stage, _readables)) {
            if (contrast < LEAST_CONTRAST && _sight.isSeen(**text) && !isMostlyCovered(**text))
                complain(**text, "has a contrast of only " + std::to_string(contrast).substr(0, 4));
            ++text;
        }
    }

    // Whether other views hide most of the text. That happens in the town, where texts may scroll below the game's own
    // buttons.
    bool isMostlyCovered(const Thing& text) const {
        const Rect area = text.inView();
        const Thing* const end = _sight.get_things().data() + _sight.get_things().size();
        std::vector<DisplayObject*> covers;
        // Things further back in the list are drawn over earlier ones. `text` must be an element
        // of that list itself, not a copy, for this step to the next one to work.
        for (const Thing* over = &text + 1; over != end; ++over)
            if (over->isLeaf && !over->inView().intersected(area).isEmpty()) covers.push_back(over->view);
        // Counts the pixels that change when the text disappears, which are those where it shows.
        const auto countPixels = [&] {
            const auto with = _stage.readPixels(area);
            const Hidden hidden({text.view});
            const auto without = _stage.readPixels(area);
            return std::inner_product(with.begin(), with.end(), without.begin(), 0, std::plus(), std::not_equal_to());
        };
        const int seen = countPixels();
        const Hidden hidden(covers);
        // The covers are hidden for this second count. If 300 pixels showed before and 1000 do
        // now, 600 is less than 1000 and the text is mostly covered; with 600 before, it isn't.
        return 2 * seen < countPixels();
    }

    void checkOverlap(const Line& line) {
        for (const Line& below : _lines) {
            const Rect both = line.letters.intersected(below.letters);
            if (below.text == line.text || both.width <= HAIR || both.height <= HAIR) continue;
            if (_sight.isClear(*below.text, both) && _sight.isSeen(*line.text))
                complain(*line.text, "overlaps " + named(*below.text));
        }
        // Added only after the comparison, so a line meets just the lines that came before it.
        _lines.push_back(line);
    }

    void checkCut(const Thing& text, const Rect& letters) {
        if (!scrollsIntoView(text.view, letters, text.room) && _sight.isSeen(text)) complain(text, "is cut off");
    }

    void checkCropped(const Thing& text) {
        // Null for names and other texts that aren't the game's, so these may be cropped without a
        // complaint.
        const std::string* const whole = _complaints.wholeOfOurs(text.as<Text>()->get_text());
        if (whole && _sight.isSeen(text)) complain(text, "is cropped from \"" + *whole + "\"");
    }

    void checkWords(const Thing& text) {
        // Finds placeholders such as "%1s", tags, entities, closing marks such as "[/b]", and the
        // words nan and null. The word boundaries keep the "nan" in "banana" from counting.
        static const Pattern raw(R"(%\d*s|</?[a-zA-Z]+( [^<>]*)?/?>|&(#\d+|[a-z]+);|\[/[a-z]+\]|\b(nan|NaN|null)\b)");
        for (const auto& match : raw.matches(Sight::textOf(text))) {
            const std::string found(match[0]);
            // "Null" is German for zero
            if (found == "null" && _complaints.isOurs(text.as<Text>()->get_text())) continue;
            // One complaint for each text is enough, so the first raw word ends the search.
            if (!_complaints.didPlayerWrite(found) && _sight.isSeen(text))
                return complain(text, "shows a raw \"" + found + "\"");
        }
    }

    void checkButton(const Thing& thing, Button& button) {
        if (!button.get_isEnabled() || !thing.isTouchable || thing.allowed & Flaw::unreachable) return;
        const Point middle = thing.place.center();
        // The exceptions below are views that may take the touch in the button's place. What gets
        // past them is a complaint only if the picture gives no reason for it.
        const DisplayObject* const hit = _stage.hitTest(middle);
        if (!hit || hit == &_stage) return;  // while an order is under way, nothing takes touches
        // the veil covers the button on purpose
        if (isIn(hit, &button) || (hit && hit->get_allowed() & Flaw::unreachable)) return;
        if (around<UIToast>(hit)) return;
        // a row that showed another item a moment ago leaves touches to the list
        if (const auto* list = dynamic_cast<const ListBase*>(hit); list && list->contains(&button)) return;
        if (isUnderFooter(thing, *hit)) return;
        // A spot round the middle, grown by a sixth of the shorter side: 10 pixels for a button of
        // 120 by 60.
        const Rect spot = Rect{middle.x, middle.y, 0, 0}.grownBy(std::min(thing.place.width, thing.place.height) / 6);
        // If the middle is within the room, the spot decides. If it is outside, the button must be
        // allowed to be cut or be within reach by scrolling.
        const bool isWrong = thing.room.contains(middle)
                                 ? _sight.isClear(thing, spot)
                                 : !(thing.allowed & Flaw::cut) && !scrollsIntoView(&button, thing.place, thing.room) &&
                                       _sight.isClear(thing, thing.inView());
        if (isWrong) complain(thing, "can't be hit in its middle");
    }

    static std::string named(const Thing& thing) {
        const auto* const button = thing.as<Button>();
        const std::string kind = button ? std::string(classNameOf(*button)) + " " : "";
        return kind + "\"" + (button ? button->get_label() : Sight::textOf(thing)) + "\" at " + placeText(thing.place);
    }

    void complain(const Thing& thing, const std::string& flaw) {
        const auto* const screen = around<Screen>(thing.view);
        // The text holds the place and the screen's class, so the list merges a flaw only with the
        // same one at the same place.
        _complaints.complain("In the picture: " + named(thing) + " " + flaw +
                             (screen ? " (" + std::string(classNameOf(*screen)) + ")" : ""));
    }

    Stage& _stage;
    // _lines and _readables point to its things, so it has to stay unchanged during the run.
    const Sight _sight;
    ComplaintList& _complaints;
    std::vector<Line> _lines;
    std::vector<const Thing*> _readables;
};

}  // namespace

void checkPicture(Stage& stage, ComplaintList& complaints) { PictureCheck(stage, complaints).run(); }

}  // namespace korvadia
