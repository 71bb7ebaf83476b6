/*
 * Builds the gallery's window and the sample pages it shows. pageInfos() is the one table behind
 * both tabs and screens, so the index of a tab is also the index of its page. A change of tab runs
 * onTab(), which sets the title and has the navigator show the screen; onTransition() then slides
 * the old page out and the new one in. Classes derived from Page call Page::initialize() first and
 * then add their parts; draw() is left for work that depends on sizes or data known only by then.
 */
#include "Pages.h"

#include "Notices.h"
#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale3Image.h"
#include "assets/AssetLoadedScale9Image.h"
#include "assets/AssetLoadedTileImage.h"
#include "controls/GroupedList.h"
#include "controls/List.h"
#include "controls/PageDots.h"
#include "controls/ScrollContainer.h"
#include "controls/Slider.h"
#include "controls/TextInput.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/forms/FormCheck.h"
#include "ui/forms/FormGroup.h"
#include "ui/forms/FormStageText.h"
#include "ui/forms/KorvaFormTheme.h"
#include "ui/frames/Scale9ImageWithFrame.h"
#include "ui/text/Label.h"

namespace korvadia {

namespace {

using Style = LinearLayout::Style;

constexpr const char* TITLE = "TRAJAN HEADER_TEXT YELLOW_TEXT MEDIUM_GLOW";
constexpr const char* HEADLINE = "TRAJAN MEDIUM_TEXT BROWN_TEXT";
constexpr const char* BOLD = "BOLD";
constexpr const char* SMALL = "SMALL_TEXT BROWN_TEXT";

// Hands back the same picture in its own type, so that the call can stand inside add() or
// set_background().
template <class Picture>
Ref<Picture> tiled(Ref<Picture> picture) {
    picture->set_isTiled(true);
    return picture;
}

// A page scrolls, and consists of parts with a headline each.
class Page : public ScrollContainer {
public:
    Page()
        : ScrollContainer(column({.gap = scaled(18),
                                  .padding = {scaled(20), scaled(34), scaled(30), scaled(34)},
                                  .across = Align::stretch})) {}

protected:
    // The shades are raw children because draw() places them against the edges of the page itself,
    // not in the column of parts. They lie over the content, so they must not be touchable, or
    // they would catch presses meant for the controls beneath.
    void initialize() override {
        ScrollContainer::initialize();
        for (auto* shade : {_top.get(), _bottom.get()}) {
            shade->set_touchable(false);
            addRawChild(shade);
        }
        on(SCROLL, this, &Page::showShades);
    }
    // The base class draws first, as the size and the scroll range are read afterwards. The lower
    // shade ends at the bottom edge: on a page 600 high, a shade of 40 sits at 560. The shades are
    // checked here too, since a new size can change the scroll range without any scrolling.
    void draw() override {
        ScrollContainer::draw();
        for (auto* shade : {_top.get(), _bottom.get()}) shade->set_width(get_width());
        _bottom->set_y(get_height() - _bottom->get_height());
        showShades();
    }
    // There is more in this direction.
    void showShades() {
        // With a range of 300, position 0 shows just the lower shade, 120 shows both and 300 just
        // the upper one. A page that fits has a range of 0 and shows neither.
        _top->set_visible(get_verticalScrollPosition() > 0);
        _bottom->set_visible(get_verticalScrollPosition() < get_maxVerticalScrollPosition());
    }

