#include "practice/Feature.h"

namespace korvadia::practice {

namespace {

// The table "benefits" has {"benefit_type", "starts_at", "ends_at", "params"}. Its rows are for all players.
void benefitsData(const Visit& visit, Record& data) {
    json::array events;
    for (auto& [id, benefit] : visit.world.table("benefits"))
        events.push_back({{"id", id},
                          {"benefit_type", text(benefit, "benefit_type")},
                          {"start", whole(benefit, "starts_at")},
                          {"duration", whole(benefit, "ends_at") - whole(benefit, "starts_at")},
                          {"params", json::serialize(part(benefit, "params"))}});
    data["events"] = std::move(events);
}

void endBenefit(World& world, Id id) {
    world.table("benefits").erase(id);
    for (const auto& [player, record] : world.table("players"))
        if (record.contains("logged_in_at")) world.gone(player, "Benefit", id);
}

const Due benefitDues[] = {{"benefits", [](const Record& benefit) { return whole(benefit, "ends_at"); }, endBenefit}};

}  // namespace

extern const Feature benefitFeature{.dues = benefitDues, .initialData = benefitsData};

}  // namespace korvadia::practice
