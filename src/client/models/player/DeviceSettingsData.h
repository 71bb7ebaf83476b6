#pragma once

#include <string_view>

#include "core/JsonValue.h"

namespace korvadia {

// Which questions and notices the player wants to see. This is stored on the device only.
struct ConfirmationPromptsSettingsData {
    static constexpr std::string_view RESOURCE_OVERFLOW = "isShowingResourceOverflowPrompt";
    static constexpr std::string_view DELETE_TRADE_OFFER = "isShowingDeleteTradePrompt";
    static constexpr std::string_view MARK_THREAD_AS_READ = "isShowingMarkThreadAsReadPrompt";
    static constexpr std::string_view DELETE_POST = "isShowingDeletePostPrompt";
    static constexpr std::string_view FOUND_CITY = "isShowingFoundCityPrompt";
    static constexpr std::string_view SEARCH_FOR_PROVISIONS = "isShowingCraftingProvisionsPrompt";
    static constexpr std::string_view SEARCH_FOR_MISSIONS = "isShowingMissionsProvisionsPrompt";
    static constexpr std::string_view SEARCH_FOR_GRID_DROPPABLE = "isShowingGridDroppableCollectedPrompt";
    static constexpr std::string_view SEARCH_FOR_ROTA_DROPPABLE = "isShowingRotaDroppableCollectedPrompt";
    static constexpr std::string_view ATTACK_ON_ALLIANCE_MEMBER = "isShowingAttackOnAllianceMemberPrompt";

    void set_initialData(Json stored);  // a flag that `stored` lacks keeps its value
    JsonValue get_storageCompliantData() const;
    void setFlagForType(std::string_view promptType, bool value);
    bool getFlagForType(std::string_view promptType) const;

    bool isShowingResourceOverflowPrompt = true;
    bool isShowingDeleteTradePrompt = true;
    bool isShowingMarkThreadAsReadPrompt = true;
    bool isShowingDeletePostPrompt = true;
    bool isShowingFoundCityPrompt = true;
    bool isShowingSearchForProvisionsPrompt = true;
    bool isShowingSearchForMissionsPrompt = true;
    bool isShowingGridDroppableCollectedPrompt = true;
    bool isShowingRotaDroppableCollectedPrompt = true;
    bool isShowingAttackOnAlliancePrompt = true;
};

// What the map shows over towns. This is stored on the device only.
struct MapSettingsData {
    static constexpr std::string_view TOWN_SHIELDS = "isShowingTownShields";
    static constexpr std::string_view SMOKE = "isShowingSmoke";
    static constexpr std::string_view FIRE = "isShowingFire";

    void set_initialData(Json stored);  // a flag that `stored` lacks is off
    JsonValue get_storageCompliantData() const;
    void setFlagForType(std::string_view promptType, bool value);
    bool isShowingType(std::string_view infoType) const;  // "attack", "revolt" …

    bool isShowingTownShields = true;
    bool isShowingSmoke = true;
    bool isShowingFire = true;
};

}  // namespace korvadia
