#pragma once

#include "device/PushExtension.h"
#include "device/scripted/LaterEvents.h"

namespace korvadia {

// Push notifications without a service, for tests. Each call is answered as by the real service, and `play` raises any
// event. A new one supports nothing, like a desktop.
class ScriptedPush : public PushExtension {
public:
    bool supported = false;
    std::string name = "Android";  // "iOS" for Apple's service
    Authorisation status = Authorisation::NotDetermined;
    Authorisation answer = Authorisation::Authorised;  // the player's, when asked
    std::string token = "0123abcd";
    int firebaseFailures = 0;  // so many starts of the messaging service fail first
    std::string options = "practice";
    std::vector<PushChannel> channels;  // that the game has set up
    int openedSettings = 0;
    int registrations = 0;

    template <class... Values, class... Given>
    void play(EventId<Values...> id, Given... values) {
        _events.raise(id, std::move(values)...);
    }
    // A notification arrives, or the player taps one.
    void notify(const std::string& payload, bool isSelected = false, const std::string& state = "foreground",
                bool startup = false);

    bool isSupported() const override { return supported; }
    std::string implementation() const override { return name; }
    void setup(const PushService& service) override { channels = service.channels; }
    Authorisation authorisationStatus() const override { return status; }
    void requestAuthorisation() override;
    void registerDevice() override;
    bool canOpenDeviceSettings() const override { return supported; }
    void openDeviceSettings() override { ++openedSettings; }
    bool isFirebaseSupported() const override { return supported && name != "iOS"; }
    void initialiseFirebase(Callable<bool> done) override;
    std::string firebaseOptions() const override { return options; }

private:
    LaterEvents _events{*this};
};

}  // namespace korvadia
