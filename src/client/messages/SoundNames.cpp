/*
 * Turns a god, a farm town claim or a celebration into the file name of its effect. Three fixed
 * tables hold the pairs, and the three single lookups share one linear search in SoundByKey::find.
 * The fade list walks the god table itself and keeps the rows which that search would not pick.
 */
#include "messages/SoundNames.h"

namespace korvadia {

namespace {

// The fade list comes out in the order of these rows. A god added here gets its own sound and at
// once joins the list that fades for each other god.
constexpr SoundByKey GOD_SELECTION_CHANGED_SOUND_NAME_MAP[] = {
    {"artemis", "006050_Gottesauswahl_Tempel_Artemis_Version_01"},
    {"athena", "006048_Gottesauswahl_Tempel_Athena_Version_01"},
    {"hades", "006049_Gottesauswahl_Tempel_Hades_Version_01"},
    {"hera", "006047_Gottesauswahl_Tempel_Hera_Version_01"},
    {"poseidon", "006046_Gottesauswahl_Tempel_Poseidon_Version_01"},
    {"zeus", "006045_Gottesauswahl_Tempel_Zeus_Version_01"},
    {"aphrodite", "God_Change_Temple_Aphrodite_Version_01"},
    {"ares", "God_Change_Temple_Ares_Version_01"},
};
// Keys are compared exactly, so upper and lower case both matter: "LOOT" finds a row, "loot" does
// not. Several keys share a sound on purpose of the table: "DEMAND" and "normal" give one file,
// while "LOOT", "DEMAND_UNIT" and "double" give the other.
constexpr SoundByKey FARMTOWN_SOUND_NAME_MAP[] = {
    {"DEMAND", "014001_Fordern_Stufe_1_Version_02"},        {"LOOT", "014005_Pluendern_Stufe_1_Version_03"},
    {"DEMAND_UNIT", "014005_Pluendern_Stufe_1_Version_03"}, {"normal", "014001_Fordern_Stufe_1_Version_02"},
    {"double", "014005_Pluendern_Stufe_1_Version_03"},
};
constexpr SoundByKey CELEBRATION_SOUND_NAME_MAP[] = {
    {"party", "004001_Stadtfest_Version_02"},
    {"triumph", "004002_Triumphzug_Version_01"},
    {"games", "005006_Olympische_Spiele_Version_02"},
    {"theater", "004003_Theaterspiele_Version_01"},
};

}  // namespace

std::string SoundByKey::find(std::span<const SoundByKey> table, std::string_view key) {
    for (const auto& row : table)
        if (row.key == key) return row.sound;
    // An unknown key is no error: the caller gets an empty name and has to be ready for it.
    return {};
}

std::string SoundNames::getGodSelectionChangedSoundName(std::string_view godType) {
    return SoundByKey::find(GOD_SELECTION_CHANGED_SOUND_NAME_MAP, godType);
}

std::string SoundNames::getFarmtownClaimSoundName(std::string_view claimType) {
    return SoundByKey::find(FARMTOWN_SOUND_NAME_MAP, claimType);
}

std::string SoundNames::getCelebrationStartedSoundName(std::string_view celebrationType) {
    return SoundByKey::find(CELEBRATION_SOUND_NAME_MAP, celebrationType);
}

std::vector<std::string> SoundNames::getGodSelectionChangedFadeSoundNameList(std::string_view selectedGodType) {
    std::vector<std::string> others;
    // With "zeus" chosen, seven of the eight names are returned. A god that is not in the table
    // excludes nothing, so all eight come back.
    for (const auto& [god, sound] : GOD_SELECTION_CHANGED_SOUND_NAME_MAP)
        if (god != selectedGodType) others.push_back(sound);
    return others;
}

}  // namespace korvadia
