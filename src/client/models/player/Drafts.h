#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Inject.h"
#include "core/JsonValue.h"
#include "core/Signal.h"
#include "core/Timer.h"

namespace korvadia {

class ApiCall;
class ApiCallRespondedSignal;
class APIService;
class ToastNotificationSignal;
struct Session;

// What players have written and not sent. It waits for them on this device, also beyond a logout and the game's end.
class Drafts : public Listener {
public:
    using Texts = std::vector<std::string>;
    struct Kept {
        Texts texts;  // none: he has no use for them any more
        Texts sent;   // the version of which nobody knows whether it has arrived
        bool operator==(const Kept&) const = default;
    };

    Drafts();

    std::string keyOf(const std::string& topic) const;  // for him alone, and in this world
    Kept find(const std::string& key) const;
    void keep(const std::string& key, const Kept& draft);

    Signal<> gameMayEnd;  // who writes keeps it now

private:
    JsonValue read() const;
    void save();

    Inject<Session> _session;
    JsonValue _changed = JsonValue::object();  // by their keys, since they were stored
    Timer _eachMinute{this, &Drafts::save};
};

// What he writes on one page. He finds it there again, whatever has taken him away, until it has been sent.
class Draft : public Listener {
public:
    using Texts = Drafts::Texts;

    // Gives what waits for him. `written` gives what he has written by now.
    Texts begin(const std::string& topic, std::function<Texts()> written);
    bool hasBegun() const { return !_key.empty(); }
    void keep();
    void drop() { _written = {}; }

    void send(Texts texts);
    // Something has arrived, perhaps long after it was sent. False: he has written on since, and the page must stay.
    bool isSent(const Texts& texts);
    bool isToBeChecked() const { return _isInDoubt && _isSentHere; }  // whether it has arrived

private:
    void onAnswered(const ApiCall& call);

    std::string _key;
    std::function<Texts()> _written;
    Texts _sent;
    bool _isInDoubt = false, _isSentHere = false;
    Drafts::Kept _kept;

    Inject<APIService> _apiService;
    Inject<ApiCallRespondedSignal> _answered;
    Inject<Drafts> _drafts;
    Inject<ToastNotificationSignal> _toast;
};

}  // namespace korvadia
