/*
 * Lets benefits raise the production of all players and lists the benefits for the client. Each
 * one is a row of the world's table, watched by two dues: one for the start of a production
 * benefit, one for the end of any benefit. Both handlers tell the yields before and after their
 * change, so wealthPercent() still gives the old sum at the first telling and the new one at the
 * second.
 */
#include "practice/Feature.h"
#include "practice/features/events/Events.h"
#include "practice/features/gods/Favor.h"

namespace korvadia::practice {

namespace {

// The table "benefits" has {"benefit_type", "starts_at", "ends_at", "params"}. Its rows are for all players. Those that
// raise production "count" from the moment when all stocks have been counted.
void benefitsData(const Visit& visit, Record& data) {
    // Benefits that haven't started are listed too. The end becomes a duration: from 1000 to 4600
    // gives 3600.
    json::array events;
    for (auto& [id, benefit] : visit.world.table("benefits"))
        events.push_back({{"id", id},
                          {"benefit_type", text(benefit, "benefit_type")},
                          {"start", whole(benefit, "starts_at")},
                          {"duration", whole(benefit, "ends_at") - whole(benefit, "starts_at")},
                          {"params", json::serialize(part(benefit, "params"))}});
    data["events"] = std::move(events);
}

bool isWealth(const Record& benefit) { return text(benefit, "benefit_type") == "augmentation_resource"; }

void tellAllYields(World& world) {
    for (auto& [id, player] : world.table("players"))
        if (player.contains("logged_in_at")) tellYields(world, player);
}

void endBenefit(World& world, Id id) {
    // Must be read before the row is erased, because at() throws for an id that is gone.
    const bool wasWealth = isWealth(world.table("benefits").at(id));
    if (wasWealth) tellAllYields(world);
    world.table("benefits").erase(id);
    if (wasWealth) tellAllYields(world);
    for (const auto& [player, record] : world.table("players"))
        if (record.contains("logged_in_at")) world.gone(player, "Benefit", id);
}

void beginWealth(World& world, Id id) {
    tellAllYields(world);
    world.table("benefits").at(id)["counts"] = true;
    tellAllYields(world);
}

// Once beginWealth() has set "counts", the first due answers never, so a start is handled only
// once.
const Due benefitDues[] = {{"benefits",
                            [](const Record& benefit) {
                                return isWealth(benefit) && !flag(benefit, "counts") ? whole(benefit, "starts_at")
                                                                                     : Due::never;
                            },
                            beginWealth},
                           {"benefits", [](const Record& benefit) { return whole(benefit, "ends_at"); }, endBenefit}};

}  // namespace

// Percentages are added, not multiplied: 20 and 10 give 30. A benefit whose start isn't handled
// yet adds nothing.
double wealthPercent(World& world, std::string_view resource) {
    double percent = 0;
    for (auto& [id, benefit] : world.table("benefits"))
        if (isWealth(benefit) && flag(benefit, "counts")) percent += number(part(benefit, "params"), resource);
    return percent;
}

extern const Feature benefitFeature{.dues = benefitDues, .initialData = benefitsData};

}  // namespace korvadia::practice
