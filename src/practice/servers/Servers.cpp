/*
 * Runs the practice servers around one shared state. Calls, pages and files that come in through
 * the gate, and most of the public functions, hand their work to `keeper.run` and bring the result
 * out in local variables captured by reference, so `run` has to be finished with the work when it
 * returns. An answered call goes from the gate to the reception, is noted in the log, and leaves
 * with its reply. Waiting and telling about changed accounts come after `run`, outside the keeper.
 */
#include "practice/servers/Servers.h"

#include <atomic>
#include <ctime>
#include <deque>
#include <iterator>
#include <utility>

#include "core/Json.h"
#include "core/Loop.h"
#include "practice/Realm.h"
#include "practice/Written.h"
#include "practice/servers/Certificate.h"
#include "practice/servers/Complaints.h"
#include "practice/servers/Gate.h"
#include "practice/servers/Keeper.h"
#include "practice/servers/Pages.h"
#include "practice/servers/Reception.h"

namespace korvadia::practice {
namespace {

constexpr const char* domain = "practice.localhost";

std::int64_t now(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    // Whole milliseconds, rounded down: 12 s and 345'678'901 ns give 12345.
    return std::int64_t{time.tv_sec} * 1000 + time.tv_nsec / 1'000'000;
}

// Without a loop, the servers start with the machine's time, and don't notice if somebody sets its clock later.
std::function<std::int64_t()> clockOf(const Loop* loop) {
    // The distance between the two clocks is taken once, when the function is made. If the wall
    // clock shows 1'000'000 and the boot clock 400, `ahead` is 999'600, and a boot clock of 900
    // later gives 1'000'500. The boot clock also runs on while the machine sleeps.
    if (!loop) return [ahead = now(CLOCK_REALTIME) - now(CLOCK_BOOTTIME)] { return now(CLOCK_BOOTTIME) + ahead; };
    return [loop] { return loop->wallTime(); };
}

ReceivedCall received(const Arrival& arrival, const Reply& reply) {
    constexpr std::size_t longest = 10000;
    ReceivedCall call{.server = arrival.host};
    // A call that isn't an object keeps its name and parameters empty, but is still noted.
    if (const Record* sent = arrival.call.if_object()) {
        call.name = text(*sent, "class_name") + "." + text(*sent, "method_name");
        call.params = Json(arrival.call)["params"].writeForLog(longest);
    }
    const Record* answer = reply.content.if_object();
    // Content that isn't an object has no status of its own, so the HTTP status stands in, such as
    // "200".
    call.status = answer ? text(*answer, "status") : std::to_string(reply.status);
    return call;
}

}  // namespace

// The members are built in the order of their declaration below, and each needs earlier ones: the
// gate the certificate, the address the gate's port, the realm the address, the reception the
// realm. Keep that order when adding members. They are destroyed in reverse, so the realm and the
// reception go before the gate.
struct Servers::Parts {
    explicit Parts(Options options)
        : loop(options.loop),
          hasControl(options.hasControl),
          accountsChanged(std::move(options.accountsChanged)),
          certificate(domain),
          gate(certificate, options.port, options.assets,
               {.call = [this](const Arrival& arrival) { return answer(arrival); },
                .page = [this](const PageRequest& request) { return page(request); },
                .breaksFile = [this](const std::string& path) { return breaksFile(path); },
                .movesFile = [this] { return movesFile(); }}),
          address(std::string(domain) + ":" + std::to_string(gate.port())),
          realm({.domain = address,
                 .clock = options.clock ? options.clock : clockOf(loop),
                 .complaints = &complaints,
                 .seed = options.seed,
                 .speed = options.speed,
                 .towns = options.towns,
                 .speaksGerman = options.speaksGerman}),
          reception(realm, faults, complaints) {
        // Loading comes before the accounts are remembered, so that those from the file don't
        // count as changes. The gate opens last, as its handlers use the realm and the reception,
        // which don't exist yet when the gate is constructed.
        if (!options.state.empty()) realm.load(stateIn(options.state));
        if (accountsChanged) toldAccounts = realm.accounts();
        gate.open();
    }
    ~Parts() {
        // The flag is set before the delays end, as `answer` and `breaksFile` pass it to the loop
        // with each delay. The gate has to close here, while the realm and the reception that its
        // handlers use are still alive.
        isClosing = true;
        if (loop) loop->endDelays();
        gate.close();
    }

