/*
 * Finds the opening sound of a screen in one fixed table, which leads from a screen or building id
 * to a name from SoundNames. The function keeps no state and plays nothing:
 * DispatchSoundOnNavigationCommand calls it when a screen is initialized and passes a found name
 * on. A screen gets a sound by a new row here, without a change in the callers.
 */
#include "models/sound/SoundMapping.h"

#include "messages/SoundNames.h"
#include "messages/ViewStates.h"

namespace korvadia {

std::string SoundMapping::getSoundByViewstateId(std::string_view viewstateId) {
    // The keys are of two kinds, looked up by the same id: constants from ViewStates and literal
    // names. A place that can be opened under more than one id needs a row for each:
    // "AgoraTabScreen" and ViewStates::BUILDING_AGORA both give BUILDING_AGORA_LEVEL_01. The
    // compiler can't notice a misspelt literal; its screen just opens without a sound.
    static constexpr SoundByKey SCREENS[] = {
        {ViewStates::BUILDING_BARRACKS, SoundNames::BUILDING_BARRACKS_LEVEL_01},
        {"SenateTechTreeScreen", SoundNames::BUILDING_SENATE_LEVEL_01},
        {ViewStates::BUILDING_MARKET, SoundNames::BUILDING_MARKET_LEVEL_01},
        {"MarketPlaceTabScreen", SoundNames::BUILDING_MARKET_LEVEL_01},
        {ViewStates::BUILDING_WALL, SoundNames::BUILDING_WALL_LEVEL_01},
        {ViewStates::BUILDING_STORAGE, SoundNames::BUILDING_WAREHOUSE_LEVEL_01},
        {ViewStates::BUILDING_AGORA, SoundNames::BUILDING_AGORA_LEVEL_01},
        {"AgoraTabScreen", SoundNames::BUILDING_AGORA_LEVEL_01},
        {ViewStates::BUILDING_HARBOUR, SoundNames::BUILDING_HARBOR_LEVEL_01},
        {ViewStates::BUILDING_HIDE, SoundNames::BUILDING_HIDE_LEVEL_01},
        {ViewStates::BUILDING_ACADEMY, SoundNames::BUILDING_ACADEMY_LEVEL_01},
        {ViewStates::BUILDING_TEMPLE, SoundNames::BUILDING_TEMPEL_LEVEL_01},
        {ViewStates::BUILDING_LUMBER, SoundNames::BUILDING_TIMBER_LEVEL_01},
        {ViewStates::BUILDING_MINE, SoundNames::BUILDING_MINE_LEVEL_01},
        {ViewStates::BUILDING_QUARRY, SoundNames::BUILDING_QUARRY_LEVEL_01},
        {ViewStates::BUILDING_FARM, SoundNames::BUILDING_FARM_LEVEL_01},
        {"theater", SoundNames::BUILDING_THEATER},
        {"thermal", SoundNames::BUILDING_THERMAL},
        {"library", SoundNames::BUILDING_LIBRARY},
        {"lighthouse", SoundNames::BUILDING_LIGHTHOUSE},
        {"tower", SoundNames::BUILDING_TOWER},
        {"statue", SoundNames::BUILDING_STATUE},
        {"oracle", SoundNames::BUILDING_ORACLE},
        {"trade_office", SoundNames::BUILDING_MERCHANT},
        {ViewStates::RANKING, SoundNames::MENU_RANKING},
        {ViewStates::BUY_GOLD_VIEW, SoundNames::MENU_PREMIUM},
        {"AdvisorOverlayScreen", SoundNames::MENU_PREMIUM},
        {ViewStates::ALLIANCE, SoundNames::MENU_ALLIANCE},
        {ViewStates::ALLIANCE_FINDER, SoundNames::MENU_ALLIANCE},
        {"AllianceForumOverviewScreen", SoundNames::MENU_ALLIANCE_FORUM},
        {ViewStates::SETTINGS, SoundNames::MENU_SETTINGS},
        {ViewStates::PLAYER_PROFILE, SoundNames::MENU_PROFILE},
        {ViewStates::PLAYER_OWN_PROFILE, SoundNames::MENU_PROFILE},
    };
    return SoundByKey::find(SCREENS, viewstateId);
}

}  // namespace korvadia
