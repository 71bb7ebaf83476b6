/*
 * Names the places that a navigation can lead to, in two forms. An Id is a flat text that is
 * compared as a whole, and its dots have no meaning here. A Path is put together with / from a
 * navigator, a frame and a screen, so it also says where the screen sits. The paths build on each
 * other: the navigators come first, then the frames in them, then screens and tabs, and a parent
 * has to be declared before its children. ViewstateInformationHelper sorts out the ids that belong
 * to buildings.
 */
#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// All screens by their ids: `_navigate->to(ViewStates::MAP)`. An id without a row in a feature's wiring shows a
// placeholder.
struct ViewStates {
    using Id = std::string_view;
    using Path = NavigationPath;

    // Ways back. ALLIANCE_SWITCH leads to the player's alliance or, if he has none, to the finder.
    static constexpr Id BACK = "de.dravenholt.korvadia.view.back";
    // Its text begins with the whole text of BACK, so a comparison by prefix would mix up the two.
    static constexpr Id CLOSE_ALL_OVERLAYS = "de.dravenholt.korvadia.view.back_to_non_overlay";
    // Has the same text as BACK. The two names cannot be told apart once they are passed on, and a
    // table with ids as keys has room for only one of them.
    static constexpr Id CLOSE_OVERLAY = "de.dravenholt.korvadia.view.back";
    static constexpr Id ALLIANCE_SWITCH = "de.dravenholt.korvadia.view.allySwitch";
    // A flat id, although the pop-up frame itself is the path POPUP_SCREEN.
    static constexpr Id CLOSE_POP_UP_SCREEN = "de.dravenholt.korvadia.view.CLOSE_POP_UP_SCREEN";

    // Holders.
    static constexpr Id ALLIANCE = "de.dravenholt.korvadia.view.alliance";
    static constexpr Id ALLIANCE_FINDER = "de.dravenholt.korvadia.view.allianceFinder";
    static constexpr Id ACTIVITIES = "de.dravenholt.korvadia.view.activities";
    static constexpr Id NOTIFICATIONS = "de.dravenholt.korvadia.view.notifications";
    static constexpr Id RANKING = "de.dravenholt.korvadia.view.ranking";
    static constexpr Id CLAIM_REWARD = "de.dravenholt.korvadia.view.inventory.claim_reward";
    static constexpr Id CITY_DETAIL = "de.dravenholt.korvadia.view.citydetail";
    static constexpr Id ACTIVE_CITY_DETAIL = "de.dravenholt.korvadia.view.activecitydetail";
    // The text does not follow the constant's name. When an id turns up in a log or in data,
    // search for its text rather than for a similar name.
    static constexpr Id SPELL_SINGLESCREEN = "de.dravenholt.korvadia.view.activecitysingle";
    static constexpr Id FARMTOWN = "de.dravenholt.korvadia.view.farmtown";
    static constexpr Id CONQUER_FARMTOWN = "de.dravenholt.korvadia.view.conquer_farmtown";
    static constexpr Id WONDERS = "de.dravenholt.korvadia.view.wonders";
    static constexpr Id PLAYER_PROFILE = "de.dravenholt.korvadia.view.player_profile";
    static constexpr Id PLAYER_OWN_PROFILE = "de.dravenholt.korvadia.view.player_own_profile";
    static constexpr Id FOUND_CITY = "de.dravenholt.korvadia.view.foundcity";
    static constexpr Id ISLAND_INFO = "de.dravenholt.korvadia.view.island_info";
    static constexpr Id ALLIANCE_PROFILE = "de.dravenholt.korvadia.view.allianceProfile";
    // Has "subscreen" where its neighbours have "view", so the part before the last dot is not the
    // same for all ids.
    static constexpr Id CITYLIST = "de.dravenholt.korvadia.subscreen.citylist";
    static constexpr Id SETTINGS = "de.dravenholt.korvadia.view.settings";
    static constexpr Id BUY_GOLD_VIEW = "de.dravenholt.korvadia.view.buy_gold";
    static constexpr Id USE_GOLD_VIEW = "de.dravenholt.korvadia.view.use_gold";
    // The texts of the left and right special building contain "building_", yet
    // isBuildingViewstate gives false for both, since they are not in its list.
    static constexpr Id SPECIAL_BUILDING_LEFT_INFO_SCREEN = "de.dravenholt.korvadia.view.building_special_left";
    static constexpr Id SPECIAL_BUILDING_RIGHT_INFO_SCREEN = "de.dravenholt.korvadia.view.building_special_right";
    static constexpr Id ISLAND_QUEST_SCREEN = "de.dravenholt.korvadia.view.ISLAND_QUEST_SCREEN";
    // Not to be confused with QUEST_WELCOME_INTERSTITIAL among the pop-up screens: the texts share
    // their beginning up to "QUEST_WELCOME_".
    static constexpr Id QUEST_WELCOME_NAME_TOWN_SCREEN =
        "de.dravenholt.korvadia.view.quests_QUEST_WELCOME_NAME_TOWN_SCREEN";
    static constexpr Id PREMIUM_OVERVIEWS = "de.dravenholt.korvadia.view.premiumOverviews";
    // This text is the beginning of the next one, which adds ".multiloot". A test for a prefix
    // would take the second screen for the first.
    static constexpr Id PREMIUM_FARMASSISTANT_FARMVILLAGES = "de.dravenholt.korvadia.view.farmAssistant";
    static constexpr Id PREMIUM_FARMASSISTANT_MULTILOOT = "de.dravenholt.korvadia.view.farmAssistant.multiloot";
    // One of the ids without the usual long prefix, like OLYMPUS_TEMPLE_DETAIL below. Code must
    // not rely on the prefix to recognise an id.
    static constexpr Id COMMAND_DETAIL = "command_details";
    static constexpr Id HEROES = "de.dravenholt.korvadia.view.HEROES";
    // The three wheel ids from here begin with "com.", not with "de." as the wheel's pop-up ids
    // do.
    static constexpr Id WHEEL_CALENDAR = "com.dravenholt.korvadia.mvcs.view.subscreens.happenings.calendar";
    static constexpr Id WHEEL_SCREEN = "com.dravenholt.korvadia.mvcs.view.subscreens.happenings.wheel_screen";
    static constexpr Id WHEEL_CONFIRM_SHARD_REWARD =
        "com.dravenholt.korvadia.mvcs.view.subscreens.happenings.wheel_confirm_reward";
    static constexpr Id OLYMPUS_TEMPLE_DETAIL = "olympus.temple.detail";
    static constexpr Id NYI = "de.dravenholt.korvadia.view.not_yet_build";

