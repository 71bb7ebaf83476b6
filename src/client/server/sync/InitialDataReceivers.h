#pragma once

#include <map>
#include <string_view>

#include "core/Injector.h"
#include "core/Json.h"

namespace korvadia {

class ProfilingService;

// The classes that take a part of a world's initial data. A feature enters its own when it is wired:
//
//     wiring.entry<InitialDataReceivers>(
//         [](InitialDataReceivers& receivers) { receivers.add<FeatureModel>(InitialDataReceivers::FEATURES); });
class InitialDataReceivers {
public:
    // The receivers are filled in this order, and each may read from those before it.
    enum Place {
        // buildings, units, powers and so on; they get no data from a world that doesn't name its features
        STATIC_DATA,
        ERROR_LOG,
        ACTIVITY_LOG,
        CLOCK,
        FEATURES,
        HAPPENINGS,
        INFO_PAGES,
        STATIC_MAP,
        GAME_WORLD,
        CALENDAR,
        BLESSED_TOWN,
        UPDATABLE_MODELS,  // UpdatableModelHolder
        STATIC_MODELS,     // StaticModelHolder
        PLAYER,
        ALLIANCE,
        ALLIANCE_PACTS,
        PLAYER_RANKING,
        PLAYER_SETTINGS,
        ISLAND_QUESTS,
        INSTANT_BUY,
        PREMIUM,
        SOUND,
        QUEST_PROGRESS,
        QUESTS,
        LOGIN_BONUS,
    };

    template <class Model>
    void add(Place place) {
        const auto take = [](Injector& injector, Json data) { injector.get<Model>().initialize(data); };
        _receivers.emplace(place, Receiver{typeName<Model>(), take});
    }
    void initialize(Json initialData);
    void injected(Injector& injector, ProfilingService& profiling);

private:
    struct Receiver {
        std::string_view name;
        void (*take)(Injector&, Json);
    };
    std::multimap<Place, Receiver> _receivers;
    Injector* _injector = nullptr;
    ProfilingService* _profiling = nullptr;
};

}  // namespace korvadia
