/*
 * Checks the models of powers, gods and artifacts by feeding them JSON and reading their
 * properties, without tapping through screens. Powers are built from two sources, the data of
 * their kind and the data of the single power, and their texts and amounts follow from both. The
 * tests on gods and artifacts enter with one set of data and then send changes, listening with an
 * ear for the signals that result.
 */
#include "models/gods/DataPowers.h"
#include "models/gods/GodsModel.h"
#include "models/gods/PlayerArtifactLevels.h"
#include "models/inventory/StashablePower.h"
#include "support/ToldWorld.h"

namespace korvadia {

namespace {

class Powers : public ToldWorld {
protected:
    Powers() {
        // "lost" stands in powers_map but has no data, so asking for it gives null. "bolt" has
        // position 1 in that list when counted from zero, the value expected of its sortIndex.
        enter(R"({"feature_flags": {}, "powers_map": ["lost", "bolt", "package"], "data_powers": {
            "bolt": {"id": "bolt", "god_id": "zeus", "targets": ["target_town"], "extendible": true},
            "package": {"id": "package", "god_id": null, "wasteable": true, "effect_description": "{amount} {type}{lost}.",
                "default_values": {"amount": 5, "type": "sword", "resources": ["wood", "favor"]}},
            "strategy": {"id": "strategy", "is_capped": true, "effect_description": "{progress} of {limit}"}}})");
    }
    static Ref<Power> power(const char* id, const char* data) {
        return DataPowers::getNewInstance(id, JsonValue::parse(data));
    }
};

TEST_F(Powers, AreBuiltFromTheirKindAndTheirOwnData) {
    const auto bolt =
        power("bolt", R"({"id": 7, "configuration": null, "end_at": null, "extended": 2, "stashable": true})");
    EXPECT_TRUE(bolt->get_isSpell() && bolt->get_isTownSpell() && bolt->get_hasExtensionsRemaining() &&
                bolt->isStashable);
    EXPECT_EQ(bolt->sortIndex, 1);
    // A power whose end is null sorts behind one with an end, however late that is.
    EXPECT_TRUE(Power::comparePowersByEndTimeAscending(power("bolt", R"({"configuration": {}, "end_at": 2e9})"), bolt));
    bolt->setAsAlliancePower("small");
    EXPECT_EQ(bolt->get_textureId(), "small_temple_powers_icon");
    // A clone does not take over the look set by setAsAlliancePower.
    EXPECT_EQ(bolt->clone()->get_textureId(), "unknown");
    EXPECT_FALSE(DataPowers::getNewInstance("bolt")->get_hasExtensionsRemaining());

    EXPECT_EQ(power("lost", R"({"configuration": {}})"), nullptr);
    // The configuration may be null, as for the first bolt, but without the key no power is built.
    EXPECT_EQ(power("bolt", R"({"id": 7})"), nullptr);
    leave();
    EXPECT_FALSE(DataPowers::exists("bolt"));
}

TEST_F(Powers, CountTheirAmountOnceForEachLevel) {
    // The level multiplies the amount in the text, 5 × 2 = 10, while get_amount keeps the plain 5.
    // The placeholder {lost} has no value and leaves nothing behind in the sentence.
    const auto package = power("package", R"({"properties": {"configuration": {"level": 2}}})");
    EXPECT_EQ(package->get_effects(), "10 Swordsman.");
    EXPECT_EQ(package->get_amount(), 5);
    EXPECT_EQ(make<StashablePower>(package)->get_wholeAmount(), 10);
    EXPECT_TRUE(package->get_isUnitTypePower());
    package->set_cf(3);
    // The factor 3 takes the place of the level: 5 × 3 = 15, not 30. Stone stays at zero because
    // only wood and favor are listed as resources.
    const auto granted = package->get_resources();
    EXPECT_THAT((std::vector{granted->get_wood(), granted->get_stone(), granted->favor}),
                testing::ElementsAre(15, 0, 15));
    EXPECT_EQ(DataPowers::getNewInstance("package")->get_effects(), "5 Swordsman.");
}

TEST_F(Powers, ThatAreCappedTellTheirProgress) {
    const auto strategy =
        power("strategy", R"({"configuration": {"progress": {"battlepoints": 0}, "limit": {"battlepoints": 9}}})");
    // Progress and limit arrive as objects first and as plain numbers here. The text is built
    // again after the update, giving 40 of 100 in place of 0 of 9.
    strategy->updateDynamicConfigurationFields(JsonValue::parse(R"({"progress": 40, "limit": 100})"));
    strategy->updateDescription();
    EXPECT_EQ(strategy->get_effects(), "40 of 100");
}

