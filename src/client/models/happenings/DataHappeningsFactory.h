#pragma once

#include <map>

#include "core/Injector.h"
#include "models/happenings/ILargeIconHappening.h"

namespace korvadia {

// The kinds of timed events. A feature enters its own when it is wired:
//
//     wiring.entry<DataHappeningsFactory>([](DataHappeningsFactory& kinds) { kinds.add("rota", classOf<Rota>); });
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

    void add(std::string_view type, ClassOf<ILargeIconHappening> kind) { _kinds.emplace(type, kind); }

    // With its fields injected. None: nobody has entered this type.
    Ref<ILargeIconHappening> createHappening(std::string_view type) const {
        const auto found = _kinds.find(type);
        return found == _kinds.end() ? nullptr : _injector->make(found->second);
    }

    void injected(Injector& injector) { _injector = &injector; }

private:
    std::map<std::string, ClassOf<ILargeIconHappening>, std::less<>> _kinds;
    Injector* _injector = nullptr;
};

}  // namespace korvadia
