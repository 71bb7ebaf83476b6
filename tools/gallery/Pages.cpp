#include "Pages.h"

#include "Look.h"
#include "controls/GroupedList.h"
#include "controls/List.h"
#include "controls/PageDots.h"
#include "controls/ProgressBar.h"
#include "controls/ScrollContainer.h"
#include "controls/Slider.h"
#include "controls/TextInput.h"
#include "stage/Stage.h"
#include "stage/Tween.h"

namespace korvadia {

namespace {

using Style = LinearLayout::Style;

// A page scrolls, and consists of parts with a headline each.
class Page : public ScrollContainer {
public:
    Page()
        : ScrollContainer(
              column({.gap = px(18), .padding = {px(20), px(34), px(30), px(34)}, .across = Align::stretch})) {}

protected:
    void initialize() override {
        ScrollContainer::initialize();
        for (auto* shade : {_top.get(), _bottom.get()}) {
            shade->set_touchable(false);
            addRawChild(shade);
        }
        on(SCROLL, this, &Page::showShades);
    }
    void draw() override {
        ScrollContainer::draw();
        for (auto* shade : {_top.get(), _bottom.get()}) shade->set_width(get_width());
        _bottom->set_y(get_height() - _bottom->get_height());
        showShades();
    }
    // There is more in this direction.
    void showShades() {
        _top->set_visible(get_verticalScrollPosition() > 0);
        _bottom->set_visible(get_verticalScrollPosition() < get_maxVerticalScrollPosition());
    }

    LayoutGroup* part(const std::string& headline, Ref<Layout> layout) {
        if (!headline.empty()) {
            auto* title = add<LayoutGroup>(column({.gap = px(2), .across = Align::center}));
            title->add<TextRenderer>(headline, "headline");
            title->add(pictures().scale3("ornament_scale3"));
        }
        return add<LayoutGroup>(std::move(layout));
    }

private:
    Ref<Image> _top = pictures().image("subscreen_list_gradient_brown_top");
    Ref<Image> _bottom = pictures().image("subscreen_list_gradient_brown_bottom");
};

class ButtonPage : public Page {
    void initialize() override {
        Page::initialize();
        auto* kinds =
            part("Buttons", tiles({.gap = px(14), .columns = 2, .align = Align::center, .inTile = Align::stretch}));
        for (const auto& [label, style] : {std::pair{"Upgrade", ""},
                                           {"Cancel", "other"},
                                           {"Attack", "danger"},
                                           {"Use gold", "gold"},
                                           {"Free", "free"}}) {
            auto* button = kinds->add<Button>(label, style);
            button->set_minWidth(px(250));
            button->set_minHeight(px(66));
        }
        kinds->add<Button>("Not now", "")->set_isEnabled(false);

        auto* icons = part("With icons", row({.gap = px(14), .along = Align::center, .across = Align::center}));
        auto* left = icons->add<Button>("1 240", "other");
        left->set_icon(pictures().image("ICON_GOLD"));
        auto* right = icons->add<Button>("Send", "");
        right->set_icon(pictures().image("ICON_PLAY"));
        right->set_iconSide(Button::IconSide::right);
        icons->add<Button>("other")->set_icon(pictures().image("ICON_DELETE"));
        icons->add<Button>("close");

        auto* toggles = part("Toggles", row({.gap = px(14), .along = Align::center}));
        for (const char* label : {"Land", "Sea"}) toggles->add<ToggleButton>(label, "")->set_minWidth(px(170));
        toggles->add<ToggleButton>("Both", "")->set_isSelected(true);

        auto* choices = part("Choices", row({.gap = px(40), .along = Align::center}));
        auto* boxes = choices->add<LayoutGroup>(column(px(12)));
        for (const char* label : {"Active city only", "Show attacks", "Not allowed", "Fixed"})
            boxes->add<CheckBox>(label, "");
        static_cast<CheckBox*>(boxes->childAt(1))->set_isSelected(true);
        static_cast<CheckBox*>(boxes->childAt(3))->set_isSelected(true);
        for (const int i : {2, 3}) static_cast<CheckBox*>(boxes->childAt(i))->set_isEnabled(false);
        auto* radios = choices->add<LayoutGroup>(column(px(8)));
        const auto group = make<ToggleGroup>();
        for (const char* label : {"All", "Your alliance", "Pact members"}) radios->add<Radio>(group, label, "");
        group->set_selectedIndex(1);
    }
};

class ValuePage : public Page {
    void initialize() override {
        Page::initialize();
        auto* sliders = part("Sliders", column({.gap = px(14), .across = Align::stretch}));
        for (const double value : {35.0, 80.0}) {
            auto* line = sliders->add<LayoutGroup>(row({.gap = px(18), .across = Align::center}));
            auto* slider = line->add<Slider>();
            slider->setRange(0, 100);
            slider->set_step(1);
            slider->set_value(value);
            slider->anchor().percentWidth(100);
            auto* number = line->add<TextRenderer>(std::to_string(int(value)), "bold");
            number->set_width(px(50));
            if (value < 50) {
                _slider = slider;
                _number = number;
                slider->on(CHANGE, this, &ValuePage::onSlider);
            } else {
                slider->set_isEnabled(false);
                line->set_alpha(0.4);
            }
        }

        auto* bars = part("Progress", row({.gap = px(24)}));
        auto* across = bars->add<LayoutGroup>(column({.gap = px(10), .across = Align::stretch}));
        across->anchor().percentWidth(100);
        double value = 1;
        for (const char* style : {"green", "", "orange", "red"}) {
            auto* bar = across->add<ProgressBar>(style);
            bar->set_height(px(30));
            bar->set_value(value);
            value -= 0.3;
        }
        auto* upright = bars->add<ProgressBar>("vertical", true);
        upright->resize(px(32), px(150));
        upright->set_value(0.65);

        auto* fields = part("Writing", column({.gap = px(12), .across = Align::stretch}));
        fields->add<TextInput>()->set_prompt("Name of your town");
        auto* focused = fields->add<TextInput>();
        focused->set_text("Ἑλλάς, Αθήνα");
        focused->selectRange(0, 5);
        focused->assignFocus();
        auto* pair = fields->add<LayoutGroup>(row({.gap = px(12)}));
        auto* password = pair->add<TextInput>();
        password->set_text("Odysseus");
        password->set_displayAsPassword(true);
        auto* off = pair->add<TextInput>();
        off->set_text("Sparta");
        off->set_isEnabled(false);
        for (auto* field : {password, off}) field->anchor().percentWidth(50);
        auto* letter = fields->add<TextInput>("", true);
        letter->set_text(
            "Friends,\nour ships leave at dawn. Whoever brings wood and silver to the harbour today shall have his "
            "share.");
        letter->set_height(px(138));

        auto* dots = part("Pages", row({.along = Align::center}))->add<PageDots>();
        dots->set_pageCount(6);
        dots->set_selectedIndex(2);
    }
    void onSlider() { _number->set_text(std::to_string(int(_slider->get_value()))); }

