/*
 * Keeps the static data of the advisors in one table for the whole program. setInitialData() fills
 * it from the server's data, and getByType() looks an advisor up. While an advisor is built, its
 * bonuses are filtered, adjusted and put into a fixed order for display.
 */
#include "models/premium/DataAdvisor.h"

#include <algorithm>
#include <map>

#include "assets/TextureIdDictionary.h"

namespace korvadia {

namespace {

constexpr std::pair<std::string_view, int> FEATURE_ORDER_MAP[] = {
    {"curator_queue", 0},       {"curator_overview", 1},    {"priest_favor", 0},          {"priest_myth_units", 1},
    {"captain_naval_units", 0}, {"captain_trade_speed", 1}, {"captain_attack_planer", 2}, {"captain_farm_town", 3}};

// An unlisted type gets 0 and so shares the front with the features ranked 0. A new feature that
// belongs further back needs an entry in the table.
int rankOf(const AdvisorFeatureVo& feature) {
    for (const auto& [type, rank] : FEATURE_ORDER_MAP)
        if (type == feature.type) return rank;
    return 0;
}

// The keys are views of the constants in ADVISOR_TYPES, so they stay valid for the whole run.
std::map<std::string_view, Ref<StaticAdvisorData>> advisorsByType;

}  // namespace

std::string AdvisorFeatureVo::get_iconTexture() const {
    const std::string own = "icon_advisor_bonus_" + type;
    return TextureIdDictionary::knows(own) ? own : "ICON_ADVISOR";
}

StaticAdvisorData::StaticAdvisorData(Json initialData)
    : advisorType(initialData["id"].text()),
      name(initialData["name"].text()),
      description(initialData["description"].text()),
      cost(initialData["cost"].integer()),
      duration(initialData["duration"].integer()) {
    for (const Json bonus : initialData["bonus"].items()) {
        AdvisorFeatureVo feature{bonus["type"].text(), bonus["amt"].text(), bonus["desc_popup_short"].text(),
                                 bonus["desc_popup"].text()};
        if (std::ranges::count(DataAdvisor::CURRENTLY_UNIMPLEMENTED_CAPTAIN_FEATURES, feature.type)) continue;
        // The server's amount is replaced by the number of views that this client has, so the text
        // becomes "+2".
        if (feature.type == "curator_overview")
            feature.amt = "+" + std::to_string(DataAdvisor::CURRENTLY_IMPLEMENTED_CURATOR_VIEW_COUNT);
        features.push_back(std::move(feature));
    }
    // The sort is stable, so features of equal rank keep the server's order. For the captain,
    // naval units (0), trade speed (1) and farm town (3) follow each other, as the feature with
    // rank 2 was skipped above.
    std::ranges::stable_sort(features, [](auto& a, auto& b) { return compareFeatures(a, b) < 0; });
}

int StaticAdvisorData::compareFeatures(const AdvisorFeatureVo& a, const AdvisorFeatureVo& b) {
    return rankOf(a) - rankOf(b);
}

// Builds new objects instead of changing the old ones, so a reference taken earlier keeps showing
// the former data. It has to be fetched again after this call.
void DataAdvisor::setInitialData(Json premiumFeatures) {
    advisorsByType.clear();
    if (!premiumFeatures) return;
    for (const auto type : ADVISOR_TYPES) advisorsByType[type] = make<StaticAdvisorData>(premiumFeatures[type]);
}

Ref<StaticAdvisorData> DataAdvisor::getByType(std::string_view advisorType) {
    const auto found = advisorsByType.find(advisorType);
    return found == advisorsByType.end() ? nullptr : found->second;
}

}  // namespace korvadia
