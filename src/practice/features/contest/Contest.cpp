#include "practice/Feature.h"

namespace korvadia::practice {
namespace {

void contestData(const Visit& visit, Record& data) {
    const Id player = visit.playerId();
    const Seconds now = visit.world.now();
    data["Korvathlon"] = {{"id", 1},
                          {"extra_slot_costs", json::array{100, 200}},
                          {"reset_skills_costs", 50},
                          {"training_bonus_costs", 100},
                          {"training_bonus_percent", 20},
                          {"training_bonus_duration_seconds", 3600},
                          {"number_of_top_alliances", 3},
                          {"data_disciplines", {{"javelin", {{"id", "javelin"}, {"week", 1}}}}},
                          {"training_data", {{"sword", json::array{2, 30}}, {"slinger", json::array{3, 45}}}}};
    data["KorvathlonAthlete"] = {{"id", player},
                                 {"training_points", 0},
                                 {"training_points_per_skillpoint", 100},
                                 {"training_bonus_starts_at", 0},
                                 {"training_bonus_ends_at", 0},
                                 {"first_skill_points", 0},
                                 {"second_skill_points", 0},
                                 {"third_skill_points", 0},
                                 {"reward_effect_duration", 3600},
                                 {"participation_interval_duration", 3600},
                                 {"next_free_participation_at", now},
                                 {"has_free_attempt", true},
                                 {"extra_slot_count", 0},
                                 {"calculated_participation_costs", "50"},
                                 {"discipline", "javelin"},
                                 {"skill_data", json::array{Record{{"id", "strength"}, {"name", "Strength"}},
                                                            Record{{"id", "speed"}, {"name", "Speed"}},
                                                            Record{{"id", "focus"}, {"name", "Focus"}}}},
                                 {"discipline_duration", 7 * day},
                                 {"discipline_start", now / day * day},
                                 {"current_level", 0}};
    data["KorvathlonRanking"] = {{"id", player}, {"score", 0}, {"position", 0}};
}

}  // namespace

extern const Feature contestFeature{.initialData = contestData, .fixedData = R"({"training_orders": []})"};

}  // namespace korvadia::practice
