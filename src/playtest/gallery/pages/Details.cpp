/*
 * Shows the grids with a unit's values and the display of powers. The grids take lists of value,
 * name and icon, followed by their boundaries. The power widgets read an item instead, so a small
 * stand-alone item type supplies them with texts, level and amount.
 */
#include "models/inventory/IStashable.h"
#include "playtest/gallery/GalleryPage.h"
#include "widgets/powers/PowerInfoDisplay.h"
#include "widgets/units/UnitDetailsGrids.h"

namespace korvadia {

namespace {

// Answers each call with a fixed text or picture, except for level and amount, which the
// constructor takes. Items therefore differ in nothing but these two numbers.
struct SomeItem : IStashable {
    // Inside the parentheses the names mean the parameters, outside them the fields.
    SomeItem(int level, int amount) : level(level), amount(amount) {}
    int get_id() const override { return 0; }
    std::string get_textureId() const override { return "unit_training_boost"; }
    std::string get_name() const override { return "Verstärkung für die Verteidigung der Stadt"; }
    // Returns an empty Markup; the text about the item comes from get_effects.
    Markup get_description() const override { return {}; }
    Markup get_effects() const override {
        return Markup::written("Du erhältst <b>jede Stunde</b> fünf Schwertkämpfer.");
    }
    int get_level() const override { return level; }
    int get_amount() const override { return amount; }
    int level, amount;
};

}  // namespace

void showDetails(GalleryPage& page) {
    auto* grids = page.darkPart("Units", column({.gap = scaled(10), .across = Align::center}));
    auto* type = grids->add<UnitTypeDetailsGrid>(2);
    // Each entry has a value, a name and an icon, in this order. These two leave the value empty.
    type->setUnitDetailItems({{"", "Seeeinheit", "unit_naval_icon"}, {"", "Verteidigung", "unit_function_def_icon"}});
    type->setBoundaries(scaled(50), scaled(440));
    auto* ship = grids->add<SmallUnitDetailsGrid>();
    ship->setUnitDetailItems({{"24", "Angriff", "icon_unit_naval_attack"},
                              {"15", "Geschwindigkeit", "icon_unit_speed"},
                              {"160", "Verteidigung", "icon_unit_naval_defense"},
                              {"0", "Kapazität", "icon_unit_naval_capacity"}});
    ship->setBoundaries(scaled(120), scaled(370));
    auto* hero = page.darkPart("Heroes", column({.across = Align::center}))->add<UnitDetailsGrid>(4, 3, true);
    // A fourth string adds a second value, here a tenth more than the first: 1400 and 1540, 320
    // and 352, 10 % and 11 %. The entry for speed leaves it out, so both forms stand in one grid.
    hero->setUnitDetailItems({{"1400", "Angriff", "slash_damage_icon", "1540"},
                              {"22", "Geschwindigkeit", "icon_unit_speed"},
                              {"320", "Verteidigung gegen Distanzwaffen", "icon_unit_ground_def_range", "352"},
                              {"10 %", "Alle Einheiten ziehen schneller", "icon_passive_ability", "11 %"}});
    hero->setBoundaries(scaled(122), scaled(122), scaled(246));

    auto* powers = page.part("Powers");
    powers->add<PowerInfoDisplay>()->set_powerData(make<SomeItem>(3, 25));
    auto* icons = powers->add<LayoutGroup>(row({.gap = scaled(20), .along = Align::center}));
    // The amount follows from the level, so the three icons get 0, 100 and 1000, figures of
    // different length.
    for (const int level : {0, 1, 10}) icons->add<PowerIcon>()->set_powerData(make<SomeItem>(level, level * 100));
}

}  // namespace korvadia
