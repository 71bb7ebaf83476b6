/*
 * Feeds server records as JSON into a world without a screen and checks what the client makes of
 * login gifts, inventory items and timed benefits. enter() brings the first records, change()
 * later ones, and answer() replies to a call that the client has made. Results are gathered as one
 * text, in ladder() or in heard, so that a single comparison covers content, order and number.
 */
#include "models/account/LoginCompletion.h"
#include "models/benefits/BenefitsCollection.h"
#include "models/gifts/DailyLoginBonusAvailableSignal.h"
#include "models/gifts/LoginBonusFacade.h"
#include "models/inventory/InventoryItems.h"
#include "support/ToldWorld.h"

namespace korvadia {

namespace {

class Gifts : public ToldWorld {
protected:
    // Writes each day as its name, a colon and its options, each option followed by a space: a day
    // "2" with 5 gold and 20 favor becomes "2:gold5 favor20 ".
    std::string ladder() {
        std::string text;
        for (const auto& day : gifts.get_giftsList()) {
            text += day->day + ":";
            for (const auto& option : day->options)
                text += option->optionType + std::to_string(option->optionValue) + " ";
        }
        return text;
    }
    // Bound before the test enters a world, so the facade has to be the same object before and
    // after the records arrive.
    LoginBonusFacade& gifts = get<LoginBonusFacade>();
    std::string heard;
};

TEST_F(Gifts, TodaysChoicesTakeTheirPlacesInTheLadder) {
    // Before a world is entered, a read must not send a call.
    gifts.read();
    EXPECT_THAT(takeCalls(), testing::IsEmpty());
    enter(R"({"daily_login_gift":{"id":4,"level":9,"rewards":[{"gold":5}],
        "daily_reward_data":[{"title":"1","bonus":true,"favor":3},{"title":"2","resources":100,"favor":20}]}})");
    // Day 1 shows just its bonus, without the 3 favor. Today's 5 gold takes the place of the 100
    // resources on day 2, the last day, although the level is 9; the favor beside it stays.
    EXPECT_EQ(ladder(), "1:BONUS0 2:gold5 favor20 ");
    change("LoginBonus", R"({"id":5,"level":0,"rewards":[{"favor":1},{"resources":{"wood":300,"stone":250}}],
        "daily_reward_data":[{"title":"1","bonus":true}]})");
    // Levels count from 0, so today's choices replace the bonus of day 1. Of 300 wood and 250
    // stone the option shows 250.
    EXPECT_EQ(ladder(), "1:favor1 resources250 ");

    // The dispatch and the two answers below lead to just two announcements, first that a gift is
    // there and at the end that none is.
    get<DailyLoginBonusAvailableSignal>().add(&ear, [&](bool isThere) { heard += isThere ? "there " : "none"; });
    get<InitialViewInitializedSignal>().dispatch();
    answer("null");
    gifts.read();
    answer("{}");
    EXPECT_EQ(heard, "there none");
    EXPECT_FALSE(gifts.get_isGiftAvailable());
}

TEST_F(Gifts, TheMysteryBoxTellsItsOpeningAndItsClaimOnce) {
    enter(R"({"feature_flags":{"is_mystery_box_active":true},"data_powers":{"bolt":{"id":"bolt","name":"Bolt"}},
        "data_daily_login_bonus":{"rewards_list":[{"title":"1","resources":100,"favor":20}]},
        "player_daily_login_bonus":{"id":4,"accepted_at":null}})");
    // With the feature flag set, the mystery box follows the day's own options.
    EXPECT_EQ(ladder(), "1:resources100 favor20 MYSTERY0 ");
    gifts.get_claimGiftResponseSignal().add(&ear, [&](bool isClaimed) { heard += isClaimed ? "claimed " : "- "; });
    gifts.get_openMysteryGiftResponseSignal().add(&ear,
                                                  [&](Ref<StashablePower> reward) { heard += reward->get_name(); });
    // The same opened but unclaimed record comes twice. Both times the claim signal says false,
    // but the reward is told the first time only, which gives "- Bolt" and then "- ".
    for (int i = 0; i < 2; ++i) change("DailyLoginBonus", R"({"id":4,"open":true,"reward":{"power_id":"bolt"}})");
    // The time in accepted_at makes this a claim. No reward is told with it, and afterwards
    // neither a gift nor a current reward is left.
    change("DailyLoginBonus", R"({"id":4,"open":true,"accepted_at":5,"reward":{"power_id":"fog"}})");
    EXPECT_EQ(heard, "- Bolt- claimed ");
    EXPECT_FALSE(gifts.get_isGiftAvailable());
    EXPECT_FALSE(gifts.get_currentReward());
}

