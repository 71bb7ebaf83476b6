/*
 * Takes a game call from its arrival to its reply. Caller unpacks and checks the common
 * parameters, expected() finds the agreed call that fits, and answerWorld() or answerMaster()
 * checks the session and lets the feature answer. Errors travel as exceptions up to answer(),
 * which turns them into error records and notes blunders and crashes as complaints. Faults step in
 * at fixed points: before the call is carried out, around the notices, or in damaged() when the
 * answer is already complete.
 */
#include "practice/servers/Reception.h"

#include <algorithm>
#include <charconv>

#include "practice/Kind.h"
#include "practice/features/settings/Accounts.h"
#include "practice/rules/Records.h"

namespace korvadia::practice {
namespace {

constexpr const char* invalidSession = "invalid_session";

// Thrown for a call that a correct client never sends.
struct Blunder : Refusal {
    using Refusal::Refusal;
};

// Text without a number, or with one that is too large, gives -1, which expected() rejects for
// town_id.
std::int64_t asNumber(const std::string& text) {
    std::int64_t number = -1;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

// Limits the numbers in a call, so that calculations with them stay within 64 bits.
void keepInBounds(json::value& sent) {
    // 2 to the power of 48, or 281474976710656. A double holds whole numbers of this size exactly,
    // so converting back and forth changes no number within the limit; 10 to the power of 18
    // becomes the limit itself. Fractional numbers stay as they are.
    constexpr double most = 0x1p48;
    if (sent.is_int64() || sent.is_uint64()) sent = std::int64_t(std::clamp(sent.to_number<double>(), -most, most));
    if (json::array* items = sent.if_array())
        for (json::value& item : *items) keepInBounds(item);
    if (Record* record = sent.if_object())
        for (auto& member : *record) keepInBounds(member.value());
}

}  // namespace

// The unpacked form of one call. It refers to the arrival and so must not outlive it.
struct Reception::Caller {
    explicit Caller(const Arrival& arrival) : arrival(arrival) {
        if (!arrival.call.is_object()) throw Blunder("A call without JSON");
        const Record& call = arrival.call.get_object();
        // The joined name, such as "ApiUpdateDummy.read", is the key in the books of calls and
        // also the name by which faults pick their calls.
        name = text(call, "class_name") + "." + text(call, "method_name");
        if (const json::value* sent = call.if_contains("params"); sent && sent->is_object())
            params = sent->get_object();
        else
            throw Blunder(name + ": params must be an object");
        if (!params.contains("nlreq_id")) throw Blunder(name + ": nlreq_id is missing");
        // The -1 stands for a number that can't be used; expected() complains about it once it
        // knows the call.
        lastNotice = whole(params, "nlreq_id", -1);
        isQuiet = flag(params, "nl_skip");
        // Removed so that the parameters left are those that the call's own shape describes.
        for (const char* common : {"nlreq_id", "nl_skip", "verification_code"}) params.erase(common);
        for (auto& member : params) keepInBounds(member.value());
    }

    std::string query(const char* key) const {
        const auto found = arrival.query.find(key);
        return found == arrival.query.end() ? "" : found->second;
    }

