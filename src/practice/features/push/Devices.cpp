#include "practice/Feature.h"

// The devices for push notifications, by their ids in the player's record. Nothing is ever sent to them.
namespace korvadia::practice {
namespace {

json::value registerDevice(const Visit& visit) {
    part(visit.player, "devices")[text(visit.params, "id")] = visit.params;
    return nullptr;
}

const Call<Visit> deviceCalls[] = {
    {"ApiPushNotificationsFCM.registerDevice",
     "id:text, token:text, service:text=fcm, user_agent:text",
     "",
     registerDevice,
     {.townless = true}},
    {"ApiPushNotificationsFCM.registerDevice",
     "id:text, token:text, service:text=apns, user_agent:text, device_model?:text",
     "",
     registerDevice,
     {.townless = true}},
};

}  // namespace

extern const Feature deviceFeature{.calls = deviceCalls};

}  // namespace korvadia::practice
