/*
 * Checks that passwords, keys, reports and links go to the hosts they are meant for. The tests
 * feed the client answers with unsuitable market ids, report hosts or plain http links, then
 * trigger requests and look at their addresses. Leaving a market or a world is the turning point
 * in several of them: what belonged to it must not reach the next one.
 */
#include "messages/LogErrorSignals.h"
#include "models/account/LoginManager.h"
#include "models/campaigns/CrmCampaign.h"
#include "models/player/SupportToolModel.h"
#include "server/GameWorldModel.h"
#include "server/errors/AppActivityLogModel.h"
#include "server/errors/ErrorLogModel.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::StartsWith;

class OtherHosts : public ToldWorld {
protected:
    // The addresses of the requests since the last call of this function.
    std::vector<std::string> takeAddresses() {
        std::vector<std::string> all;
        // Answers an open request and looks again, so requests that an answer sets off are
        // collected too; the loop ends when nothing is open.
        for (; !http.open.empty(); answer("{}")) all.push_back(http.request().url);
        return all;
    }
    static JsonValue dsn(const std::string& host) {
        // Without a host the object lacks the key, as if the server named no host for reports.
        return host.empty() ? JsonValue::object()
                            : JsonValue::object().set("sentry_mobile_dsn", "https://key@" + host + "/1");
    }
};

TEST_F(OtherHosts, GetNoPasswordByTheNameOfAMarket) {
    auto& markets = get<MarketModel>();
    // An id becomes the beginning of a host name. In an address the text before an @ is mere user
    // information, so "fr@" with a host behind it would lead to that host. None of these ids
    // consists of two small letters. The list must drop them but keep the fr beside them, and
    // choosing one must leave the market at de.
    for (const char* id : {"fr        @evil.example/", "fr@evil.example/", "evil.example/", "fr.", "FR", "f1", ""}) {
        markets.loadMarketList();
        answer(JsonValue::array()
                   .append(JsonValue::object().set("id", id))
                   .append(JsonValue::object().set("id", "fr"))
                   .view()
                   .write());
        EXPECT_THAT(markets.get_markets(), ElementsAre(Market("fr"))) << id;
        markets.setMarketById(id);
        get<LoginManager>().login("Leonidas", "s3cret");
        EXPECT_THAT(takeAddresses(), Each(StartsWith("https://de0.example/"))) << id;
    }
}

TEST_F(OtherHosts, GetNoKeyOfTheMarketThatThePlayerLeaves) {
    get<Session>().masterKey = "k3y";
    get<MarketModel>().setMarketById("de");
    // The key goes along while the market stays de; the change to fr must leave it out.
    EXPECT_THAT(takeAddresses(), ElementsAre(HasSubstr("ssid=k3y")));
    get<MarketModel>().setMarketById("fr");
    EXPECT_THAT(takeAddresses(),
                ElementsAre(testing::AllOf(StartsWith("https://fr0.example/"), Not(HasSubstr("k3y")))));
}

TEST_F(OtherHosts, GetNoReportsFromAnotherWorldThanTheirOwn) {
    const auto reportedTo = [&] {
        get<LogErrorSignals>().logMessage("Troy fell");
        loop.advance(1000);
        return takeAddresses();
    };
    // A world's own report host counts only inside that world. Elsewhere the master's host is
    // used, and if there is none, the report goes to the API of the current server: de0 outside,
    // de1 in the next world.
    const struct {
        const char *ofMaster, *outside, *inNextWorld;
    } cases[] = {{"", "https://de0.example/api", "https://de1.example/api"},
                 {"master.example", "https://master.example/", "https://master.example/"}};
    for (const auto& [ofMaster, outside, inNextWorld] : cases) {
        get<ErrorLogModel>().initializeByMaster(dsn(ofMaster));
        enter(dsn("first.example").view().write());
        EXPECT_THAT(reportedTo(), ElementsAre(StartsWith("https://first.example/")));
        leave();
        get<WorldLoginModel>().logout();
        EXPECT_THAT(reportedTo(), ElementsAre(StartsWith(outside)));
        enter("{}");
        EXPECT_THAT(reportedTo(), ElementsAre(StartsWith(inNextWorld)));
        leave();
    }
}

TEST_F(OtherHosts, GetNothingOfTheWorldThatThePlayerHasLeft) {
    enter(dsn("first.example").view().write());
    get<LogErrorSignals>().logMessage("Troy fell");
    http.answer({503, "", ""});
    leave();
    EXPECT_THAT(get<AppActivityLogModel>().get_activities(), IsEmpty());
    enter(dsn("second.example").view().write());
    // A minute gives time for another attempt after the 503. Reports of the first world must still
    // go to its own host, and the second world's host must receive nothing.
    loop.advance(60'000);
    const auto addresses = takeAddresses();
    EXPECT_THAT(addresses, Contains(StartsWith("https://first.example/")));
    EXPECT_THAT(addresses, Not(Contains(StartsWith("https://second.example/"))));
}

// Without HTTPS, anybody who reads the connection could log in as the player or change the answers.
TEST_F(OtherHosts, AreAskedByHttpsWhateverAServerNames) {
    struct Page : Listener {
        void open(const std::string& url) { address = url; }
        std::string address;
    } page;
    get<SupportToolModel>().requestSupportSessionUrl(nullptr, {&page, &Page::open});
    answer(R"({"support_url":"http://help.example/?key=1"})");
    EXPECT_EQ(page.address, "https://help.example/?key=1");
    get<SupportToolModel>().createDataPrivacyManagementUrl({&page, &Page::open});
    // Capital letters in the scheme must not keep it from being replaced.
    answer(R"({"data_privacy_management_url":"HTTP://data.example/?key=1"})");
    EXPECT_EQ(page.address, "https://data.example/?key=1");

    // Phone and tablet get the same picture, so the result doesn't depend on the kind of device.
    const auto offer = CrmCampaign::parse(JsonValue::parse(
        R"({"campaign_data":{"content":{"phone":"http://offers.example/1.png","tablet":"http://offers.example/1.png"}}})"));
    EXPECT_EQ(offer->url, "https://offers.example/1.png");

    enter(R"({"urls":{"static":"http://maps.example"}})");
    EXPECT_EQ(get<GameWorldModel>().get_staticMapDataUrl(), "https://maps.example/data/");
}

}  // namespace
}  // namespace korvadia