    // Holders of the active town's buildings. Senate, market and agora open by their paths.
    static constexpr Id BUILDING_HARBOUR = "de.dravenholt.korvadia.view.harbour";
    // This id and those around it, from BUILDING_HARBOUR to BUILDING_THEATER, are the ones that
    // isBuildingViewstate accepts. An id added to this group needs an entry in its list as well.
    static constexpr Id BUILDING_MAIN = "de.dravenholt.korvadia.view.building_main";
    // The market has this id and the path MARKETPLACE_TAB_SCREEN. Only the id is recognised as a
    // building; the same holds for the agora and AGORA_TAB_SCREEN.
    static constexpr Id BUILDING_MARKET = "de.dravenholt.korvadia.view.building_market";
    static constexpr Id BUILDING_WALL = "de.dravenholt.korvadia.view.building_wall";
    static constexpr Id BUILDING_FARM = "de.dravenholt.korvadia.view.building_farm";
    static constexpr Id BUILDING_AGORA = "de.dravenholt.korvadia.view.building_agora";
    static constexpr Id BUILDING_TEMPLE = "de.dravenholt.korvadia.view.building_temple";
    // Barracks, hide and academy, like the harbour, have no "building_" in their texts, which is
    // why buildings are listed one by one and not found by a prefix.
    static constexpr Id BUILDING_BARRACKS = "de.dravenholt.korvadia.view.barracks";
    static constexpr Id BUILDING_HIDE = "de.dravenholt.korvadia.view.hide";
    static constexpr Id BUILDING_ACADEMY = "de.dravenholt.korvadia.view.academy";
    static constexpr Id BUILDING_LUMBER = "de.dravenholt.korvadia.view.building_lumber";
    static constexpr Id BUILDING_MINE = "de.dravenholt.korvadia.view.building_mine";
    static constexpr Id BUILDING_QUARRY = "de.dravenholt.korvadia.view.building_quarry";
    static constexpr Id BUILDING_STORAGE = "de.dravenholt.korvadia.view.building_storage";
    static constexpr Id BUILDING_TOWER = "de.dravenholt.korvadia.view.building_tower";
    static constexpr Id BUILDING_THERMAL = "de.dravenholt.korvadia.view.building_thermal";
    static constexpr Id BUILDING_STATUE = "de.dravenholt.korvadia.view.building_statue";
    static constexpr Id BUILDING_LIBRARY = "de.dravenholt.korvadia.view.building_library";
    static constexpr Id BUILDING_LIGHTHOUSE = "de.dravenholt.korvadia.view.building_lighthouse";
    static constexpr Id BUILDING_TRADE_OFFICE = "de.dravenholt.korvadia.view.building_trade_office";
    static constexpr Id BUILDING_ORACLE = "de.dravenholt.korvadia.view.building_oracle";
    static constexpr Id BUILDING_THEATER = "de.dravenholt.korvadia.view.building_theater";

