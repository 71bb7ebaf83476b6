/*
 * Buys gold and an advisor in a practice store and checks that the player gets the goods exactly
 * once, whether the payment succeeds, fails or is interrupted. Each login takes its store from
 * PaymentExtension::create, which the tests set to a function that also keeps the store in the
 * fixture's static pointer. Through this pointer a test decides how the next purchase ends or
 * which error the store reports. The sums of gold then prove the result, as anything lost or
 * booked twice would change them.
 */
#include "client/units/UnitsFixture.h"
#include "messages/OpenSupportSignal.h"
#include "messages/SoundNames.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/store/PaymentService.h"
#include "models/store/PracticeStore.h"
#include "models/store/ProductsModel.h"
#include "server/time/HeartbeatModel.h"
#include "widgets/sidebar/ButtonWithCountdown.h"

namespace korvadia {
namespace {

using testing::Contains, testing::HasSubstr, testing::IsSupersetOf;
using Ending = ScriptedPayment::Ending;

class TheGoldShop : public InABuilding {
protected:
    // The pointer is static and would otherwise carry the store of one test into the next.
    ~TheGoldShop() override { store = nullptr; }

    // Enters with a store whose purchases end as the test says.
    void enterWithStore(const std::string& changes) {
        settings.world = "two-towns";
        settings.changes = changes;
        game();
        PaymentExtension::create = []() -> Ref<PaymentExtension> { return store = make<PracticeStore>(); };
        enter();
    }
    // The ending has to be set before the tap, which starts the purchase at once.
    void buy(const char* price, Ending ending = Ending::Consumed) {
        store->purchaseEnding = ending;
        tap(price);
    }
    // Comes to rest first, so that a late second booking would be counted too, and checks that no
    // wait was left on the screen.
    void expectGold(int amount) {
        rest();
        EXPECT_EQ(gold(), amount);
        EXPECT_FALSE(isKeptWaiting());
    }

