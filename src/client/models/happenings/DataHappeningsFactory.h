#pragma once

#include <algorithm>
#include <map>

#include "core/Injector.h"
#include "models/happenings/BaseLargeIconHappening.h"

namespace korvadia {

// Makes the timed events by their types. A feature enters its class for a type when it is wired:
//     wiring.entry<DataHappeningsFactory>([](DataHappeningsFactory& kinds) { kinds.add("rota", classOf<Rota>); });
// A type that the game knows, but for which there is no class, gets an event that never starts.
class DataHappeningsFactory {
public:
    static constexpr std::string_view LARGE_ICON_BENEFIT_TYPE_WHEEL = "advent";
    static constexpr std::string_view LARGE_ICON_BENEFIT_TYPE_WHEEL_NWOT = "nwot";
    static constexpr std::string_view LARGE_ICON_BENEFIT_TYPE_CRAFTING = "easter";
    static constexpr std::string_view LARGE_ICON_BENEFIT_TYPE_MISSIONS = "missions";
    static constexpr std::string_view LARGE_ICON_BENEFIT_TYPE_KORVATHLON = "korvathlon";
    static constexpr std::string_view LARGE_ICON_BENEFIT_TYPE_KORVATHLON_SHOP = "korvathlonshop";
    static constexpr std::string_view LARGE_ICON_BENEFIT_TYPE_TURN_OVER_TOKEN = "turnovertokens";
    static constexpr std::string_view LARGE_ICON_BENEFIT_TYPE_TURN_OVER_TOKEN_SHOP = "turnovertokensshop";
    static constexpr std::string_view LARGE_ICON_BENEFIT_TYPE_CAMPAIGN = "hercules2014";
    static constexpr std::string_view LARGE_ICON_BENEFIT_TYPE_GRID = "gridevent";
    static constexpr std::string_view LARGE_ICON_BENEFIT_TYPE_ROTA = "rota";

    void add(std::string_view type, ClassOf<ILargeIconHappening> kind) {
        _kinds.insert_or_assign(std::string(type), kind);
    }

    // Makes an event with its fields injected; null if the game doesn't know the type.
    Ref<ILargeIconHappening> createHappening(std::string_view type) const {
        if (const auto found = _kinds.find(type); found != _kinds.end()) return _injector->make(found->second);
        return std::ranges::count(KNOWN_TYPES, type) ? _injector->make<BaseLargeIconHappening>() : nullptr;
    }

    void injected(Injector& injector) { _injector = &injector; }

private:
    static constexpr std::string_view KNOWN_TYPES[] = {
        LARGE_ICON_BENEFIT_TYPE_WHEEL,    LARGE_ICON_BENEFIT_TYPE_WHEEL_NWOT, LARGE_ICON_BENEFIT_TYPE_CRAFTING,
        LARGE_ICON_BENEFIT_TYPE_MISSIONS, LARGE_ICON_BENEFIT_TYPE_KORVATHLON, LARGE_ICON_BENEFIT_TYPE_TURN_OVER_TOKEN,
        LARGE_ICON_BENEFIT_TYPE_CAMPAIGN, LARGE_ICON_BENEFIT_TYPE_GRID,       LARGE_ICON_BENEFIT_TYPE_ROTA};

    std::map<std::string, ClassOf<ILargeIconHappening>, std::less<>> _kinds;
    Injector* _injector = nullptr;
};

}  // namespace korvadia
