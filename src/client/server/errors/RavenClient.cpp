/*
 * Turns reports into Sentry events and posts them one at a time. `capture` queues an event,
 * `sendNext` posts the front of `_waiting`, and `onAnswered` removes or keeps that event before it
 * calls `sendNext` again. An event stays at the front of the queue while its request is under way,
 * so nothing but `onAnswered` may remove it. `_sentThisMinute` and `_minute` hold the queue back
 * once the limit is reached, until `onMinutePassed` opens it again.
 */
#include "server/errors/RavenClient.h"

#include <algorithm>
#include <random>
#include <sstream>
#include <stdexcept>

#include "device/DeviceProfile.h"
#include "foundation/CtraceHelper.h"
#include "foundation/dates/DateHelper.h"

namespace korvadia {

namespace {

constexpr std::string_view CLIENT = "korvadia/1.0";
constexpr double MINUTE = 60'000;

// Members of `second` are set last, so they win over members of the same name from `first`.
JsonValue merged(const JsonValue& first, const JsonValue& second) {
    auto all = first.copy();
    for (const auto& [name, value] : second.view().members()) all.set(name, JsonValue(value));
    return all;
}

// The service wants the innermost call last.
JsonValue framesOf(const std::string& stack) {
    // The lines "a", "b", "c" become the frames c, b, a. A line break at the end of the stack adds
    // no empty frame.
    std::istringstream lines(stack);
    std::vector<std::string> calls;
    for (std::string line; std::getline(lines, line);) calls.push_back(line);
    auto frames = JsonValue::array();
    for (auto call = calls.rbegin(); call != calls.rend(); ++call)
        frames.append(JsonValue::object().set("function", *call));
    return frames;
}

std::string newEventId() {
    // Seeded once and kept between calls. The generator's 64-bit range is a multiple of 16, so the
    // remainder favours no digit.
    static std::mt19937_64 random{std::random_device()()};
    std::string id;
    while (id.size() < 32) id += "0123456789abcdef"[random() % 16];
    return id;
}

}  // namespace

RavenAdditionalParameters RavenAdditionalParameters::merge(const RavenAdditionalParameters& other) const {
    return {merged(user, other.user), merged(tags, other.tags), merged(extra, other.extra)};
}

RavenClient::RavenClient() {
    const std::string version = DeviceProfile::current().versionLabel.value_or("");
    // A report with a `version` tag of its own replaces this one, as `eventFor` merges the
    // report's parameters over these.
    additionalParameters.tags = JsonValue::object().set("version", version);
}

void RavenClient::set_dsn(const std::string& dsn) {
    constexpr std::string_view protocol = "https://";
    const auto at = dsn.find('@');
    const auto slash = dsn.rfind('/');
    // If no slash follows the '@', `rfind` has found one of the protocol's, which lies before
    // `at`; so `slash < at` also catches a missing project. The throw comes before `_service` is
    // assigned, so a malformed address leaves the former service in place.
    if (!dsn.starts_with(protocol) || at == dsn.npos || slash < at || slash + 1 == dsn.size() ||
        at == protocol.size() || dsn.find_first_of(" \r\n\t?#") != dsn.npos)
        throw std::invalid_argument("The address of the error reports is malformed");
    const std::string keys = dsn.substr(protocol.size(), at - protocol.size());
    const std::string host = dsn.substr(at + 1, slash - at - 1);  // with the path before the project
    const std::string project = dsn.substr(slash + 1);
    const auto hostEnd = host.find('/');
    const std::string path = hostEnd == host.npos ? "" : host.substr(hostEnd);
    // With "KEY:SECRET@HOST/a/7" the key is KEY, the project 7 and the path "/a", and the URL ends
    // in "HOST/a/api/7/envelope/". Without a colon `find` gives `npos`, and `keys` is taken whole.
    const std::string key = keys.substr(0, keys.find(':'));
    _service = {std::string(protocol) + key + "@" + host + "/" + project, key,
                std::string(protocol) + host.substr(0, hostEnd) + path + "/api/" + project + "/envelope/"};
}

void RavenClient::capture(const RavenReport& report) {
    // The service is part of the likeness, so equal errors meant for different services stay
    // apart. The parameters aren't: a repeated report only raises the count, and the event keeps
    // those of the first.
    const std::string likeness = _service.dsn + report.errorType + ":" + report.message + "\n" + report.stack;
    // leaves out the first event if that is already on its way
    const auto same = std::find_if(_waiting.begin() + (_sending ? 1 : 0), _waiting.end(),
                                   [&](auto& event) { return event.likeness == likeness; });
    // A full queue drops new reports but still counts repeated ones. An event under way has
    // already been written out, so a higher count would no longer reach the service.
    if (same != _waiting.end())
        ++same->count;
    else if (_waiting.size() < MOST_WAITING)
        _waiting.push_back({likeness, eventFor(report), _service});
    sendNext();
}

JsonValue RavenClient::eventFor(const RavenReport& report) const {
    const auto parameters = additionalParameters.merge(report.parameters);
    auto event = JsonValue::object();
    event.set("event_id", newEventId())
        .set("timestamp", DateHelper::formatExtendedDateTime(Date::now()))
        .set("platform", "native")
        .set("level", report.errorType.empty() ? "info" : "error")
        .set("logger", logger)
        .set("release", "korvadia@" + DeviceProfile::current().versionLabel.value_or(""));
    if (parameters.user.view()) event.set("user", parameters.user);
    if (parameters.tags.view()) event.set("tags", parameters.tags);
    if (parameters.extra.view()) event.set("extra", parameters.extra);
    // A text ends here, so its stack isn't sent even if it has one.
    if (report.errorType.empty()) return event.set({"message", "formatted"}, report.message);
    auto exception = JsonValue::object();
    exception.set("type", report.errorType).set("value", report.message);
    if (!report.stack.empty()) exception.set({"stacktrace", "frames"}, framesOf(report.stack));
    return event.set({"exception", "values"}, JsonValue::array().append(exception));
}

// Sends the first event in an envelope: the envelope's header, the event's header and the event, each on a line of its
// own.
void RavenClient::sendNext() {
    if (_sending || _waiting.empty() || _sentThisMinute >= MOST_A_MINUTE) return;
    Event& next = _waiting.front();
    // Set anew at each try, since equal reports may have raised the count while the event waited
    // after a refusal.
    if (next.count > 1) next.data.set({"extra", "count"}, std::to_string(next.count));
    // Written once, because `length` below must be the size in bytes of exactly the text that goes
    // into the body.
    const std::string event = next.data.view().write();
    const auto header =
        JsonValue::object().set("event_id", JsonValue(next.data["event_id"])).set("dsn", next.service.dsn);
    const auto itemHeader = JsonValue::object().set("type", "event").set("length", static_cast<int>(event.size()));

    HttpRequest request{next.service.url, "POST"};
    request.headers = {{"Content-Type", "application/x-sentry-envelope"},
                       {"X-Sentry-Auth", "Sentry sentry_version=7, sentry_client=" + std::string(CLIENT) +
                                             ", sentry_key=" + next.service.key}};
    request.body = header.view().write() + "\n" + itemHeader.view().write() + "\n" + event + "\n";
    // The first request of a minute starts the timer. Twenty requests raise the counter from 0 to
    // 20, and then the check at the top holds the next one back.
    if (_sentThisMinute++ == 0) _minute.start(MINUTE);
    _sending = Http::current().send(std::move(request), {this, &RavenClient::onAnswered});
}

void RavenClient::onAnswered(const HttpResponse& response) {
    constexpr int TOO_MANY_REQUESTS = 429;
    // Must be cleared before the `sendNext` below, which returns at once while a request is set.
    _sending = nullptr;
    if (response.status / 100 != 2) CtraceHelper::addFailure(_waiting.front().service.url, response.fault());
    // These events may be kept for another try. One answered with 400, say, is removed like one
    // answered with 200.
    const bool isRefused = response.status == 0 || response.status == TOO_MANY_REQUESTS || response.status >= 500;
    // a former world's service may fail for long, and must not hold up the reports to this world's
    const bool isOfThisWorld = _waiting.front().service.dsn == _service.dsn;
    if (isRefused && isOfThisWorld) {
        // The full counter stops the `sendNext` below and those from `capture`, so a failing
        // service isn't called again at once.
        _sentThisMinute = MOST_A_MINUTE;  // the next try waits for the next minute
        // The minute may have ended while the request was under way. Without a new start nothing
        // would reset the counter, and the queue would stand still.
        if (!_minute.isRunning()) _minute.start(MINUTE);
    } else {
        _waiting.pop_front();
    }
    sendNext();
}

void RavenClient::onMinutePassed() {
    // If a request is still under way, `sendNext` does nothing here, and `onAnswered` carries on
    // with the new allowance.
    _sentThisMinute = 0;
    sendNext();
}

}  // namespace korvadia
