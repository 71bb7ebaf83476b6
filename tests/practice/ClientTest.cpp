/*
 * Sends the calls the servers know through the client's own request code and checks that none is
 * left out. The first test registers a player, enters a world and makes the calls in one long
 * sequence, where a session, a town or an order from one call is used by later ones. In between it
 * edits the world so that the next calls find what they need. The fixture records the name of each
 * call sent, and at the end these names must equal those listed by the features. The second test
 * loads plain pages, reports and control pages.
 */
#include <optional>

#include "core/Gzip.h"
#include "core/Injector.h"
#include "device/CurlHttp.h"
#include "device/DeviceProfile.h"
#include "foundation/ResetManager.h"
#include "messages/LogErrorSignals.h"
#include "practice/Movements.h"
#include "practice/Player.h"
#include "practice/Practice.h"
#include "practice/Shape.h"
#include "practice/Town.h"
#include "server/api/ApiCall.h"
#include "server/api/JsonHttpService.h"
#include "server/api/ProfilingService.h"

namespace korvadia::practice {
namespace {

// The client's own way to the servers, without its models.
class Client : public Listener {
public:
    explicit Client(const Servers& servers) : _servers(servers) {
        _injector.mapSingleton<AppActivityLogSignal>();
        _injector.mapSingleton<ApiCallRespondedSignal>();
        _injector.mapSingleton<ResetManager>();
        _injector.mapSingleton<ProfilingService>();
        _injector.mapSingleton<JsonHttpService>();
        _injector.get<ApiCallRespondedSignal>().add(this, &Client::onAnswer);
    }

    // Sends a call as it is agreed, with these parameters, and gives its result.
    template <class V>
    JsonValue send(const Call<V>& call, const std::string& host, const std::string& session, const JsonValue& params) {
        const std::string name = call.name;
        const std::size_t dot = name.find('.');
        ApiRequest request(name.substr(0, dot), name.substr(dot + 1));
        request.withParameters(params).withVersion(call.manner.version).withMethod(call.manner.get ? "GET" : "POST");
        if (call.manner.quiet) request.withoutNotifications();
        request.requestUrl = "https://" + host + "." + _servers.address() + "/api";
        // The host de0 takes the session as ssid and the world de1 as gsid, told apart by the
        // host's last character. The town is sent with every call, as 0 until the test has set it.
        request.queryParams = {{host.ends_with('0') ? "ssid" : "gsid", session}, {"town_id", std::to_string(town)}};

        // The wait below ends as soon as _answer is set, so the previous one must be gone before
        // the call is queued.
        _answer = nullptr;
        _injector.get<JsonHttpService>().enqueue(make<ApiCall>(request));
        while (!_answer) _loop.turn();
        EXPECT_EQ(_answer->responseData.status, "ok") << name << ": " << _answer->responseData.errorMessage;
        return JsonValue(_answer->responseData.get_result());
    }

    // A page of one of the hosts, or what it says to a body.
    std::string fetch(const std::string& host, const std::string& path, const std::string& body = "") {
        // The body decides the method: a caller who wants a POST must send at least one character.
        HttpRequest request{"https://" + host + "." + _servers.address() + path, body.empty() ? "GET" : "POST"};
        request.body = body;
        // An optional tells a page that is empty from one that has not come yet.
        _page.reset();
        const auto exchange = _http.send(request, {this, &Client::onPage});
        while (!_page) _loop.turn();
        return *_page;
    }

    int town = 0;

private:
    void onAnswer(ApiCall& call) { _answer = &call; }
    void onPage(const HttpResponse& response) { _page = response.body; }

