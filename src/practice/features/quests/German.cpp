#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German questsTexts[] = {
    {"This quest is not fulfilled.", "Diese Quest ist nicht erfüllt."},
    {"There is no such quest.", "Diese Quest gibt es nicht."},
    {"Timber Camp: level #", "Holzfäller: Stufe #"},
    {"Quarry: level #", "Steinbruch: Stufe #"},
    {"Farm: level #", "Bauernhof: Stufe #"},
    {"Warehouse: level #", "Lager: Stufe #"},
    {"Silver Mine: level #", "Silbermine: Stufe #"},
    {"Senate: level #", "Senat: Stufe #"},
    {"Barracks: level #", "Kaserne: Stufe #"},
    {"Temple: level #", "Tempel: Stufe #"},
    {"Marketplace: level #", "Marktplatz: Stufe #"},
    {"Harbor: level #", "Hafen: Stufe #"},
    {"Academy: level #", "Akademie: Stufe #"},
    {"City Wall: level #", "Stadtmauer: Stufe #"},
    {"Cave: level #", "Versteck: Stufe #"},
    {"Crusade", "Kreuzzug"},
    {"Win them back with gifts.", "Gewinne sie mit Geschenken zurück."},
    {"Drive them out of the city.", "Vertreibe sie aus der Stadt."},
    {"The lone pilgrim", "Der einsame Pilger"},
    {"Let him rest until he has recovered.", "Lass ihn ruhen, bis er sich erholt hat."},
    {"Take his banner, and bear his curse.", "Nimm sein Banner und trage seinen Fluch."},
    {"The desperate village", "Das verzweifelte Dorf"},
    {"Send troops to guard the village.", "Schicke Truppen, die das Dorf bewachen."},
    {"Lure the bandits to your own walls.", "Locke die Banditen vor deine eigenen Mauern."},
};

extern const Feature questsGerman{.german = questsTexts};

}  // namespace korvadia::practice
