#include "practice/Faults.h"

#include <algorithm>

namespace korvadia::practice {
namespace {

constexpr struct FaultName {
    std::string_view name;
    Fault::Kind kind;
} faultNames[] = {{"delay", Fault::Delay},
                  {"cut", Fault::Cut},
                  {"double", Fault::Double},
                  {"refuse", Fault::Refuse},
                  {"maintenance", Fault::Maintenance},
                  {"bad-request", Fault::BadRequest},
                  {"outdated", Fault::Outdated},
                  {"hard-update", Fault::HardUpdate},
                  {"lost-session", Fault::LostSession},
                  {"redirect", Fault::Redirect},
                  {"html", Fault::Html},
                  {"truncated", Fault::Truncated},
                  {"wrong", Fault::Wrong}};

}  // namespace

bool Faults::strikes(Fault::Kind kind, const std::string& call, int* milliseconds) {
    const auto fault = std::ranges::find_if(
        _faults, [&](const Fault& one) { return one.kind == kind && (one.call.empty() || one.call == call); });
    if (fault == _faults.end()) return false;
    if (milliseconds) *milliseconds = fault->milliseconds;
    if (--fault->times <= 0) _faults.erase(fault);
    return true;
}

bool Faults::isInMaintenance(const std::string& server, bool isPolled) {
    const auto fault = std::ranges::find_if(_faults, [&](const Fault& one) {
        return one.kind == Fault::Maintenance && (one.server.empty() || one.server == server);
    });
    if (fault == _faults.end()) return false;
    if (isPolled && --fault->times <= 0) _faults.erase(fault);
    return true;
}

bool faultKindNamed(const std::string& name, Fault::Kind& kind) {
    const auto* found = std::ranges::find(faultNames, std::string_view(name), &FaultName::name);
    if (found == std::end(faultNames)) return false;
    kind = found->kind;
    return true;
}

std::vector<Record> brokenNotices() {
    const auto backbone = [](json::value subject, json::value payload) {
        return Record{{"type", "backbone"}, {"subject", std::move(subject)}, {"param_str", std::move(payload)}};
    };
    return {
        {{"type", "backbone"}},
        {{"param_str", "{}"}},
        {{"type", "somethingnew"}, {"param_str", "{}"}},
        backbone("Town", nullptr),
        backbone("Town", "{\"Town\":{\"id\":"),
        backbone("Town", "[]"),
        backbone("Town", "{}"),
        backbone("Town", "{\"Town\":null}"),
        backbone("Town", "{\"Town\":{\"name\":\"Nowhere\"}}"),
        backbone("Buildings", "{\"Buildings\":{\"id\":{},\"main\":\"high\"}}"),
        backbone("BuildingOrder", "{\"BuildingOrder\":{\"id\":-1,\"town_id\":[],\"cancel_refund\":7}}"),
        backbone("BuildingOrder", "{\"DeletedModelNotification\":null}"),
        backbone("BuildingOrder", "{\"DeletedModelNotification\":{\"deleted_class_type\":\"BuildingOrder\"}}"),
        backbone("SomethingNew", "{\"SomethingNew\":{\"id\":1}}"),
        backbone(17, "{\"17\":{\"id\":1}}"),
        {{"type", "systemmessage"}, {"subject", "conquestInfo"}, {"param_str", "{\"won\":"}},
        {{"type", "mass_notification"}, {"param_id", 4}},
        {{"type", "mass_notification"}, {"param_id", 4}, {"param_str", "no JSON"}},
        {{"type", "building_finished"}, {"param_str", "no JSON"}},
    };
}

}  // namespace korvadia::practice
