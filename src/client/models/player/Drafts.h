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

// Texts that players have written but not sent. They are kept on this device, even after a logout or the end of the
// game.
class Drafts : public Listener {
public:
    using Texts = std::vector<std::string>;
    struct Kept {
        Texts texts;  // empty if the player doesn't need them any more
        Texts sent;   // the last version that was sent, if it isn't known whether it has arrived
        bool operator==(const Kept&) const = default;
    };

    Drafts();

    std::string keyOf(const std::string& topic) const;  // the key holds for the current player and world only
    Kept find(const std::string& key) const;
    void keep(const std::string& key, const Kept& draft);

    Signal<> gameMayEnd;  // open pages store their texts: each minute, and when the game may end

private:
    JsonValue read() const;
    void save();

    Inject<Session> _session;
    JsonValue _changed = JsonValue::object();  // the drafts that have changed since the last save, by their keys
    Timer _eachMinute{this, &Drafts::save};
};

// The text that the player writes on one page. Until it has been sent he finds it there again, whatever has made him
// leave the page.
class Draft : public Listener {
public:
    using Texts = Drafts::Texts;

    // Returns the stored texts. `written` returns what the page contains at any later moment.
    Texts begin(const std::string& topic, std::function<Texts()> written);
    bool hasBegun() const { return !_key.empty(); }
    void keep();
    void drop() { _written = {}; }

    void send(Texts texts);
    // Call this when the text that was sent has arrived, perhaps long after. `texts` are what the page contains now.
    // False if the player has written more since then, so that the page must stay open.
    bool isSent(const Texts& texts);
    bool isToBeChecked() const { return _isInDoubt && _isSentHere; }  // it isn't known whether the text has arrived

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
