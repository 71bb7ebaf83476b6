#pragma once

#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Json.h"
#include "core/Number.h"
#include "core/Ref.h"

namespace korvadia {

namespace Resource {
inline constexpr std::string_view WOOD = "wood", STONE = "stone", IRON = "iron";  // iron: silver coins
inline constexpr std::string_view ALL[] = {WOOD, STONE, IRON};
}  // namespace Resource

// Amounts of resources, gold, coins, favor and points. Wood, stone and iron have fractions, so that a town's stock can
// grow each second; the functions that read them return whole numbers.
struct ResourcesVo : Counted {
    ResourcesVo() = default;
    ResourcesVo(double wood, double stone, double iron, int gold = 0)
        : gold(gold), _wood(wood), _stone(stone), _iron(iron) {}
    static Ref<ResourcesVo> parse(Json amounts);  // "wood", "stone" and "iron"
    Ref<ResourcesVo> clone() const;               // the copy has whole numbers only

    int get_wood() const { return toInt(_wood); }
    int get_stone() const { return toInt(_stone); }
    int get_iron() const { return toInt(_iron); }
    void set_wood(int amount) { _wood = amount; }
    void set_stone(int amount) { _stone = amount; }
    void set_iron(int amount) { _iron = amount; }

    // These return whether the whole number has risen.
    bool addWood(double amount) { return add(_wood, amount); }
    bool addStone(double amount) { return add(_stone, amount); }
    bool addIron(double amount) { return add(_iron, amount); }

    bool covers(const ResourcesVo& price, double times = 1) const;  // wood, stone and iron
    bool isEqualOrMoreThan(const ResourcesVo& cost) const;          // compares the population, too, if `cost` has some
    bool equals(const ResourcesVo& other) const;                    // wood, stone and iron
    int getResourceAmount(std::string_view type) const;
    // The amounts that a display of this style shows, as texts, in its order; empty for an unknown style.
    std::vector<std::string> getResourceLabels(std::string_view style = "default-resources") const;

    int population = 0;
    int gold = 0;
    int favor = 0;
    int researchPoints = 0;
    int culturePoints = 0;
    int battlepoints = 0;
    int coinsOfWar = 0;
    int coinsOfWisdom = 0;

private:
    friend class TownModel;  // writes the fractions
    static constexpr double UNSET = std::numeric_limits<double>::quiet_NaN();
    static bool add(double& stock, double amount);

    double _wood = UNSET, _stone = UNSET, _iron = UNSET;
};

// An owner of resources with a limit, such as a town, for the bars that show them.
class IResource {
public:
    virtual ~IResource() = default;
    virtual int getMaxValue(std::string_view resourceType) const = 0;
    virtual int getCurrentValue(std::string_view resourceType) const = 0;
    // resources that are on their way to the owner, if they are known
    virtual std::optional<int> getOffset(std::string_view) const { return {}; }
};

}  // namespace korvadia
