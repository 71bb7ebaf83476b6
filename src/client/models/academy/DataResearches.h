#pragma once

#include <map>
#include <string>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

struct Research;

// The researches of this world, in its order.
struct DataResearches {
    static constexpr double DIPLOMACY_BONUS_RESOURCES_FACTOR = 1.15;

    static void setWorld(Json initialData);  // "data_researches" in the order of "researches_map"

    static Ref<Research> getById(std::string_view type);         // everybody's record; none: there is no such research
    static Ref<Research> getNewInstance(std::string_view type);  // a copy of it
    static const std::map<std::string, Ref<Research>, std::less<>>& getAll();
    static void reset();
};

}  // namespace korvadia
