#include "practice/Feature.h"
#include "practice/Kind.h"

namespace korvadia::practice {
namespace {

void recruitmentData(const Visit& visit, Record& data) {
    if (!has(visit.world, "heroes_enabled")) return;
    data["heroes_recruitment_model"] = {
        {"hero_recruitment_data",
         {{"hero_of_war", "atalanta"}, {"hero_of_wisdom", "odysseus"}, {"last_call", 0}, {"last_buy", 0}}},
        {"next_swap_time", (visit.world.now() / day + 1) * day}};
}

}  // namespace

extern const Feature heroRecruitmentFeature{.initialData = recruitmentData};

}  // namespace korvadia::practice
