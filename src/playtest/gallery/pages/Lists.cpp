/*
 * Shows the same kind of item in two looks: as rows of a grouped list with a header for each
 * group, and as tiles of a plain list. The lists create the row classes they are given, and a row
 * fills its controls from a troop in `show`. The land troops are shared by both lists, not made
 * twice.
 */
#include "controls/List.h"
#include "controls/ProgressBar.h"
#include "playtest/gallery/GalleryPage.h"
#include "ui/lists/BaseGroupedList.h"

namespace korvadia {

namespace {

// Counted as the base lets `make` hand out shared references. `ready` is a fraction from 0 to 1,
// so 0.4 fills the bar to 40 percent.
struct Troop : Counted {
    Troop(const char* name, const char* picture, int count, double ready)
        : name(name), picture(picture), count(count), ready(ready) {}
    std::string name, picture;
    int count;
    double ready;
};

class TroopRow : public BaseSingleSelectItemRenderer<Troop> {
public:
    // The members below are initialised before this body runs, so the controls exist when they are
    // anchored. Picture height and margins add up to 64 + 8 + 8 = 80, which sets the height of the
    // row.
    TroopRow() : BaseSingleSelectItemRenderer(make<AnchorLayout>()) {
        _picture->resize(scaled(64), scaled(64));
        _picture->anchor().left(scaled(14)).top(scaled(8)).bottom(scaled(8));
        _name->anchor().left(scaled(16), _picture).top(scaled(10));
        _bar->set_height(scaled(14));
        // The bar stretches from the picture to 110 before the right edge; that strip is left free
        // for the count.
        _bar->anchor().left(scaled(16), _picture).right(scaled(110)).top(scaled(6), _name);
        _count->anchor().right(scaled(20)).centerY();
    }

private:
    void show(const Troop& troop) override {
        _picture->set_textureName(troop.picture);
        _name->set_text(troop.name);
        _count->set_text(std::to_string(troop.count));
        _bar->set_value(troop.ready);
    }

    // The order of these members is also the order in which the controls become children, so
    // moving a line changes what is drawn on top.
    AssetLoadedImage* _picture = add<AssetLoadedImage>("unknown_unit");
    Label* _name = add<Label>("", "BOLD");
    ProgressBar* _bar = add<ProgressBar>("mini progressbar");
    Label* _count = add<Label>("", "BOLD");
};

// Leaves out the name and the bar; the column stacks picture and count, so no anchors are needed.
class TroopTile : public Row<Troop> {
public:
    TroopTile() : Row(column({.gap = scaled(4), .across = Align::center})) { _picture->resize(scaled(96), scaled(96)); }

private:
    void show(const Troop& troop) override {
        _picture->set_textureName(troop.picture);
        _count->set_text(std::to_string(troop.count));
    }

    AssetLoadedImage* _picture = add<AssetLoadedImage>("unknown_unit");
    Label* _count = add<Label>("", "BOLD");
};

}  // namespace

void showLists(GalleryPage& page) {
    auto* list = page.add<BaseGroupedList>();
    list->set_rowClass<TroopRow>();
    list->set_rowClass<BaseGroupHeaderOrFooterRenderer>(GroupedList::RowKind::header);
    list->set_gradients(make<SimpleScrollerGradients>());
    // Twelve rows of 80 need 960 even without the headers, so at this height the list has to
    // scroll.
    list->set_height(scaled(560));
    std::vector land{make<Troop>("Swordsmen", "sword", 120, 0.4), make<Troop>("Slingers", "slinger", 64, 0.85),
                     make<Troop>("Archers", "archer", 230, 1), make<Troop>("Hoplites", "hoplite", 88, 0.2),
                     make<Troop>("Horsemen", "rider", 12, 0.55)};
    std::vector sea{make<Troop>("Light ships", "lightship", 31, 0.7), make<Troop>("Biremes", "bireme", 18, 0.3),
                    make<Troop>("Triremes", "trireme", 4, 0.1), make<Troop>("Fire ships", "brander", 9, 1)};
    std::vector myths{make<Troop>("Minotaurs", "minotaur", 3, 0.6), make<Troop>("Harpies", "harpy", 14, 0.9),
                      make<Troop>("Pegasi", "pegasus", 2, 0.5)};
    list->set_dataProvider(make<GroupedCollection>(std::vector{make<ItemGroup>(make<GroupTitleVo>("Army"), land),
                                                               make<ItemGroup>(make<GroupTitleVo>("Fleet"), sea),
                                                               make<ItemGroup>(make<GroupTitleVo>("Myths"), myths)}));
    list->set_selectedLocation(0, 2);

    auto* tiled = page.part("The same rows as tiles")->add<List>();
    tiled->set_layout(tiles({.gap = scaled(10)}));
    tiled->set_rowClass<TroopTile>();
    tiled->show(land);
}

}  // namespace korvadia
