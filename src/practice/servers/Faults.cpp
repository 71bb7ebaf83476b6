/*
 * Decides which faults strike a call, and damages answers accordingly. Faults counts down the
 * waiting faults and drops those that are used up, while the free functions change a finished
 * answer in place and know nothing of that list. They walk down through records and lists, and
 * through changeWritten also into JSON that is written inside a string. Whatever is random comes
 * from a generator seeded by the caller, so the same seed and answer give the same damage again.
 */
#include "practice/servers/Faults.h"

#include <algorithm>
#include <random>

namespace korvadia::practice {
namespace {

// A new kind needs an entry here, or faultKindNamed cannot find it.
constexpr struct FaultName {
    std::string_view name;
    Fault::Kind kind;
} faultNames[] = {{"delay", Fault::Delay},
                  {"cut", Fault::Cut},
                  {"lose", Fault::Lose},
                  {"double", Fault::Double},
                  {"repeat", Fault::Repeat},
                  {"refuse", Fault::Refuse},
                  {"maintenance", Fault::Maintenance},
                  {"bad-request", Fault::BadRequest},
                  {"outdated", Fault::Outdated},
                  {"hard-update", Fault::HardUpdate},
                  {"lost-session", Fault::LostSession},
                  {"redirect", Fault::Redirect},
                  {"html", Fault::Html},
                  {"truncated", Fault::Truncated},
                  {"wrong", Fault::Wrong},
                  {"spoil", Fault::Spoil},
                  {"huge", Fault::Huge},
                  {"move", Fault::Move},
                  {"label", Fault::Label},
                  {"unpack", Fault::Unpack},
                  {"withhold", Fault::Withhold},
                  {"lean", Fault::Lean}};

// Changes the JSON within a text, as notifications carry it.
template <class Change>
bool changeWritten(json::value& value, const Change& change) {
    const auto* const text = value.if_string();
    // Other strings, such as names, stay as they are, and false tells the caller so. "{}" counts
    // as plain text, too, as no quote follows its brace.
    if (!text || !text->starts_with("{\"")) return false;
    boost::system::error_code broken;
    json::value inner = json::parse(*text, broken);
    change(inner);
    value = json::serialize(inner);
    return true;
}

// Spoils this value, or at random one inside of it.
void spoilInside(json::value& value, std::mt19937& random) {
    const json::value wrong[]{nullptr, "olives", "", true, 1e18, 2147483647, -7, 0.5, json::array(), json::object()};
    // One time in eight, the walk stops and replaces the whole record or list. For a record,
    // another one in eight removes the chosen member, so the walk enters a member in 49 of 64
    // cases. Empty ones are replaced, as there is nothing to enter.
    const bool goesDown = random() % 8 != 0;
    if (auto* record = value.if_object(); record && !record->empty() && goesDown) {
        const auto member = record->begin() + random() % record->size();
        random() % 8 == 0 ? void(record->erase(member)) : spoilInside(member->value(), random);
    } else if (auto* list = value.if_array(); list && !list->empty() && goesDown) {
        spoilInside((*list)[random() % list->size()], random);
    } else if (!changeWritten(value, [&](json::value& inner) { spoilInside(inner, random); })) {
        value = wrong[random() % std::size(wrong)];
    }
}

void makeHugeInside(json::value& value, std::mt19937& random) {
    if (auto* record = value.if_object()) {
        // Skips whole members by key: "id" and "town_id" keep their values with all that is inside
        // them, so that the client can still tell which object is meant.
        for (auto& [key, inner] : *record)
            if (key != "id" && !key.ends_with("_id")) makeHugeInside(inner, random);
    } else if (auto* list = value.if_array()) {
        for (auto& inner : *list) makeHugeInside(inner, random);
    } else if (value.is_int64()) {
        // 0 gives the largest int, 1 the smallest, and 2 and 3 leave the number alone, so about
        // half of them change. Fractions aren't int64 and never get here.
        const auto choice = random() % 4;
        if (choice < 2) value = choice == 0 ? 2147483647 : -2147483648;
    } else {
        changeWritten(value, [&](json::value& inner) { makeHugeInside(inner, random); });
    }
}

bool isEmpty(const json::value& value) {
    if (const auto* const record = value.if_object()) return record->empty();
    if (const auto* const list = value.if_array()) return list->empty();
    if (const auto* const text = value.if_string()) return text->empty();
    // Only null, booleans and numbers are left here. Booleans must be sorted out first, as
    // to_number accepts only numbers.
    return value.is_null() || (value.is_bool() ? !value.get_bool() : value.to_number<double>() == 0);
}

// Members that no server leaves out, as their 0, null, false or nothing tells more than a missing one. Without
// "current", a god with no favor would be missing as a whole, and clients would keep the favor that they know.
constexpr std::string_view telling[] = {"coins_of_war",
                                        "coins_of_wisdom",
                                        "crm_campaigns",
                                        "current",
                                        "current_town_id",
                                        "end_at",
                                        "gold",
                                        "has_new_alliance_post",
                                        "has_new_messages",
                                        "has_new_reports",
                                        "portal",
                                        "progressables",
                                        "running_updates",
                                        "type",
                                        "unblocked_gold",
                                        "unit_build_time_reduction_enabled",
                                        "won"};

// Numbers are the keys of tables, such as prices, and each entry of those tells something.
bool isTelling(std::string_view key) {
    // Looks at the first character alone: "12" tells something, but "level2" has its digit at
    // position 5 and doesn't.
    return std::ranges::count(telling, key) > 0 || key.find_first_of("0123456789") == 0;
}

// Works from the inside out, so a record that loses its last member is then left out itself:
// {"a":{"b":0}} becomes {}. Entries of lists are thinned but never removed, so the others keep
// their positions.
void makeLeanInside(json::value& value) {
    if (auto* const record = value.if_object()) {
        for (auto member = record->begin(); member != record->end();) {
            makeLeanInside(member->value());
            const bool isLeftOut = isEmpty(member->value()) && !isTelling(member->key());
            // stable_erase keeps the order of the remaining members and returns the next one, so
            // the loop must not advance after it.
            member = isLeftOut ? record->stable_erase(member) : member + 1;
        }
    } else if (auto* const list = value.if_array()) {
        for (auto& inner : *list) makeLeanInside(inner);
    } else {
        changeWritten(value, makeLeanInside);
    }
}

}  // namespace

// The search itself counts: each fault that fits and is looked at raises its own counter, until
// one strikes. With every = 3 and times = 2, the third and the sixth fitting call are struck, then
// the fault is gone. every must not be 0, as it is a divisor.
std::optional<Fault> Faults::strikes(Fault::Kind kind, const std::string& call) {
    const auto fault = std::ranges::find_if(_faults, [&](Fault& one) {
        const bool fits = one.kind == kind && (one.call.empty() || one.call == call);
        return fits && ++one.fitted % one.every == 0;
    });
    if (fault == _faults.end()) return std::nullopt;
    // A copy, as the erase below may destroy the original.
    const Fault striking = *fault;
    if (--fault->times <= 0) _faults.erase(fault);
    return striking;
}

// Only asks, and uses nothing up, so a lean fault lasts until clear.
bool Faults::isLean() const { return std::ranges::count(_faults, Fault::Lean, &Fault::kind) > 0; }

// Several faults for one record add up their exceptions: with one for call A and one for call B,
// both still tell the record and any other call lacks it.
bool Faults::isWithheld(std::string_view record, const std::string& call) const {
    const auto holdsBack = [&](const Fault& one) { return one.kind == Fault::Withhold && one.record == record; };
    const auto allows = [&](const Fault& one) { return holdsBack(one) && one.call == call; };
    return std::ranges::any_of(_faults, holdsBack) && std::ranges::none_of(_faults, allows);
}

// Calls other than polls see the maintenance without shortening it. With times = 3, the third poll
// is still told of it, and the fault ends right after.
bool Faults::isInMaintenance(const std::string& server, bool isPolled) {
    const auto fault = std::ranges::find_if(_faults, [&](const Fault& one) {
        return one.kind == Fault::Maintenance && (one.server.empty() || one.server == server);
    });
    if (fault == _faults.end()) return false;
    if (isPolled && --fault->times <= 0) _faults.erase(fault);
    return true;
}

// Leaves kind untouched if the name is unknown.
bool faultKindNamed(const std::string& name, Fault::Kind& kind) {
    const auto* found = std::ranges::find(faultNames, std::string_view(name), &FaultName::name);
    if (found == std::end(faultNames)) return false;
    kind = found->kind;
    return true;
}

void spoil(Record& answer, unsigned seed) {
    std::mt19937 random(seed);
    json::array* const notices = answer.contains("notifications") ? answer["notifications"].if_array() : nullptr;
    const bool isOfNotice = notices && !notices->empty() && random() % 2 == 0;
    // Null also if the chosen notification is no record. The result is spoiled then.
    Record* const notice = isOfNotice ? (*notices)[random() % notices->size()].if_object() : nullptr;
    spoilInside(notice ? (*notice)["param_str"] : answer["result"], random);
}

void makeHuge(Record& answer, unsigned seed) {
    std::mt19937 random(seed);
    // The test comes first because operator[] would add a missing part as null.
    for (const char* part : {"result", "notifications"})
        if (answer.contains(part)) makeHugeInside(answer[part], random);
}

void makeLean(Record& answer) {
    for (const char* part : {"result", "notifications"})
        if (answer.contains(part)) makeLeanInside(answer[part]);
}

std::vector<Record> brokenNotices() {
    // Takes JSON values in place of strings, so that a subject can be the number 17 and a payload
    // can be null.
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