    const Servers& _servers;
    // Declared before the sleeper and the HTTP client, which are built from it and are destroyed
    // before it.
    Loop _loop;
    Sleeper _sleeper{_loop};
    CurlHttp _http{_loop, _sleeper, {_servers.certificate()}};
    DeviceProfile _device;
    Injector _injector;
    Ref<ApiCall> _answer;
    std::optional<std::string> _page;
};

// Every call that the servers know, in an order that makes sense. What is sent and what comes back have the agreed
// shape: the servers complain of both.
class EveryCall : public Practice {
protected:
    // Looks through the call lists of all features, master or world as the member pointer says,
    // for the first call with this name whose shape accepts the parameters. The name alone is not
    // enough, as a list may hold several forms of a call. If none fits, the test is marked as
    // failed and goes on with an empty result.
    template <class V>
    Json send(std::span<const Call<V>> Feature::*calls, const std::string& host, const std::string& session,
              const std::string& name, const Record& params) {
        for (const Feature* feature : features())
            for (const Call<V>& call : feature->*calls) {
                if (name != call.name || !Shape(call.takes).complaints(params).empty()) continue;
                // The last character of the host goes in front, so ApiUpdateDummy.read counts
                // apart as 0ApiUpdateDummy.read on de0 and 1ApiUpdateDummy.read on de1.
                asked.insert(host.back() + name);
                // The parameters pass through text, because the test builds them with another JSON
                // type than the client takes.
                answer = client.send(call, host, session, JsonValue::parse(json::serialize(params)));
                return answer;
            }
        ADD_FAILURE() << name << " takes other parameters";
        return {};
    }
    Json askMaster(const std::string& name, const Record& params = {}) {
        return send(&Feature::masterCalls, "de0", masterSession, name, params);
    }
    Json ask(const std::string& name, const Record& params = {}) {
        return send(&Feature::calls, "de1", session, name, params);
    }
    json::value firstOrder(const char* table) {
        json::value id;
        servers.visit("de1", [&](World& world) { id = world.table(table).begin()->first; });
        return id;
    }

    Client client{servers};
    JsonValue answer;
    // Calls to de0 made before the login go out with an empty session.
    std::string masterSession, session;
    std::set<std::string> asked;
};

TEST_F(EveryCall, PassesTheClientsOwnRequestCode) {
    const Record intent{{"intent_validator", "Default"},
                        {"intent",
                         {{"name", "Leonidas"},
                          {"password", "secret"},
                          {"password_confirmation", "secret"},
                          {"email", "leonidas@sparta.gr"},
                          {"terms_accepted", true},
                          {"captcha", ""}}}};
    const Record world{{"world_id", "de1"}, {"terminate_vacation_confirmed", false}};
    const Record report{{"0", {{"stack", "(no stack)"}, {"message", "Lost"}}}};
    const Record event{{"definition_id", "defeated"}, {"data", {{"action", "restart"}}}};

    askMaster("ApiSentry.getMobileLoggingDsn");
    askMaster("ApiDebug.logClientError", report);
    askMaster("ApiEnvironment.getMarketList");
    askMaster("ApiMobile.dummyFetch");
    askMaster("ApiUpdateDummy.read");
    askMaster("ApiMasterPlayerRegistration.registerAndLoginGuest");
    askMaster("ApiMasterPlayerRegistration.validateIntent", intent);
    // The hash from the registration is what the second login below uses in place of the password.
    const std::string hash =
        askMaster("ApiMasterPlayerRegistration.registerAndLoginToBestWorld", intent)["passwordhash"].text();
    askMaster("ApiMasterAuthentication.login", {{"player_name", "Leonidas"},
                                                {"password", "secret"},
                                                {"auth_type", "auth_type_normal"},
                                                {"distinct_session_id_needed", "true"},
                                                {"clean_logout", "true"}});
    // Of the two logins only this one's session is kept, and the calls to de0 that follow use it.
    masterSession = askMaster("ApiMasterAuthentication.login", {{"player_name", "Leonidas"},
                                                                {"password_hash", hash},
                                                                {"auth_type", "auth_type_by_hash"},
                                                                {"distinct_session_id_needed", "true"}})["sessionid"]
                        .text();
    askMaster("ApiMasterDeletion.restore");
    askMaster("ApiPlayer.requestPassword", {{"username", "Leonidas"}, {"email", "leonidas@sparta.gr"}});
    askMaster("ApiPlayer.getPlayedWorlds");
    askMaster("ApiBannedPlayer.acceptPunishment", {{"world_id", "de1"}, {"h", ""}, {"option", "restart"}});
    askMaster("ApiMasterGameBridge.rejectDeleteRequestFromMaster", {{"world_id", "de1"}});
    askMaster("ApiMasterGameBridge.loginToNewGameWorld", world);
    session = askMaster("ApiMasterGameBridge.loginToGameWorld", world)["session_id"].text();

    // From here on the calls carry the new town's id as town_id.
    client.town =
        ask("ApiGameLogin.finalizeGameLogin", {{"cid", "1"}, {"restart", false}})["initial_town_id"].integer();
    servers.visit("de1", [](World& world) { world.settings()["quests"] = true; });
    ask("ApiGameLogin.getInitialGameData");
    ask("ApiOlympus.read");
    ask("ApiGameLogin.loginFinished", {{"log_startup_time", false}});
    for (const char* call : {"ApiCommandsMenuBubble.forceUpdate", "ApiPlayerHints.read", "ApiUpdateDummy.read",
                             "ApiNotifications.mobileDummyFetch", "ApiOverviews.getTownListActivities",
                             "ApiBuildingBuildData.forceUpdate", "ApiBuildingLumber.getDataWithMaxLevel",
                             "ApiBuildingStoner.getDataWithMaxLevel", "ApiBuildingIroner.getDataWithMaxLevel",
                             "ApiBuildingFarm.getData", "ApiBuildingFarm.requestMilitiaAndReturnData",
                             "ApiBuildingStorage.read", "ApiBuildingHide.getData", "ApiBuildingWall.getData"})
        ask(call);
    ask("ApiReports.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", 0}});
    ask("ApiDailyLoginGift.read");
    servers.visit("de1", [](World& world) { world.settings()["is_mystery_box_active"] = true; });
    ask("ApiDailyLoginBonus.forceUpdate");
    ask("ApiPlayerHint.setHidden", {{"type", "extend_power"}, {"hidden", true}});
    ask("ApiBuildingHide.storeIron", {{"iron_to_store", 10}});
    ask("ApiTown.setTownName", {{"town_name", "Sparta"}});
    ask("ApiTown.getBuildingLevelByType", {{"building_type", "theater"}});
    ask("ApiBuildingOrder.buildUp", {{"building_id", "lumber"}, {"build_for_gold", true}});
    ask("ApiBuildingMain.finishForGold", {{"order_id", firstOrder("building_orders")}});
    // finishForGold must leave the order in the table, since firstOrder reads the same table again
    // for this call and needs a row there.
    ask("ApiBuildingOrder.buyInstant", {{"order_id", firstOrder("building_orders")}, {"costs", 15}});
    ask("ApiBuildingOrder.tearDown", {{"building_id", "lumber"}});
    // The call names only the town, so it relies on the order that tearDown has just placed there.
    ask("ApiBuildingOrder.cancel", {{"target_town_id", client.town}});
    ask("ApiBuildingTemple.changeGod", {{"god_id", "athena"}});