    // Adds the headline with its ornament as a group of its own, then an empty group with the
    // given layout, which is returned for the caller to fill. An empty headline leaves out the
    // first group, so the content follows the previous part directly.
    LayoutGroup* part(const std::string& headline, Ref<Layout> layout) {
        if (!headline.empty()) {
            auto* title = add<LayoutGroup>(column({.gap = scaled(2), .across = Align::center}));
            title->add<Label>(headline, HEADLINE);
            title->add<AssetLoadedScale3Image>("ornament_scale3");
        }
        return add<LayoutGroup>(std::move(layout));
    }

private:
    Ref<Image> _top = make<AssetLoadedImage>("subscreen_list_gradient_brown_top");
    Ref<Image> _bottom = make<AssetLoadedImage>("subscreen_list_gradient_brown_bottom");
};

class ButtonPage : public Page {
    void initialize() override {
        Page::initialize();
        auto* kinds =
            part("Buttons", tiles({.gap = scaled(14), .columns = 2, .align = Align::center, .inTile = Align::stretch}));
        // The first entry has to name std::pair: the type of the list is deduced from it, and the
        // bare braces after it are converted to that type.
        for (const auto& [label, style] : {std::pair{"Upgrade", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON},
                                           {"Cancel", KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON},
                                           {"Use now", KorvaButton::STYLE_NAME_LIST_POSITIVE_BLUE_STANDARD_BUTTON},
                                           {"Complete", KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON},
                                           {"Free", KorvaButton::STYLE_NAME_LIST_INSTANT_BUY_FREE_BUTTON},
                                           {"Portal", KorvaButton::STYLE_NAME_LIST_VIOLET_STANDARD_BUTTON},
                                           {"Olympus", KorvaButton::STYLE_NAME_LIST_PURPLE_BUTTON}})
            kinds->add<KorvaButton>(label, style)->set_minWidth(scaled(250));
        kinds->add<KorvaButton>("Not now", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON)->set_isEnabled(false);

        auto* labels = part("Long labels", column({.gap = scaled(10), .across = Align::center}));
        // These get a fixed width where the buttons above have a minimum, so the second, far
        // longer label has to cope with the same space as the first.
        for (const char* label : {"Sofort fertigstellen", "Unterstützungstruppen zurückschicken"})
            labels->add<KorvaButton>(label, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON)
                ->set_width(scaled(KorvaButton::DEFAULT_WIDTH));

        auto* icons = part("With icons", flow({.gap = scaled(14), .align = Align::center}));
        icons->add<KorvaButton>("1 240", KorvaButton::STYLE_NAME_LIST_HEADER_GOLD_BUTTON);
        icons->add<KorvaButton>("Send", "BACKGROUND_BLUE BORDER_GOLD_THIN ICON_PLAY ICON_POSITION_RIGHT");
        icons->add<KorvaButton>("BACKGROUND_RED BORDER_GOLD_THIN ICON_DELETE");
        icons->add<KorvaButton>("BACKGROUND_BLUE BORDER_GOLD_THIN ICON_PLUS IS_SQUARE");
        icons->add<KorvaButton>("BUTTON_CLOSE");

        auto* toggles = part("Toggles", row({.gap = scaled(14), .along = Align::center}));
        for (const char* label : {"Land", "Sea"}) toggles->add<ToggleButton>(label, "")->set_minWidth(scaled(170));
        toggles->add<ToggleButton>("Both", "")->set_isSelected(true);

        auto* choices = part("Choices", row({.gap = scaled(40), .along = Align::center}));
        auto* boxes = choices->add<LayoutGroup>(column(scaled(12)));
        for (const char* label : {"Active city only", "Show attacks", "Not allowed", "Fixed"})
            boxes->add<CheckBox>(label, "");
        // Boxes are reached by their place in the group, counted from 0. Together the next three
        // lines give the four states: off, on, off but disabled, and on but disabled. The casts
        // hold as long as nothing but a CheckBox is added to this group.
        static_cast<CheckBox*>(boxes->childAt(1))->set_isSelected(true);
        static_cast<CheckBox*>(boxes->childAt(3))->set_isSelected(true);
        for (const int i : {2, 3}) static_cast<CheckBox*>(boxes->childAt(i))->set_isEnabled(false);
        auto* radios = choices->add<LayoutGroup>(column(scaled(8)));
        const auto group = make<ToggleGroup>();
        for (const char* label : {"All", "Your alliance", "Pact members"}) radios->add<Radio>(group, label, "");
        // Comes after the radios have joined the group, because the index refers to its members: 1
        // is "Your alliance".
        group->set_selectedIndex(1);
    }
};

class ValuePage : public Page {
    void initialize() override {
        Page::initialize();
        auto* sliders = part("Sliders", column({.gap = scaled(14), .across = Align::stretch}));
        // The first slider, at 35, is live and reports to onSlider(); the one at 80 falls into the
        // else branch and shows the disabled look.
        for (const double value : {35.0, 80.0}) {
            auto* line = sliders->add<LayoutGroup>(row({.gap = scaled(18), .across = Align::center}));
            auto* slider = line->add<Slider>();
            slider->setRange(0, 100);
            slider->set_step(1);
            slider->set_value(value);
            slider->anchor().percentWidth(100);
            auto* number = line->add<Label>(std::to_string(int(value)), BOLD);
            // A fixed width keeps the slider beside it from changing its length when the number
            // goes from one digit to three.
            number->set_width(scaled(50));
            if (value < 50) {
                // Both pointers are set before the listener is added, since onSlider() uses them
                // unchecked. They belong to the live slider's line alone.
                _slider = slider;
                _number = number;
                slider->on(CHANGE, this, &ValuePage::onSlider);
            } else {
                slider->set_isEnabled(false);
                line->set_alpha(0.4);
            }
        }

        auto* bars = part("Progress", row({.gap = scaled(24)}));
        auto* across = bars->add<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
        // Lets the column of bars take the width that the upright bar leaves free in the row.
        across->anchor().percentWidth(100);
        double value = 1;
        for (const char* style : {"NewUiProgressBarGreen", "blue_progressbar", "", "NewUiProgressBarRed"}) {
            auto* bar = across->add<ProgressBarWithText>(false, style);
            bar->set_text(std::to_string(int(value * 100)) + " %");
            bar->set_value(value);
            value -= 0.3;
        }
        auto* upright = bars->add<ProgressBar>("vertical-progress-bar", true);
        upright->resize(scaled(32), scaled(150));
        upright->set_value(0.65);

        auto* fields = part("Writing", column({.gap = scaled(12), .across = Align::stretch}));
        fields->add<TextInput>()->set_prompt("Name of your town");
        auto* focused = fields->add<TextInput>();
        focused->set_text("Ἑλλάς, Αθήνα");
        focused->selectRange(0, 5);
        focused->assignFocus();
        auto* pair = fields->add<LayoutGroup>(row({.gap = scaled(12)}));
        auto* password = pair->add<TextInput>();
        password->set_text("Odysseus");
        password->set_displayAsPassword(true);
        auto* off = pair->add<TextInput>();
        off->set_text("Sparta");
        off->set_isEnabled(false);
        // Equal shares, so the password field and the disabled one split the row evenly, whatever
        // their text.
        for (auto* field : {password, off}) field->anchor().percentWidth(50);
        auto* letter = fields->add<TextInput>("", true);
        letter->set_text(
            "Friends,\nour ships leave at dawn. Whoever brings wood and silver to the harbour today shall have his "
            "share.");
        letter->set_height(scaled(138));

        auto* dots = part("Pages", row({.along = Align::center}))->add<PageDots>();
        dots->set_pageCount(6);
        // Counted from 0, so 2 marks the third of the six dots.
        dots->set_selectedIndex(2);
    }
    // The slider moves in steps of 1 from 0, so cutting the value to an int keeps the whole number
    // that was chosen.
    void onSlider() { _number->set_text(std::to_string(int(_slider->get_value()))); }

