/*
 * Pairs English refusals and messages about villages with their German wording, and hands the
 * table to the program as a Feature.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The left side repeats a text letter for letter, such as "Your warehouses are full." from
// claimInTowns, so a new wording there needs the same change here. One pair can serve several
// places: "This world has other villages." comes from villageNamed and from claimInTown.
constexpr German villageTexts[] = {
    {"This world has other villages.", "Diese Welt hat andere Dörfer."},
    {"There is no such village.", "Dieses Dorf gibt es nicht."},
    {"This village is not yours.", "Dieses Dorf gehört dir nicht."},
    {"This village is yours already.", "Dieses Dorf gehört dir bereits."},
    {"The village lies on another island than your city.", "Das Dorf liegt auf einer anderen Insel als deine Stadt."},
    {"The village is in revolt.", "Im Dorf gibt es eine Revolte."},
    {"The village is still resting.", "Das Dorf ruht sich noch aus."},
    {"The village has nothing left for today.", "Das Dorf hat für heute nichts mehr übrig."},
    {"The villages have nothing left for today.", "Die Dörfer haben für heute nichts mehr übrig."},
    {"Your warehouses are full.", "Deine Lager sind voll."},
    {"This city is not yours.", "Diese Stadt gehört dir nicht."},
    {"The village does not offer this.", "Das bietet das Dorf nicht an."},
    {"Your city is too small for this.", "Deine Stadt ist dafür zu klein."},
    {"The village is already being upgraded.", "Das Dorf wird bereits ausgebaut."},
    {"The village has reached its highest level.", "Das Dorf hat seine höchste Stufe erreicht."},
    {"The village does not trade that little.", "So wenig tauscht das Dorf nicht."},
    {"You cannot send that much at once.", "So viel kannst du nicht auf einmal schicken."},
    {"Only land units can attack a village.", "Nur Landeinheiten können ein Dorf angreifen."},
    {"You need the captain for this overview.", "Für diese Übersicht brauchst du den Kapitän."},
    {"The more soldiers you send, the more come home.", "Je mehr Soldaten du schickst, desto mehr kommen zurück."},
};

// A const object at namespace scope is private to its file by default; extern makes it visible to
// the linker.
extern const Feature villageGerman{.german = villageTexts};

}  // namespace korvadia::practice