    // Prepares the cast and the spying below: the favor is for athena, the god chosen just before,
    // and the hidden iron covers the 1 that the spy is sent with.
    servers.visit("de1", [&](World& world) {
        (*world.find("players", 1002))["favor"] = Record{{"athena", 130}};
        (*world.find("towns", client.town))["hidden_iron"] = 1000;
    });
    for (const char* call : {"ApiTownInfo.getCastablePowers", "ApiTownInfo.getTrading", "ApiTownInfo.getEspionage"})
        ask(call, {{"target_id", 2002}});
    ask("ApiTownInfo.cast", {{"target_id", client.town}, {"power_id", "town_protection"}});
    ask("ApiTownInfo.trade", {{"target_id", 2002}, {"wood", 1}, {"iron", 0}, {"stone", 0}});
    // Extends the power cast two calls earlier, so the cast must come first.
    ask("ApiPremium.extendPowerWithGold", {{"power_id", "town_protection"}});
    Id goods = 0;
    // The last row has the highest id, which is that of the goods just sent.
    servers.visit("de1", [&](World& world) { goods = world.table("trades").rbegin()->first; });
    ask("ApiTrade.cancel", {{"id", goods}});
    ask("ApiTownInfo.spy", {{"target_id", 2002}, {"espionage_iron", 1}});

    const Record ground{{"unit_type", "ground"}};
    ask("ApiUnitOrders.getData", ground);
    ask("ApiUnitOrders.build", {{"unit_type", "ground"}, {"unit_id", "sword"}, {"amount", 3}});
    ask("ApiUnitOrders.finishForGoldAndReturnOrders",
        {{"unit_type", "ground"}, {"order_id", firstOrder("unit_orders")}});
    ask("ApiUnitOrder.buyInstant", {{"order_id", firstOrder("unit_orders")}, {"costs", 15}});
    // The order above has been bought, so the cancel below needs a new one.
    ask("ApiUnitOrders.build", {{"unit_type", "ground"}, {"unit_id", "sword"}, {"amount", 1}});
    ask("ApiUnitOrders.cancelAndReturnOrders", ground);

    ask("ApiProgressable.markAsRead", {{"progressable_id", "StartTutorialQuest"}});
    ask("ApiProgressable.progressTo", {{"progressable_id", "StartTutorialQuest"}, {"state", "closed"}});

