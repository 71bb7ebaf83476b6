#include "controls/GroupedList.h"
#include "controls/List.h"
#include "controls/ProgressBar.h"
#include "playtest/gallery/GalleryPage.h"

namespace korvadia {

namespace {

struct Troop : Counted {
    Troop(const char* name, const char* picture, int count, double ready)
        : name(name), picture(picture), count(count), ready(ready) {}
    std::string name, picture;
    int count;
    double ready;
};
struct TroopTitle : Counted {
    explicit TroopTitle(const char* text) : text(text) {}
    std::string text;
};

class TroopRow : public TapRow {
    void initialize() override {
        TapRow::initialize();
        _group = add<LayoutGroup>(make<AnchorLayout>());
        _mark = _group->add<AssetLoadedScale3Image>("list_gradient");
        _mark->anchor().fill();
        _picture = _group->add<AssetLoadedImage>("unknown_unit");
        _picture->resize(scaled(64), scaled(64));
        _picture->anchor().left(scaled(14)).top(scaled(8)).bottom(scaled(8));
        _name = _group->add<Label>("", "BOLD");
        _name->anchor().left(scaled(16), _picture).top(scaled(10));
        _bar = _group->add<ProgressBar>("mini progressbar");
        _bar->set_height(scaled(14));
        _bar->anchor().left(scaled(16), _picture).right(scaled(110)).top(scaled(6), _name);
        _count = _group->add<Label>("", "BOLD");
        _count->anchor().right(scaled(20)).centerY();
        auto* line = _group->add<Quad>(1, scaled(1), 0x8e4520);
        line->set_alpha(0.35);
        line->anchor().sides(scaled(10)).bottom(0);
    }
    void draw() override {
        if (isInvalid(DATA) && item<Troop>()) {
            const Troop& troop = *item<Troop>();
            _picture->set_textureName(troop.picture);
            _name->set_text(troop.name);
            _count->set_text(std::to_string(troop.count));
            _bar->set_value(troop.ready);
        }
        _mark->set_visible(get_isSelected() || isPressed());
        _group->set_width(get_width());
        _group->validate();
        takeSize(scaled(400), _group->get_height());
    }
    LayoutGroup* _group;
    DisplayObject* _mark;
    AssetLoadedImage* _picture;
    TextRenderer *_name, *_count;
    ProgressBar* _bar;
};

class TroopTitleRow : public ItemRenderer {
    void initialize() override {
        _background = add<AssetLoadedImage>("list_header_bg");
        _text = add<Label>("", GalleryPage::TITLE);
    }
    void draw() override {
        if (item<TroopTitle>()) _text->set_text(item<TroopTitle>()->text);
        _text->validate();
        takeSize(scaled(400), scaled(48));
        _background->resize(get_width(), get_height());
        _text->place(std::floor((get_width() - _text->get_width()) / 2),
                     std::floor((get_height() - _text->get_height()) / 2));
    }
    DisplayObject* _background;
    TextRenderer* _text;
};

}  // namespace

void showLists(GalleryPage& page) {
    auto* list = page.add<GroupedList>();
    list->set_rowClass<TroopRow>();
    list->set_rowClass<TroopTitleRow>(GroupedList::RowKind::header);
    list->set_height(scaled(720));
    std::vector land{make<Troop>("Swordsmen", "sword", 120, 0.4), make<Troop>("Slingers", "slinger", 64, 0.85),
                     make<Troop>("Archers", "archer", 230, 1), make<Troop>("Hoplites", "hoplite", 88, 0.2),
                     make<Troop>("Horsemen", "rider", 12, 0.55)};
    std::vector sea{make<Troop>("Light ships", "lightship", 31, 0.7), make<Troop>("Biremes", "bireme", 18, 0.3),
                    make<Troop>("Triremes", "trireme", 4, 0.1), make<Troop>("Fire ships", "brander", 9, 1)};
    std::vector myths{make<Troop>("Minotaurs", "minotaur", 3, 0.6), make<Troop>("Harpies", "harpy", 14, 0.9),
                      make<Troop>("Pegasi", "pegasus", 2, 0.5)};
    list->set_dataProvider(make<GroupedCollection>(std::vector{make<ItemGroup>(make<TroopTitle>("Army"), land),
                                                               make<ItemGroup>(make<TroopTitle>("Fleet"), sea),
                                                               make<ItemGroup>(make<TroopTitle>("Myths"), myths)}));
    list->set_selectedLocation(0, 2);
}

}  // namespace korvadia
