#pragma once

#include <string>
#include <vector>

#include "core/Callable.h"
#include "core/Event.h"
#include "device/Latest.h"

namespace korvadia {

struct PushChannel {
    std::string id;
    std::string name;
    bool enableVibration = true;
    std::string sound;
};

struct PushService {
    enum Kind { APNS, FCM } kind = FCM;
    std::vector<PushChannel> channels;
};

struct PushNotification {
    std::string type;      // the event's name: how Android tells an arrival from a tap
    std::string payload;   // JSON
    std::string state;     // of the application: "foreground" or another
    bool startup = false;  // the tap on the notification launched the application
};

struct PushAction : PushNotification {
    std::string identifier;
};

struct PushGroup {
    std::string type;
    std::string groupKey;
    std::string state;
    bool startup = false;
    std::vector<std::string> payloads;
};

// The system's push notifications. Notifications and answers come as events between frames.
class PushExtension : public EventSource, public Latest<PushExtension> {
public:
    enum class Authorisation { NotDetermined, Denied, Authorised, Unknown };

    static constexpr EventId<Authorisation> AUTHORISATION_CHANGED{"authorisation:changed"};
    static constexpr EventId<> REGISTERING{"registration:started"};
    static constexpr EventId<const std::string&> REGISTER_SUCCESS{"registration:succeeded"};  // with the token
    static constexpr EventId<const std::string&> REGISTRATION_CHANGED{"registration:changed"};
    static constexpr EventId<> REGISTER_FAILED{"registration:failed"};
    static constexpr EventId<const std::string&> ERROR{"registration:error"};
    static constexpr EventId<const PushNotification&> NOTIFICATION{"pushnotification:notification"};
    static constexpr EventId<const PushNotification&> NOTIFICATION_SELECTED{"pushnotification:notification:selected"};
    static constexpr EventId<const PushAction&> ACTION{"pushnotification:action"};
    static constexpr EventId<const PushGroup&> GROUP_SELECTED{"pushnotification:group:selected"};

    virtual bool isSupported() const = 0;
    virtual std::string implementation() const = 0;  // "iOS" for Apple's service
    virtual void setup(const PushService& service) = 0;
    virtual Authorisation authorisationStatus() const = 0;
    virtual void requestAuthorisation() = 0;
    virtual void registerDevice() = 0;  // the token comes as an event
    virtual bool canOpenDeviceSettings() const = 0;
    virtual void openDeviceSettings() = 0;

    // Android needs its messaging service started first.
    virtual bool isFirebaseSupported() const = 0;
    virtual void initialiseFirebase(Callable<bool> done) = 0;
    virtual std::string firebaseOptions() const = 0;  // empty: not configured
};

}  // namespace korvadia