    // emplace adds the points only if the player has no such member yet, whereas the assignment of
    // 30 further down replaces the value.
    servers.visit("de1", [&](World& world) { world.find("players", 1002)->emplace("culture_points", 1); });
    ask("ApiMobileAcademy.getData");
    ask("ApiMobileAcademy.researchAndReturnData", {{"id", "archer"}});
    ask("ApiMobileAcademy.finishForGoldAndReturnOrders", {{"order_id", firstOrder("research_orders")}});
    ask("ApiResearchOrder.buyInstant", {{"order_id", firstOrder("research_orders")}, {"costs", 15}});
    // Reverting needs archer as a finished research, which buyInstant has made it. The next two
    // calls then start it again and cancel it.
    ask("ApiMobileAcademy.revertResearch", {{"id", "archer"}});
    ask("ApiMobileAcademy.researchAndReturnData", {{"id", "archer"}});
    ask("ApiMobileAcademy.cancelAndReturnOrders");

    // The triumph is given battle points, and the blessed town calls a casual world. Row 7 is 5
    // swords of this town standing in town 1, for the calls that send troops back.
    servers.visit("de1", [&](World& world) {
        world.settings()["casual_world"] = true;
        (*world.find("players", 1002))["battle_points"] = 100;
        world.add("units", {{"id", 7}, {"home_town_id", client.town}, {"current_town_id", 1}, {"sword", 5}});
    });
    ask("ApiBuildingPlace.getCulture");
    ask("ApiBuildingPlace.startCelebrationExpressive", {{"celebrate_type", "triumph"}});
    ask("ApiBuildingPlace.getData");
    ask("ApiBuildingPlace.getUnitsBeyond");
    // Takes 2 of the 5 swords, so 3 are left in row 7 for sendBack on the next line.
    ask("ApiUnits.sendBackPart", {{"units_id", 7}, {"params", Record{{"sword", 2}, {"archer", 0}}}});
    ask("ApiBuildingPlace.sendBack", {{"support_id", 7}});
    ask("ApiCasualWorldsBlessedTown.setBlessedTown", {{"town_id", client.town}});
    ask("ApiCasualWorldsBlessedTown.read");

    // The conquest calls below refer to this takeover by its id 8 or by its target 2003. It ends a
    // day from now, so it is still running when they are made.
    servers.visit("de1", [&](World& world) {
        world.add(
            "takeovers",
            {{"id", 8}, {"origin_town_id", client.town}, {"target_town_id", 2003}, {"finished_at", world.now() + day}});
    });
    ask("ApiTownInfo.getDetailedAttackInfoWithResearches", {{"target_id", 2003}});
    ask("ApiTownInfo.sendUnits", {{"params", Record{{"sword", 1}}}, {"sending_type", "support"}, {"target_id", 2003}});
    // Reservation 9 belongs to the alliance the player is put into here, and the calls below
    // assign and delete it by that id.
    servers.visit("de1", [](World& world) {
        (*world.find("players", 1002))["alliance_id"] = 1;
        world.add("reservations", {{"id", 9}, {"town_id", 2005}, {"alliance_id", 1}});
    });
    ask("ApiTownInfo.getInfo", {{"target_id", 2005}});
    ask("ApiTownReservation.addTownReservation", {{"town_id", 2003}, {"player_id", 1002}});
    ask("ApiTownReservation.assignPlayerToReservation", {{"player_id", 1002}, {"reservation_id", 9}});
    ask("ApiTownReservation.deleteTownReservation", {{"reservation_id", 9}});
    ask("ApiConquest.getData", {{"town_id", 2003}});
    // The public id comes from publishing, so the shared conquest is read between publish and
    // unpublish.
    const std::string publicId = ask("ApiConquest.publish", {{"command_id", 8}})["public_id"].text();
    ask("ApiConquest.getSharedConquestByPublicId", {{"public_id", publicId}});
    ask("ApiConquest.unpublish", {{"command_id", 8}});

