/*
 * Gives the game's sound effects names in code, so that callers need not spell the files
 * themselves. Effects with a fixed occasion are constants. Those that depend on a god, a claim or
 * a celebration come from static lookups, which search tables of SoundByKey rows. Both kinds end
 * up as plain strings, fit for the name and the fade list of a SoundVO. Nothing here plays a sound
 * or checks that a file exists.
 */
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace korvadia {

// The game's effects, by the names of their files.
struct SoundNames {
    // These are pointers to literals, which live as long as the program, so they may be kept
    // without a copy. Compare them as std::string or std::string_view: == between two pointers
    // compares addresses, not text.
    static constexpr const char* ATTACK_WARNING = "000001_Angriff_Version_01";

    static constexpr const char* CLICK = "001001_Klick_Version_01";
    static constexpr const char* CONFIRM = "001002_Bestaetigung_Version_01";
    static constexpr const char* CANCEL = "001003_Abbruch_Version_01";
    static constexpr const char* CLOSE = "001004_Schliessen_Version_01";

    static constexpr const char* NOTIFICATION_BUILDING_COMPLETED = "002001_Gebaeude_fertiggestellt_Version_02";
    static constexpr const char* NOTIFICATION_BUILDING_EXPANDED = "002002_Ausbau_abgeschlossen_Version_01";
    static constexpr const char* NOTIFICATION_MESSAGE_RECEIVED = "002004_Nachricht_erhalten_Version_02";

    static constexpr const char* MENU_ALLIANCE = "003003_Allianz_Version_02";
    static constexpr const char* MENU_ALLIANCE_FORUM = "003004_Allianz_Forum_Version_01";
    static constexpr const char* MENU_SETTINGS = "003005_Einstellungen_Version_01";
    static constexpr const char* MENU_PROFILE = "003006_Profil_Version_01";
    static constexpr const char* MENU_RANKING = "003007_Rangliste_Version_01";
    static constexpr const char* MENU_PREMIUM = "003010_Premium_Version_02";

    // The five constants from here to PREMIUM_PRIEST are for activating an advisor; the three
    // after them are for buying gold and for halving build and recruiting times.
    static constexpr const char* PREMIUM_COMMANDER = "005001_Befehlshaber_aktivieren_Version_01";
    static constexpr const char* PREMIUM_CAPTAIN = "005002_Kapitaen_aktivieren_Version_01";
    static constexpr const char* PREMIUM_CURATOR = "005003_Verwalter_aktivieren_Version_01";
    static constexpr const char* PREMIUM_TRADER = "005004_Haendler_aktivieren_Version_01";
    static constexpr const char* PREMIUM_PRIEST = "005005_Hohepriesterin_aktivieren_Version_01";
    static constexpr const char* PREMIUM_GOLD = "005009_Gold_kaufen_Version_01";
    // This name has a hyphen before "Version" where its neighbours have an underscore. Code that
    // splits names at underscores would cut it differently.
    static constexpr const char* PREMIUM_BUILD_TIME = "005008_Bauzeithalbierung-Version_03";
    static constexpr const char* PREMIUM_RECRUITING_TIME = "005007_Rekrutierungszeithalbierung_Version_02";

    // Constants with LEVEL_01 name the sound of a building's first level, and no constants for
    // higher levels are declared. The agora is the exception in its text: its file name carries no
    // level at all.
    static constexpr const char* BUILDING_SENATE_LEVEL_01 = "006001_Senat_Stufe_1_Version_02";
    static constexpr const char* BUILDING_HIDE_LEVEL_01 = "006004_Hoehle_Stufe_1_Version_02";
    static constexpr const char* BUILDING_WAREHOUSE_LEVEL_01 = "006007_Lager_Stufe_1_Version_01";
    static constexpr const char* BUILDING_FARM_LEVEL_01 = "006011_Bauernhof_Stufe_1_Version_01";
    static constexpr const char* BUILDING_AGORA_LEVEL_01 = "006015_Agora_Version_01";
    static constexpr const char* BUILDING_TIMBER_LEVEL_01 = "006016_Holzfaeller_Stufe_1_Version_01";
    static constexpr const char* BUILDING_QUARRY_LEVEL_01 = "006019_Steinbruch_Stufe_1_Version_01";
    static constexpr const char* BUILDING_MINE_LEVEL_01 = "006022_Silbermine_Stufe_1_Version_01";
    static constexpr const char* BUILDING_MARKET_LEVEL_01 = "006025_Marktplatz_Stufe_1_Version_01";
    static constexpr const char* BUILDING_HARBOR_LEVEL_01 = "006028_Hafen_Stufe_1_Version_01";
    static constexpr const char* BUILDING_BARRACKS_LEVEL_01 = "006031_Kaserne_Stufe_1_Version_02";
    static constexpr const char* BUILDING_WALL_LEVEL_01 = "006034_Stadtmauer_Stufe_1_Version_01";
    static constexpr const char* BUILDING_ACADEMY_LEVEL_01 = "006037_Akademie_Stufe_1_Version_02";
    // This one is the same for every god. The sound for a temple's chosen god comes from
    // getGodSelectionChangedSoundName instead.
    static constexpr const char* BUILDING_TEMPEL_LEVEL_01 = "006041_Tempel_Stufe_1_Version_01";
    // From here on neither the constants nor the file names speak of a level: one sound serves the
    // building as a whole.
    static constexpr const char* BUILDING_THEATER = "006053_Theater_Version_01";
    static constexpr const char* BUILDING_THERMAL = "006054_Therme_Version_01";
    static constexpr const char* BUILDING_LIBRARY = "006055_Bibliothek_Version_01";
    static constexpr const char* BUILDING_LIGHTHOUSE = "006056_Leuchtturm_Version_01";
    static constexpr const char* BUILDING_TOWER = "006057_Turm_Version_01";
    static constexpr const char* BUILDING_STATUE = "006058_Goetterstatue_Version_01";
    static constexpr const char* BUILDING_ORACLE = "006059_Orakel_Version_01";
    static constexpr const char* BUILDING_MERCHANT = "006060_Handelskontor_Version_02";

    // The caller chooses by the town's relation to the player: own, of the same alliance, hostile,
    // or in ruins. There is no lookup for it here, unlike for gods and claims.
    static constexpr const char* RING_MENU_CITY_OWN = "007001_Eigene_Stadt_Stufe_1_Version_01";
    static constexpr const char* RING_MENU_CITY_ALLIANCE = "007006_Fremde_Stadt_Eigene_Allianz_Stufe_1_Version_01";
    static constexpr const char* RING_MENU_CITY_HOSTILE = "007011_Fremde_Stadt_feindliche_Allianz_Stufe_1_Version_01";
    static constexpr const char* RING_MENU_CITY_RUINS = "007022_Ruinen_Version_01";
    // The file name speaks of a mood up to 80, but no code here looks at the mood. Whoever asks
    // for the sound decides between this one and the riot.
    static constexpr const char* RING_MENU_FARMTOWN = "007017_Bauerndorf_bis_80_Stimmung_Version_01";
    static constexpr const char* RING_MENU_FARMTOWN_RIOT = "007019_Bauerndorf_Revolte_Version_01";
    static constexpr const char* CITY_CAST_SPELLS = "007020_Zauber_Version_02";
    static constexpr const char* CITY_INFO = "007021_Stadtinfo_Version_01";

    // Both file names mean a small force. The size of the army or fleet plays no part in the
    // choice offered here, only whether the attack goes by land or by sea.
    static constexpr const char* ATTACK_CITY_FARMTOWN_GROUND = "009001_Angreifen_fremde_Stadt_kleine_Armee_Version_01";
    static constexpr const char* ATTACK_CITY_FARMTOWN_NAVAL = "009004_Angreifen_mit_kleiner_Flotte_Version_01";

    static constexpr const char* CALL_MILITIA = "010008_Miliz_einberufen_Version_01";

    static constexpr const char* LOGIN = "012001_Einloggen_Version_02";

    static constexpr const char* FARMTOWN_SEND_RESOURCES = "014009_Rohstoffe_senden_Version_02";
    static constexpr const char* FARMTOWN_TRADE = "014010_Handeln_Version_01";

    static constexpr const char* DAILY_REWARD = "017001_Taegliche_Belohnung_annehmen_Version_03";

    static constexpr const char* QUEST_ACCEPT = "018001_Quest_annehmen_Version_01";
    // The parentheses are part of the name, as in the two recruiting names below. They would act
    // as groups if the name were put into a regular expression unescaped.
    static constexpr const char* QUEST_REWARD = "018002_Belohnung_einsammeln_(fuer_Quest)_Version_01";
    static constexpr const char* QUEST_COMPLETED = "018006_Quest_erfolgreich_abgeschlossen_Version_01";
    static constexpr const char* QUEST_AVAILABLE = "018007_Neuer_Quest_verfuegbar_Version_01";

    static constexpr const char* SPY_FOREIGN_CITY = "020001_Spionage_fremde_Stadt_Version_01";
    // Ground and naval differ in their number as well as in the word in parentheses, so one cannot
    // be turned into the other by replacing that word.
    static constexpr const char* CANCEL_RECRUITING_GROUND = "020003_Rekrutierung_abbrechen_(Truppen)_Version_01";
    static constexpr const char* CANCEL_RECRUITING_NAVAL = "020004_Rekrutierung_abbrechen_(Schiffe)_Version_01";
    static constexpr const char* CANCEL_CONSTRUCTION = "020005_Gebaeudebau_abbrechen_Version_01";
    static constexpr const char* CANCEL_RESEARCH = "020006_Forschung_abbrechen_Version_01";

    // Empty: this god has no sound.
    static std::string getGodSelectionChangedSoundName(std::string_view godType);
    // Expects a claim type in the exact spelling of its table: "DEMAND_UNIT" has a sound,
    // "demand_unit" gives an empty string.
    static std::string getFarmtownClaimSoundName(std::string_view claimType);
    // Knows "party", "triumph", "games" and "theater"; another type gives an empty string.
    static std::string getCelebrationStartedSoundName(std::string_view celebrationType);
    // The result has the type of SoundVO::fadeSoundNames, so the new god's sound can be sent
    // together with the names of those it replaces.
    static std::vector<std::string> getGodSelectionChangedFadeSoundNameList(
        std::string_view selectedGodType);  // for the gods that were not chosen
};

// One row of a lookup table. Rows are written as {key, sound}, and the values are assigned by
// position, so the order of the two fields must stay as it is.
struct SoundByKey {
    // Searches from the first row and stops at the first match, so a second row with the same key
    // would never be reached. The returned string is a copy and does not depend on the table.
    static std::string find(std::span<const SoundByKey> table, std::string_view key);

    // Does not own its text. The tables use literals; a row made from a temporary string would be
    // left with a dangling key.
    std::string_view key;
    // Must not be null, since find builds a std::string from it.
    const char* sound;
};

}  // namespace korvadia
