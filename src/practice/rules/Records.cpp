/*
 * Describes the data that the servers send in one table and derives three things from it: a shape
 * for each kind of change, one shape for the whole initial data, and a walk over the records in
 * that data. A rule with a subject feeds changeShape(), a rule with places feeds
 * initialDataShape(), and eachRecord() needs both. The two shape functions build their result on
 * the first call and keep it until the program ends, so no setup has to come before them. An edit
 * to a rule therefore reaches the checks of changes and of initial data alike.
 */
#include "practice/rules/Records.h"

#include <map>

namespace korvadia::practice {
namespace {

// One row of the table. Either `subject` or `places` may be null, but each row has at least one of
// them, since a row with neither would have no effect. For example, PlayerRanking has a subject
// and no place, so it arrives as a change, while game_config has a place and no subject, so it is
// part of the initial data alone. The pointers refer to string literals, so views of them stay
// valid for the whole run.
struct RecordRule {
    const char* subject;  // the subject under which changes are sent; null: the record never changes
    const char* places;   // where the record is in the initial data
    // The record's members in the notation that Shape's constructor takes. The text is used in two
    // ways: alone for a change, and in parentheses behind a place for the initial data, as in
    // "maintenance(id:int, message:prose, timestamp:int)". So it must have no outer parentheses
    // and no comma at its end. Where the two forms differ, the table has two rows: "Player" has no
    // place, and "player" has no subject but also lists id and player_game_phase.
    const char* fields;
};

// clang-format off
constexpr RecordRule records[] = {
    {"Town", "towns{}",
     "id:int, name:text, points:int, resources(wood:number, stone:number, iron:number), population(max:int, "
     "blocked:int), production(wood:number, stone:number, iron:number), conquest?:bool, storage:int, "
     "storage_volume?:int, island_id:int, island_x:int, island_y:int, sea_id:int, resources_contraints?(rare:text, "
     "plenty:text), abs_x:int, abs_y:int, resources_last_update:int, god:text|null, available_trade_capacity:int, "
     "max_trade_capacity:int"},
    {"Buildings", "town_buildings[]",
     "id:int, {}:int"},
    {"BuildingOrder", "building_orders[]",
     "id:int, building_type:text, town_id:int, tear_down:bool, created_at:int, to_be_completed_at:int, wood:int, "
     "stone:int, iron:int, building_time:int, cancel_refund(wood:int, stone:int, iron:int)"},
    {"BuildingBuildData", nullptr,
     "id:int, town_id:int, player_id:int, is_building_order_queue_full:bool, building_data{}(can_upgrade:bool, "
     "can_upgrade_reduced:bool, can_tear_down:bool, has_max_level:bool, level:int, next_level:int, "
     "tear_down_level:int, special:bool, group_locked:bool, missing_dependencies[](name:text, needed_level:int), "
     "resources_for(wood:number, stone:number, iron:number), resources_for_reduced(wood:number, stone:number, "
     "iron:number), enough_storage:bool, enough_resources:bool, population_for:int, population_free:int, "
     "building_time:text)"},
    {"Researches", "town_researches[]",
     "id:int, town_id:int, {}:bool"},
    {"ResearchOrder", "research_orders[]",
     "id:int, research_type:text, town_id:int, created_at:int, to_be_completed_at:int"},
    {"Units", "town_units[], supporting_units[]",
     "id:int, home_town_id:int, current_town_id:int|null, home_town_name:text, current_town_name:text, "
     "heroes?:any, {}:int"},
    {"UnitOrder", "unit_orders[]",
     "id:int, town_id:int, unit_type:text, kind:text, count:int, units_left:int, created_at:int, "
     "to_be_completed_at:int, refund_for_single_unit(wood:int, stone:int, iron:int, favor:int, pop:int)"},
    {"Celebration", "celebrations[]",
     "id:int, town_id:int, celebration_type:text, finished_at:int"},
    {"PlayerGods", "player_gods",
     "max_favor:int, max_fury:int, production_overview{}(current:number, production:number), "
     "last_updated_timestamp:number, temples_for_gods{}:bool, fury:int"},
    {"FeatureBlock", "feature_blocks[]",
     "id:int, feature_type:text, town_id:int, blocked_from:int, blocked_until:int"},
    {"PremiumFeatures", "premium",
     "curator:number, trader:number, priest:number, commander:number, captain:number"},
    {"PlayerLedger", "player_ledger",
     "id:int, gold:int, unblocked_gold:int, coins_of_war:int, coins_of_wisdom:int"},
    {"Trade", "trades[]",
     "id:int, origin_town_id:int, origin_town_type:text, origin_town_name:text, origin_farm_town_name:text, "
     "destination_town_id:int, destination_town_type:text, destination_town_name:text, "
     "destination_farm_town_name:text, arrival_at:int, cancelable:bool, wood:int, stone:int, iron:int, gold:int"},
    {"PhoenicianSalesman", "phoenician_salesman",
     "current_town_id:int|null"},
    {"PlayerReportStatus", "player_report_status",
     "has_new_messages?:bool, count_new_messages?:int, has_new_reports?:bool, count_new_reports?:int, "
     "has_new_alliance_post?:bool, count_new_alliance_post?:int"},
    {"CommandsMenuBubble", nullptr,
     "synced:bool, attack_commands_count:int, incoming_attacks_total:int, unit_movements[](command_id:int, "
     "type:text, command_name:prose, arrival_at:number, cancelable:bool, incoming:bool, incoming_attack:bool, "
     "cap_of_invisibility_effective_until?:number, town(name:text, is_attack_spot:bool, is_farm:bool, "
     "is_quest:bool)), spy_movements{}(spying_id:text, arrival_at:number, cancelable:bool, town_name:text), "
     "colonization_commands[](colonization_id:int, colonization_finished_at:number, arrival_at:number), "
     "conqueror_units[](unit_id:int, conquest_finished_at:number, town_name:text, current_town_id:int, "
     "home_town_id:int), revolts(beyond(arising[](revolt_id:int, started_at?:number, finished_at?:number, "
     "town_name:text), running[](revolt_id:int, started_at?:number, finished_at?:number, town_name:text)), "
     "in_current_town(arising[](revolt_id:int, started_at?:number, finished_at?:number, town_name:text), "
     "running[](revolt_id:int, started_at?:number, finished_at?:number, town_name:text)))"},
    {"TutorialQuest", nullptr,
     "id:int, progressable_id:text, state:text, read:bool, configuration:object|null, progress_new?.state[]:int, "
     "static_data?(name:prose, short_description?:prose, tasks?[].description:prose, rewards?[](type:text, "
     "data:object, id?:int, configuration?:object))"},
    {"IslandQuest", nullptr,
     "id:int, progressable_id:text, state:text, read:bool, is_island_quest?:bool, configuration:object|null, "
     "progress?:object, static_data(name:prose, description:prose, side:text, challenge_type:text, "
     "rewards[](type:text, data:object, id?:int, configuration?:object)), dynamic_data?(island_id:int, "
     "absolute_coordinates(abs_x:number, abs_y:number), chunks(cx[]:int, cy[]:int))"},
    {"Player", nullptr,
     "domination_artifact_unlocked:bool, olympus_artifact_unlocked:bool, alliance_id?:int|null, "
     "alliance_name?:text, alliance_rights?(founder:bool, leader:bool, diplomacy:bool, forum_mod:bool, "
     "invite:bool, mass_mail:bool, internal_forum:bool, reservationtool_admin:bool)"},
    {"PlayerRanking", nullptr,
     "player_id:int, rank:int"},
    {"PlayerAward", nullptr,
     "id:int, award_id:text"},
    {"CastedPowers", "casted_powers[]",
     "id:int, power_id:text, town_id:int, configuration:object, end_at:number|null, extended:int, stashable:bool"},
    {"CastedAlliancePowers", "casted_alliance_powers[]",
     "id:int, power_id:text, origin:text, configuration:object, end_at:number|null, extended:int, stashable:bool"},
    {"CappedPowersProgress", "capped_powers_progresses[]",
     "id:int, casted_power_id:text, progress:any, limit:any"},
    {"FarmTownPlayerRelation", "farm_town_player_relations[]",
     "id:int, farm_town_id:int, trade_ratio:number, lootcap_reset_at:int, lootable_at:int, relation_status:int, "
     "loot:int, expansion_stage:int, expansion_at:int, upgrade_cost:int, upgrade_time:int"},
    {"UpdatableFarmtowns", "farm_towns[]",
     "id:int, name:text, island_x:int, island_y:int, resource_offer:text, resource_demand:text"},
    {"PlayerKillpoints", "player_killpoints",
     "id:int, player_id:int, spendable_points:int"},
    {"PlayerAttackSpot", "attack_spot?",
     "id:int, level:int, cooldown_at:number, cooldown_duration:int, reward_available:bool, reward?(power_id:text, "
     "configuration:object, stashable:bool), absolute_coordinates(abs_x:number, abs_y:number), units{}:int, "
     "island_id:int, battle_points:int"},
    {"PlayerHero", "player_heroes?[]",
     "id:int, type:text, assignment_type:text, experience_points:int, level:int, home_town_id:int, cured_at:int, "
     "town_arrival_at:int, origin_town_id:int, origin_town_name:text, target_town_name:text|null, player_id:int"},
    {"Heroes", "heroes_model?",
     "id:int, player_id:int, extra_hero_slots:int, travel_time_to_town:int, experience_limits{}:int, "
     "culture_points_for_next_slot:int, free_slots:int, limit_for_halve_cure:int, is_first_call:bool, "
     "cure_time:int, _culture_slots:int, available_slots:int"},
    {"HeroesRecruitment", "heroes_recruitment_model?",
     "hero_recruitment_data(hero_of_war:text|null, hero_of_wisdom:text|null, last_call:int, last_buy:int), "
     "next_swap_time:int"},
    {"Inventory", "inventory",
     "id:int, accessible_slots:int, total_amount_of_slots?:int"},
    {"InventoryItem", "inventory_items[]",
     "id:int, count?:int, properties(power_id:text, configuration:object), end_at?:number|null, extended?:int, "
     "stashable?:bool"},
    {"PremiumInventoryItem", "premium_inventory_items[]",
     "id:int, count?:int, properties(power_id:text, configuration:object), end_at?:number|null, extended?:int, "
     "stashable?:bool"},
    {"LoginBonus", "daily_login_gift?",
     "id:int, level:int, open:bool, description:prose, daily_reward_data[](title:prose, bonus?:bool, resources?:int, "
     "favor?:int), rewards[](favor?:int, gold?:int, resources?.stone:int)"},
    {"DailyLoginBonus", "player_daily_login_bonus?",
     "id:int, level:int, open:bool, accepted_at:any, reward?(power_id:text, configuration:object)"},
    {"OneTimeBonus", "crm_icons[]",
     "id:int, ends_at:int, bonus:int"},
    {"CrmCampaign", "crm_campaigns[]",
     "id:int, campaign_data(campaign_id:text, priority:int, start_date:number, end_date:number, item_name:text, "
     "content_id:int, content_display_points[]:text, channel:text, accept_on_view:bool, additional_data:any, "
     "content(phone?:text, tablet?:text), call_to_action(type:text, value:text))"},
    {"Maintenance", "maintenance",
     "id:int, message:prose, timestamp:int"},
    {"MapExtraInfo", "map_extra_infos.recent_attacks[]",
     "id:int, type:text, report_id:int, target_town_id:int, started_at:int, finished_at:int"},
    {"Takeover", "takeovers[]",
     "id:int, type:text, target_town_id:int, started_at:int, finished_at:int"},
    {"PlayerCitySkin", "player_city_skins[]",
     "id:text, available:bool, selected:bool"},
    {"Benefit", "events[]",
     "id:int, benefit_type:text, start:number, duration:number, params:text"},
    {"Mermaid", nullptr,
     "start_date:number, end_date:number, visible:bool, reward?(id:int, type:text, power_id:text, "
     "configuration:object)"},
    {"Spawn", nullptr,
     "start_date:number, end_date:number, stones:int, event_finished:bool, end_rewards[].power_id:text"},
    {"SpawnMission", nullptr,
     "mission_id:int, needed_units{}:int, resources_amount:int, favor:int, cooldown:int, chance_stone:int, "
     "chance_die:int, town_id:int, end_at:number, is_finished:bool, got_stone:bool, returned_units?{}:int"},
    {"CollectedItem", nullptr,
     "id:int, item_id:text, delta:int, new_amount:int, old_amount:int, player_id:int"},
    {"EasterDroppedIngredient", nullptr,
     "id:int, ingredients{}:int"},
    {"AdventSpot", "advent_spots?[]",
     "id:int, number:int, state:text, price_for_spin:int, free_refill_already_used:bool, end:int, "
     "spot_rewards[](position:int, reward_id:int, reward_chance:int, refill_count:int, collected:bool, "
     "collectable:bool, power_id:text, configuration:object)"},
    {"AdventTree", "advent_tree?",
     "id:int, shards_collected:int, refill_base_costs:int"},
    {"AdventCostModifier", "advent_cost_modifiers?[]",
     "id:int, subtype:text, modifier:int"},
    {"Korvathlon", "Korvathlon",
     "id:int, extra_slot_costs[]:int, reset_skills_costs:int, training_bonus_costs:int, "
     "training_bonus_percent:int, training_bonus_duration_seconds:int, number_of_top_alliances:int, "
     "data_disciplines{}(id:text, week:int), training_data{}[]:int"},
    {"KorvathlonAthlete", "KorvathlonAthlete",
     "id:int, training_points:int, training_points_per_skillpoint:int, training_bonus_starts_at:number, "
     "training_bonus_ends_at:number, first_skill_points:int, second_skill_points:int, third_skill_points:int, "
     "reward_effect_duration:number, participation_interval_duration:number, next_free_participation_at:number, "
     "has_free_attempt:bool, extra_slot_count:int, calculated_participation_costs:text, discipline:text, "
     "skill_data[](id:text, name:prose), discipline_duration:number, discipline_start:number, current_level:number"},
    {"KorvathlonRanking", "KorvathlonRanking",
     "id:int, score:number, position:int"},
    {"TrainingOrder", "training_orders[]",
     "id:int, count:int, created_at:number, to_be_completed_at:number, unit_type:text, units_left:int"},
    {"OlympusStatus", "olympus_status?",
     "olympus_stage:text, olympus_small_ocean_temple_stage_timestamp:number, "
     "olympus_large_ocean_temple_stage_timestamp:number, olympus_olympus_stage_timestamp:number, "
     "olympus_hold_days:number, olympus_jump_days:number, next_jump_at:number, portal_temple_amount:number, "
     "portal_temple_travel_hours:number, winning_alliance_id:int, winning_alliance_name:text"},
    {"Temples", "temples?[]",
     "id:int, number_on_island:int, island_x:int, island_y:int, island_xy:int, chunks_x:int, chunks_y:int, "
     "god:text, name:text, temple_size:text, alliance_id:int, alliance_name:text, "
     "temple_protection_ends:number|null, buff:object|null"},
    {"AllianceCommands", "temple_commands?[]",
     "id:int, temple_id:int, count_attacks:int, count_supports:int"},
    {"AllianceStatusDomination", "AllianceStatusDomination[]",
     "id:int, last_stand_started_at_timestamp:number, last_stand_finished_at_timestamp:number"},
    {"PlayerArtifact", "player_artifact_levels?[]",
     "id:int, artifact:text, level:int, bonus_description:prose"},
    {"SentryConfig", "sentry_config",
     "configuration.sentry_log_size:int"},

    {nullptr, "feature_flags",
     "heroes_enabled?:bool, wonders_active?:bool, luck_activated?:bool, morale_activated?:bool, "
     "is_revolt_world?:bool, unit_build_time_reduction_enabled?:bool, instant_buy?:bool, "
     "premium_gold_trading?:bool, battlepoint_villages?:bool, is_mystery_box_active?:bool, "
     "domination_active?:bool, casual_world?:bool, premium_exchange_active?:bool, artifact_levels?:bool, "
     "city_skins?:bool, alliance_finder_enabled?:bool, world_wonder_new_endgame?:bool"},
    {nullptr, "version",
     "branch:text"},
    {nullptr, "urls",
     "static?:text, appstore?:text, playstore?:text, support?:text, wiki?:text, forum?:text, "
     "domination_wiki_url?:text, olympus_wiki_url?:text"},
    {nullptr, "game_config",
     "town_foundation_duration_seconds:int, killpoint_multiplier_alliance_units:int, "
     "killpoint_multiplier_own_units:int, end_game_type:text"},
    {nullptr, "constants",
     "artifact?:text, market(max_exchange_ratio:int, max_resources_for_trade:int, min_trading_sum:int, "
     "premium_exchange_trade_duration:int, needed_market_level_for_premium_exchange:int, "
     "premium_exchange(tax_rate:number, resource_base_price:number, stock_size_modifier:number, "
     "resource_price_elasticity:number), trade_capacity_per_market_level:int, "
     "trade_capacity_per_market_level_with_office:int), farm_towns.trade_ratio_bonus:number, "
     "advent?.shard_position[]:int, casual_world?.blessing_cooldown_days:int, "
     "wonder?.wonder_start_grace_period_seconds:number"},
    {nullptr, "player",
     "id:int, player_game_phase:int, domination_artifact_unlocked:bool, olympus_artifact_unlocked:bool, "
     "alliance_id?:int|null, alliance_name?:text, alliance_rights?(founder:bool, leader:bool, diplomacy:bool, "
     "forum_mod:bool, invite:bool, mass_mail:bool, internal_forum:bool, reservationtool_admin:bool)"},
    {nullptr, "data_buildings{}",
     "name:prose, description:prose, max_level:int, dependencies?{}:int"},
    {nullptr, "data_researches{}",
     "name:prose, description:prose, required_time:int, resources(wood:int, stone:int, iron:int), "
     "research_points:int, building_dependencies.academy:int"},
    {nullptr, "data_units{}",
     "name_plural:prose, description:prose, passive:prose, god_id:text|null, unit_function:text, "
     "special_abilities[]:text, resources(wood:int, stone:int, iron:int), favor:int, population:int, speed:int, "
     "attack:int, kill_points:int, research_dependencies[]:text, building_dependencies{}:int, attack_type?:text, "
     "booty?:int, def_hack?:int, def_pierce?:int, def_distance?:int, flying?:bool, infantry?:bool, capacity?:int, "
     "defense?:int, transport?:any"},
    {nullptr, "data_powers{}",
     "id:text, name:prose, favor:int, fury_percentage_cost:int, negative:bool, extendible:bool, is_upgradable:bool, "
     "is_capped:bool, only_own_towns:bool, passive:bool, targets?[]:text, god_id:text|null, description:prose|object, "
     "effect_description:prose|object, default_values:object, wasteable:bool"},
    {nullptr, "data_gods{}",
     "id:text, name:prose, description:prose, powers[]:text, units[].id:text"},
    {nullptr, "progressables[]",
     "id:int, progressable_id:text, state:text, read:bool, is_island_quest?:bool, configuration:object|null, "
     "progress_new?.state[]:int, progress?:object, static_data(name:prose, short_description?:prose, "
     "description?:prose, side?:text, challenge_type?:text, tasks?[].description:prose, rewards[](type:text, "
     "data:object, id?:int, configuration?:object)), dynamic_data?(island_id:int, "
     "absolute_coordinates(abs_x:number, abs_y:number), chunks(cx[]:int, cy[]:int))"},
    {nullptr, "island_quests{}",
     "island_id:int, state:text"},
    {nullptr, "player_settings",
     "general_settings(notification_on_build_finished:bool, notification_on_all_build_finished:bool, "
     "notification_phoenician_salesman:bool, report_arriving_support:bool, report_returning_support:bool, "
     "report_spells_from_myself:bool, notification_block_invitation:bool, use_localstore:bool, timezone:text, "
     "reminder_on_new_report:bool, reminder_on_build_finished:bool, reminder_on_new_message:bool, "
     "auto_open_townindex:bool, award_filter:text, may_receive_emails:bool, extend_premium_captain:bool, "
     "extend_premium_commander:bool, extend_premium_curator:bool, extend_premium_priest:bool, "
     "extend_premium_trader:bool), filter_settings(trade:bool, animated_combat:bool)"},
    {nullptr, "data_instant_buy?",
     "prices(building{}:int, hero{}:int, research{}:int, unit{}:int)"},
    {nullptr, "data_premium_features",
     "curator(id:text, name:prose, description:prose, cost:int, duration:int, bonus{}(type:text, amt:text, "
     "desc_popup_short:prose, desc_popup:prose)), trader(id:text, name:prose, description:prose, cost:int, "
     "duration:int, bonus{}(type:text, amt:text, desc_popup_short:prose, desc_popup:prose)), priest(id:text, "
     "name:prose, description:prose, cost:int, duration:int, bonus{}(type:text, amt:text, desc_popup_short:prose, "
     "desc_popup:prose)), commander(id:text, name:prose, description:prose, cost:int, duration:int, "
     "bonus{}(type:text, amt:text, desc_popup_short:prose, desc_popup:prose)), captain(id:text, name:prose, "
     "description:prose, cost:int, duration:int, bonus{}(type:text, amt:text, desc_popup_short:prose, "
     "desc_popup:prose)), reduction_costs(finish_building_order:int, finish_research_order:int, "
     "celebrate_games:int, immediate_call_phoenician_salesman:int, buy_vacation_days:int, "
     "unit_order_build_time_reduction:int, extend_power:int, exchange_island_quest:int, build_cost_reduction:int, "
     "heroes_rotate_offer_costs:int, heroes_halve_cure_time_costs:int, heroes_open_slot_costs:int)"},
    {nullptr, "data_colonization_requirements",
     "docks:int, academy:int"},
    {nullptr, "data_farmtowns",  // the first members are those that both kinds of villages have
     "time_values[]:int, claim_values[][]:number, mood_modification?[]:int, unlock_costs?[]:int, "
     "units_to_claim?{}{}:int, unit_time_values?{}:int, claim_values_booty?[][]:number, time_values_booty?[]:int, "
     "option_requirements?(resources[](building:text, level:int), units[](building:text, level:int)), "
     "data?(modifiers(booty_amount_modifier:number, booty_time_modifier:number), min_trading_capacity:int, "
     "max_trading_capacity:int, max_resources_per_day[]:number, max_farm_town_level:int)"},
    {nullptr, "data_heroes?{}",
     "id:text, category:text, name:prose, description:prose, description_args{}(value:number, level_mod:number, "
     "unit:text), short_description:prose, default_level:int, cost:int, award_requirements:object, is_naval:bool, "
     "exclusive:bool, hidden:bool, attack_type:text, attack:int, def_hack:int, def_pierce:int, def_distance:int, "
     "speed:int, booty:int, preconditions:object"},
    {nullptr, "data_daily_login_bonus?",
     "description:prose, rewards_list[](title:prose, bonus?:bool, resources?:int, favor?:int)"},
    {nullptr, "event_data",
     "mermaid?(start_date:number, end_date:number, visible:bool, reward?(id:int, type:text, power_id:text, "
     "configuration:object)), spawn?(general(start_date:number, end_date:number, stones:int, event_finished:bool, "
     "end_rewards[].power_id:text), spawn_skin:text, missions[](mission_id:int, needed_units{}:int, "
     "resources_amount:int, favor:int, cooldown:int, chance_stone:int, chance_die:int, town_id:int, end_at:number, "
     "is_finished:bool, got_stone:bool, returned_units?{}:int)), "
     "wheel_event?(wheel_shard_reward(shard_reward_type:text, shard_reward_hero_type?:text), wheel_event_skin:text)"},
    {nullptr, "advent?",
     "free_refill_power_active:bool"},
    {nullptr, "alliance_artifact_level_distribution[]",
     "alliance_rank:int, artifact_levels:int, top_players:int, top_players_artifact_levels:int"},
    {nullptr, "blessed_town_model?",
     "town_id:int, cooldown_ends_at:number, town_name:text"},
    {nullptr, "data_wonders?{}",
     "name:prose, description:prose, bonus:prose"},
};

// The top-level members of the initial data that no rule's place covers. initialDataShape() starts
// with this text and puts ", " before whatever it adds, so the text must not be empty or end with
// a comma. The compiler joins the pieces without anything between them, so each piece but the last
// needs its own ", " at the end; otherwise two members would run together. player_awards is listed
// here because the PlayerAward rule has no place. A member that gets a rule with a place must
// leave this list, or the text would name it twice.
constexpr const char* plainValues =
    "map_size:int, map_mtime:text, game_speed:number, world_start_timestamp:number, server_gmt_offset:int, "
    "is_hero_world:bool, player_bought_gold:bool, researches_map[]:text, ground_units_map[]:text, "
    "naval_units_map[]:text, militia_units_map[]:text, powers_map[]:text, available_gods[]:text, rank:int, "
    "enemies[]:int, partners[]:int, player_awards[].award_id:text, publishable_reports[]:text, "
    "attack_spot_max_level:int, inventory_costs{}:int, age_of_wonder_started_at?:number, "
    "age_of_wonder_starts_at?:int, age_of_wonder_ends_at?:int, world_wonders_stage?:text, "
    "last_stand_duration_days:int, last_stand_planning_days:int, world_shutdown_started:bool, "
    "days_left_until_shutdown:int, sentry_mobile_dsn:text";
// clang-format on

}  // namespace

// Finds the shape by the exact subject, upper and lower case included: "Town" has one, "town" has
// none. Whether the record is also in the initial data doesn't matter, so "Mermaid" is found
// although its rule has no place. The caller doesn't own the result, but may keep the pointer: the
// map is never changed after it is built, so its elements stay where they are.
const Shape* changeShape(std::string_view subject) {
    // The lambda runs once, on the first call, and the language makes other threads wait until it
    // has finished. Later calls don't build the shapes again. As the map is const, they can search
    // it at the same time without a lock.
    static const std::map<std::string_view, Shape> shapes = [] {
        // The keys are views of the table's literals, which outlive the map. A key made from a
        // temporary string would be left pointing at freed memory. With views as keys, the search
        // also needs no std::string made from the subject.
        std::map<std::string_view, Shape> made;
        // Rules without a subject have to be left out here, because a string_view must not be made
        // from a null pointer. Subjects must be unique: emplace() keeps the first entry for a key,
        // so a second rule with the same subject would be ignored without any error, and its
        // fields would never be used for changes.
        for (const RecordRule& rule : records)
            if (rule.subject) made.emplace(rule.subject, Shape(rule.fields));
        return made;
    }();
    const auto found = shapes.find(subject);
    // An unknown subject is an expected result, not an error, so callers must test for null before
    // they use the shape. The address is that of the map's own element, not of a copy.
    return found == shapes.end() ? nullptr : &found->second;
}

// Goes through the table, not through the data, so the calls come in the order of the rules: the
// towns, for example, come before their building orders. `take` gets the rule's subject, the same
// text that changeShape() accepts, and a reference into `initialData`. That reference is valid
// only as long as the data is, so whoever wants to keep a record longer must copy it. The walk
// itself checks no fields.
void eachRecord(const Record& initialData, const std::function<void(const char*, const Record&)>& take) {
    for (const RecordRule& rule : records) {
        // Both parts are needed: the subject is handed to `take`, and the place says where to
        // look. So "player" is passed over for want of a subject, and "IslandQuest" for want of a
        // place. The test also keeps null pointers away from the string_view below.
        if (!rule.subject || !rule.places) continue;
        const std::string_view place = rule.places;
        // The member's name ends at the first sign of the notation, or at the comma before a
        // second place. "towns{}" becomes "towns", "player_heroes?[]" becomes "player_heroes", and
        // "town_units[], supporting_units[]" becomes "town_units", so the lookup uses the first
        // place of a rule. "player_gods" has none of these signs; find_first_of() then returns
        // npos, and substr() takes the whole name.
        const json::value* found = initialData.if_contains(place.substr(0, place.find_first_of("?[{,")));
        // Some members don't have to be there, such as "attack_spot?" or "temples?[]". A missing
        // one just means no calls for this rule, and the walk goes on with the next.
        if (!found) continue;
        // The value itself decides between list and object; the place's ending is needed only to
        // tell an object full of records from a single record. For "towns{}", each member's value
        // is a record, and its key is dropped. For "player_gods", the object itself is the record.
        // An empty list gives no calls, even where the place ends with "{}", and neither does a
        // null value. get_object() doesn't convert anything, so the elements of a list and the
        // members of a "{}" place must be objects.
        if (const json::array* list = found->if_array())
            for (const json::value& record : *list) take(rule.subject, record.get_object());
        else if (const Record* all = found->if_object(); all && place.ends_with("{}"))
            for (const auto& member : *all) take(rule.subject, member.value().get_object());
        else if (all)
            take(rule.subject, *all);
    }
}

// Writes one long description and has Shape read it: first the plain values, then the fields of
// each rule that has places, repeated for each of them. The text goes on like
// "sentry_mobile_dsn:text, towns{}(id:int, ...), town_buildings[](id:int, {}:int)". Unlike
// eachRecord(), this uses all the places of a rule and also the rules without a subject. The
// result is the same object on each call.
const Shape& initialDataShape() {
    // Built on the first call and then kept, since joining and reading the whole table is needed
    // just once. The reference that the function returns stays valid because of this `static`.
    static const Shape shape = [] {
        std::string all = plainValues;
        for (const RecordRule& rule : records) {
            // Null turns into an empty text, so the loop below doesn't run for records that come
            // only as changes. Without this, the view would be made from a null pointer.
            std::string_view places = rule.places ? rule.places : "";
            // Cuts one place off the front per round until nothing is left. For "town_units[],
            // supporting_units[]", 32 characters long, the first round finds the separator at 12
            // and removes 14 characters. The second finds none, so `end` is 18, the length of the
            // rest, and all of it is removed.
            while (!places.empty()) {
                // find() returns npos when this is the last place, and the minimum turns that into
                // the length of what is left. This also keeps `end + 2` below from overflowing.
                // The separator is a comma with a space, so a place can't contain these two
                // characters itself, and a comma alone wouldn't divide two places.
                const std::size_t end = std::min(places.find(", "), places.size());
                // The separator can stand in front each time because the plain values always come
                // first. Both places of "Units" get the same fields, once as "town_units[](...)"
                // and once as "supporting_units[](...)". The piece becomes a std::string first, as
                // a literal and a string_view can't be joined with +.
                all += ", " + std::string(places.substr(0, end)) + "(" + rule.fields + ")";
                // Skips the place and the two characters of the separator. After the last place
                // there is no separator, and remove_prefix() must not be given more than the
                // view's length, hence the minimum.
                places.remove_prefix(std::min(end + 2, places.size()));
            }
        }
        // Shape gets the text only when it is complete, so a mistake in the notation of any one
        // rule affects the description of the whole initial data, not just that record.
        return Shape(all);
    }();
    return shape;
}

}  // namespace korvadia::practice