    servers.visit("de1", [&](World& world) {
        Record& player = *world.find("players", 1002);
        hireAdvisor(world, player, "curator", world.now() + day);
        player["favor"] = {{"athena", 500}};
        // The fixed ids let the calls below name the movements: 5 is an attack that is read, given
        // a power and then cancelled, and 6 is a spy that is cancelled.
        for (const Id id : {5, 6})
            startMovement(world, {{"id", id},
                                  {"type", id == 5 ? "attack" : "spy"},
                                  {"origin_town_id", client.town},
                                  {"target_town_id", 2003}});
    });
    ask("ApiOverviews.getCommandOverview");
    ask("ApiCommands.getConquestInfo", {{"command_id", "8"}});
    ask("ApiCommands.getConquestMovements", {{"besieged_town_id", 2003}});
    ask("ApiCommands.getCommandAsArray", {{"command_id", "5"}});
    ask("ApiCommands.god", {{"command_id", "5"}});
    ask("ApiCommands.cast", {{"id", "5"}, {"power_id", "strength_of_heroes"}});
    ask("ApiCommands.cancelCommand", {{"id", "5"}});
    ask("ApiCommands.cancelEspionage", {{"id", "6"}});

    // Gives the player culture points and a colonize ship for settling place 7 on island 9.
    servers.visit("de1", [&](World& world) {
        (*world.find("players", 1002))["culture_points"] = 30;
        garrison(world, *world.find("towns", client.town))["colonize_ship"] = 1;
    });
    Record place{{"island_id", 9}, {"target_number_on_island", 7}};
    ask("ApiUninhabitedPlaceInfo.getColonizationDataByIslandId", place);
    place["params"] = Record{{"colonize_ship", 1}};
    ask("ApiUninhabitedPlaceInfo.sendColonizerByIslandId", place);

    ask("ApiMap.getDynamicDataForChunks", {{"0", {{"x", 25}, {"y", 25}}}, {"1", {{"x", 25}, {"y", 24}}}});
    ask("ApiIslandInfo.getInfo", {{"island_id", 1}});
    ask("ApiPlayerCitySkins.activate", {{"skin_id", "olympus"}});
    ask("ApiPlayerGuest.setName", {{"name", "Nikos"}});
    ask("ApiPlayerGuest.setEmailAndPassword", {{"email", "nikos@korinth.gr"}, {"password", "secret"}});
    ask("ApiNotifications.delete", {{"id", 1}});
    // This was sent to de0 at the beginning already, but it counts for de1 on its own.
    ask("ApiDebug.logClientError", report);
    ask("ApiEventTracking.logJsonEvent", event);
    ask("debug.commands_due", {{"offset", 12}, {"town_id", client.town}});
    ask("debugRequest.debugRequest");
    // The logout comes last because the calls to de1 need the session.
    ask("ApiGameAuthentication.softLogoutFromGameWorld");

    EXPECT_THAT(servers.complaints(), testing::IsEmpty());
    // The names get the prefix that send() has recorded, 0 for de0 and 1 for de1. The sets must be
    // equal, so a call added to a feature fails the test until it is sent here, while a call sent
    // twice or in several forms counts once.
    std::set<std::string> known;
    for (const Feature* feature : features()) {
        for (const Call<MasterVisit>& call : feature->masterCalls) known.insert(std::string("0") + call.name);
        for (const Call<Visit>& call : feature->calls) known.insert(std::string("1") + call.name);
    }
    EXPECT_EQ(asked, known);
}

TEST(Pages, AreFilesReportsAndControls) {
    Servers servers({.assets = KORVADIA_SOURCE "/src/practice/worlds"});
    Client client(servers);
    EXPECT_EQ(unpack(client.fetch("de1", "/data/de1_tiles.bin.gz")).size(), 6'000'000u);
    EXPECT_THAT(client.fetch("de0", "/assets/two-towns.json"), testing::HasSubstr("First Town"));
    // The path leads from the worlds directory to its parent, and the source there must not be
    // served.
    EXPECT_THAT(client.fetch("de0", "/assets/../main.cpp"), testing::Not(testing::HasSubstr("int main")));

    // The body makes this a POST, and the report must show up both in the servers' own list and on
    // the control page.
    client.fetch("de1", "/api/1/store/", "{\"message\": \"Lost\"}");
    EXPECT_THAT(servers.reports(), testing::ElementsAre(testing::HasSubstr("Lost")));
    EXPECT_THAT(client.fetch("de0", "/control/reports"), testing::HasSubstr("Lost"));

    client.fetch("de0", "/control/fault?kind=refuse", "now");
    // A Caller is used here because Client::send() expects the status ok and would fail the test
    // on the refusal.
    Caller player(servers);
    EXPECT_EQ(text(player.askMaster("ApiEnvironment.getMarketList", {}, {}), "status"), "error");
    EXPECT_THAT(client.fetch("de0", "/control/fault?kind=plague", "now"), testing::HasSubstr("no such fault"));
}

}  // namespace
}  // namespace korvadia::practice
