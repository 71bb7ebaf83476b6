#pragma once

#include <string>

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

struct PushNotificationData;

// Leaves the world, for the list of worlds.
class WorldLogoutSignal : public Signal<> {};
// Leaves the world and enters it again.
class ReLoginSignal : public Signal<> {};
// Leaves the world for this one.
class SwitchWorldSignal : public Signal<const std::string&> {};
// Leaves the world for the player whom this notification is meant for.
class SwitchUserSignal : public Signal<Ref<PushNotificationData>> {};

// A logout begins: what runs in the world ends now.
class PreLogoutSignal : public Signal<> {};

// A deleted account is wanted back, and whether it came.
class RequestAccountRestoreSignal : public Signal<> {};
class AccountRestoredSignal : public Signal<bool> {};

class RequestMarketChangeSignal : public Signal<const std::string&> {};

}  // namespace korvadia
