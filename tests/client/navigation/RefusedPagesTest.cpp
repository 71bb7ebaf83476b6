#include "playtest/Places.h"
#include "support/GameTest.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {
namespace {

constexpr const char* NOTE = "This page could not be loaded.";

class RefusedPages : public GameTest {
protected:
    void show(const Place& place) {
        game().inTurn([&] { get<NavigationSignal>().to(ViewStates::CITY); });
        rest();
        game().inTurn([&] { place.go(game()); });
        pass(0.6);
        rest();
    }

    // Those in sight without any text, but for those that hold another. A toast may lie over the text.
    std::vector<std::string> blankPages() {
        const Sight sight = script().player.look();
        std::vector<DisplayObject*> pages;
        for (auto& thing : sight.get_things())
            if (thing.as<BaseScreen>() || thing.as<BaseOverlayFrameScreen>()) {
                std::erase_if(pages, [&](auto* outer) { return isIn(thing.view, outer); });
                pages.push_back(thing.view);
            }
        std::vector<std::string> names;
        for (auto* page : pages)
            if (std::ranges::none_of(sight.get_things(), [&](auto& thing) {
                    return !Sight::textOf(thing).empty() && isIn(thing.view, page);
                }))
                names.push_back(plainNameOf(typeid(*page)));
        return names;
    }
    void refuseAll() { servers().add({.kind = practice::Fault::Refuse, .times = 1000}); }
    void changeTownInVain(int town) {
        refuseAll();
        play("town " + std::to_string(town));
        see(NOTE);
        servers().clearFaults();
        pass(5);
    }
};

TEST_F(RefusedPages, NoneIsBlank) {
    enter("empire");
    for (auto& place : placesIn(game())) {
        if (!place.back.empty() || !place.way.empty() || !place.then.empty()) continue;
        SCOPED_TRACE(place.name);
        refuseAll();
        show(place);
        servers().clearFaults();
        const auto blank = blankPages();
        if (blank.empty()) continue;
        show(place);  // one that is led to without its record has nothing to say
        EXPECT_EQ(blank, blankPages());
    }
}

TEST_F(RefusedPages, TheOldTownsFiguresGiveWayToTheNote) {
    enter("empire");
    for (const char* const page : {"ResourceBuildingScreen.mineScreen", "CitySendResourcesScreen", "WallLossesScreen",
                                   "AgoraDefenseScreen", "HarbourUnitsScreen"}) {
        SCOPED_TRACE(page);
        play("town 0\n rest");
        open(page);
        EXPECT_FALSE(shows(NOTE));
        changeTownInVain(1);
        tap("Retry");
        seeNo(NOTE);
        EXPECT_THAT(blankPages(), testing::IsEmpty());
    }
    changeTownInVain(0);
    tap("Recruitments");  // which the client knows by itself
    seeNo(NOTE);
    tap("Units");
    see(NOTE);
}

}  // namespace
}  // namespace korvadia