    // Pop-up screens.
    static constexpr Id CRM_INTERSTITIAL_POP_UP = "de.dravenholt.korvadia.view.crm.CrmInterstitialPopUpScreen";
    // These pop-ups are flat ids and do not say that they belong to the pop-up navigator. The
    // pop-ups with a path under POPUP_SCREEN are further down.
    static constexpr Id QUEST_SCREEN = "de.dravenholt.korvadia.view.quests_QUEST_SCREEN";
    static constexpr Id SET_NAME_QUEST_SCREEN = "de.dravenholt.korvadia.view.quests_SET_NAME_QUEST_SCREEN";
    static constexpr Id FINISH_REGISTRATION_QUEST_SCREEN =
        "de.dravenholt.korvadia.view.quests_FINISH_REGISTRATION_QUEST_SCREEN";
    static constexpr Id TUTORIAL_FINISHED_SCREEN = "de.dravenholt.korvadia.view.TUTORIAL_FINISHED_SCREEN";
    static constexpr Id QUEST_WELCOME_INTERSTITIAL = "de.dravenholt.korvadia.view.quests_QUEST_WELCOME_INTERSTITIAL";
    static constexpr Id RATE_APP_SCREEN = "de.dravenholt.korvadia.view.RATE_APP_SCREEN";
    static constexpr Id WHEEL_WELCOME_SCREEN = "de.dravenholt.korvadia.view.WHEEL_WELCOME_SCREEN";
    static constexpr Id WHEEL_ENDS_SOON_SCREEN = "de.dravenholt.korvadia.view.WHEEL_ENDS_SOON_SCREEN";
    static constexpr Id WHEEL_INFO_SCREEN = "de.dravenholt.korvadia.view.WHEEL_INFO_SCREEN";

    // Pages that the main menu opens in the browser.
    static constexpr Id EXTERNAL_BROWSER_PAGE_WIKI = "externalBrowserPageWiki";
    // Like the wiki's, this id is no address: it only stands for the page, and the address has to
    // come from elsewhere.
    static constexpr Id EXTERNAL_BROWSER_PAGE_FORUM = "externalBrowserPageForum";

    // The navigators of the main UI, and their screens.
    static constexpr Path MAIN_NAVIGATOR{Path::MAIN};
    // The three navigators are the roots of the paths below. Each path starts at one of them, so
    // the first part tells which navigator has to show the screen.
    static constexpr Path OVERLAY_NAVIGATOR{Path::OVERLAY};
    static constexpr Path POPUP_NAVIGATOR{Path::POPUP};
    // Parent of nearly all the overlay screens below. Changing its name changes each path built on
    // it, tabs included.
    static constexpr Path OVERLAY_FRAME = OVERLAY_NAVIGATOR / "OverlayFrame";
    // "UIMapView" also serves as the action in the link example of TextLink.h. Renaming the screen
    // here would no longer fit links written that way.
    static constexpr Path MAP = MAIN_NAVIGATOR / "UIMapView";
    static constexpr Path CITY = MAIN_NAVIGATOR / "TownOverview";
    // Lies beside the overlay frame and not in it, so a test for paths under OVERLAY_FRAME does
    // not cover it. INTRO_ANIMATION is in the same position.
    static constexpr Path OVERLAY_WITH_OLD_UI = OVERLAY_NAVIGATOR / "oldui_overlay";
    // Loading and login are screens of the main navigator, side by side with the map and the town,
    // not overlays on top of them.
    static constexpr Path LOADING = MAIN_NAVIGATOR / "LoadingScreen";
    static constexpr Path LOGIN = MAIN_NAVIGATOR / "LoginScreen";
    static constexpr Path INTRO_ANIMATION = OVERLAY_NAVIGATOR / "IntroAnimation";
    // Plays the part for pop-ups that OVERLAY_FRAME plays for overlays: the paths of the pop-up
    // details are built on it, so it has to stay above them.
    static constexpr Path POPUP_SCREEN = POPUP_NAVIGATOR / "BasePopupOverlayScreen";

