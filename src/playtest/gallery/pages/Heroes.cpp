/*
 * Shows heroes in frames, wound overlays on a plain picture, and the hero selector in four states.
 * Heroes are parsed from small JSON objects, and their times are offsets from the current server
 * time, so wounds and arrivals still lie ahead when the page opens. The hero models get data here
 * only if no player credentials exist.
 */
#include "models/heroes/StaticHeroesModel.h"
#include "models/player/PlayerModel.h"
#include "playtest/gallery/GalleryPage.h"
#include "server/time/HeartbeatModel.h"
#include "widgets/heroes/HeroFrame.h"
#include "widgets/heroes/HeroSelector.h"
#include "widgets/heroes/InjuryOverlay.h"

namespace korvadia {

namespace {

constexpr int SAMPLE_CURE_TIME = 7200;

void tellOfHeroes(Injector& injector) {
    const auto world = JsonValue::parse(R"({"feature_flags": {"heroes_enabled": true}, "data_heroes": {
        "atalanta": {"name": "Atalanta", "category": "war"}, "anysia": {"name": "Anysia", "category": "wisdom"}}})")
                           .set({"heroes_model", "cure_time"}, SAMPLE_CURE_TIME);
    injector.get<StaticHeroesModel>().initialize(world);
    injector.get<HeroesMetaModel>().initialize(world);
}

// The id, type and level are set last, so they replace the same keys in `more`; that argument is
// for extra fields such as the time of healing.
Ref<PlayerHeroData> sampleHero(const char* type, int level, JsonValue more = JsonValue::object()) {
    return PlayerHeroData::parse(more.set("id", -1).set("type", type).set("level", level));
}

}  // namespace

void showHeroes(GalleryPage& page) {
    // Has to run before the first hero is parsed or shown. With credentials present, the models
    // keep the data they hold.
    if (!page.injector.get<PlayerModel>().get_playerCredentials()) tellOfHeroes(page.injector);
    const int now = page.injector.get<HeartbeatModel>().get_currentServertimeInSec();
    // Healing ends 7200 * 2 / 3 = 4800 seconds from now, so a third of the cure time is already
    // over.
    const auto wounded = [&] { return JsonValue::object().set("cured_at", now + SAMPLE_CURE_TIME * 2 / 3); };

    auto* portraits = page.darkPart("Portraits", tiles({.gap = scaled(20), .columns = 2, .align = Align::center}));
    // The last two are edge cases: a type that the data above does not list, and no hero at all.
    for (const auto& hero : {sampleHero("atalanta", 7), sampleHero("anysia", 20), sampleHero("atalanta", 3, wounded()),
                             sampleHero("nobody", 1), Ref<PlayerHeroData>()})
        portraits->add<HeroFrame>()->set_playerHeroData(hero);
    portraits->add<HeroFrame>()->set_isClosedSlot(true);

    auto* masked = page.darkPart("A wound on any picture", row({.gap = scaled(30), .along = Align::center}));
    for (const auto placement :
         {MaskedInjuryOverlay::WOUNDED_ICON_RIGHT_CENTERED, MaskedInjuryOverlay::WOUNDED_ICON_LEFT_TOP}) {
        auto* holder = masked->add<LayoutGroup>();
        auto* picture = holder->add<AssetLoadedImage>("hero_small_atalanta");
        auto* overlay = holder->add<MaskedInjuryOverlay>(placement);
        overlay->set_objectToPlaceOverlayOn(*picture);
        // Healing ends in 3600 of 7200 seconds, so the overlay starts half way.
        overlay->set_curedAt(now + SAMPLE_CURE_TIME / 2);
        overlay->set_fullCureDuration(SAMPLE_CURE_TIME);
    }

    const std::pair<const char*, Ref<PlayerHeroData>> states[] = {
        {"Ready to go", sampleHero("atalanta", 7)},
        {"Wounded and on her way", sampleHero("anysia", 2, wounded().set("town_arrival_at", now + 60))},
        {"Attacking", sampleHero("atalanta", 7, JsonValue::object().set("assignment_type", "command"))},
        {"No hero", nullptr}};
    for (const auto& [state, hero] : states) page.darkPart(state)->add<HeroSelector>()->set_playerHero(hero);
}

}  // namespace korvadia
