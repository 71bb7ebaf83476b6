#pragma once

#include <vector>

#include "foundation/Coordinates.h"
#include "models/gods/Power.h"

namespace korvadia {

// A temple in the contest for Olympus. A change on the server creates a new record.
struct TempleVO : Counted {
    static constexpr std::string_view SMALL = "small", LARGE = "large", OLYMPUS = "olympus";
    // The power whose text tells of a portal. A temple can be a portal without it.
    static constexpr std::string_view PORTAL_POWER = "portal_to_olympus_alliance";

    static Ref<TempleVO> parse(Json raw);
    std::string get_name() const;  // a large temple is named after its god

    int id = 0;  // counts among the towns' ids
    int number_on_island = 0;
    int island_x = 0, island_y = 0, island_xy = 0;
    int chunks_x = 0, chunks_y = 0;
    int island_type = 0;  // always 0: the server doesn't send it
    Coordinates coords;   // in map pixels
    std::string god;
    std::string temple_size;
    std::string texutre_name;
    int map_offset_x = 0;
    int alliance_id = 0;  // 0 if no alliance holds the temple
    std::string alliance_name;
    double temple_protection_ends = 0;
    std::vector<Ref<Power>> templePowers;
    bool isPortal = false;

private:
    void parseBuffs(Json buffs);

    std::string _name;
};

}  // namespace korvadia
