/*
 * Copies, compares and reads sets of resources. Wood, stone and iron go through getters, while the
 * other amounts are plain fields that COUNTERS finds by name. getResourceLabels takes the types of
 * a label style from LABEL_STYLES and looks each one up with getResourceAmount.
 */
#include "models/town/ResourcesVo.h"

namespace korvadia {

namespace {

constexpr struct {
    std::string_view type;
    // Points to a field of the class, so one loop can read it from whichever object is asked.
    int ResourcesVo::* amount;
} COUNTERS[] = {
    {"population", &ResourcesVo::population},
    {"gold", &ResourcesVo::gold},
    {"favor", &ResourcesVo::favor},
    {"researchPoints", &ResourcesVo::researchPoints},
    {"culturePoints", &ResourcesVo::culturePoints},
    {"battlepoints", &ResourcesVo::battlepoints},
    {"coinsOfWar", &ResourcesVo::coinsOfWar},
    {"coinsOfWisdom", &ResourcesVo::coinsOfWisdom},
    // the names that displays use
    {"culture", &ResourcesVo::culturePoints},
    {"coins_of_war", &ResourcesVo::coinsOfWar},
    {"coins_of_wisdom", &ResourcesVo::coinsOfWisdom},
};

struct LabelStyle {
    std::string_view name;
    std::vector<std::string_view> types;
};
// The order of the types is the order of the labels. A type that getResourceAmount doesn't know
// would show as "0".
const LabelStyle LABEL_STYLES[] = {
    {"default-resources", {"wood", "stone", "iron", "population", "researchPoints"}},
    {"default-simple-resources-icons-left", {"wood", "stone", "iron", "population", "researchPoints"}},
    {"culture-resources", {"wood", "stone", "iron", "population", "culturePoints"}},
    {"favor-resources", {"wood", "stone", "iron", "population", "favor"}},
    {"research-resources", {"wood", "stone", "iron", "researchPoints"}},
    {"default-simple-resources-icons-left-with-gold", {"wood", "stone", "iron", "gold"}},
    {"quest-reward-resources", {"wood", "stone", "iron", "gold"}},
    {"gold-only-resources", {"gold"}},
    {"coins-of-war-resources", {"coinsOfWar"}},
    {"coins-of-wisdom-resources", {"coinsOfWisdom"}},
};

}  // namespace

Ref<ResourcesVo> ResourcesVo::parse(Json amounts) {
    return make<ResourcesVo>(amounts["wood"].number(), amounts["stone"].number(), amounts["iron"].number());
}

// The copy is a plain ResourcesVo, even if this object is of a derived type such as
// GodBoundFavorVo, whose god would be lost.
Ref<ResourcesVo> ResourcesVo::clone() const {
    auto copy = make<ResourcesVo>(*this);
    copy->set_wood(get_wood());
    copy->set_stone(get_stone());
    copy->set_iron(get_iron());
    return copy;
}

// Tells whether the whole number has grown, not whether anything was added: 10.0 plus 0.2 gives
// false, 10.2 plus 1 gives true. The fraction stays in the stock, so small gains add up over
// several calls.
bool ResourcesVo::add(double& stock, double amount) {
    const int before = toInt(stock);
    stock += amount;
    return toInt(stock) > before;
}

// For 3 times a price of 100 wood, 300 are needed. Population, favor and the other counters aren't
// compared.
bool ResourcesVo::covers(const ResourcesVo& price, double times) const {
    return get_wood() >= times * price.get_wood() && get_stone() >= times * price.get_stone() &&
           get_iron() >= times * price.get_iron();
}

// A cost without population passes even if the population here is negative.
bool ResourcesVo::isEqualOrMoreThan(const ResourcesVo& cost) const {
    return covers(cost) && (cost.population == 0 || population >= cost.population);
}

// Sets that differ only in favor or another counter are equal, so callers that care about those
// must compare them separately.
bool ResourcesVo::equals(const ResourcesVo& other) const {
    return get_wood() == other.get_wood() && get_stone() == other.get_stone() && get_iron() == other.get_iron();
}

int ResourcesVo::getResourceAmount(std::string_view type) const {
    if (type == Resource::WOOD) return get_wood();
    if (type == Resource::STONE) return get_stone();
    if (type == Resource::IRON) return get_iron();
    for (const auto& counter : COUNTERS)
        if (counter.type == type) return this->*counter.amount;
    // An unknown type can't be told from an amount of 0.
    return 0;
}

// With 7 gold, "gold-only-resources" gives the single label "7". An unknown style gives no labels.
std::vector<std::string> ResourcesVo::getResourceLabels(std::string_view style) const {
    std::vector<std::string> labels;
    for (const auto& known : LABEL_STYLES)
        if (known.name == style)
            for (const auto type : known.types) labels.push_back(std::to_string(getResourceAmount(type)));
    return labels;
}

}  // namespace korvadia