    Slider* _slider;
    TextRenderer* _number;
};

// Lists

struct Troop : Counted {
    Troop(const char* name, const char* picture, int count, double ready)
        : name(name), picture(picture), count(count), ready(ready) {}
    // The picture is the name of a texture, which TroopRow passes to its image.
    std::string name, picture;
    int count;
    // A share from 0 to 1 that fills the row's progress bar: 0.4 fills two fifths of it.
    double ready;
};
// The header item of a group in the list. TitleRow asks for this type, just as TroopRow asks for
// Troop.
struct Title : Counted {
    explicit Title(const char* text) : text(text) {}
    std::string text;
};

// Builds its children once in initialize() with placeholders, and fills them in draw() from the
// item it has been given. This lets one row show another item without being rebuilt.
class TroopRow : public TapRow {
    void initialize() override {
        TapRow::initialize();
        _group = add<LayoutGroup>(make<AnchorLayout>());
        _mark = _group->add<AssetLoadedScale3Image>("list_gradient");
        // The mark is added first and fills the group, so it lies behind the picture and the
        // texts.
        _mark->anchor().fill();
        _picture = _group->add<AssetLoadedImage>("unknown_unit");
        _picture->resize(scaled(64), scaled(64));
        // The picture sets the height of the row: 64 with 8 above and 8 below makes 80 design
        // units, and draw() takes its height from this group.
        _picture->anchor().left(scaled(14)).top(scaled(8)).bottom(scaled(8));
        _name = _group->add<Label>("", BOLD);
        _name->anchor().left(scaled(16), _picture).top(scaled(10));
        _bar = _group->add<ProgressBar>("mini progressbar");
        _bar->set_height(scaled(14));
        // The right edge keeps a fixed distance of 110 instead of being tied to the count, so the
        // bars of all rows end at the same place, whether the count reads 3 or 230.
        _bar->anchor().left(scaled(16), _picture).right(scaled(110)).top(scaled(6), _name);
        _count = _group->add<Label>("", BOLD);
        _count->anchor().right(scaled(20)).centerY();
        // Its width of 1 is just a start: the anchors on both sides stretch it across the row. The
        // colour has the same value as paint::rust.
        auto* line = _group->add<Quad>(1, scaled(1), 0x8e4520);
        line->set_alpha(0.35);
        line->anchor().sides(scaled(10)).bottom(0);
    }
    void draw() override {
        // The texts and the picture are touched only when the data has changed, and a row without
        // an item keeps what it showed last.
        if (isInvalid(DATA) && item<Troop>()) {
            const Troop& troop = *item<Troop>();
            _picture->set_textureName(troop.picture);
            _name->set_text(troop.name);
            _count->set_text(std::to_string(troop.count));
            _bar->set_value(troop.ready);
        }
        // Stands outside the check for new data, because selecting or pressing a row changes the
        // mark while the item stays the same.
        _mark->set_visible(get_isSelected() || isPressed());
        _group->set_width(get_width());
        // The group has to be laid out at its new width before its height is read in the next
        // line; otherwise the row would take a height from an earlier layout.
        _group->validate();
        takeSize(scaled(400), _group->get_height());
    }
    LayoutGroup* _group;
    DisplayObject* _mark;
    AssetLoadedImage* _picture;
    TextRenderer *_name, *_count;
    ProgressBar* _bar;
};

class TitleRow : public ItemRenderer {
    void initialize() override {
        _background = add<AssetLoadedImage>("list_header_bg");
        _text = add<Label>("", TITLE);
    }
    // The order matters: the text is validated so that its size fits the new words, and the row
    // takes its size before the background and the centring read it.
    void draw() override {
        if (item<Title>()) _text->set_text(item<Title>()->text);
        _text->validate();
        takeSize(scaled(400), scaled(48));
        _background->resize(get_width(), get_height());
        // Rounded down to whole pixels, so the letters do not start between two of them: in a row
        // of 400, a text 137 wide starts at 131 and not at 131.5.
        _text->place(std::floor((get_width() - _text->get_width()) / 2),
                     std::floor((get_height() - _text->get_height()) / 2));
    }
    DisplayObject* _background;
    TextRenderer* _text;
};

// Derives from Screen and not from Page, because the list fills the whole area by itself instead
// of being a part in a scrolling column.
class ListPage : public Screen {
    void initialize() override {
        auto* list = add<GroupedList>();
        // Without a kind the class is used for the items; the second call names the one for the
        // headers. Both have to match the data below, as item<Troop>() and item<Title>() read it.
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
        // Group first, then the item within it, both from 0: this selects the Archers in the Army.
        // The data has to be set before, so that there is something to select.
        list->set_selectedLocation(0, 2);
    }

public:
    ListPage() : Screen(make<AnchorLayout>()) {}
};

class LayoutPage : public Page {
    void initialize() override {
        Page::initialize();
        auto* town =
            part("Tiles", tiles({.gap = scaled(10), .rowGap = scaled(14), .columns = 4, .align = Align::center}));
        for (const auto& [name, picture] : {std::pair{"Senate", "main"},
                                            {"Barracks", "barracks"},
                                            {"Farm", "farm"},
                                            {"Harbour", "docks"},
                                            {"Warehouse", "storage"},
                                            {"Academy", "academy"},
                                            {"Market", "market"},
                                            {"Wall", "wall"}}) {
            auto* building = town->add<LayoutGroup>(column({.gap = scaled(4), .across = Align::center}));
            // Equal widths keep the columns even under names of different length. Four tiles of
            // 122 and three gaps of 10 need 518 design units.
            building->set_minWidth(scaled(122));
            // The second value of each pair completes the texture name, so "Senate" shows
            // senate_icon_main.
            building->add<AssetLoadedImage>("senate_icon_" + std::string(picture));
            building->add<Label>(name, BOLD);
        }

        auto* tags = part("Flow", flow({.gap = scaled(10), .align = Align::center}));
        for (const char* name : {"Zeus", "Poseidon", "Hera", "Athena", "Hades", "Artemis", "Aphrodite", "Ares"}) {
            auto* tag = tags->add<LayoutGroup>(row({.padding = {scaled(6), scaled(18)}}));
            tag->set_background(make<AssetLoadedScale9Image>("hint_bg"));
            tag->add<TextRenderer>(name);
        }

        auto* offer = part("Anchors", make<AnchorLayout>());
        offer->set_background(tiled(make<AssetLoadedScale9Image>("dialog_bg_with_frame")));
        auto* close = offer->add<KorvaButton>("BUTTON_CLOSE");
        auto* title = offer->add<Label>("A merchant has arrived", HEADLINE);
        auto* text = offer->add<TextRenderer>(
            "He offers 500 wood for 400 silver and leaves when the sun has set. Your harbour is large enough for his "
            "ship.");
        text->set_wordWrap(true);
        auto* accept = offer->add<KorvaButton>("Trade", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        // Anchors come last, since they refer to other children, which must exist by then. They
        // form a chain from top to bottom: the close button hangs 24 below the edge, the text 10
        // below the button, the "Trade" button 18 below the text, and 34 remain under it. That
        // chain gives the group its height, so a text that wraps into more lines makes the whole
        // offer taller.
        close->anchor().top(scaled(24)).right(scaled(24));
        title->anchor().left(scaled(36)).centerY(0, close);
        text->anchor().top(scaled(10), close).sides(scaled(36));
        accept->anchor().top(scaled(18), text).bottom(scaled(34)).centerX();
        accept->set_width(scaled(200));
    }
};

class TextPage : public Page {
    void initialize() override {
        Page::initialize();
        auto* styles = part("Letters", column({.gap = scaled(8), .across = Align::center}));
        for (const char* style : {TITLE, HEADLINE, BOLD, "", SMALL})
            styles->add<Label>("Rulers of the Aegean, 431 BC", style);
        auto* scripts = part("Scripts", column({.gap = scaled(6), .across = Align::center}));
        // Greek, Cyrillic, Latin letters with many accents, and Hebrew, which runs from right to
        // left: each needs glyphs or an order that plain English text does not.
        for (const char* text : {"Ελληνικά: Αθηνά, θεά της σοφίας", "Русский: боги Олимпа",
                                 "Tiếng Việt, Čeština, Türkçe", "עברית: אלי האולימפוס"})
            scripts->add<TextRenderer>(text);
        auto* lines = part("Lines", column({.gap = scaled(14), .across = Align::stretch}));
        for (const char* style : {"MULTILINE", "MULTILINE ALIGN_CENTER", "MULTILINE ALIGN_RIGHT"})
            lines->add<Label>(
                "Sing, O goddess, the anger of Achilles son of Peleus, that brought countless ills upon the Achaeans.",
                style);
        auto* marked = lines->add<TextRenderer>(
            "A text may have <b>bold</b>, <i>slanted</i> and <font color='#8f2f1e'>coloured</font> "
            "words.");
        // Needed for the tags to act as formatting instead of showing up as text. The colour in
        // the font tag equals paint::wine.
        marked->set_isHTML(true);
        marked->set_wordWrap(true);
    }
};

class FormPage : public Page {
    void initialize() override {
        Page::initialize();
        using Look = KorvaFormTheme;
        auto* fields = part("Fields", column({.gap = scaled(14), .across = Align::stretch}));
        // Within this function, Look stands for KorvaFormTheme and not for the gallery's own class
        // of that name.
        for (const char* style : {Look::TEXTINPUT_DEFAULT, Look::TEXTINPUT_SLIM_BLACK_PAPER_STYLE,
                                  Look::TEXTINPUT_BLACK_PAPER_STYLE, Look::TEXTINPUT_COMPOSE_SCREEN_PAPER_STYLE}) {
            auto* field = fields->add<FormStageText>(style);
            field->set_prompt("E-Mail-Adresse");
            field->set_type(FormStageText::TYPE_EMAIL);
            _form.add(field);
        }
        static_cast<FormStageText*>(fields->childAt(1))->set_text("helena@sparta.example");
        // This group must stay the last child of fields, because the loop that sets required
        // leaves out exactly the last one. Its input is not added to _form and so takes no part in
        // the check.
        auto* dark = fields->add<LayoutGroup>(make<AnchorLayout>());
        dark->set_background(ground("BACKGROUND_BROWN"));
        auto* light = dark->add<FormStageText>(Look::TEXTINPUT_TRANSPARENT);
        light->set_prompt("Suche nach einer Insel");
        light->anchor().fill(scaled(10));

        auto* checks = part("Check boxes", column({.gap = scaled(14), .across = Align::stretch}));
        // Each style adds two boxes, so the children are 0 and 1 for the first style, 2 and 3 for
        // the small one. Only the second of each pair joins _form, which is why 1 and 3 are made
        // required further down.
        for (const char* style : {Look::FORM_CHECK_CALIBRI, Look::FORM_CHECK_CALIBRI_SMALL}) {
            checks->add<FormCheck>("Ich habe die Nutzungsbedingungen und die Datenschutzerklärung gelesen.", style);
            _form.add(checks->add<FormCheck>("Benachrichtigungen", style));
        }
        static_cast<FormCheck*>(checks->childAt(2))->set_isSelected(true);

        auto* button = part("", row({.along = Align::center}))
                           ->add<KorvaButton>("Check", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
        button->on(TRIGGERED, this, &FormPage::check);
        // Stops before the last child, which is a LayoutGroup and must not be cast to
        // FormStageText: of the five children, 0 to 3 are handled.
        for (int i = 0; i < fields->numChildren() - 1; ++i)
            static_cast<FormStageText*>(fields->childAt(i))->required = true;
        for (const int i : {1, 3}) static_cast<FormCheck*>(checks->childAt(i))->required = true;
    }
    void draw() override {
        Page::draw();
        // Checks the form once when the page is first drawn, so the results are there from the
        // start; later redraws leave it alone until the button is pressed.
        if (isFirstPass()) check();
    }
    void check() { _form.check(); }

    FormGroup _form;
};

class NoticePage : public Page {
    void initialize() override {
        Page::initialize();
        auto* buttons = part("", column({.gap = scaled(12), .across = Align::center}));
        for (auto& notice : Notice::all()) {
            auto* button = buttons->add<KorvaButton>(notice.name, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
            button->set_width(scaled(KorvaButton::BIG_WIDTH));
            // The distance from the first element is the position of the notice, so the third
            // button gets 2. This needs all() to give access to the same array at each call.
            // open() reads the index back.
            button->index = &notice - Notice::all().data();
            button->on(TRIGGERED, this, &NoticePage::open);
        }
    }
    void open(Ref<Counted>, Event& event) {
        // The cast holds because this listener is added to nothing but KorvaButtons. The layer
        // goes on the stage and not on the page, so it neither scrolls with the page nor takes a
        // place in its column.
        get_stage()->add<NoticeLayer>(Notice::all()[static_cast<KorvaButton&>(*event.current).index]);
    }
};

// What the window needs to offer a page. The title is the heading, the label of the tab and the
// name under which the navigator knows the screen, so no two pages may share one.
struct PageInfo {
    const char *title, *icon;
    Factory<DisplayObject> make;
};
// Made at the first call and kept until the program ends, so references to the entries stay valid.
// The order here is the order of the tabs, and the first entry is where goBack() leads.
const std::vector<PageInfo>& pageInfos() {
    static const std::vector<PageInfo> all{
        {"Buttons", "ICON_PLAY", Factory<DisplayObject>::of<ButtonPage>()},
        {"Values", "ICON_EDIT", Factory<DisplayObject>::of<ValuePage>()},
        {"Lists", "ICON_PLAYER_BB_CODE", Factory<DisplayObject>::of<ListPage>()},
        {"Layouts", "ICON_TEMPLE_BB_CODE", Factory<DisplayObject>::of<LayoutPage>()},
        {"Texts", "ICON_MARK_THREAD_AS_READ", Factory<DisplayObject>::of<TextPage>()},
        {"Forms", "ICON_NEW_MESSAGE", Factory<DisplayObject>::of<FormPage>()},
        {"Notices", "ICON_REPLY_FORUM", Factory<DisplayObject>::of<NoticePage>()}};
    return all;
}

}  // namespace

bool GalleryScreen::scrollDown() {
    // The cast gives null when no screen is active or when the screen is not a Scroller; both
    // count as nothing to scroll.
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
    // Later children are drawn over earlier ones, so the order runs from the background up to the
    // tabs.
    auto* sea = add<AssetLoadedTileImage>("main_background_tile_1");
    auto* paper = add(tiled(make<AssetLoadedScale9Image>("overlay_background")));
    auto* bar = add<AssetLoadedScale3Image>("overlay_title_bar");
    _title = add<Label>("", TITLE);
    _pages = add<ScreenNavigator>();
    _pages->set_transition({this, &GalleryScreen::onTransition});
    auto* tabs = add<LayoutGroup>(row({.isDistributed = true}));

    sea->anchor().fill();
    bar->anchor().top(scaled(16)).sides(scaled(10));
    // The negative distances make the paper overlap its neighbours: it begins 22 above the lower
    // edge of the title bar, which covers that strip, and reaches 2 into the tabs.
    paper->anchor().top(scaled(-22), bar).sides(scaled(14)).bottom(scaled(-2), tabs);
    _title->anchor().centerX().centerY(scaled(-2), bar);
    _pages->anchor().top(scaled(2), bar).sides(scaled(24)).bottom(scaled(8), tabs);
    tabs->anchor().sides(scaled(8)).bottom(scaled(0));

    for (auto& page : pageInfos()) {
        _pages->addScreen(page.title, page.make);
        auto* tab = tabs->add<Radio>(_tabs, page.title, "tab");
        tab->set_icon(make<AssetLoadedImage>(page.icon));
        tab->set_height(scaled(88));
    }
    // The listener is added after the loop, so a selection made while the tabs are being filled
    // cannot call onTab() too early. The direct call then shows the page that is selected at the
    // start.
    _tabs->on(CHANGE, this, &GalleryScreen::onTab);
    onTab();
}

void GalleryScreen::onTab() {
    const auto& page = pageInfos()[_tabs->get_selectedIndex()];
    _title->set_text(page.title);
    _pages->showScreen(page.title);
    // Updated last on purpose: while showScreen() runs, _shown still holds the former tab, and
    // onTransition() compares the two to find the direction.
    _shown = _tabs->get_selectedIndex();
}

// Pages follow each other as their tabs do.
void GalleryScreen::onTransition(DisplayObject* from, DisplayObject* to, Callable<> done) {
    // Without two pages or a stage there is nothing to slide, so the change is reported as done at
    // once.
    if (!from || !to || !get_stage()) return done();
    auto& clock = get_stage()->clock();
    // A tab further right brings its page in from the right. From tab 1 to tab 3 with a width of
    // 700, the new page starts at 700 and the old one leaves to -700; on the way back the signs
    // are swapped.
    const double way = _tabs->get_selectedIndex() > _shown ? _pages->get_width() : -_pages->get_width();
    // Drops tweens that still move the leaving page, for instance from a quick second change of
    // tab, as they would pull it against the new one.
    clock.removeAll(from);
    to->set_x(way);
    auto leave = make<Tween>(from, 0.3, ease::cubicOut), come = make<Tween>(to, 0.3, ease::cubicOut);
    leave->move(-way, 0);
    come->move(0, 0);
    // One tween is enough to report the end, as both take 0.3.
    come->onComplete = done;
    clock.add(leave);
    clock.add(come);
}

}  // namespace korvadia
