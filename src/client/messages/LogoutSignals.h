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
// Leaves the world and enters the one with this id.
class SwitchWorldSignal : public Signal<const std::string&> {};
// Leaves the world, and logs in the player for whom this notification is meant.
class SwitchUserSignal : public Signal<Ref<PushNotificationData>> {};

// A logout begins: what runs in the world ends now.
class PreLogoutSignal : public Signal<> {};

// The player wants his deleted account back; the next signal tells whether that has worked.
class RequestAccountRestoreSignal : public Signal<> {};
class AccountRestoredSignal : public Signal<bool> {};

class RequestMarketChangeSignal : public Signal<const std::string&> {};

}  // namespace korvadia
