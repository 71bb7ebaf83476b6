/*
 * Applies one power to one town. usePower looks up the rule, completes the configuration and hands
 * both to a Deed, whose work() picks one method by the rule's deed. That method changes the world
 * through the helpers of other features, and some methods add what they did to the shared report,
 * which usePower returns at the end. Powers that last go another way: they lie on the town as a
 * record, and that record becomes the report.
 */
#include "practice/Powers.h"

#include <algorithm>

#include "practice/Player.h"
#include "practice/Refusal.h"
#include "practice/Town.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {
namespace {

// Carries out what a power does. Each function refuses before it changes anything, and notes its result for the report.
struct Deed {
    // The order of the fields matters: usePower fills the first five by position, and the
    // initializer of report reads power, which must therefore be declared before it.
    World& world;
    Record& town;
    const PowerRule& power;
    Record values;
    Seconds duration;
    Record report = {{"power_id", power.id}, {"configuration", nullptr}};

    std::int64_t amount() const { return amountIn(values); }
    Record& owner() const { return world.get("players", whole(town, "player_id")); }

    // Room is needed for the whole gift at once: 10 units with a population of 3 need 30 free, so
    // 30 is enough and 29 is refused.
    void bringUnits() {
        checkGift(world, town);
        const std::string unit = text(values, "type");
        if (populationOf(world, town).free() < amount() * unitRule(unit)->population)
            throw Refusal("There is no room for these units.");
        Record& troops = garrison(world, town);
        troops[unit] = whole(troops, unit) + amount();
        tellUnits(world, troops);
        tellTown(world, town);
        report["new_units"] = Record{{unit, amount()}};
    }

    // Each resource that the configuration names gets the full amount: with 300 and two names,
    // both get 300, not 150. A name that is listed twice counts once, since the amounts are kept
    // by name.
    void bringResources() {
        checkGift(world, town);
        Record amounts;
        for (const json::value& resource : values.at("resources").as_array()) amounts[resource.as_string()] = amount();
        receive(world, town, costIn(amounts));
        tellTown(world, town);
        report["added_resources"] = asRecord(costIn(amounts));
    }

    void bringFavor() {
        const std::string god = text(town, "god");
        if (god.empty()) throw Refusal("This city worships no god.");
        addFavor(world, owner(), god, amount());
    }

    void strike() {
        const auto height = [&](const BuildingRule& rule) { return levelOf(town, rule.id); };
        // With equal levels max_element returns the first, so the order of buildingRules decides
        // which building is struck.
        const BuildingRule& highest = *std::ranges::max_element(buildingRules(), {}, height);
        // A building of level 1 is spared here, while shake also takes a wall of level 1.
        if (height(highest) <= 1) throw Refusal("Nothing in this city is high enough to be struck.");
        report["building_name"] = highest.id;
        report["new_building_level"] = lowerBuilding(world, town, highest.id);
    }

    void shake() {
        if (levelOf(town, "wall") == 0) throw Refusal("This city has no wall.");
        report["new_wall_level"] = lowerBuilding(world, town, "wall");
    }

    void cleanse() {
        std::vector<Record*> spells = powersOn(world, whole(town, "id"));
        // Powers of no god, or without a known rule, stay on the town. They don't count either, so
        // a town that has nothing else is refused.
        std::erase_if(spells, [](const Record* cast) {
            const PowerRule* rule = powerRule(text(*cast, "power_id"));
            return !rule || !rule->god;
        });
        if (spells.empty()) throw Refusal("No spell lies on this city.");
        for (const Record* spell : spells) endPower(world, whole(*spell, "id"));
    }

    // An equal power that already lies on the town for a limited time; null: there is none.
    Record* twin() const {
        // A lying power whose "end_at" is 0 has no end to move, so it is passed over. The stored
        // configuration goes through configurationOf as values did, so both are compared in the
        // same completed form.
        for (Record* lying : powersOn(world, whole(town, "id")))
            if (text(*lying, "power_id") == power.id && whole(*lying, "end_at") &&
                configurationOf(power.id, part(*lying, "configuration")) == values)
                return lying;
        return nullptr;
    }

    void last() {
        Record* lying = twin();
        // Time is added to the old end, not to now: a twin that ends at 5000 and gets 3600 more
        // ends at 8600.
        if (lying) {
            (*lying)["end_at"] = whole(*lying, "end_at") + world.lasting(duration);
            tellPower(world, *lying);
        } else {
            lying = &layPower(world, town,
                              {{"power_id", power.id},
                               {"configuration", values},
                               {"end_at", world.now() + world.lasting(duration)},
                               {"extended", power.is(PowerRule::Extendible) ? SPELL_EXTENSIONS : 0}});
        }
        // Replaces the whole report, including the null "configuration" with which it began.
        report = castedRecord(*lying);
        report.erase("town_id");
    }

    void work() {
        switch (power.deed) {
            case SpellDeed::Units:
                return bringUnits();
            case SpellDeed::Resources:
                return bringResources();
            case SpellDeed::Favor:
                return bringFavor();
            case SpellDeed::Fury:
                return addFury(world, owner(), amount());
            case SpellDeed::Gold:
                return addGold(world, owner(), amount());
            case SpellDeed::Coins:
                // Both kinds of coins get the full amount, so 10 means 10 of each.
                return addCoins(world, owner(), {.war = amount(), .wisdom = amount()});
            case SpellDeed::Bolt:
                return strike();
            case SpellDeed::Quake:
                return shake();
            case SpellDeed::Cleanse:
                return cleanse();
            case SpellDeed::Lasts:
                return last();
            default:
                throw Refusal("This power can do nothing for a city.");
        }
    }
};

}  // namespace

Record usePower(World& world, Record& town, const Record& power, Seconds duration) {
    const PowerRule* rule = powerRule(text(power, "power_id"));
    if (!rule) throw Refusal("Nobody here knows this power.");
    // A configuration that is missing, or is no object, counts as an empty one.
    const json::value* written = power.if_contains("configuration");
    Deed deed{world, town, *rule,
              configurationOf(rule->id, written && written->is_object() ? written->get_object() : Record()), duration};
    deed.work();
    // A member of a local variable isn't moved by itself on return; without std::move the report
    // would be copied.
    return std::move(deed.report);
}

}  // namespace korvadia::practice
