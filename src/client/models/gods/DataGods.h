#pragma once

#include "models/gods/God.h"

namespace korvadia {

// The gods that this world offers.
struct DataGods {
    static constexpr std::string_view ALL = "all";  // the god of a unit that every god has
    static constexpr std::string_view ARTEMIS = "artemis", ATHENA = "athena", HADES = "hades", HERA = "hera",
                                      POSEIDON = "poseidon", ZEUS = "zeus", APHRODITE = "aphrodite", ARES = "ares";
    using Gods = std::map<std::string, Ref<God>, std::less<>>;

    static void setWorld(Json initialData);  // "data_gods" and "available_gods"; after the units
    static void reset();

    static const Gods& getAll();
    static std::vector<std::string> getAllNames();  // their ids
    static Ref<God> getById(std::string_view id);   // none: this world does not offer him
    static Ref<God> getEmpty();                     // of a town that worships nobody
    static bool hasFury(std::string_view id) { return id == ARES; }
};

}  // namespace korvadia