    const Arrival& arrival;
    std::string name;
    Record params;
    Id lastNotice = 0;
    bool isQuiet = false;
};

// The books are filled once, from the lists of the features. They keep pointers to the calls, so
// those lists must stay in place as long as the reception exists.
Reception::Reception(Realm& realm, Faults& faults, Complaints& complaints)
    : _realm(realm), _faults(faults), _complaints(complaints) {
    for (const Feature* feature : features()) {
        enter(_masterCalls, feature->masterCalls);
        enter(_calls, feature->calls);
    }
}

Reception::~Reception() = default;

template <class V>
void Reception::enter(Book<V>& book, std::span<const Call<V>> calls) {
    for (const Call<V>& call : calls) book.emplace(call.name, Known<V>{&call, Shape(call.takes), Shape(call.gives)});
}

Reply Reception::answer(const Arrival& arrival) {
    std::string name;
    Record answer;
    try {
        // If this throws, the name stays empty, and the faults in damaged() are asked for an empty
        // name.
        const Caller caller(arrival);
        name = caller.name;
        // This one call still gets through during maintenance, and carriedOut() then adds the
        // running update to its result.
        if (name != "ApiUpdateDummy.read" && _faults.isInMaintenance(arrival.host, false))
            return {.status = 503, .page = "updating"};
        // These replies leave before the call is carried out, so nothing has changed in the world.
        // With Fault::Cut in damaged(), the call has taken effect and just its answer is lost.
        if (_faults.strikes(Fault::BadRequest, name)) return {.status = 400, .page = "Bad request"};
        if (_faults.strikes(Fault::Lose, name)) return {.status = 0, .isCut = true};
        if (_faults.strikes(Fault::Redirect, name)) return {.status = 307};
        answer = carriedOut(caller);
        answer["status"] = "ok";
    } catch (const Blunder& blunder) {
        // A Blunder is also a Refusal, so its clause has to come first; otherwise it would never
        // reach the complaints.
        _complaints.add(blunder.what());
        answer = {{"status", "error"}, {"error_message", blunder.what()}};
    } catch (const Refusal& refusal) {
        // With "invalid_town" the text is JSON from townOf() that the client reads, so it must not
        // be translated.
        const bool isProse = refusal.status != "invalid_town";
        answer = {{"status", refusal.status},
                  {"error_message", isProse ? _realm.spoken(arrival.host, refusal.what()) : refusal.what()}};
        for (const char* store : {"appstore", "playstore"})
            if (refusal.status == "outdated_app_version")
                answer[std::string(store) + "_url"] = _realm.address(arrival.host) + "/" + store;
    } catch (const std::exception& error) {
        // Any other standard exception becomes an error answer, so that one broken call doesn't
        // end the thread that carries it.
        _complaints.add(name + " broke the practice server: " + error.what());
        answer = {{"status", "error"}, {"error_message", "The practice server has stumbled."}};
    }
    // Set after the try block, so that error answers carry the time and the version too.
    answer["t"] = _realm.now();
    answer["version"] = "2." + std::to_string(_release) + ".0";
    return damaged(std::move(answer), name);
}

Record Reception::carriedOut(const Caller& caller) {
    // Both refusals come before a world or an account is touched.
    if (_faults.strikes(Fault::Refuse, caller.name)) throw Refusal("The gods are against it.");
    if (_faults.strikes(Fault::Outdated, caller.name)) throw Refusal("", "outdated_app_version");
    const bool isWorld = Realm::isWorld(caller.arrival.host);
    if (!isWorld && !Realm::isMaster(caller.arrival.host))
        throw Blunder(caller.name + ": " + caller.arrival.host + " takes no calls");

    Record answer = isWorld ? answerWorld(caller) : answerMaster(caller);
    if (caller.name == "ApiUpdateDummy.read" && _faults.isInMaintenance(caller.arrival.host, true))
        part(answer, "result")["running_updates"] = 1;
    // The release rises before answer() writes the version, so this very answer already shows the
    // new one: after "2.5.0" comes "2.6.0".
    if (isWorld && _faults.strikes(Fault::HardUpdate, caller.name)) {
        ++_release;
        answer["update"] = "hard";
    }
    return answer;
}

Reply Reception::damaged(Record answer, const std::string& name) {
    // Changes to the record have to come first, as it is moved into the reply below. The remaining
    // faults just set marks that the Gate carries out when it sends.
    if (_faults.isLean()) makeLean(answer);
    if (const auto fault = _faults.strikes(Fault::Spoil, name)) spoil(answer, fault->seed);
    if (const auto fault = _faults.strikes(Fault::Huge, name)) makeHuge(answer, fault->seed);
    Reply reply{.content = std::move(answer)};
    if (const auto fault = _faults.strikes(Fault::Delay, name)) reply.delay = fault->milliseconds;
    reply.isCut = _faults.strikes(Fault::Cut, name).has_value();
    reply.isTruncated = _faults.strikes(Fault::Truncated, name).has_value();
    // A page replaces the content when it is sent, so the client gets HTML in place of its JSON.
    if (_faults.strikes(Fault::Html, name)) reply.page = "<html><body>Please log in to this network.</body></html>";
    return reply;
}

// The agreed shape of a call. If there are several, the one that fits.
template <class V>
const Reception::Known<V>& Reception::expected(const Book<V>& book, const Caller& caller) const {
    const auto [begin, end] = book.equal_range(caller.name);
    if (begin == end) throw Blunder(caller.name + " is unknown here (" + caller.arrival.host + ")");
    std::string complaint;
    for (auto known = begin; known != end; ++known) {
        // The parameters are checked before version, method and the rest. Each candidate that
        // fails overwrites the complaint, so the one thrown below concerns the last candidate.
        const std::vector<std::string> wrong = known->second.takes.complaints(caller.params);
        if (!wrong.empty()) {
            complaint = wrong.front();
            continue;
        }
        const Manner& manner = known->second.call->manner;
        // Compared as text: "02" doesn't count as version 2.
        if (caller.arrival.version != std::to_string(manner.version))
            complaint =
                "X-API-VERSION must be " + std::to_string(manner.version) + ", is \"" + caller.arrival.version + "\"";
        else if (caller.arrival.isGet != manner.get)
            complaint = std::string("must come as ") + (manner.get ? "GET" : "POST");
        else if (caller.isQuiet != manner.quiet)
            complaint = std::string("nl_skip must ") + (manner.quiet ? "be true" : "not be sent");
        else if (caller.lastNotice < 0)
            complaint = "nlreq_id must be int";
        else if (asNumber(caller.query("town_id")) < 0)
            complaint = "town_id is missing in the address";
        else
            return known->second;
    }
    // Reached when no candidate fits; each way through the loop has then left a complaint.
    throw Blunder(caller.name + ": " + complaint);
}

Record Reception::answerMaster(const Caller& caller) {
    const auto& known = expected(_masterCalls, caller);
    Realm::Session* session = _realm.session(caller.query("ssid"));
    if (session && _faults.strikes(Fault::LostSession, caller.name)) {
        _realm.endSession(caller.query("ssid"));
        // The session has just been ended, so the old pointer must not be used any more.
        session = nullptr;
    }
    // Some calls are open to strangers. For the others, a missing ssid is a mistake of the client
    // and becomes a complaint, while an ssid that is no longer valid is an ordinary refusal.
    if (!session && !known.call->manner.stranger) {
        if (caller.query("ssid").empty()) throw Blunder(caller.name + ": ssid is missing in the address");
        throw Refusal("", invalidSession);
    }
    // Null for a stranger, so a call that allows strangers must be ready for that.
    Record* account = session ? &_realm.accounts().at(session->account) : nullptr;
    std::string message;
    json::value result =
        known.call->answer({_realm, caller.arrival.host.substr(0, 2), account, caller.params, message});
    // An empty description of the result means that there is nothing to compare it with.
    if (*known.call->gives) _realm.finish(caller.arrival.host, "answer to " + caller.name, known.gives, result);
    Record answer{{"result", std::move(result)}, {"notifications", json::array()}};
    if (!message.empty()) say(answer, caller.arrival.host, message);
    return answer;
}

Record Reception::answerWorld(const Caller& caller) {
    const auto& known = expected(_calls, caller);
    const std::string id = caller.query("gsid");
    if (id.empty()) throw Blunder(caller.name + ": gsid is missing in the address");
    // Ended before the lookup, so the call goes the same way as with a session that is really
    // lost.
    if (_faults.strikes(Fault::LostSession, caller.name)) _realm.endSession(id);
    Realm::Session* session = _realm.session(id);
    const auto account = _realm.accounts().find(session ? session->account : 0);
    // A session belongs to one world: a gsid from "de1" is refused at "de2".
    const bool isKnown = session && session->world == caller.arrival.host;
    Record* player = isKnown ? _realm.world(session->world).find("players", session->account) : nullptr;
    // An unknown session, a foreign world and a player who is gone all look the same to the
    // client.
    if (!player) throw Refusal("", invalidSession);
    if (isClosed(_realm.world(session->world)))
        throw Refusal("This world has closed its gates for good.", invalidSession);
    if (account != _realm.accounts().end() && isOnVacation(account->second, _realm.now()))
        throw Refusal("Your vacation has begun.", invalidSession);

    World& world = _realm.world(session->world);
    const bool isWrong = !caller.isQuiet && _faults.strikes(Fault::Wrong, caller.name);
    // Told before the call is answered, so news() below can already deliver them.
    if (isWrong)
        for (Record& broken : brokenNotices()) world.tell(session->account, std::move(broken));

    Record* town = known.call->manner.townless ? nullptr : townOf(world, caller, session->account);
    const Visit visit{_realm, *session, world, *player, town, caller.params};
    json::value result = known.call->answer(visit);
    // Some calls may answer null instead of their agreed result; null is then not compared with
    // the shape.
    if (*known.call->gives && !(known.call->manner.orNull && result.is_null()))
        _realm.finish(world.id(), "answer to " + caller.name, known.gives, result);
    // Runs after the answer and before the notices are collected, so changes that it reports go
    // out with this same answer.
    for (const Feature* feature : features())
        if (feature->keepUp) feature->keepUp(visit);

    // Reports the records of the player's initial data as changed once more, so the client gets
    // news of things that it already knows.
    if (!caller.isQuiet && _faults.strikes(Fault::Repeat, caller.name)) {
        Record data;
        for (const Feature* feature : features())
            if (feature->initialData) feature->initialData(visit, data);
        eachRecord(data, [&](const char* subject, const Record& record) {
            world.changed(session->account, subject, whole(record, "id"), record);
        });
    }

    // Taken out of the session, so that a message is shown once.
    std::string message = std::exchange(session->message, {});
    json::array notices;
    // A quiet call gets no notices and doesn't move the session's mark, so they wait for a later
    // call.
    if (!caller.isQuiet) notices = news(world, *session, caller);
    // Added after news(), which reads each notice as an object and would throw on a null.
    if (isWrong) notices.emplace_back(nullptr);
    // Comes after the last use of the session, as the pointer is no longer valid then.
    if (session->isOver) _realm.endSession(id);
    Record answer{{"result", std::move(result)}, {"notifications", std::move(notices)}};
    // A fixed confirmation of the call replaces the message from the session.
    if (known.call->manner.confirmation) message = known.call->manner.confirmation;
    if (!message.empty()) say(answer, world.id(), message);
    return answer;
}

void Reception::say(Record& answer, const std::string& host, const std::string& message) const {
    answer.insert({{"success", true}, {"message", _realm.spoken(host, message)}});
}

json::array Reception::news(World& world, Realm::Session& session, const Caller& caller) {
    // The higher of both numbers counts: if the client names 40 and the session has 50, it gets
    // the notices above 50.
    Id last = std::max(caller.lastNotice, session.lastNotice);
    // Goes back to where the last delivery began. If that brought 51 to 53, lastTold is 50, and a
    // client that now names 53 gets all three again.
    if (session.lastTold > 0 && _faults.strikes(Fault::Double, caller.name)) last = std::min(last, session.lastTold);
    json::array notices = world.noticesAbove(session.account, last);
    if (!notices.empty()) session.lastTold = last;
    const auto isWithheld = [&](const json::value& notice) {
        return _faults.isWithheld(text(notice.get_object(), "subject"), caller.name);
    };
    // Happens after lastTold is set, so a delivery counts even if each of its notices is withheld.
    notices.erase(std::ranges::remove_if(notices, isWithheld).begin(), notices.end());
    if (_realm.speaksGerman(world.id()))
        for (json::value& notice : notices) putNoticeIntoGerman(notice.as_object(), _complaints);
    return notices;
}

Record* Reception::townOf(World& world, const Caller& caller, Id player) const {
    const std::vector<Id> towns = world.townsOf(player);
    const Id id = asNumber(caller.query("town_id"));
    if (std::ranges::find(towns, id) != towns.end()) return world.find("towns", id);
    // A player without towns sends 0, and the call goes on without a town.
    if (towns.empty() && id == 0) return nullptr;
    const Id next = towns.empty() ? 0 : towns.front();
    // Tells the client which town to switch to. With the towns 7 and 9, a call for town 12 is
    // refused with {"kdSwitchtown":"7"}; if no town is left, the number is 0.
    throw Refusal(json::serialize(Record{{"kdSwitchtown", std::to_string(next)}}), "invalid_town");
}

}  // namespace korvadia::practice
