/*
 * Declares the events that tell the agora's listeners that an answer has arrived.
 * BuildingAgoraModel raises them, except for BLESSED_TOWN_LOADED, which comes from
 * BlessedTownModel. Events without a payload mean that the listener fetches the new data from the
 * model.
 */
#pragma once

#include "core/SignalMap.h"

namespace korvadia {

struct AgoraData;
struct Simulation;

class AgoraSignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<AgoraData>> CULTURE_DATA_LOADED{
        "com.dravenholt.korvadia.signal.AgoraSignalMap.new_senate_data_available"};
    static constexpr EventId<> OUTSIDE_UNITS_LOADED{
        "com.dravenholt.korvadia.signal.AgoraSignalMap.outside_units_loaded"};
    static constexpr EventId<> DEFENSE_UNITS_LOADED{
        "com.dravenholt.korvadia.signal.AgoraSignalMap.defense_units_loaded"};
    static constexpr EventId<> SEND_BACK_SUCCESS{"com.dravenholt.korvadia.signal.AgoraSignalMap.send_back_success"};
    static constexpr EventId<Ref<Simulation>> SIMULATE_ATTACK_RESULT{
        "com.dravenholt.korvadia.signal.AgoraSignalMap.simulate_attack_result"};
    static constexpr EventId<> BLESSED_TOWN_LOADED{"com.dravenholt.korvadia.signal.AgoraSignalMap.blessed_town_loaded"};
};

}  // namespace korvadia
