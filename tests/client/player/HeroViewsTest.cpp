/*
 * Puts the views for heroes on a page of the running game and checks how they follow the hero's
 * wound, cure, loss and choice. Most heroes come from the practice world through
 * PlayerHeroesModel, while one is parsed by hand so that no server can tell of his cure. Time
 * moves with pass(), or by calling a heartbeat directly.
 */
#include "models/heroes/PlayerHeroesModel.h"
#include "server/time/HeartbeatModel.h"
#include "support/GameTest.h"
#include "ui/choices/SelectAllUnitsCheckbox.h"
#include "widgets/heroes/HeroFrame.h"
#include "widgets/heroes/HeroSelector.h"
#include "widgets/heroes/InjuryOverlay.h"

namespace korvadia {

namespace {

class HeroViews : public GameTest {
protected:
    Ref<PlayerHeroData> hero(const char* type) { return get<PlayerHeroesModel>().getPlayerHeroByType(type); }
};

TEST_F(HeroViews, APortraitFollowsItsHerosCureAndLoss) {
    enter(R"({"records": {"heroes": [{"type": "atalanta", "level": 4, "cured_in": 30}]}})");
    auto* paper = show<LayoutGroup>();
    int cures = 0;
    // The listener sits on the parent, so the event of the overlay has to travel up through the
    // frame.
    paper->on(InjuryOverlay::INJURY_CURED, this, [&] { ++cures; });
    paper->add<HeroFrame>()->set_playerHeroData(hero("atalanta"));
    see("Level 4");
    EXPECT_TRUE(find<InjuryOverlay>());
    pass(40);
    EXPECT_FALSE(find<InjuryOverlay>());
    EXPECT_EQ(cures, 1);

    // Deleting the hero from the model must empty the frame, though nobody touches the frame
    // itself.
    get<PlayerHeroesModel>().deleteModel(JsonValue::object().set("deleted_id", hero("atalanta")->id));
    seeNo("Level 4");
}

TEST_F(HeroViews, AWoundGoesInTimeWhenTheServerTellsNothing) {
    enter();
    const double now = get<HeartbeatModel>().get_currentServertimeInSec();
    // This hero is not in the model, so only the clock can end his wound, five seconds from now.
    // His record names no level, which shows as level 0.
    show<LayoutGroup>()->add<HeroFrame>()->set_playerHeroData(
        PlayerHeroData::parse(JsonValue::object().set("type", "atalanta").set("cured_at", now + 5)));
    see("Level 0");
    EXPECT_TRUE(find<InjuryOverlay>());
    pass(10);
    EXPECT_FALSE(find<InjuryOverlay>());
}

TEST_F(HeroViews, TheTintIsTheShareOfTheCureToCome) {
    enter();
    auto* overlay = show<LayoutGroup>()->add<InjuryOverlay>();
    overlay->resize(100, 200);
    overlay->set_curedAt(5000);
    overlay->set_cureDuration(1000);
    // The cure runs from 4000 to 5000 seconds. At 4500 half is still to come, so the tint covers
    // 100 of 200. At 3000 the share would be 2 and is held at 1. At 4995 a height of 1 would be
    // left, and the tint is already gone. Going back to 4000 must fill it again.
    for (const auto& [now, height] : {std::pair{3000, 200}, {4500, 100}, {4995, 0}, {4000, 200}, {5001, 0}}) {
        overlay->onHeartbeat(now * 1000.0);
        // The new height is read right below, so the layout has to be brought up to date first.
        overlay->validate();
        const DisplayObject& tint = *overlay->childAt(0);
        // A hidden tint counts as height 0, whatever height it has kept.
        EXPECT_NEAR(tint.get_visible() ? tint.get_height() : 0, height, 0.01) << now;
    }
}

TEST_F(HeroViews, TheSelectorOffersOnlyAHeroWhoCanGo) {
    enter("empire");
    auto* page = show<LayoutGroup>(column({.along = Align::center, .across = Align::stretch}));
    page->set_background(make<Quad>(1, 1, 0x1e1512));
    auto* selector = page->add<HeroSelector>();
    std::vector<std::string> heard;
    selector->on(HeroSelector::SWITCH_TO_HERO_OVERVIEW, this, [&] { heard.push_back("overview"); });
    selector->on(SelectAllUnitsCheckbox::CHECKBOX_TRIGGERED, this,
                 [&](bool goes) { heard.push_back(goes ? "goes" : "stays"); });
    see("No hero has been assigned");
    tap("Assign hero");

    // A wounded hero and one on the way can be shown, with the reason, but the checkbox must not
    // be offered for them.
    for (const auto& [type, why] : {std::pair{"anysia", "is wounded"}, {"odysseus", "still traveling"}}) {
        selector->set_playerHero(hero(type));
        see(why);
        EXPECT_FALSE(selector->get_isCurrentPlayerHeroAvailableForCombat());
        EXPECT_FALSE(find<SelectAllUnitsCheckbox>());
    }
    selector->set_playerHero(hero("atalanta"));
    see("Atalanta");
    tap(find<SelectAllUnitsCheckbox>());
    pass(2);
    EXPECT_TRUE(selector->get_isSelected());
    shot("hero-selector");
    selector->set_playerHero(hero("atalanta"));  // the same hero, read again
    rest();
    EXPECT_TRUE(selector->get_isSelected());
    // Another hero takes the choice back and tells it as "stays". Setting the same hero again told
    // nothing, so three events are heard in all.
    selector->set_playerHero(hero("anysia"));
    rest();
    EXPECT_THAT(heard, testing::ElementsAre("overview", "goes", "stays"));
}

}  // namespace

}  // namespace korvadia
