/*
 * Checks where a tap on a promotion leads. The fixture takes the ordinary listeners off
 * NavigationSignal and records the wish in chain, so a test stays on its page and reads the wanted
 * advisor from the chain's final target.
 */
#include "messages/SelectedAdvisorNavigationTarget.h"
#include "support/GameTest.h"
#include "widgets/promotion/BluePromotionBanner.h"
#include "widgets/promotion/PromotionFrame.h"

namespace korvadia {

namespace {

class Promotion : public GameTest {
protected:
    LayoutGroup* enterWithPaper() {
        enter(R"({"advisors": {"curator": {"ends_in": 600}}})");
        get<NavigationSignal>().removeAll();  // so that taps don't leave the page
        get<NavigationSignal>().add(this, [this](Ref<INavigationObject> wish) { chain = as<NavigationChain>(wish); });
        return show<LayoutGroup>(column({.along = Align::center, .across = Align::stretch}));
    }
    // Empty while no chain is recorded, which lets a test check that a gesture asked for nothing.
    std::string advisorAskedFor() {
        return chain ? as<SelectedAdvisorNavigationTarget>(chain->get_finalTarget())->selectedAdvisorId : "";
    }
    Ref<NavigationChain> chain;
};

TEST_F(Promotion, AFrameLeadsToItsAdvisorUnlessThatAdvisorServes) {
    auto* paper = enterWithPaper();
    paper->add<PromotionFrame>("curator");
    paper->add<PromotionFrame>("nobody");
    auto* captain = paper->add<PromotionFrame>("captain");
    see("overview of your villages");
    EXPECT_FALSE(shows("Administrator"));
    shot("promotion-frame");
    tap(captain);
    ASSERT_EQ(advisorAskedFor(), "captain");
    EXPECT_FALSE(chain->backNavigationObject);
}

TEST_F(Promotion, ABannerShowsThreeBonusesAndLeadsBack) {
    auto* banner = enterWithPaper()->add<BluePromotionBanner>();
    // A copy, so that the features added here don't get into the record that getByType points to.
    AdvisorData priest(*DataAdvisor::getByType("priest"));
    priest.features.push_back({"third", "+3", "Doves"});
    priest.features.push_back({"fourth", "+4", "Owls"});
    banner->set_advisorData(priest);
    banner->backNavigationTarget = make<NavigationChain>(ViewStates::MAP);
    see("Activate the high priestess");
    EXPECT_TRUE(shows("+3 Doves"));
    EXPECT_FALSE(shows("Owls"));
    shot("promotion-banner");

    // A drag must not count as a tap, so nothing may be asked for yet.
    play("drag 320,480 320,900");
    EXPECT_EQ(advisorAskedFor(), "");
    const auto back = banner->backNavigationTarget;
    tap(banner);
    ASSERT_EQ(advisorAskedFor(), "priest");
    // Compares addresses: the chain has to carry the very object that the banner was given.
    EXPECT_EQ(chain->backNavigationObject.get(), back.get());
}

}  // namespace

}  // namespace korvadia
