// A frame of a list costs the same for any length, and a screen of controls opens nearly as fast as its bare pictures
// and texts.
#include <algorithm>

#include "Machine.h"
#include "Report.h"
#include "controls/Button.h"
#include "controls/LayoutGroup.h"
#include "controls/List.h"
#include "controls/SlicedImage.h"
#include "controls/Theme.h"
#include "core/JsonValue.h"
#include "core/Loop.h"
#include "playtest/Player.h"
#include "playtest/PracticeGame.h"
#include "shell/ApplicationRoot.h"
#include "stage/Image.h"
#include "stage/Stage.h"
#include "support/OffscreenWindow.h"
#include "support/TestFonts.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseList.h"
#include "ui/lists/PageLoader.h"
#include "ui/text/Label.h"

namespace korvadia::bench {
namespace {

// Times the scrolling of lists of different lengths, and the opening of a screen made of controls
// against one placed by hand. Scrolled wraps a list and keeps its fastest run; the lists hold
// their entries from the start or ask LetterService for them page by page. The screens are built
// by openBare and openControls, which share the pictures behind the pointer parts, so that must be
// set before either runs. Both groups of measurements write to one report.
struct Entry : Counted {
    explicit Entry(int number) : number(number) {}
    int number;
};

Ref<const TextFormat> format(double size) {
    auto format = make<TextFormat>();
    format->font = "Calibri";
    format->size = size;
    return format;
}
// The rows, the bare texts and the theme share this format, so that both sides of a comparison
// draw the same letters.
const auto letters = format(22);

class EntryRow : public Row<Entry> {
public:
    EntryRow() : Row(row({.gap = 20, .across = Align::center})) { _name->set_textFormat(letters); }

private:
    void show(const Entry& entry) override {
        // Heights are mixed, 84 for the numbers 0, 3, 6 and 60 for the others, so that the list
        // cannot work out a position from a single row height.
        _picture->set_height(entry.number % 3 ? 60 : 84);
        // The remainder keeps names equally short in every list: entry 500,000 shows \"Row 0\".
        // Otherwise a long list would also draw longer texts.
        _name->set_text("Row " + std::to_string(entry.number % 1000));
    }
    Quad* _picture = add<Quad>(50, 50, 0x8e4520);
    TextRenderer* _name = add<TextRenderer>();
};

Ref<List> plainList(int length) {
    std::vector<Ref<Entry>> entries;
    entries.reserve(length);
    for (int i = 0; i < length; ++i) entries.push_back(make<Entry>(i));
    const auto list = make<List>();
    list->set_rowClass<EntryRow>();
    list->show(entries);
    return list;
}

// The game's own list, which is filled page by page, and has check boxes and gradients.
struct Letter : ILoadingData {
    Letter() { editable = true; }
    void update(Json rawData, const IPage&) override { subject = "Letter " + rawData.text(); }
    std::string subject;
};

class LetterRow : public BaseMultiSelectItemRenderer<Letter> {
public:
    LetterRow() : BaseMultiSelectItemRenderer(row({.gap = 20, .padding = 10, .across = Align::center})) {}

private:
    void show(const Letter& letter) override { _subject->set_text(letter.subject); }
    Label* _subject = add<Label>();
};

// A request is only noted here and is answered when answer is called, which LazyList ties to the
// frames of the stage. A later index replaces one that has not been answered yet.
struct LetterService : IPageLoadingService {
    static constexpr int PAGE = 20;
    explicit LetterService(int total) : total(total) {}
    void loadPageForIndex(int index) override { asked = index; }
    void answer() {
        if (asked < 0) return;
        // Rounds down to the start of the page: index 47 gives offset 40. The request is cleared
        // before the dispatch, so that one made by a listener meanwhile is kept for the next call.
        const int offset = std::exchange(asked, -1) / PAGE * PAGE;
        // Offset 5,040 gives the numbers 40 to 59. They stay below 100, so the texts are no longer
        // in the long list.
        std::string rows = "[" + std::to_string(offset % 100);
        for (int i = 1; i < PAGE; ++i) rows += "," + std::to_string(offset % 100 + i);
        const JsonValue page = JsonValue::parse(rows + "]");
        onPageLoadedSignal.dispatch(OffsetPage(offset, page, total));
    }
    int total, asked = -1;
};

struct LazyList : BaseList {
    explicit LazyList(int length)
        : service(make<LetterService>(length)), loader(service, ILoadingDataFactory::of<Letter>(), length) {
        set_rowClass<LetterRow>();
        set_gradients(make<SimpleScrollerGradients>());
        set_dataProvider(loader.get_dataProvider());
        // Needs a current stage when the list is made. Pages arrive during the frames, so that
        // filling rows is part of what is measured.
        Stage::current().onFrame.add(service.get(), &LetterService::answer);
    }
    // Declared before the loader, which is built from it.
    Ref<LetterService> service;
    PageLoader loader;
};

// Scrolls a list up and down, beginning in its middle.
class Scrolled {
public:
    // The parent must already be on a stage. The list gets its size and a first step before it is
    // sent to its middle, and only then is the position read from which the runs count on.
    Scrolled(Container& parent, Ref<List> list) : _stage(*parent.get_stage()), _list(parent.add(list)) {
        _list->resize(600, 900);
        _stage.step(0);
        _list->scrollToIndex(_list->get_dataProvider()->get_length() / 2, 0);
        _position = _list->get_verticalScrollPosition();
        measure();  // the first run makes the rows
        measure();
        // Forgets both runs above, so that making the rows does not count. They went opposite
        // ways, so the list is back where it began.
        _best = 1e300;
    }
    // A run moves 100 frames of 17, thus 1,700, and the next one goes the same way back. The list
    // is visible only during its own run, as the others on the same stage would add to its frames.
    void measure() {
        _list->set_visible(true);
        const auto frames = [this] {
            for (int frame = 0; frame < 100; ++frame) {
                _list->set_verticalScrollPosition(_position += _way);
                _stage.step(0.016);
            }
        };
        _best = std::min(_best, fastest(1, frames) / 100);
        _way = -_way;
        _list->set_visible(false);
    }
    double frame() const { return _best; }  // in ms

private:
    Stage& _stage;
    List* _list;
    double _position, _way = 17, _best = 1e300;
};

// A screen of 50 lines, each with a button, a label, a text and a picture.
constexpr int lines = 50;

struct Parts {
    Scale9Textures skin;
    Ref<Texture> icon;
};
const Parts* parts = nullptr;

std::string newText() {
    // The count goes on from screen to screen, so no text appears twice and none can profit from
    // an earlier one.
    static int number = 0;
    return "Town " + std::to_string(++number);
}

Ref<DisplayObject> openBare() {
    auto screen = make<Container>();
    for (int i = 0; i < lines; ++i) {
        const double x = i % 2 * 300, y = i / 2 * 36;
        auto* skin = screen->add<Scale9Image>(parts->skin);
        skin->resize(120, 32);
        skin->place(x, y);
        auto* label = screen->add<Text>(newText(), letters);
        // Centres the label by hand, as a button would: a text 80 wide begins 20 from the left
        // edge of the skin.
        label->place(x + (120 - label->get_textWidth()) / 2, y + 4);
        auto* text = screen->add<Text>(newText(), letters);
        text->place(x + 130, y + 4);
        screen->add<Image>(parts->icon)->place(x + 260, y);
    }
    return screen;
}

// The same four parts in each line as on the bare screen, but here the layout groups find the
// places.
Ref<DisplayObject> openControls() {
    auto screen = make<LayoutGroup>(tiles({.gap = 4, .columns = 2}));
    for (int i = 0; i < lines; ++i) {
        auto* line = screen->add<LayoutGroup>(row({.gap = 10, .across = Align::center}));
        line->add<Button>(newText(), "")->resize(120, 32);
        line->add<TextRenderer>(newText());
        line->add<Image>(parts->icon);
    }
    return screen;
}

// The time covers building the screen, adding it and its first step. Removing it and the step
// after that are not timed, but leave the stage empty for the next screen.
double open(Stage& stage, Ref<DisplayObject> (*make)()) {
    Ref<DisplayObject> screen;
    const double taken = fastest(1, [&] {
        screen = make();
        stage.addChild(screen);
        stage.step(0);
    });
    screen->removeFromParent(true);
    stage.step(0);
    return taken;
}

// The skin is looked up through parts when a button is styled, not when the theme is set, so this
// may run before parts is filled.
void setLooks(Theme& theme) {
    theme.set<TextRenderer>([](TextRenderer& text) { text.set_textFormat(letters); });
    theme.set<Button>([](Button& button) { button.set_skin(make<Scale9Image>(parts->skin)); });
}

void measureControls(Report& report) {
    addTestFonts();
    Loop loop;
    OffscreenWindow window(640, 960);
    Stage stage(window);
    Theme theme(stage);
    setLooks(theme);
    const std::vector<std::uint8_t> pixels(32 * 32 * 4, 120);
    const auto picture = Texture::fromPixels(32, 32, pixels);
    const Parts all{{picture, {8, 8, 16, 16}}, picture};
    // Points to a local, so it is valid only until this function returns.
    parts = &all;

    Scrolled small(stage, plainList(100)), large(stage, plainList(10000)), huge(stage, plainList(1000000));
    // The lists take turns, so that a slow moment of the machine does not fall on one of them
    // alone.
    for (int i = 0; i < 20; ++i)
        for (auto* list : {&small, &large, &huge}) list->measure();
    report.info("a list of 100 rows, a frame of scrolling", small.frame(), "ms");
    report.beside("a list of 10,000 rows", large.frame(), "ms", small.frame(), 1.35);
    report.beside("a list of 1,000,000 rows", huge.frame(), "ms", small.frame(), 1.35);

    std::vector<double> bare, controls;
    // Both kinds alternate for the same reason, and the medians ignore the few openings that were
    // disturbed.
    for (int i = 0; i < 40; ++i) {
        bare.push_back(open(stage, openBare));
        controls.push_back(open(stage, openControls));
    }
    report.beside("a screen of 200 controls, beside the bare stage", median(controls), "ms", median(bare), 1.5);
    // About one frame at sixty a second.
    report.atMost("the same, within a frame", median(controls), "ms", 16);
}

void measureLazyLists(Report& report) {
    PracticeGame game({.paintsEveryFrame = true});
    Player(game).enter();
    auto& root = game.get<ApplicationRoot>();
    // Hides the game's own screens, which would otherwise be drawn in each measured frame.
    for (int i = 0; i < root.numChildren(); ++i) root.childAt(i)->set_visible(false);
    Scrolled small(root, make<LazyList>(100)), large(root, make<LazyList>(10000));
    game.pass(1);  // until the pictures have been loaded
    for (int i = 0; i < 20; ++i)
        for (auto* list : {&small, &large}) list->measure();
    report.info("a lazy list of 100 rows with check boxes and gradients", small.frame(), "ms");
    report.beside("the same with 10,000", large.frame(), "ms", small.frame(), 1.35);
}

// The practice game ends with the first call, before the second makes a loop and a stage of its
// own.
int run() {
    Report report("lists and screens");
    measureLazyLists(report);
    measureControls(report);
    return report.status();
}

}  // namespace
}  // namespace korvadia::bench

int main() { return korvadia::bench::run(); }