    // Static, so that the functions given to create can reach it without capturing the fixture. It
    // points to the store of the latest login.
    static inline Ref<PracticeStore> store;
};

TEST_F(TheGoldShop, SellsMoreForTheFirstPurchaseAndLosesNone) {
    // 5400 seconds are an hour and a half, so a moment later the sidebar shows 01h 29m and the
    // shop a time that begins with 1:29.
    enterWithStore(R"({"gold": 500, "records": {"gold_offers": [{"bonus": 20, "ends_in": 5400}]}})");
    see("01h 29m");
    play("tap #ShopCashOfferIconUi");
    seeAll({"BUY GOLD", "20% more gold", "1:29:"});
    rest();
    EXPECT_THAT(texts(), IsSupersetOf({"100", "250", "600", "1500", "+20", "+50", "+25%", "+50%", "+87%"}));
    EXPECT_THAT(texts(), Contains("Best seller").Times(1));
    checkPicture();
    const int drawn = stage().get_drawnFrames();
    pass(3);
    EXPECT_LT(stage().get_drawnFrames() - drawn, 10) << "the icon does not glow under a screen";

    game().takeSounds();
    // The package has 250 gold, and the offer adds 20%, which is 50, so 500 becomes 800. The offer
    // holds for one purchase and disappears with it.
    buy("9.99 play money");
    see("Purchase successful. \"250 gold (practice)\"");
    EXPECT_FALSE(find<ButtonWithCountdown>());
    seeNo("20% more gold");
    expectGold(800);
    EXPECT_THAT(game().takeSounds(), Contains(HasSubstr(SoundNames::PREMIUM_GOLD)).Times(1));
    back();
    seeNo("01h 29m");
    // The sum is checked again after leaving the shop and after a new login, as a purchase that
    // was not closed properly could be booked again there.
    expectGold(800);
    play("logout\n enter");
    expectGold(800);

    open("BuyGoldScreen");
    // A cancelled payment leaves the 800 as they are. The next one gets no bonus any more and
    // gives 800 + 250 = 1050.
    buy("9.99 play money", Ending::Cancelled);
    expectGold(800);
    buy("9.99 play money");
    see("Purchase successful."), seeNo("Purchase successful.");
    expectGold(1050);

    // A failed purchase leads to the support, and the ticket must already name the product that
    // the player tried to buy.
    Ref<SupportTicketData> ticket;
    get<OpenSupportSignal>().add(this, [&](Ref<SupportTicketData> asked) { ticket = asked; });
    buy("4.99 play money", Ending::Failed);
    see("The purchase could not be finished."), tap("Support");
    ASSERT_TRUE(ticket);
    EXPECT_EQ(ticket->get_ticketType(), SupportTicketData::PREMIUM_TYPE);
    EXPECT_EQ(ticket->get_additionalData()["productId"].text(), "korva.gold.100");
}

// When the offer ends, each package moves to the place of the next one.
TEST_F(TheGoldShop, SellsNothingElseToWhoTapsAsTheOfferEnds) {
    enterWithStore(R"({"records": {"gold_offers": [{"bonus": 20, "ends_in": 20}]}})");
    open("BuyGoldScreen");
    // The place is noted while the offer is still shown and is touched just after it has vanished.
    // By then another package may lie there, so this touch must not buy anything, while a new tap
    // on the price does.
    const Point place = script().player.placeOfText("4.99 play money");
    while (shows("20% more gold")) pass(0.05);
    script().player.touch({place}, 0.05);
    EXPECT_FALSE(get<PaymentService>().get_isPurchaseInProgress());
    tap("4.99 play money");
    see("Purchase successful. \"100 gold (practice)\"");
}

TEST_F(TheGoldShop, FinishesAfterTheNextLoginWhatALogoutHasInterrupted) {
    enterWithStore(R"({"gold": 500})");
    open("BuyGoldScreen");
    // After 0.3 seconds the payment is still open, and the logout interrupts it.
    buy("4.99 play money"), pass(0.3);
    EXPECT_TRUE(get<PaymentService>().get_isPurchaseInProgress());
    play("logout\n enter");
    see("We have restored some pending purchases"), tap("Close"), seeNo("Purchase successful.");
    // The interrupted package is booked once after the login: 500 + 100 = 600. The shop must then
    // work as usual, and 250 more make 850.
    expectGold(600);
    open("BuyGoldScreen");
    buy("9.99 play money");
    expectGold(850);
}

// The next purchase is booked while the payment is still open, and the header shows the gold before the store has
// answered.
TEST_F(TheGoldShop, BringsEachPurchaseOnceWhateverIsLostOnTheWay) {
    enterWithStore(R"({"gold": 500})");
    open("BuyGoldScreen");
    // The server books the purchase, but its answer is lost. The repetition must not book it
    // again, so the result is 600 and not 700.
    servers().add({.kind = practice::Fault::Cut, .call = "store/purchase"});
    buy("4.99 play money"), see("Purchase successful.");
    expectGold(600);

    rest(), buy("4.99 play money"), pass(0.5);
    // A fetch in the middle of the payment already brings the booked gold to the header. When the
    // payment ends, the same 100 must not be added a second time, so it stays at 700.
    get<DoDummyFetchSignal>().dispatch(), pass(0.3);
    EXPECT_EQ(gold(), 700);
    EXPECT_TRUE(get<PaymentService>().get_isPurchaseInProgress());
    // Waits until the notice of the purchase before has gone, as it has the same text and would be
    // mistaken for the new one.
    seeNo("Purchase successful."), see("Purchase successful.");
    expectGold(700);

    // The store fails to finish this purchase, so the gold stays at 700 at first and reaches 800
    // when it is tried again a few seconds later.
    rest(), buy("4.99 play money", Ending::ConsumingFailed);
    see("Your purchase is on its way"), checkPicture();
    expectGold(700);
    pass(5), tap("Close"), expectGold(800);

    // Now the answers to two different calls are lost in one purchase. It still ends with one
    // booking, from 800 to 900.
    for (const char* lost : {"store/purchase", "store/open"})
        servers().add({.kind = practice::Fault::Cut, .call = lost});
    buy("4.99 play money"), see("The store has not confirmed this purchase yet.");
    see("Purchase successful."), expectGold(900);
    EXPECT_FALSE(shows("Pending purchases restored")) << "the notice waits until the player leaves the shop";
    back(), see("Pending purchases restored"), tap("Close"), seeNo("Pending purchases restored");
}

TEST_F(TheGoldShop, SellsAnAdvisorToAPhone) {
    settings.poseAs("notch");
    enterWithStore("{}");
    const auto& advisors = get<PremiumFeaturesModel>();
    const auto product = get<ProductsModel>().getProductForAdvisor("commander");
    ASSERT_TRUE(product && product->get_hasValidPaymentInformation());
    get<PaymentService>().requestPurchase(*product);
    see("Purchase successful. \"Commander (practice)\"");
    const int shownAtOnce = advisors.getEndTimeFor("commander");
    // Directly after the purchase the game shows an end 14 days from the server's present time.
    // The fetch that follows must confirm this value, with ten seconds of tolerance, and not add
    // another 14 days.
    EXPECT_NEAR(shownAtOnce, practice::day * 14 + get<HeartbeatModel>().get_currentServertimeInSec(), 10);
    get<TriggerFetchNotificationSignal>().dispatch(), pass(1);
    EXPECT_NEAR(advisors.getEndTimeFor("commander"), shownAtOnce, 10);
}

TEST_F(TheGoldShop, TellsWhenThereIsNoStoreAndComesBackWithIt) {
    settings.poseAs("notch");
    game();
    // Without a function to make a store the shop has to say so, and a retry must end with the
    // same message instead of waiting forever.
    PaymentExtension::create = nullptr;
    enter();
    open("BuyGoldScreen");
    see("In-app purchases not available.");
    tap("Retry");
    EXPECT_FALSE(isKeptWaiting());
    see("In-app purchases not available."), checkPicture();

    // This store exists but reports an error until the test clears it, so a retry first fails with
    // another message and then succeeds.
    PaymentExtension::create = []() -> Ref<PaymentExtension> {
        store = make<PracticeStore>();
        store->error = PaymentError{"7", "Nobody is there"};
        return store;
    };
    play("logout\n enter");
    open("BuyGoldScreen");
    tap("Retry"), see("Connection to the payment service is currently not possible.");
    EXPECT_FALSE(isKeptWaiting());
    store->error.reset();
    tap("Retry"), see("250 gold (practice)");
    EXPECT_FALSE(isKeptWaiting());

    // On an iPhone the store also sells the advisors.
    play("logout\n enter");
    // The new login has made a new store with the error set again, so the advisors' page goes
    // through the same steps: no store at first, then no connection, then the price.
    open("AdvisorOverlayScreen"), see("In-app purchases not available."), checkPicture();
    tap("Retry"), see("Connection to the payment service is currently not possible.");
    EXPECT_FALSE(isKeptWaiting());
    store->error.reset();
    tap("Retry"), see("14 days for 4.99 play money");
    EXPECT_FALSE(isKeptWaiting());
}

}  // namespace
}  // namespace korvadia
