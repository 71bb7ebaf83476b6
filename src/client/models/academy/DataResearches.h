#pragma once

#include <map>
#include <string>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

struct Research;

// The researches of this world, in the order in which the world lists them.
struct DataResearches {
    static constexpr double DIPLOMACY_BONUS_RESOURCES_FACTOR = 1.15;

    static void setWorld(Json initialData);  // reads "data_researches" in the order of "researches_map"

    // the one record of the research, which all share; null if there is no such research
    static Ref<Research> getById(std::string_view type);
    static Ref<Research> getNewInstance(std::string_view type);  // a copy of that record
    static const std::map<std::string, Ref<Research>, std::less<>>& getAll();
    static void reset();
};

}  // namespace korvadia
