#pragma once

#include "models/gods/God.h"

namespace korvadia {

// The gods that this world offers.
struct DataGods {
    static constexpr std::string_view ALL = "all";  // the `god` of a unit that all gods have
    static constexpr std::string_view ARTEMIS = "artemis", ATHENA = "athena", HADES = "hades", HERA = "hera",
                                      POSEIDON = "poseidon", ZEUS = "zeus", APHRODITE = "aphrodite", ARES = "ares";
    using Gods = std::map<std::string, Ref<God>, std::less<>>;

    static void setWorld(Json initialData);  // reads "data_gods" and "available_gods"; call it after the units are set
    static void reset();

    static const Gods& getAll();
    static std::vector<std::string> getAllNames();  // the gods' ids
    static Ref<God> getById(std::string_view id);   // null if this world doesn't have the god
    static Ref<God> getEmpty();                     // for a town that worships no god
    static bool hasFury(std::string_view id) { return id == ARES; }
};

}  // namespace korvadia