    // From here to OLYMPUS_TEMPLE_INFO_SCREEN each path is a direct child of the overlay frame,
    // three parts deep: navigator, frame, screen.
    static constexpr Path ACTIVITIES_TAB_SCREEN = OVERLAY_FRAME / "ActivitiesTabScreen";
    // Parent of the tabs for messages, reports and published reports. This path alone does not say
    // which of them is meant.
    static constexpr Path COMMUNICATION_TAB_SCREEN = OVERLAY_FRAME / "CommunicationTabScreen";
    static constexpr Path MARKETPLACE_TAB_SCREEN = OVERLAY_FRAME / "MarketPlaceTabScreen";
    static constexpr Path AGORA_TAB_SCREEN = OVERLAY_FRAME / "AgoraTabScreen";
    static constexpr Path DOMINATION_TAB_SCREEN = OVERLAY_FRAME / "DominationTabScreen";
    static constexpr Path BATTLEPOINT_VILLAGE_TAB_SCREEN = OVERLAY_FRAME / "BattlepointVillageTabScreen";
    static constexpr Path INVENTORY = OVERLAY_FRAME / "InventoryScreen";
    static constexpr Path GIFTS = OVERLAY_FRAME / "GiftsScreen";
    static constexpr Path ALLIANCE_FORUM = OVERLAY_FRAME / "AllianceForumOverviewScreen";
    static constexpr Path MAIN_MENU = OVERLAY_FRAME / "MainMenuScreen";
    // SelectedAdvisorNavigationTarget::chain leads here and sends the chosen advisor along as a
    // target, because the path has no place for it.
    static constexpr Path ADVISORS = OVERLAY_FRAME / "AdvisorOverlayScreen";
    // A single report as a screen of its own in the frame. The list is REPORTS, a tab of the
    // communication screen.
    static constexpr Path REPORT_DETAIL = OVERLAY_FRAME / "ReportsDetailOverlayScreen";
    // TextLink has a constant of the same name with the text "support_tool". That one is an action
    // in a link, this one a path; they are not interchangeable.
    static constexpr Path SUPPORT_TOOL = OVERLAY_FRAME / "SupportToolScreen";
    static constexpr Path DATA_PRIVACY_TOOL = OVERLAY_FRAME / "DataPrivacyScreen";
    static constexpr Path DOMINATION_WIKI_SCREEN = OVERLAY_FRAME / "DominationWikiScreen";
    static constexpr Path BUILDING_INFO = OVERLAY_FRAME / "BuildingInfoScreen";
    static constexpr Path BUILDING_CONSTRUCTION = OVERLAY_FRAME / "BuildingConstructionScreen";
    static constexpr Path QUESTS_LIST = OVERLAY_FRAME / "QuestsListScreen";
    static constexpr Path RESEARCH_QUEUE_SCREEN = OVERLAY_FRAME / "AcademyResearchQueueScreen";
    static constexpr Path RECRUITMENT_QUEUE_SCREEN = OVERLAY_FRAME / "TroopsRecruitmentQueueOverlayScreen";
    static constexpr Path BUILDING_QUEUE_SCREEN = OVERLAY_FRAME / "SenateOrderQueueOverlayScreen";
    static constexpr Path CONQUEST_SCREEN = OVERLAY_FRAME / "ConquestScreen";
    static constexpr Path RENAME_TOWN_SCREEN = OVERLAY_FRAME / "RenameTownScreen";
    static constexpr Path GRID_EVENT_WELCOME_SCREEN = OVERLAY_FRAME / "GridEventWelcomeScreen";
    static constexpr Path GRID_DROPPABLE_COLLECTED_SCREEN = OVERLAY_FRAME / "GridDroppableCollectedScreen";
    static constexpr Path ROTA_EVENT_WELCOME_SCREEN = OVERLAY_FRAME / "RotaEventWelcomeScreen";
    static constexpr Path ROTA_DROPPABLE_COLLECTED_SCREEN = OVERLAY_FRAME / "RotaDroppableCollectedScreen";
    static constexpr Path CRAFTING_WELCOME_SCREEN = OVERLAY_FRAME / "CraftingWelcomeScreen";
    static constexpr Path INGREDIENTS_COLLECTED_SCREEN = OVERLAY_FRAME / "IngredientsCollectedScreen";
    static constexpr Path CAMPAIGN_WELCOME_SCREEN = OVERLAY_FRAME / "CampaignWelcomeScreen";
    static constexpr Path MISSIONS_WELCOME_SCREEN = OVERLAY_FRAME / "MissionsWelcomeScreen";
    static constexpr Path UNITS_COLLECTED_SCREEN = OVERLAY_FRAME / "UnitsCollectedScreen";
    static constexpr Path KORVATHLON_WELCOME_SCREEN = OVERLAY_FRAME / "KorvathlonWelcomeScreen";
    static constexpr Path KORVATHLON_END_SCREEN = OVERLAY_FRAME / "KorvathlonEndScreen";
    static constexpr Path KORVATHLON_TAB_SCREEN = OVERLAY_FRAME / "KorvathlonTabScreen";
    static constexpr Path TURN_OVER_TOKEN_WELCOME_SCREEN = OVERLAY_FRAME / "TurnOverTokenWelcomeScreen";
    static constexpr Path SENATE_TECH_TREE_SCREEN = OVERLAY_FRAME / "SenateTechTreeScreen";
    // Ends in "MessageScreen" just like MESSAGES, which lies one level deeper under the
    // communication tabs. The last part of a path is thus not unique: compare whole paths.
    static constexpr Path MESSAGE = OVERLAY_FRAME / "MessageScreen";
    static constexpr Path COMPOSE_SCREEN = OVERLAY_FRAME / "ComposeScreen";
    static constexpr Path SPAWN_HAPPENING = OVERLAY_FRAME / "SpawnOverlayScreen";
    static constexpr Path MERMAID_HAPPENING = OVERLAY_FRAME / "MermaidOverlayScreen";
    static constexpr Path MERMAID_WELCOME = OVERLAY_FRAME / "MermaidWelcomeScreen";
    // The constant has the wonder in the singular, the screen's name in the plural. It is the
    // string that makes up the path, so keep it when tidying the constants.
    static constexpr Path WORLD_WONDER_STARTED_SCREEN = OVERLAY_FRAME / "WorldWondersStartedScreen";
    static constexpr Path WW_ERA_STARTED_SCREEN = OVERLAY_FRAME / "WWEraStartedScreen";
    static constexpr Path WW_COMPLETED_SCREEN = OVERLAY_FRAME / "WWCompletedScreen";
    static constexpr Path WW_STAGE_DESTROYED_SCREEN = OVERLAY_FRAME / "WWStageDestroyedScreen";
    static constexpr Path WW_STAGE_INCREASED_SCREEN = OVERLAY_FRAME / "WWStageIncreasedScreen";
    static constexpr Path WW_GAME_WON_SCREEN = OVERLAY_FRAME / "WWGameWonScreen";
    static constexpr Path WW_ALL_BUILD_SCREEN = OVERLAY_FRAME / "WWAllBuildScreen";
    static constexpr Path WW_WORLD_ENDS_SCREEN = OVERLAY_FRAME / "WWWorldEndsScreen";
    static constexpr Path WORLD_SHUTDOWN_COUNTER_STARTED_SCREEN = OVERLAY_FRAME / "WorldShutdownCounterStartedScreen";
    // The string ends in "StartedInfoScreen", while the constant leaves out the "Info".
    static constexpr Path DOMINATION_ERA_STARTED_SCREEN = OVERLAY_FRAME / "DominationEraStartedInfoScreen";
    static constexpr Path DOMINATION_VALUE_REACHED_SCREEN = OVERLAY_FRAME / "DominationValueReachedScreen";
    static constexpr Path DOMINATION_LAST_STAND_STARTED_SCREEN = OVERLAY_FRAME / "DominationLastStandStartedScreen";
    static constexpr Path DOMINATION_LAST_STAND_FAILED_SCREEN = OVERLAY_FRAME / "DominationLastStandFailedScreen";
    static constexpr Path DOMINATION_WORLD_WON_SCREEN = OVERLAY_FRAME / "DominationWorldWonScreen";
    static constexpr Path OLYMPUS_TAB_SCREEN = OVERLAY_FRAME / "OlympusTabScreen";
    static constexpr Path OLYMPUS_RULES_INFO_SCREEN = OVERLAY_FRAME / "OlympusRulesInfoScreen";
    static constexpr Path OLYMPUS_SMALL_TEMPLES_SPAWNED_SCREEN = OVERLAY_FRAME / "OlympusSmallTemplesSpawnedScreen";
    static constexpr Path OLYMPUS_LARGE_TEMPLES_SPAWNED_SCREEN = OVERLAY_FRAME / "OlympusLargeTemplesSpawnedScreen";
    // The strings of this screen and the next say "Temples" where the constants say TEMPLE;
    // OLYMPUS_MAIN_TEMPLE_CONQUERED has the singular in both. Copy these names rather than
    // deriving them from the constant.
    static constexpr Path OLYMPUS_MAIN_TEMPLE_SPAWNED_SCREEN = OVERLAY_FRAME / "OlympusMainTemplesSpawnedScreen";
    static constexpr Path OLYMPUS_MAIN_TEMPLE_JUMPED_SCREEN = OVERLAY_FRAME / "OlympusMainTemplesJumpedScreen";
    static constexpr Path OLYMPUS_POST_TEMPLES_SPAWNED_SCREEN = OVERLAY_FRAME / "OlympusPostTemplesSpawnedScreen";
    static constexpr Path OLYMPUS_MAIN_TEMPLE_CONQUERED = OVERLAY_FRAME / "OlympusMainTempleConqueredScreen";
    static constexpr Path OLYMPUS_WORLD_WON = OVERLAY_FRAME / "OlympusWorldWonScreen";
    // Called a tab screen in its string, but no tabs are declared under it here, unlike for the
    // activities and the communication screen.
    static constexpr Path OLYMPUS_TEMPLE_INFO_SCREEN = OVERLAY_FRAME / "OlympusTempleInfoTabScreen";

