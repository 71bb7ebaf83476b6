/*
 * Holds the research definitions of the current world and builds one shared record for each.
 * setWorld must come first: it stores the raw values and their order, from which getAll builds the
 * records when it is first called. The lookups go through getAll, so they trigger this, too. All
 * state lies in two variables of this file, and reset clears both together.
 */
#include "models/academy/DataResearches.h"

#include "core/JsonValue.h"
#include "models/academy/Research.h"
#include "models/units/DataUnits.h"

namespace korvadia {

namespace {

struct ResearchWorld {
    JsonValue values;
    std::vector<std::string> order;
    bool isRevolt = false;
    bool hasBattlepointVillages = false;
} researchWorld;
// Empty means that the records are not built yet. std::less<> allows a search by string_view
// without making a string.
std::map<std::string, Ref<Research>, std::less<>> researches;

// The order of the checks matters: a unit with the same id takes precedence over the last two
// cases. With no such unit, "take_over" becomes "icon_report_conquered_town" in an ordinary world
// and "research_take_over" in a revolt world.
std::string textureOf(const std::string& type) {
    if (type == Research::BOOTY && researchWorld.hasBattlepointVillages) return "research_villagers_loyalty";
    if (const auto unit = DataUnits::getUnitByID(type)) return unit->textureId;
    if (type == "take_over" && !researchWorld.isRevolt) return "icon_report_conquered_town";
    return "research_" + type;
}

Ref<Research> makeResearch(const std::string& type, int sortIndex) {
    const Json data = researchWorld.values[type];
    auto research = make<Research>();
    research->type = type;
    research->sortIndex = sortIndex;
    research->name = data["name"].text();
    research->description = data["description"].text();
    research->researchTime = data["required_time"].integer();
    research->resources = ResourcesVo::parse(data["resources"]);
    research->resources->researchPoints = data["research_points"].integer();
    research->requiredAcademyLevel = data["building_dependencies"]["academy"].integer();
    research->textureId = textureOf(type);
    return research;
}

}  // namespace

void DataResearches::setWorld(Json initialData) {
    // Without this, getAll would find the map filled and go on returning the previous world's
    // records, and the new order would be appended to the old one.
    reset();
    researchWorld.values = JsonValue(initialData["data_researches"]);
    for (const Json type : initialData["researches_map"].items()) researchWorld.order.push_back(type.text());
    researchWorld.isRevolt = initialData["feature_flags"]["is_revolt_world"].flag();
    researchWorld.hasBattlepointVillages = initialData["feature_flags"]["battlepoint_villages"].flag();
}

const std::map<std::string, Ref<Research>, std::less<>>& DataResearches::getAll() {
    // Before setWorld the loop adds nothing, so the map stays empty and a later call can still
    // fill it. The position in the world's list becomes the sortIndex, starting at 0.
    if (researches.empty())
        for (int i = 0; i < static_cast<int>(researchWorld.order.size()); ++i)
            researches.insert_or_assign(researchWorld.order[i], makeResearch(researchWorld.order[i], i));
    return researches;
}

Ref<Research> DataResearches::getById(std::string_view type) {
    const auto found = getAll().find(type);
    return found == researches.end() ? nullptr : found->second;
}

Ref<Research> DataResearches::getNewInstance(std::string_view type) {
    const auto research = getById(type);
    return research ? research->clone() : nullptr;
}

void DataResearches::reset() {
    // Records that are still referenced elsewhere live on, but later parsing no longer updates
    // them.
    researches.clear();
    researchWorld = {};
}

}  // namespace korvadia
