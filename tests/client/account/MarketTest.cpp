/*
 * Checks how the choice of a market sets the servers and the language, and how the list of markets
 * is filled. Two counters listen throughout a test, one to the model's updates and one to changes
 * of the language.
 */
#include "device/DeviceProfile.h"
#include "messages/ChangeLanguageSignal.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;

class Markets : public ToldWorld {
protected:
    Markets() {
        model.updateSignal.add(&ear, &Ear::hear);
        get<ChangeLanguageSignal>().add(&texts, &Ear::hear);
    }
    std::string listed() {
        std::string ids;
        for (const auto& market : model.get_markets()) ids += market.id + " ";
        return ids;
    }
    MarketModel& model = get<MarketModel>();
    Ear texts;
};

TEST_F(Markets, HaveTheirOwnServersAndLanguage) {
    EXPECT_EQ(model.get_masterUrl(), "https://de0.example");
    model.setMarketById("de");
    EXPECT_EQ(texts.times, 0);
    model.setMarketById("fr");
    EXPECT_EQ(texts.times, 1);
    // Choosing de again was told as an update too, although the language didn't change; fr makes
    // the second.
    EXPECT_EQ(ear.times, 2);
    EXPECT_EQ(model.get_masterUrl(), "https://fr0.example");
    EXPECT_EQ(model.get_marketUrl(), "https://fr.example");
    EXPECT_EQ(model.get_currentMarket().locale, "fr_FR");
    EXPECT_EQ(LocaleHelper::get_lastLocaleMarket(), "fr") << "for the next start";
    EXPECT_THAT(takeCalls(), ElementsAre("ApiMobile.dummyFetch", "ApiMobile.dummyFetch"));
    EXPECT_TRUE(Market("yy").get_isTestMarket());
}

TEST_F(Markets, AreListedByTheirIds) {
    DeviceProfile::current().locale = "fr-FR";
    model.loadMarketList();
    refuse("Not now");
    EXPECT_EQ(listed(), "de en fr ") << "the player can stay, and can leave a market that has been closed";
    EXPECT_FALSE(model.get_isMarketListUpToDate());
    model.loadMarketList();
    answer(R"({"x":{"id":"fr"},"y":{"id":"de"}})");
    // The ids are sorted, though fr came first, and en is gone: the answer replaces the earlier
    // list instead of adding to it.
    EXPECT_EQ(listed(), "de fr ");
    EXPECT_TRUE(model.get_isMarketListUpToDate());
    // The refusal counts as an update as well, since it also changed the list.
    EXPECT_EQ(ear.times, 2);
}

}  // namespace
}  // namespace korvadia
