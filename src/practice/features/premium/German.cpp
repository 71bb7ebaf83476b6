/*
 * Supplies the German for the premium texts as pairs of an English text and its translation, which
 * the feature at the end hands over. The titles and prices of the store are among them: Store.cpp
 * puts them together in English and passes them to putIntoGerman().
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The English side must match what the code builds, with # where a number stands. So "100 gold
// (practice)" and "250 gold (practice)" share one row, and "4.99 play money" fits "#.# play money"
// and becomes "4,99 Spielgeld". A title changed in storeProducts needs its row changed here as
// well.
constexpr German premiumTexts[] = {
    {"Administrator", "Verwalter"},
    {"He keeps the order books of your cities.", "Er führt die Auftragsbücher deiner Städte."},
    {"Merchant", "Händler"},
    {"He gets more out of your land.", "Er holt mehr aus deinem Land heraus."},
    {"High Priestess", "Hohepriesterin"},
    {"The gods listen to her.", "Die Götter hören auf sie."},
    {"Commander", "Feldherr"},
    {"He drills your soldiers.", "Er drillt deine Soldaten."},
    {"Captain", "Kapitän"},
    {"He knows every reef.", "Er kennt jedes Riff."},
    {"Orders", "Aufträge"},
    {"places in your queues", "Plätze für Aufträge"},
    {"Overviews", "Übersichten"},
    {"overviews of your empire", "Übersichten deines Reichs"},
    {"Resources", "Rohstoffe"},
    {"wood, stone and silver", "Holz, Stein und Silber"},
    {"favor from all gods", "Gunst aller Götter"},
    {"Mythical units", "Mythische Einheiten"},
    {"stronger mythical units", "stärkere mythische Einheiten"},
    {"Land units", "Landeinheiten"},
    {"stronger land units", "stärkere Landeinheiten"},
    {"Ships", "Schiffe"},
    {"stronger ships", "stärkere Schiffe"},
    {"Trade speed", "Handelstempo"},
    {"faster traders", "schnellere Händler"},
    {"Attack planner", "Angriffsplaner"},
    {"planner for your attacks", "Planer für deine Angriffe"},
    {"Village overview", "Dorfübersicht"},
    {"overview of your villages", "Übersicht deiner Dörfer"},
    {"# gold (practice)", "# Gold (Übung)"},
    {"Administrator (practice)", "Verwalter (Übung)"},
    {"Merchant (practice)", "Händler (Übung)"},
    {"High Priestess (practice)", "Hohepriesterin (Übung)"},
    {"Commander (practice)", "Feldherr (Übung)"},
    {"Captain (practice)", "Kapitän (Übung)"},
    {"#.# play money", "#,# Spielgeld"},
};

extern const Feature premiumGerman{.german = premiumTexts};

}  // namespace korvadia::practice
