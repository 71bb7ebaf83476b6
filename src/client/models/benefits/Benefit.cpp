/*
 * Turns an announced entry into a Benefit and writes the texts that describe its effect. parse
 * reads the parameters and times, then setData looks for the matching row of BENEFIT_EFFECTS and
 * lets the row's function write the lines about the parameters. A benefit without a row, such as a
 * "largeicon", keeps its name, icon and text empty.
 */
#include "models/benefits/Benefit.h"

#include <algorithm>

#include "core/Number.h"
#include "foundation/CtraceHelper.h"
#include "foundation/texts/Underscore.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/buildings/DataBuildings.h"
#include "models/gods/DataGods.h"
#include "models/town/DataResources.h"
#include "models/units/DataUnits.h"

namespace korvadia {

namespace {

std::string festivalLines(Json params) {
    std::string lines = _gettext("Improved Festivals:") + "\n";
    // The comparison is also false for a value that isn't a number, so the line is left out then.
    // With 12 hours it reads "Duration: 12 hours".
    if (const double hours = params["hours"].number(); hours > 0)
        lines += _ngettext("Duration: %s hour", "Duration: %s hours", boundedInt(hours)) + "\n";
    lines += _gettext("Costs:") + "\n";
    for (const auto type : Resource::ALL)
        lines += DataResources::getTypeString(type) + " - " + params[type].text() + "\n";
    return lines + _gettext("Requirements:") + "\n" + _gettext("Academy level:") + params["min_academy_level"].text();
}

// The parameters map god ids to percentages. Members whose key is no known god are skipped, so
// other parameters can stand beside them, and so are percentages of zero or less.
std::string favorLines(Json params) {
    std::string lines = _gettext("Increased favor production:");
    for (const auto& [id, percent] : params.members())
        if (const auto god = DataGods::getById(id); god && percent.number() > 0)
            lines += "\n" + _gettext("%1s: +%2s% favor production.", god->name, percent.number());
    return lines;
}

// Here the keys are resource ids. "type" is the one key excluded by name; another key with a
// positive number would be shown as a resource.
std::string resourceLines(Json params) {
    std::string lines = _gettext("Increased resource production:");
    for (const auto& [id, percent] : params.members())
        if (id != "type" && percent.number() > 0)
            lines += "\n" + _gettext("+%1s% %2s production", percent.number(), DataResources::getTypeString(id));
    return lines;
}

// Falls back to 0, so a missing percentage appears as 0% in the text.
double percentOf(Json params) { return params["percent"].number(0); }
std::string unitsOf(Json params) { return Benefit::getLocalizedUnitSubtype(params["subtype"].text()); }
std::string buildingsOf(Json params) { return Benefit::getLocalizedBuildingSubtype(params["subtype"].text()); }

// Rows are told apart by benefitType and, where several share one, by type: "augmentation" has
// three rows for three kinds of kills. Keep these pairs distinct, because setData doesn't stop at
// the first match. The lambdas can't capture anything, as they are stored as plain function
// pointers; what they need must come from the parameters.
constexpr struct BenefitEffect {
    std::string_view benefitType;
    std::string_view type;  // the "type" that the parameters must have; empty: any
    std::string_view icon, name, intro;
    std::string (*lines)(Json params);
} BENEFIT_EFFECTS[] = {
    {"party", "", "effects_festival", _id("Festival season"),
     _id("All citizens decide to help during the Festival season."), festivalLines},
    {"augmentation_favor", "", "effects_favor", _id("Priestess' Prayer"),
     _id("The gods are pleased by the priestess' prayers and decide to reward them."), favorLines},
    {"augmentation_resource", "", "effects_resources", _id("Gaia's wealth"),
     _id("Gaia has blessed Greece with abundance of natural resources."), resourceLines},
    {"augmentation_buildings", "building_order_time", "effects_build_time", _id("People's will"),
     _id("All Greek citizens are inspired to bring glory to the empire."),
     [](Json of) { return _gettext("%1s% faster construction time for %2s.", percentOf(of), buildingsOf(of)); }},
    {"augmentation_units", "unit_order_time", "effects_recruit_time", _id("Soldier's pride"),
     _id("Tales of glorious battles inspire new soldiers all over Greece."),
     [](Json of) { return _gettext("%1s% faster recruiting time for %2s.", percentOf(of), unitsOf(of)); }},
    {"augmentation", "att_kills", "effects_bp_attack", _id("Ares' rage"),
     _id("Ares calls to all greeks to go to battle."),
     [](Json of) { return _gettext("+%1s% battle points to attackers in all battles.", percentOf(of)); }},
    {"augmentation", "def_kills", "effects_bp_defense", _id("Athena's shield"),
     _id("Athena shares her shield with all greeks."),
     [](Json of) { return _gettext("+%1s% battle points to defenders in all battles.", percentOf(of)); }},
    {"augmentation", "both_kills", "effects_bp_combo", _id("Battle frenzy"),
     _id("Gods are especially delighted by glorious battles."),
     [](Json of) { return _gettext("+%1s% battle points in all battles.", percentOf(of)); }},
    {"augmentation_units", "unit_attack", "effects_bp_attack", _id("Divine Malice"),
     _id("Your forces rush to battle as if possessed by the might of the gods."),
     [](Json of) { return _gettext("Offensive power of %1s is increased by %2s%", unitsOf(of), percentOf(of)); }},
    {"augmentation_units", "unit_defense", "effects_bp_defense", _id("Divine Phalanx"),
     _id("Your forces stand their ground as if inspired by the will of the gods."),
     [](Json of) { return _gettext("Defensive power of %1s is increased by %2s%", unitsOf(of), percentOf(of)); }},
};

}  // namespace

Ref<Benefit> Benefit::parse(Json entry) {
    auto benefit = make<Benefit>();
    try {
        // The parameters arrive as a text that itself contains JSON, hence the second parse. If it
        // fails, the whole entry is given up with a trace, and the caller gets null.
        benefit->params = JsonValue::parse(entry["params"].text());
    } catch (const JsonError&) {
        CtraceHelper::addTrace("The parameters of event " + entry["id"].text() + " can't be read");
        return nullptr;
    }
    benefit->benefitType = entry["benefit_type"].text();
    // A missing time is read as "none" and becomes not a number. Comparisons with that are false,
    // so a benefit without a start never counts as started, and one without a duration never as
    // active.
    benefit->start = toNumber(entry["start"].text("none"));
    // The end is exclusive in isActive: start 1000 and duration 600 give 1600, so the benefit is
    // active from second 1000 through 1599.
    benefit->endTimeSec = benefit->start + toNumber(entry["duration"].text("none"));
    // Must come last, as it reads benefitType and params.
    benefit->setData();
    return benefit;
}

// Goes through the whole table, so if two rows matched, the later one would win. For
// "augmentation" with type "both_kills", the rows for "att_kills" and "def_kills" are passed over
// and "Battle frenzy" is taken. The texts are translated here and stored, not on each display.
void Benefit::setData() {
    for (const BenefitEffect& effect : BENEFIT_EFFECTS) {
        if (effect.benefitType != benefitType || !(effect.type.empty() || effect.type == params["type"].text()))
            continue;
        name = _gettext(effect.name);
        iconTextureId = effect.icon;
        effectsText = _gettext(effect.intro) + "\n\n" + effect.lines(params) + "\n";
    }
}

// Looks at benefitType alone, so an augmentation whose "type" has no row in the table counts too,
// although its texts are empty.
bool Benefit::isAugmentation() const { return std::ranges::count(BenefitConstants::AUGMENTATION_TYPES, benefitType); }

// Tries the two groups first, then a single unit by its id. An unknown subtype falls through to
// "all units".
std::string Benefit::getLocalizedUnitSubtype(std::string_view subtype) {
    if (subtype == DataUnits::TYPE_NAVAL) return _gettext("naval units");
    if (subtype == DataUnits::TYPE_GROUND) return _gettext("ground units");
    const auto unit = DataUnits::getUnitByID(subtype);
    return unit ? unit->namePlural : _gettext("all units");
}

// An id that isn't a known building is taken to mean all of them.
std::string Benefit::getLocalizedBuildingSubtype(std::string_view subtype) {
    const auto building = DataBuildings::getById(subtype);
    return building ? building->name : _gettext("all buildings");
}

}  // namespace korvadia
