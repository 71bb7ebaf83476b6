#pragma once

#include <limits>
#include <map>
#include <string>
#include <vector>

#include "models/units/Units.h"

namespace korvadia {

// A god of this world, and the player's favor and fury with him. Each god has one record, which all share, and which is
// changed in place.
class God : public Counted {
public:
    static constexpr std::string_view TEXTURE_ID_PREFIX = "main_header_button_god_icon_";
    static constexpr int BASE_MAX_FAVOR = 500;

    static Ref<God> parse(Json raw);  // also finds the god's mythical units
    static bool hasWorldWondersArtifact() { return maxFavor > BASE_MAX_FAVOR; }

    void updateDynamicData(Json overview, double lastUpdateTimestamp, bool isWorshipped = false, int fury = 0);
    // These add favor, and tell whether its whole number has grown.
    bool favorTick(double currentTimeMs);
    bool hasFavorAmountIncreased(double amount);

    bool isEmpty() const { return type.empty(); }
    bool typeEquals(const God& other) const { return type == other.type; }
    std::string get_textureId() const { return std::string(TEXTURE_ID_PREFIX) + type; }
    int get_favor() const;
    bool hasMaxFavorReached() const { return _favor >= maxFavor; }
    bool hasMaxFuryReached() const { return fury >= maxFury; }

    static inline int maxFavor = 0, maxFury = 0;  // the same for all gods

    std::string type;
    std::string name;
    std::string description;
    std::vector<std::string> powers;
    std::vector<Ref<AUnitVo>> units;  // the records that DataUnits keeps, not copies
    bool worshipped = false;
    int fury = 0;
    double maxFavorDate = NOT_TOLD;  // in ms; not finite if no favor is produced

private:
    static constexpr double NOT_TOLD = std::numeric_limits<double>::quiet_NaN();
    double _favor = NOT_TOLD;  // may exceed the maximum by what one tick adds
    double _favorPerHour = NOT_TOLD;
    double _lastFavorUpdateMs = 0;
};

// The favor of every god at one moment.
struct Favors {
    void setFavorForGod(std::string godId, int favor) { _favors.insert_or_assign(std::move(godId), favor); }
    int getFavorForGod(std::string_view godId) const;  // 0 for an unknown god
    bool operator==(const Favors&) const = default;

private:
    std::map<std::string, int, std::less<>> _favors;
};

}  // namespace korvadia
