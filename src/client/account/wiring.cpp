#include "core/Wiring.h"
#include "account/LoginScreen.h"
#include "account/LoginScreenMediator.h"

#include "account/CredentialManagers.h"
#include "account/GameDataInitializer.h"
#include "account/GuestAccount.h"
#include "account/LoginCompletion.h"
#include "account/LoginFlow.h"
#include "account/LoginManager.h"
#include "account/LogoutCommands.h"
#include "account/LogoutSignals.h"
#include "account/MarketModel.h"
#include "account/MasterLoginModel.h"
#include "account/World.h"
#include "account/WorldLoginModel.h"
#include "account/WorldLoginSequencer.h"

namespace korvadia {

void wireAccount(Wiring& wiring) {
    wiring.signal<AccountRestoredSignal>();
    wiring.signal<ChangeLanguageSignal>();
    wiring.signal<GameDataInitializedSignal>();
    wiring.signal<PostLoginCompleteSignal>();
    wiring.signal<PreLogoutSignal>();
    wiring.signal<SetGuestEmailPasswordErrorSignal>();
    wiring.signal<SetGuestPlayerNameErrorSignal>();

    wiring.command<LoginCompleteSignal, LoginCompleteCommand>();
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
    wiring.mediator<LoginScreen, LoginScreenMediator>();
    wiring.initializer<GameDataInitializer>();
    wiring.initializer<WorldLoginSequencer>();
}

}  // namespace korvadia
