/*
 * Shows lists of units in the containers that display them, on a dark ground, on paper and as
 * lists with banners. someArmy and someEnemies make new units at each call, so a change to one
 * list does not reach the units of another. The samples include heroes, losses and totals of zero,
 * and some containers get no units at all.
 */
#include "playtest/gallery/GalleryPage.h"
#include "widgets/units/UnitContainer.h"
#include "widgets/units/UnitList.h"
#include "widgets/units/UnitSelectionContainer.h"

namespace korvadia {

namespace {

// A hero is made as UnitHeroVo but returned as a Ref to the base, so heroes and ordinary units fit
// into one list.
template <class Unit = AUnitVo>
Ref<AUnitVo> someUnit(const char* picture, int total, const char* casualties = "") {
    auto unit = make<Unit>();
    unit->textureId = picture;
    unit->total = total;
    unit->casualties = casualties;
    return unit;
}

// The order matters: showUnitLists reaches the sword by index 0 and the hero by index 4.
UnitGrid::Units someArmy() {
    return {someUnit("sword", 12480), someUnit("archer", 0), someUnit("slinger", 25), someUnit("bireme", 3),
            someUnit<UnitHeroVo>("90x90_atalanta", 1)};
}

// Casualties are texts with their own minus sign. The slinger loses all 7 of 7, the hoplite 31 of
// 88, and the rider has a total below zero.
UnitGrid::Units someEnemies() {
    return {someUnit("hoplite", 88, "-31"), someUnit("rider", -1),        someUnit("harpy", 0),
            someUnit("sword", 300),         someUnit("slinger", 7, "-7"), someUnit<UnitHeroVo>("90x90_anysia", 1)};
}

}  // namespace

void showUnitGrids(GalleryPage& page) {
    auto* dark = page.darkPart("On a dark ground");
    auto* own = dark->add<UnitSelectionContainer>();
    own->set_title("Deine Einheiten");
    own->set_gap(scaled(10));
    own->set_displayCheckbox(true);
    own->set_units(someArmy());
    for (const auto& units : {someEnemies(), UnitGrid::Units()}) {
        auto* others = dark->add<UnitSelectionContainer>();
        others->set_title("Widerstand");
        others->set_gap(scaled(10));
        others->set_selectable(false);
        others->set_units(units);
    }

    auto* paper = page.part("On paper");
    // The second value is an optional without content, which is not the same as the empty list
    // used above.
    for (const auto& units : {std::optional(someEnemies()), std::optional<UnitGrid::Units>()}) {
        auto* besiegers = paper->add<UnitContainer>();
        besiegers->set_title("Belagerer");
        besiegers->set_gap(20);
        besiegers->updateData(units);
    }
}

void showUnitLists(GalleryPage& page) {
    auto* lists = page.part("", column({.gap = scaled(40), .padding = scaled(15), .across = Align::stretch}));
    auto* own = lists->add<UnitList>("BACKGROUND_BOX BACKGROUND_BLUE_BANNER");
    auto army = someArmy();
    // someUnit leaves `count` alone, so it is set here, before the list is handed over. Both
    // values equal the unit's total.
    army[0]->count = 12480;
    army[4]->count = 1;
    own->set_unitsList(army);
    own->set_isUnitSelectable(true);
    own->set_isExpandable(true);
    auto* enemies = lists->add<UnitList>("BACKGROUND_BOX BACKGROUND_RED_BANNER");
    enemies->set_title("Enemies");
    enemies->set_unitsList(someEnemies());
}

}  // namespace korvadia