    // Tabs.
    static constexpr Path ACTIVITIES_TAB_TRADE = ACTIVITIES_TAB_SCREEN / "TabTrade";
    // Four parts deep: overlay navigator, "OverlayFrame", "BattlepointVillageTabScreen",
    // "BattlepointVillageUpgradeScreen". The parent's constant supplies the first three, so moving
    // the tab screen moves this one with it.
    static constexpr Path BATTLEPOINT_UPGRADE_SCREEN =
        BATTLEPOINT_VILLAGE_TAB_SCREEN / "BattlepointVillageUpgradeScreen";
    static constexpr Path MESSAGES = COMMUNICATION_TAB_SCREEN / "MessageScreen";
    static constexpr Path REPORTS = COMMUNICATION_TAB_SCREEN / "ReportsScreen";
    static constexpr Path PUBLISHED_REPORTS = COMMUNICATION_TAB_SCREEN / "PublishedReportsScreen";

    // In the pop-up frame.
    static constexpr Path INVENTORY_POPUP = POPUP_SCREEN / "InventoryItemDetailScreen";
    // Own offers and those of others have separate detail screens, so the caller must know whose
    // offer it is before it navigates.
    static constexpr Path OWN_OFFER_POPUP = POPUP_SCREEN / "OwnOfferDetailScreen";
    static constexpr Path OFFER_BY_OTHERS_POPUP = POPUP_SCREEN / "OfferByOthersDetailScreen";
    static constexpr Path OFFER_FILTER_POPUP = POPUP_SCREEN / "FilterOfferScreen";
    static constexpr Path SPAWN_INFO_POPUP = POPUP_SCREEN / "SpawnInfoScreen";
    static constexpr Path PUBLISH_REPORT_DIALOG_POPUP = POPUP_SCREEN / "PublishReportDialogScreen";
    static constexpr Path KORVATHLON_INFO_POPUP = POPUP_SCREEN / "KorvathlonInfoScreen";
    static constexpr Path FILTER_TEMPLE_POPUP = POPUP_SCREEN / "FilterTemplePopupScreen";

    // Gives a single path, despite the name, for a screen whose id is known only at run time:
    // "MainMenuScreen" yields the same parts as MAIN_MENU. The id is not checked against the
    // screens above, so a misspelt one also gives a path.
    static constexpr Path getOverlayFrameArray(std::string_view screenId) { return OVERLAY_FRAME / screenId; }
};

// Answers questions about flat ids only. It keeps no state, and its list of buildings is in the
// source file, apart from the constants above.
struct ViewstateInformationHelper {
    static bool isBuildingViewstate(std::string_view viewstateId);
};

}  // namespace korvadia
