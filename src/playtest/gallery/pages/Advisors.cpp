/*
 * Fills a gallery page with one promotion frame and one banner for each entry of ADVISOR_TYPES.
 * The banners read their advisor from DataAdvisor, so sample data goes in first if the curator has
 * none. Data that is already there is left as it is.
 */
#include "core/JsonValue.h"
#include "playtest/gallery/GalleryPage.h"
#include "ui/WidgetTools.h"
#include "widgets/promotion/BluePromotionBanner.h"
#include "widgets/promotion/PromotionFrame.h"

namespace korvadia {

namespace {

// Builds one JSON object keyed by advisor and hands it to DataAdvisor. Rows that share an advisor
// land in the same entry: the two curator rows write the same id and name twice, but put
// curator_queue and curator_overview side by side under "bonus".
void tellOfAdvisors() {
    constexpr struct {
        const char *advisor, *name, *bonus, *amount, *effect;
    } bonuses[] = {{"curator", "Verwalter", "curator_queue", "+5", "Plätze in der Bauschleife"},
                   {"curator", "Verwalter", "curator_overview", "", "Übersichten"},
                   {"trader", "Händler", "trader_resources", "+30%", "Holz, Stein und Silber"},
                   {"priest", "Hohepriesterin", "priest_favor", "+50%", "Gunst"},
                   {"priest", "Hohepriesterin", "priest_myth_units", "+20%", "stärkere Sagengestalten"},
                   {"commander", "Feldherr", "commander_ground_units", "+20%", "stärkere Landeinheiten"},
                   {"captain", "Kapitän", "captain_naval_units", "+20%", "stärkere Schiffe"},
                   {"captain", "Kapitän", "captain_trade_speed", "+30%", "schnellerer Handel"},
                   {"captain", "Kapitän", "captain_farm_town", "", "Übersicht der Dörfer"}};
    auto all = JsonValue::object();
    for (const auto& [advisor, name, bonus, amount, effect] : bonuses) {
        auto feature = JsonValue::object().set("type", bonus).set("amt", amount);
        feature.set("desc_popup", effect).set("desc_popup_short", effect);
        all.set({advisor, "id"}, advisor).set({advisor, "name"}, name).set({advisor, "bonus", bonus}, feature);
    }
    DataAdvisor::setInitialData(all);
}

}  // namespace

void showAdvisors(GalleryPage& page) {
    // The curator alone decides for all types whether the samples are needed.
    if (!DataAdvisor::getByType(DataAdvisor::TYPE_CURATOR)) tellOfAdvisors();
    auto* frames = page.darkPart("Frames");
    auto* banners = page.darkPart("Banners");
    for (const auto type : DataAdvisor::ADVISOR_TYPES) {
        auto* frame = frames->add<PromotionFrame>(type);
        // keeps the frame visible even if the player has this advisor
        frame->on(RESIZE, frame, [frame] { setShown(*frame, true); });
        // The result of getByType is dereferenced at once, so each type in ADVISOR_TYPES needs its
        // data before this loop runs.
        banners->add<BluePromotionBanner>()->set_advisorData(*DataAdvisor::getByType(type));
    }
}

}  // namespace korvadia
