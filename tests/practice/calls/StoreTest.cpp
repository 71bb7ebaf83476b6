/*
 * Follows a purchase through the store's own paths: list the products, buy, see the purchase open,
 * book it. The product and signature come from the product list, and the record that a purchase
 * returns supplies the id for the booking.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTheStore) {
    const Json products = ask("ApiMobileProducts.getProductList", {{"platform", "apple"}});
    const std::string product = products.at(0)["external_product_id"].text(),
                      signature = products.at(0)["signature"].text();
    const auto store = [&](const std::string& wish, const Record& details) {
        return client.fetch("de1", "/store/" + wish, json::serialize(details));
    };
    EXPECT_THAT(store("products", {}), testing::HasSubstr("4.99 play money"));

    Record purchase{{"player", me}, {"product", product}, {"signature", "another's"}};
    // A signature that does not belong to the product yields no purchase, only null.
    EXPECT_EQ(store("purchase", purchase), "null");
    purchase["signature"] = signature;
    change([&](World& world, Record&) {
        // The offer ends 60 seconds from now; time counts milliseconds, ends_at seconds.
        world.add("gold_offers", {{"player_id", me}, {"bonus", 20}, {"ends_at", time / 1000 + 60}});
    });
    const std::string open = store("purchase", purchase);
    EXPECT_EQ(store("open", {{"player", me}}), "[" + open + "]");

    const auto gold = [&] {
        std::int64_t amount = 0;
        change([&](World&, Record& player) { amount = whole(player, "gold"); });
        return amount;
    };
    const auto before = gold();
    change([](World& world, Record&) { world.table("gold_offers").clear(); });
    const Record booking{{"id", recordFrom(open).at("id")}};
    // Booking the same id twice must pay only once.
    for (int time = 0; time < 2; ++time) store("book", booking);
    EXPECT_EQ(gold(), before + 120) << "the purchase was paid before the offer ended";
    EXPECT_EQ(store("open", {{"player", me}}), "[]");
}

}  // namespace
}  // namespace korvadia::practice