    Slider* _slider;
    TextRenderer* _number;
};

// Lists

struct Troop : Counted {
    Troop(const char* name, const char* picture, int count, double ready)
        : name(name), picture(picture), count(count), ready(ready) {}
    std::string name, picture;
    int count;
    double ready;
};
struct Title : Counted {
    explicit Title(const char* text) : text(text) {}
    std::string text;
};

class TroopRow : public TapRow {
    void initialize() override {
        TapRow::initialize();
        _group = add<LayoutGroup>(make<AnchorLayout>());
        _mark = _group->add<Scale3Image>(Scale3Textures{pictures().get("list_gradient"), px(40), px(16)});
        _mark->anchor().fill();
        _picture = _group->add<Image>(pictures().get("unknown_unit"));
        _picture->resize(px(64), px(64));
        _picture->anchor().left(px(14)).top(px(8)).bottom(px(8));
        _name = _group->add<TextRenderer>("", "bold");
        _name->anchor().left(px(16), _picture).top(px(10));
        _bar = _group->add<ProgressBar>("green");
        _bar->set_height(px(22));
        _bar->anchor().left(px(16), _picture).right(px(110)).top(px(6), _name);
        _count = _group->add<TextRenderer>("", "bold");
        _count->anchor().right(px(20)).centerY();
        auto* line = _group->add<Quad>(1, px(1), paint::rust);
        line->set_alpha(0.35);
        line->anchor().sides(px(10)).bottom(0);
    }
    void draw() override {
        if (isInvalid(DATA) && item<Troop>()) {
            const Troop& troop = *item<Troop>();
            _picture->set_texture(pictures().get(troop.picture));
            _name->set_text(troop.name);
            _count->set_text(std::to_string(troop.count));
            _bar->set_value(troop.ready);
        }
        _mark->set_visible(get_isSelected() || isPressed());
        _group->set_width(get_width());
        _group->validate();
        takeSize(px(400), _group->get_height());
    }
    LayoutGroup* _group;
    Scale3Image* _mark;
    Image* _picture;
    TextRenderer *_name, *_count;
    ProgressBar* _bar;
};

class TitleRow : public ItemRenderer {
    void initialize() override {
        _background = add<Image>(pictures().get("list_header_bg"));
        _text = add<TextRenderer>("", "title");
    }
    void draw() override {
        if (item<Title>()) _text->set_text(item<Title>()->text);
        _text->validate();
        takeSize(px(400), px(48));
        _background->resize(get_width(), get_height());
        _text->place(std::floor((get_width() - _text->get_width()) / 2),
                     std::floor((get_height() - _text->get_height()) / 2));
    }
    Image* _background;
    TextRenderer* _text;
};

class ListPage : public Screen {
    void initialize() override {
        auto* list = add<GroupedList>();
        list->set_rowClass<TroopRow>();
        list->set_rowClass<TitleRow>(GroupedList::RowKind::header);
        list->anchor().fill();
        std::vector land{make<Troop>("Swordsmen", "sword", 120, 0.4), make<Troop>("Slingers", "slinger", 64, 0.85),
                         make<Troop>("Archers", "archer", 230, 1), make<Troop>("Hoplites", "hoplite", 88, 0.2),
                         make<Troop>("Horsemen", "rider", 12, 0.55)};
        std::vector sea{make<Troop>("Light ships", "lightship", 31, 0.7), make<Troop>("Biremes", "bireme", 18, 0.3),
                        make<Troop>("Triremes", "trireme", 4, 0.1), make<Troop>("Fire ships", "brander", 9, 1)};
        std::vector myths{make<Troop>("Minotaurs", "minotaur", 3, 0.6), make<Troop>("Harpies", "harpy", 14, 0.9),
                          make<Troop>("Pegasi", "pegasus", 2, 0.5)};
        list->set_dataProvider(make<GroupedCollection>(std::vector{make<ItemGroup>(make<Title>("Army"), land),
                                                                   make<ItemGroup>(make<Title>("Fleet"), sea),
                                                                   make<ItemGroup>(make<Title>("Myths"), myths)}));
        list->set_selectedLocation(0, 2);
    }

public:
    ListPage() : Screen(make<AnchorLayout>()) {}
};

class LayoutPage : public Page {
    void initialize() override {
        Page::initialize();
        auto* town = part("Tiles", tiles({.gap = px(10), .rowGap = px(14), .columns = 4, .align = Align::center}));
        for (const auto& [name, picture] : {std::pair{"Senate", "main"},
                                            {"Barracks", "barracks"},
                                            {"Farm", "farm"},
                                            {"Harbour", "docks"},
                                            {"Warehouse", "storage"},
                                            {"Academy", "academy"},
                                            {"Market", "market"},
                                            {"Wall", "wall"}}) {
            auto* building = town->add<LayoutGroup>(column({.gap = px(4), .across = Align::center}));
            building->set_minWidth(px(122));
            building->add(pictures().image("senate_icon_" + std::string(picture)));
            building->add<TextRenderer>(name, "bold");
        }

        auto* tags = part("Flow", flow({.gap = px(10), .align = Align::center}));
        for (const char* name : {"Zeus", "Poseidon", "Hera", "Athena", "Hades", "Artemis", "Aphrodite", "Ares"}) {
            auto* tag = tags->add<LayoutGroup>(row({.padding = {px(6), px(18)}}));
            tag->set_background(pictures().scale9("hint_bg"));
            tag->add<TextRenderer>(name);
        }

        auto* offer = part("Anchors", make<AnchorLayout>());
        offer->set_background(pictures().scale9("dialog_bg_with_frame", true));
        auto* close = offer->add<Button>("close");
        auto* title = offer->add<TextRenderer>("A merchant has arrived", "headline");
        auto* text = offer->add<TextRenderer>(
            "He offers 500 wood for 400 silver and leaves when the sun has set. Your harbour is large enough for his "
            "ship.");
        text->set_wordWrap(true);
        auto* accept = offer->add<Button>("Trade", "");
        close->anchor().top(px(24)).right(px(24));
        title->anchor().left(px(36)).centerY(0, close);
        text->anchor().top(px(10), close).sides(px(36));
        accept->anchor().top(px(18), text).bottom(px(34)).centerX();
        accept->set_width(px(200));
    }
};

class TextPage : public Page {
    void initialize() override {
        Page::initialize();
        auto* styles = part("Letters", column({.gap = px(8), .across = Align::center}));
        for (const char* style : {"title", "headline", "bold", "", "small"})
            styles->add<TextRenderer>("Rulers of the Aegean, 431 BC", style);
        auto* scripts = part("Scripts", column({.gap = px(6), .across = Align::center}));
        for (const char* text : {"Ελληνικά: Αθηνά, θεά της σοφίας", "Русский: боги Олимпа",
                                 "Tiếng Việt, Čeština, Türkçe", "עברית: אלי האולימפוס"})
            scripts->add<TextRenderer>(text);
        auto* lines = part("Lines", column({.gap = px(14), .across = Align::stretch}));
        for (const TextAlign align : {TextAlign::left, TextAlign::center, TextAlign::right}) {
            auto* text = lines->add<TextRenderer>(
                "Sing, O goddess, the anger of Achilles son of Peleus, that brought countless ills upon the Achaeans.");
            text->set_textFormat(Look::current().text("Calibri", 22, paint::glaze, false, align));
            text->set_wordWrap(true);
        }
        auto* marked = lines->add<TextRenderer>(
            "A text may have <b>bold</b>, <i>slanted</i> and <font color='#8f2f1e'>coloured</font> "
            "words.");
        marked->set_isHTML(true);
        marked->set_wordWrap(true);
    }
};

struct PageInfo {
    const char *title, *icon;
    Factory<DisplayObject> make;
};
const std::vector<PageInfo>& pageInfos() {
    static const std::vector<PageInfo> all{
        {"Buttons", "ICON_PLAY", Factory<DisplayObject>::of<ButtonPage>()},
        {"Values", "ICON_EDIT", Factory<DisplayObject>::of<ValuePage>()},
        {"Lists", "ICON_PLAYER_BB_CODE", Factory<DisplayObject>::of<ListPage>()},
        {"Layouts", "ICON_TEMPLE_BB_CODE", Factory<DisplayObject>::of<LayoutPage>()},
        {"Texts", "ICON_MARK_THREAD_AS_READ", Factory<DisplayObject>::of<TextPage>()}};
    return all;
}

}  // namespace

bool GalleryScreen::scrollDown() {
    auto* page = dynamic_cast<Scroller*>(_pages->get_activeScreen());
    if (!page || page->get_maxVerticalScrollPosition() == 0) return false;
    page->scrollToPosition(NOT_SET, page->get_maxVerticalScrollPosition(), 0);
    return true;
}

bool GalleryScreen::goBack() {
    if (_tabs->get_selectedIndex() == 0) return false;
    showPage(0);
    return true;
}

int GalleryScreen::countPages() { return static_cast<int>(pageInfos().size()); }

void GalleryScreen::initialize() {
    auto* sea = add<TiledImage>(pictures().get("main_background_tile_1"));
    auto* paper = add(pictures().scale9("overlay_background", true));
    auto* bar = add(pictures().scale3("overlay_title_bar"));
    _title = add<TextRenderer>("", "title");
    _pages = add<ScreenNavigator>();
    _pages->set_transition({this, &GalleryScreen::onTransition});
    auto* tabs = add<LayoutGroup>(row({.isDistributed = true}));

    sea->anchor().fill();
    bar->anchor().top(px(16)).sides(px(10));
    paper->anchor().top(px(-22), bar).sides(px(14)).bottom(px(-2), tabs);
    _title->anchor().centerX().centerY(px(-2), bar);
    _pages->anchor().top(px(2), bar).sides(px(24)).bottom(px(8), tabs);
    tabs->anchor().sides(px(8)).bottom(px(0));

    for (auto& page : pageInfos()) {
        _pages->addScreen(page.title, page.make);
        auto* tab = tabs->add<Radio>(_tabs, page.title, "tab");
        tab->set_icon(pictures().image(page.icon));
        tab->set_height(px(88));
    }
    _tabs->on(CHANGE, this, &GalleryScreen::onTab);
    onTab();
}

void GalleryScreen::onTab() {
    const auto& page = pageInfos()[_tabs->get_selectedIndex()];
    _title->set_text(page.title);
    _pages->showScreen(page.title);
    _shown = _tabs->get_selectedIndex();
}

// Pages follow each other as their tabs do.
void GalleryScreen::onTransition(DisplayObject* from, DisplayObject* to, Callable<> done) {
    if (!from || !to || !get_stage()) return done();
    auto& clock = get_stage()->clock();
    const double way = _tabs->get_selectedIndex() > _shown ? _pages->get_width() : -_pages->get_width();
    clock.removeAll(from);
    to->set_x(way);
    auto leave = make<Tween>(from, 0.3, ease::cubicOut), come = make<Tween>(to, 0.3, ease::cubicOut);
    leave->move(-way, 0);
    come->move(0, 0);
    come->onComplete = done;
    clock.add(leave);
    clock.add(come);
}

}  // namespace korvadia
