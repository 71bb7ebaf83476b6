#pragma once

#include "core/SignalMap.h"
#include "models/cities/AttackData.h"
#include "models/cities/TownTargetModel.h"

namespace korvadia {

class OlympusTemples;
class SoundSignal;
class UnitsModel;

class CityDetailSignalMap : public ASignalMap {
public:
    using Id = EventId<Ref<AttackData>>;

    static constexpr Id CITY_ATTACK_DATA{"com.dravenholt.korvadia.signal.CITY_ATTACK_DATA"};
    static constexpr Id CITY_SUPPORT_DATA{"com.dravenholt.korvadia.signal.CITY_SUPPORT_DATA"};
    // Troops have left. These carry the same data again, without those troops.
    static constexpr Id CITY_ATTACK_COMPLETE{"com.dravenholt.korvadia.signal.CITY_ATTACK_COMPLETE"};
    static constexpr Id CITY_SUPPORT_COMPLETE{"com.dravenholt.korvadia.signal.CITY_SUPPORT_COMPLETE"};
};

// The troops that the player has chosen to send.
struct SendUnitsVo {
    UnitCounts units;
    bool usesPortal = false;  // through the portal to Olympus
};

struct AttackVo : SendUnitsVo {
    std::string type;                     // one of the target's `attackTypes`; empty for a plain attack
    std::vector<std::string> strategies;  // besides the regular strategy
    std::string heroType, powerId;        // the hero who goes along, and the spell on the troops; empty: none
    bool isTargetInSameAlliance = false;
};

// Sends troops of the active town to a town or a temple.
class BaseMovementModel : public TownTargetModel {
public:
    void reset() { _cachedData = nullptr; }

    std::string_view getApiNameForTownOrTemple(int townId) const;
    int getApiVersionForTownOrTempleForAttackInfo(int townId) const;

protected:
    void fetchData(int townId, CityDetailSignalMap::Id loaded);
    void sendUnits(int townId, const UnitCounts& units, JsonValue parameters, CityDetailSignalMap::Id complete,
                   Callable<> onAccepted = {});

private:
    Ref<AttackData> _cachedData;
    Inject<CityDetailSignalMap> _signals;
    Inject<OlympusTemples> _temples;
    Inject<UnitsModel> _units;
};

class AttackTownModel : public BaseMovementModel {
public:
    void fetchAttackData(int townId) { fetchData(townId, CityDetailSignalMap::CITY_ATTACK_DATA); }
    void attackCity(int townId, const AttackVo& attack);
    static bool containsNavalUnits(const UnitCounts& units);

private:
    Inject<SoundSignal> _sound;
};

class SupportTownModel : public BaseMovementModel {
public:
    void fetchSupportData(int townId) { fetchData(townId, CityDetailSignalMap::CITY_SUPPORT_DATA); }
    void supportCity(int townId, const SendUnitsVo& support);
};

}  // namespace korvadia
