/*
 * Keeps the error reports that clients send and tells clients which address to use for mobile
 * logging. Reports arrive either before a world is entered or inside one, and both ways append the
 * call's parameters as one JSON text to the realm's shared list. The tables at the end tie the
 * call names to these functions.
 */
#include "practice/Feature.h"

namespace korvadia::practice {
namespace {

std::string reportAddress(const Realm& realm, const std::string& host) {
    return "https://key@" + host + "." + realm.domain() + "/1";
}

json::value keepReport(const MasterVisit& visit) {
    visit.realm.reports().push_back(json::serialize(visit.params));
    return nullptr;
}

json::value keepWorldReport(const Visit& visit) {
    visit.realm.reports().push_back(json::serialize(visit.params));
    return nullptr;
}

json::value loggingAddress(const MasterVisit& visit) {
    // The host is the market followed by "0", such as "en0" for "en"; inside a world, errorsData
    // uses the world's id instead.
    return {{"sentry_mobile_dsn", reportAddress(visit.realm, visit.market + "0")}};
}

void errorsData(const Visit& visit, Record& data) {
    data["sentry_config"] = {{"configuration", {{"sentry_log_size", 25}}}};
    data["sentry_mobile_dsn"] = reportAddress(visit.realm, visit.world.id());
}

constexpr const char* reports = "{}.stack:text, {}.message:text";

const Call<MasterVisit> errorMasterCalls[] = {
    {"ApiDebug.logClientError", reports, "", keepReport, {.quiet = true, .stranger = true}},
    {"ApiSentry.getMobileLoggingDsn", "", "sentry_mobile_dsn?:text", loggingAddress, {.stranger = true}},
};
// logJsonEvent stands here twice with different lists of permitted ids; the quiet entry takes just
// "defeated".
const Call<Visit> errorCalls[] = {
    {"ApiDebug.logClientError", reports, "", keepWorldReport, {.quiet = true, .townless = true}},
    {"ApiEventTracking.logJsonEvent",
     "definition_id:text=crm-response|defeated|popup|shop-open|shop-close|shop-error, data:object",
     "",
     noted,
     {.townless = true}},
    {"ApiEventTracking.logJsonEvent",
     "definition_id:text=defeated, data:object",
     "",
     noted,
     {.quiet = true, .townless = true}},
};

}  // namespace

extern const Feature errorFeature{.masterCalls = errorMasterCalls, .calls = errorCalls, .initialData = errorsData};

}  // namespace korvadia::practice
