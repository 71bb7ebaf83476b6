#pragma once

#include <array>
#include <map>
#include <string>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

struct StaticWonderData : Counted {
    std::string id;
    std::string name;
    std::string description;
    std::string bonus;

    // set when the server has told which wonders an island can have
    int islandId = 0;
    bool buildable = false;
};

// The world wonders, with their data in this world.
struct DataWonders {
    static constexpr std::array<std::string_view, 7> sortedWonderIdList = {
        "great_pyramid_of_giza",        "hanging_gardens_of_babylon", "statue_of_zeus_at_olympia",
        "temple_of_artemis_at_ephesus", "mausoleum_of_halicarnassus", "colossus_of_rhodes",
        "lighthouse_of_alexandria"};
    using Wonders = std::map<std::string, Ref<StaticWonderData>, std::less<>>;

    static void setWorld(Json initialData);  // reads "data_wonders", which only worlds with wonders have
    static Ref<StaticWonderData> getById(std::string_view id);  // null if there is no such wonder
    static Wonders getAll();
    static void reset();
};

}  // namespace korvadia