TEST(FuryCost, IsRoundedAndAtLeastOne) {
    // Each row is percentage, fury and cost. 10% of 24 is 2.4 and costs 2, 10% of 25 is 2.5 and
    // costs 3, and 1% of 9 is lifted to 1; a zero on either side costs nothing. In the last row 50
    // × 2,000,000,000 does not fit into 32 bits.
    const int cases[][3] = {
        {10, 0, 0}, {0, 50, 0}, {10, 5, 1}, {1, 9, 1}, {10, 24, 2}, {10, 25, 3}, {50, 2'000'000'000, 1'000'000'000}};
    for (const auto& [percentage, fury, cost] : cases) EXPECT_EQ(DataPowers::calculateFuryCost(percentage, fury), cost);
}

TEST_F(ToldWorld, EveryGodsFavorGrowsAndOnlyOneIsTold) {
    enter(R"({"feature_flags": {}, "available_gods": ["zeus", "ares", "hera"],
        "data_gods": {"zeus": {"id": "zeus", "units": [{"id": "minotaur"}, {"id": "lost"}]}, "ares": {"id": "ares"}, "hades": {"id": "hades"}},
        "player_gods": {"max_favor": 500, "max_fury": 1000, "last_updated_timestamp": 0, "production_overview": {
            "zeus": {"current": 498.9, "production": 360}, "ares": {"production": 3600}, "hades": {}}}})");
    // Only gods that are both available and described count: hera has no data and hades is not
    // available.
    EXPECT_THAT(DataGods::getAllNames(), testing::ElementsAre("ares", "zeus"));
    auto& gods = get<GodsModel>();
    EXPECT_EQ(gods.getGod("zeus")->units.size(), 1u);
    EXPECT_TRUE(gods.getGod("hades")->isEmpty());

    gods.godDataSignalMap->add(GodDataSignalMap::ACTIVE_GOD_FAVOR_UPDATE, &ear, &Ear::hear);
    // Production is per hour, so 360 adds 0.1 a second. The whole number goes from 498 to 499 at
    // second 2 and to the limit of 500 by second 60; the other ticks change nothing, which makes
    // two signals. Ares gains one a second and reaches 90 without being told.
    for (const int second : {2, 2, 5, 60, 90}) gods.favorTick(second * 1000, "zeus");
    EXPECT_EQ(ear.times, 2);
    EXPECT_EQ(gods.getFavorFor("zeus"), 500);
    EXPECT_EQ(gods.getFavorForAllGods().getFavorForGod("ares"), 90);

    gods.godDataSignalMap->add(GodDataSignalMap::ACTIVE_GOD_FURY_UPDATE, &ear, &Ear::hear);
    // Fury of 1200 is held to the maximum of 1000. The next message names no temples, so its 5 is
    // not taken over.
    change("PlayerGods", R"({"max_fury": 1000, "fury": 1200, "temples_for_gods": {"ares": true, "zeus": true},
                             "production_overview": {"ares": {}, "zeus": {}}})");
    EXPECT_EQ(ear.times, 3);
    EXPECT_EQ(DataGods::getById("ares")->fury, 1000);
    change("PlayerGods", R"({"max_fury": 1000, "fury": 5, "production_overview": {"ares": {}}})");
    EXPECT_EQ(DataGods::getById("ares")->fury, 1000) << "no town worships Ares";
}

TEST_F(ToldWorld, AnArtifactChangesAlone) {
    enter(R"({"player_artifact_levels": [{"id": 1, "artifact": "palladion", "level": 2}]})");
    // Fetched before the change on purpose: the same object must show the new artifact and keep
    // the level of the other one.
    const auto owned = get<PlayerArtifactLevels>().getOwnedArtifacts();
    change("PlayerArtifact", R"({"id": 2, "artifact": "golden_fleece", "level": 3, "bonus_description": "+3%"})");
    EXPECT_EQ(owned->ownershipData.size(), 6u);
    EXPECT_EQ(owned->getForType("palladion"), 2);
    EXPECT_EQ(owned->getBonusDescriptionForType("golden_fleece"), "+3%");
}

}  // namespace

}  // namespace korvadia
