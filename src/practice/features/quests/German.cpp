#include "practice/Feature.h"

namespace korvadia::practice {

constexpr German questsTexts[] = {
    {"This quest is not fulfilled.", "Diese Quest ist nicht erfüllt."},
    {"Timber for the town", "Holz für die Stadt"},
    {"Without wood there is no town.", "Ohne Holz gibt es keine Stadt."},
    {"Solid as a rock", "Hart wie Stein"},
    {"Your senators dream of stone houses.", "Deine Senatoren träumen von Häusern aus Stein."},
    {"Hungry mouths", "Hungrige Mäuler"},
    {"More people want to live here.", "Immer mehr Menschen möchten hier leben."},
    {"The forest calls", "Der Wald ruft"},
    {"The woodcutters need a larger camp.", "Die Holzfäller brauchen ein größeres Lager."},
    {"A roof for everything", "Ein Dach für alles"},
    {"It rains on your goods.", "Es regnet auf deine Waren."},
    {"Silver fever", "Silberfieber"},
    {"There is silver in the mountain.", "Im Berg liegt Silber."},
    {"A senate to be proud of", "Ein Senat, auf den man stolz ist"},
    {"Builders work faster under a great senate.", "Unter einem großen Senat wird schneller gebaut."},
    {"To arms", "Zu den Waffen"},
    {"Nobody guards your town.", "Niemand bewacht deine Stadt."},
    {"Timber Camp: level #", "Holzfäller: Stufe #"},
    {"Quarry: level #", "Steinbruch: Stufe #"},
    {"Farm: level #", "Bauernhof: Stufe #"},
    {"Warehouse: level #", "Lager: Stufe #"},
    {"Silver Mine: level #", "Silbermine: Stufe #"},
    {"Senate: level #", "Senat: Stufe #"},
    {"Barracks: level #", "Kaserne: Stufe #"},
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