TEST_F(Gifts, AnItemIsUnknownUnlessItsPowerCanBeBuilt) {
    enter(R"({"feature_flags":{},"data_powers":{"bolt":{"id":"bolt","name":"Bolt"}}})");
    // The power may lie under "properties" or directly in the record, and a missing count means 1.
    // Without a configuration, or with a power that data_powers lacks, the item is unknown; its
    // stack is then 1 even where the record says 4.
    const std::pair<const char*, const char*> items[] = {
        {R"({"id":3,"count":4,"properties":{"power_id":"bolt","configuration":{}}})", "Bolt 3 4"},
        {R"({"id":3,"power_id":"bolt","configuration":{}})", "Bolt 3 1"},
        {R"({"id":3,"count":4,"power_id":"bolt"})", "unknown 3 1"},
        {R"({"id":3,"power_id":"fog","configuration":{}})", "unknown 3 1"}};
    for (const auto& [record, expected] : items) {
        const auto item = InventoryItemFactory::createItem(JsonValue::parse(record));
        // An unknown item is told by its texture, any other by its name.
        EXPECT_EQ((as<UnknownItem>(item) ? item->get_textureId() : item->get_name()) + " " +
                      std::to_string(item->get_id()) + " " + std::to_string(item->get_stackCount()),
                  expected);
    }
}

TEST_F(Gifts, BenefitsAreActiveInTheirTimeAndOneThatCannotBeReadIsSkipped) {
    // The clock stands at 1700000000. Record 3 runs from one second before that to one second
    // after, and record 12 starts at that very second, with its times written as strings. The
    // params of record 1 are broken JSON, which must not keep the others from being read.
    enter(R"({"events":[{"id":1,"benefit_type":"party","start":1700000000,"duration":9,"params":"{"},
        {"id":12,"benefit_type":"augmentation","start":"1700000000","duration":"9","params":"{\"type\":\"def_kills\"}"},
        {"id":3,"benefit_type":"augmentation_units","start":1699999999,"duration":2,"params":"{\"type\":\"new\"}"},
        {"id":4,"benefit_type":"party","start":1699999999,"duration":1,"params":"{}"},
        {"id":5,"benefit_type":"party","duration":2000000000,"params":"{}"},
        {"id":6,"benefit_type":"largeicon","start":1700000000,"duration":9,"params":"{}"}]})");
    for (const auto& benefit : get<BenefitsCollection>().getAllActiveAugmentationBenefits())
        heard += benefit->benefitType + ":" + benefit->iconTextureId + " ";
    // Record 3 comes before record 12 although it is listed later. Its type "new" has no icon, so
    // nothing follows its colon.
    EXPECT_EQ(heard, "augmentation_units: augmentation:effects_bp_defense ");
}

TEST_F(Gifts, ABenefitSaysWhatItDoes) {
    enter(R"({"feature_flags":{},"data_gods":{"hera":{"id":"hera","name":"Hera"}},"available_gods":["hera"]})");
    // Zeus is left out because he is not among the available gods, and iron because its bonus is
    // 0. Numbers may come as strings, 2.7 hours are cut to 2, and a type that is no string does no
    // harm.
    const char* const benefits[][3] = {
        {"augmentation_favor", R"({"type":"x","hera":"12.5","zeus":10})",
         "Increased favor production:\nHera: +12.5% favor production.\n"},
        {"augmentation_resource", R"({"type":5,"wood":10,"iron":0})",
         "Increased resource production:\n+10% Wood production\n"},
        {"augmentation_units", R"({"type":"unit_order_time","percent":10,"subtype":"naval"})",
         "10% faster recruiting time for naval units.\n"},
        {"augmentation_units", R"({"type":"unit_attack","percent":5})",
         "Offensive power of all units is increased by 5%\n"},
        {"party", R"({"hours":2.7,"wood":1,"stone":2,"iron":"3","min_academy_level":30})",
         "Improved Festivals:\nDuration: 2 hours\nCosts:\nWood - 1\nRock - 2\nSilver - 3\nRequirements:\n"
         "Academy level:30\n"}};
    // Just the part after the first paragraph is compared, so that paragraph may be reworded as
    // long as it ends with a full stop and an empty line.
    for (const auto& [type, params, lines] : benefits)
        EXPECT_THAT(Benefit::parse(JsonValue::object().set("benefit_type", type).set("params", params))->effectsText,
                    testing::EndsWith(std::string(".\n\n") + lines));
}

}  // namespace

}  // namespace korvadia
