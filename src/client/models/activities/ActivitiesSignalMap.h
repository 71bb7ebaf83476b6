/*
 * Declares the events that carry news of commands and spells from the activity models to their
 * listeners. CommandsMenuBubbleModel sends the active town's list after each answer for that town
 * and the id of an arrived command, while CastPowersModel sends the spell event. The type in each
 * EventId is the payload that a listener receives.
 */
#pragma once

#include "core/SignalMap.h"
#include "models/commands/IngameCommandData.h"

namespace korvadia {

class ActivitiesSignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<ActivitiesVO>> ON_ALL_TOWN_ACTIVITIES_UPDATED{
        "com.dravenholt.korvadia.signal.ActivitiesSignalMap.ON_ALL_TOWN_ACTIVITIES_UPDATED"};
    // The commands of the active town.
    static constexpr EventId<Ref<ActivitiesVO>> ON_TOWN_ACTIVITIES_MOVEMENTS_UPDATED{
        "com.dravenholt.korvadia.signal.ActivitiesSignalMap.ON_TOWN_ACTIVITIES_MOVEMENTS_UPDATED"};
    // Carries the id of the active town's earliest command when that command has arrived.
    static constexpr EventId<const std::string&> ON_COMMAND_COMPLETED{
        "com.dravenholt.korvadia.signal.ActivitiesSignalMap.ON_COMMAND_COMPLETED"};

    // These carry the command that the request was about.
    static constexpr EventId<Ref<IngameCommandData>> ON_COMMAND_DETAILS_AVAILABLE{
        "com.dravenholt.korvadia.signal.ActivitiesSignalMap.ON_COMMAND_DETAILS_AVAILABLE"};
    static constexpr EventId<Ref<IngameCommandData>> ON_NO_COMMAND_DETAILS_AVAILABLE{
        "com.dravenholt.korvadia.signal.ActivitiesSignalMap.ON_NO_COMMAND_DETAILS_AVAILABLE"};
    static constexpr EventId<Ref<IngameCommandData>> ON_COMMAND_CONQUEST_INFOS_AVAILABLE{
        "com.dravenholt.korvadia.signal.ActivitiesSignalMap.ON_COMMAND_CONQUEST_INFOS_AVAILABLE"};
    static constexpr EventId<Ref<IngameCommandData>> ON_COMMAND_CANCEL_SUCCESS{
        "com.dravenholt.korvadia.signal.ActivitiesSignalMap.ON_COMMAND_CANCEL_SUCCESS"};
    static constexpr EventId<Ref<IngameCommandData>> ON_CAST_SPELL_SUCCESS{
        "com.dravenholt.korvadia.signal.ActivitiesSignalMap.ON_CAST_SPELL_SUCCESS"};

    // Has no payload, so a listener must read the spells anew from CastPowersModel. It follows a
    // single update or deletion but not initialize(), and it may come without a real change, which
    // is why SpellWatch compares before it acts.
    static constexpr EventId<> POWER_ACTIVITIES_UPDATED{
        "com.dravenholt.korvadia.signal.ActivitiesSignalMap.POWER_ACTIVITIES_UPDATED"};
};

}  // namespace korvadia