    Reply answer(const Arrival& arrival) {
        Reply reply;
        bool isOfAccounts = false;
        keeper.run([&] {
            reply = reception.answer(arrival);
            note(received(arrival, reply));
            // Without a callback, the accounts aren't compared. Comparing and remembering them in
            // the same run as the answer means that one change is told once.
            isOfAccounts = accountsChanged && toldAccounts != realm.accounts();
            if (isOfAccounts) toldAccounts = realm.accounts();
        });
        // This must stay outside the run above: the callback may call `save`, which enters the
        // keeper itself.
        if (isOfAccounts) accountsChanged([this] { return save(); });
        // The loop does the waiting here, and the delay is set to 0 so that nobody waits for it
        // again. Without a loop, it stays in the reply that goes to the gate.
        if (loop && reply.delay > 0) loop->delay(std::exchange(reply.delay, 0), isClosing);
        return reply;
    }
    std::string save() {
        json::value saved;
        keeper.run([&] { saved = realm.save(); });
        return json::serialize(saved);
    }
    bool breaksFile(const std::string& path) {
        bool isCut = false;
        int delay = 0;
        // Both faults are asked for in one run, and the wait follows outside it. A file can be
        // late and cut: with a delay of 200, the loop waits 200 ms before the cut is reported.
        keeper.run([&] {
            if (const auto late = faults.strikes(Fault::Delay, "file")) delay = late->milliseconds;
            isCut = faults.strikes(Fault::Cut, "file").has_value();
            note({.name = "file", .params = path, .status = isCut ? "cut" : "success"});
        });
        if (loop && delay > 0) loop->delay(delay, isClosing);
        return isCut;
    }
    bool movesFile() {
        bool isMoved = false;
        keeper.run([&] { isMoved = faults.strikes(Fault::Move, "file").has_value(); });
        return isMoved;
    }
    // Call it only within `keeper.run`, as the log has no lock of its own.
    void note(ReceivedCall call) {
        constexpr std::size_t kept = 10000;
        calls.push_back(std::move(call));
        // The oldest call makes room for the 10001st.
        if (calls.size() > kept) calls.pop_front();
    }
    Page page(const PageRequest& request) {
        Page page;
        keeper.run([&] { page = answerPage(request, {realm, faults, complaints, hasControl}); });
        return page;
    }

    Loop* const loop;
    const bool hasControl;
    const std::function<void(const std::function<std::string()>&)> accountsChanged;
    // The accounts as they were at the start, or when a change was last noticed.
    Table toldAccounts;
    std::atomic<bool> isClosing = false;
    Complaints complaints;
    Faults faults;
    std::deque<ReceivedCall> calls;
    Keeper keeper;
    Certificate certificate;
    Gate gate;
    std::string address;
    Realm realm;
    Reception reception;
};

Servers::Servers(Options options) : _parts(std::make_unique<Parts>(std::move(options))) {}
Servers::~Servers() = default;

std::string Servers::address() const { return _parts->address; }
std::string Servers::certificate() const { return _parts->certificate.pem(); }

void Servers::load(const std::string& state) {
    // The text is read before the keeper is entered, so a failure to read it leaves the realm
    // untouched.
    const Record saved = recordFrom(state);
    _parts->keeper.run([&] { _parts->realm.load(saved); });
}

std::string Servers::save() const { return _parts->save(); }

void Servers::visit(const std::string& world, const std::function<void(World&)>& work) {
    _parts->keeper.run([&] {
        work(_parts->realm.world(world));
        // The work may have changed what the rankings rest on, so they are dropped in the same
        // run, before another call is answered.
        _parts->realm.world(world).forgetRankings();
    });
}

std::pair<std::string, std::int64_t> Servers::admit(const std::string& world, std::int64_t player) const {
    std::pair<std::string, std::int64_t> admission;
    _parts->keeper.run([&] {
        const std::vector<Id> towns = _parts->realm.world(world).townsOf(player);
        // The session is opened even if the player has no town; the second value is then 0.
        admission = {_parts->realm.openSession({.world = world, .account = player}), towns.empty() ? 0 : towns.front()};
    });
    return admission;
}

void Servers::add(Fault fault) {
    _parts->keeper.run([&] { _parts->faults.add(std::move(fault)); });
}

void Servers::clearFaults() {
    _parts->keeper.run([&] { _parts->faults.clear(); });
}

std::vector<ReceivedCall> Servers::takeCalls() {
    std::deque<ReceivedCall> taken;
    // The swap empties the log in one step, so a call noted afterwards belongs to the next
    // `takeCalls`. The texts are moved into the vector outside the keeper.
    _parts->keeper.run([&] { taken.swap(_parts->calls); });
    return {std::make_move_iterator(taken.begin()), std::make_move_iterator(taken.end())};
}

std::vector<std::string> Servers::complaints() const { return _parts->complaints.all(); }
void Servers::clearComplaints() { _parts->complaints.clear(); }

std::vector<std::string> Servers::reports() const {
    std::vector<std::string> copy;
    _parts->keeper.run([&] { copy = _parts->realm.reports(); });
    return copy;
}

}  // namespace korvadia::practice
