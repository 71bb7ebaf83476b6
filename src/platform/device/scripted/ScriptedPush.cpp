/*
 * Answers push calls from the public fields, through the queue in `_events`, so a test sees the
 * results in later turns.
 */
#include "device/scripted/ScriptedPush.h"

namespace korvadia {

void ScriptedPush::notify(const std::string& payload, bool isSelected, const std::string& state, bool startup) {
    const auto id = isSelected ? NOTIFICATION_SELECTED : NOTIFICATION;
    play(id, PushNotification{std::string(id.name), payload, state, startup});
}

void ScriptedPush::requestAuthorisation() {
    _events.run([this] {
        // Set only in the later turn; a `registerDevice` before that still goes by the old status.
        status = answer;
        raise(AUTHORISATION_CHANGED, status);
    });
}

void ScriptedPush::registerDevice() {
    ++registrations;
    play(REGISTERING);
    if (supported && status == Authorisation::Authorised)
        play(REGISTER_SUCCESS, token);
    else
        play(REGISTER_FAILED);
}

void ScriptedPush::initialiseFirebase(Callable<bool> done) {
    // With 2 failures the calls answer false, false, true, and true from then on.
    _events.run([this, done] { done(firebaseFailures-- <= 0); });
}

}  // namespace korvadia
