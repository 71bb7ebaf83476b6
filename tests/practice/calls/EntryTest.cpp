/*
 * Makes the calls around a world: registering, logging in, entering, leaving and reporting errors.
 * Those through askMaster go to the master server with the master session, those through ask to
 * the game world with the session that enterWorld has stored.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

// Both servers get this same report. Each has its own call named ApiDebug.logClientError, and each
// of the two must be made.
const Record REPORT{{"0", {{"stack", "(no stack)"}, {"message", "Lost"}}}};

TEST_F(EveryCall, OfAnAccount) {
    const Record intent{{"intent_validator", "Default"},
                        {"intent",
                         {{"name", "Leonidas"},
                          {"password", "secret"},
                          {"password_confirmation", "secret"},
                          {"email", "leonidas@sparta.gr"},
                          {"terms_accepted", true},
                          {"captcha", ""}}}};
    askMaster("ApiEnvironment.getMarketList");
    askMaster("ApiMobile.dummyFetch");
    askMaster("ApiMasterPlayerRegistration.validateIntent", intent);
    // The registration answers with a hash, which the second login below sends in place of the
    // password.
    const std::string hash =
        askMaster("ApiMasterPlayerRegistration.registerAndLoginToBestWorld", intent)["passwordhash"].text();
    askMaster("ApiMasterAuthentication.login", {{"player_name", "Leonidas"},
                                                {"password", "secret"},
                                                {"auth_type", "auth_type_normal"},
                                                {"distinct_session_id_needed", "true"},
                                                {"clean_logout", "true"}});
    // The same call as before, but with password_hash and without clean_logout, so the shapes of
    // the login must allow both forms.
    askMaster("ApiMasterAuthentication.login", {{"player_name", "Leonidas"},
                                                {"password_hash", hash},
                                                {"auth_type", "auth_type_by_hash"},
                                                {"distinct_session_id_needed", "true"}});
    askMaster("ApiMasterDeletion.restore");
    askMaster("ApiPlayer.requestPassword", {{"username", "Leonidas"}, {"email", "leonidas@sparta.gr"}});
    // The guest from SetUp gets the name and the password here, not Leonidas: the registration
    // above doesn't replace the stored sessions.
    ask("ApiPlayerGuest.setName", {{"name", "Nikos"}});
    ask("ApiPlayerGuest.setEmailAndPassword", {{"email", "nikos@korinth.gr"}, {"password", "secret"}});
}

TEST_F(EveryCall, OnTheWayIntoAWorldAndOut) {
    askMaster("ApiUpdateDummy.read");
    askMaster("ApiPlayer.getPlayedWorlds");
    askMaster("ApiBannedPlayer.acceptPunishment", {{"world_id", "de1"}, {"h", ""}, {"option", "restart"}});
    askMaster("ApiMasterGameBridge.rejectDeleteRequestFromMaster", {{"world_id", "de1"}});
    askMaster("ApiMasterGameBridge.loginToNewGameWorld",
              {{"world_id", "de1"}, {"terminate_vacation_confirmed", false}});
    // Enters the world a second time after SetUp. This replaces the session and the town, and the
    // calls below use the new ones.
    enterWorld();
    ask("ApiGameLogin.loginFinished", {{"log_startup_time", false}});
    ask("ApiUpdateDummy.read");
    // Stays at the end, as the calls before it need the session it leaves.
    ask("ApiGameAuthentication.softLogoutFromGameWorld");
}

TEST_F(EveryCall, OfErrorReports) {
    askMaster("ApiSentry.getMobileLoggingDsn");
    askMaster("ApiDebug.logClientError", REPORT);
    ask("ApiDebug.logClientError", REPORT);
    ask("ApiEventTracking.logJsonEvent", {{"definition_id", "defeated"}, {"data", {{"action", "restart"}}}});
}

}  // namespace
}  // namespace korvadia::practice
