/*
 * Registers the account part of the client with the Wiring it is given: signals first, then the
 * commands tied to signals, then the managers, models and initializers. The classes that inject
 * each other, such as WorldLoginSequencer and WorldLoginModel, are thus all named in one place.
 */
#include "foundation/Wiring.h"

#include "messages/LogoutSignals.h"
#include "models/account/CredentialManagers.h"
#include "models/account/GameDataInitializer.h"
#include "models/account/GuestAccount.h"
#include "models/account/LoginCompletion.h"
#include "models/account/LoginFlow.h"
#include "models/account/LoginManager.h"
#include "models/account/LogoutCommands.h"
#include "models/account/MarketModel.h"
#include "models/account/MasterLoginModel.h"
#include "models/account/World.h"
#include "models/account/WorldLoginModel.h"
#include "models/account/WorldLoginSequencer.h"

namespace korvadia {

void wireAccount(Wiring& wiring) {
    // These six signals are registered by themselves, with no command tied to them here.
    wiring.signal<AccountRestoredSignal>();
    wiring.signal<GameDataInitializedSignal>();
    wiring.signal<PostLoginCompleteSignal>();
    wiring.signal<PreLogoutSignal>();
    wiring.signal<SetGuestEmailPasswordErrorSignal>();
    wiring.signal<SetGuestPlayerNameErrorSignal>();

    // WorldLoginSequencer sends this signal last, after PlayerModel has its credentials, so the
    // command can count on the world's data and map being loaded.
    wiring.command<LoginCompleteSignal, LoginCompleteCommand>();
    // The one pair in this list that is registered with commandOnce; the others use command.
    wiring.commandOnce<InitialViewInitializedSignal, InitialViewInitializedCommand>();
    wiring.command<ReLoginSignal, ReLoginCommand>();
    wiring.command<WorldLogoutSignal, WorldLogoutCommand>();
    wiring.command<SwitchUserSignal, SwitchUserCommand>();
    wiring.command<SwitchWorldSignal, SwitchWorldCommand>();
    wiring.command<RequestAccountRestoreSignal, RequestAccountRestoreCommand>();
    wiring.command<RequestMarketChangeSignal, RequestMarketChangeCommand>();
    wiring.command<SetGuestPlayerNameSignal, SetGuestPlayerNameCommand>();
    wiring.command<SetGuestEmailPasswordSignal, SetGuestEmailPasswordCommand>();

    wiring.manager<AutoLoginCredentialManager>();
    wiring.manager<DirectPlayCredentialManager>();
    wiring.manager<LoginManager>();
    wiring.model<LoginFlow>();
    wiring.model<MarketModel>();
    wiring.model<MasterLoginModel>();
    wiring.model<WorldListModel>();
    wiring.model<WorldLoginModel>();
    wiring.initializer<GameDataInitializer>();
    // Takes its credential managers, GameDataInitializer and WorldLoginModel from the
    // registrations above.
    wiring.initializer<WorldLoginSequencer>();
}

}  // namespace korvadia
