/*
 * Brings a player from the finished login into the running game. One command starts the heartbeat,
 * opens the first view, and then sets up push messages and payment if the world fits the app. The
 * other reports the end of the login to the server and announces whether a gift is available.
 */
#include "models/account/LoginCompletion.h"

#include "foundation/Config.h"
#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/account/LoginManager.h"
#include "models/gifts/DailyLoginBonusAvailableSignal.h"
#include "models/gifts/LoginBonusFacade.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/push/PushNotificationsService.h"
#include "models/quests/DataQuests.h"
#include "models/quests/QuestModel.h"
#include "models/quests/WelcomeQuest.h"
#include "models/store/PaymentService.h"
#include "server/GameWorldModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void LoginCompleteCommand::execute() {
    _heartbeat->startHeartbeat();
    _worldEntered->dispatch();
    const bool isBeginner = _quests->isQuestRunning(DataQuests::START_QUEST);
    _navigate->to(isBeginner ? ViewStates::CITY : ViewStates::MAP);
    // Unread and running are separate questions: a beginner who has already read the quest still
    // gets the town, but with the tutorial's guidance instead of the welcome.
    if (_quests->isQuestUnread(DataQuests::START_QUEST))
        _navigate->dispatch(WelcomeInterstitialNavigationCreator::createWelcomeInterstitialNavigationObject());
    else
        _quests->startTutorialGuidance();
    _push->followNews();
    // In a world that doesn't fit, payment isn't started and PostLoginCompleteSignal isn't raised,
    // though the heartbeat runs and the first view is open.
    if (!_gameWorld->isGameWorldCompatibleToAppVersion()) return showIncompatibilityDialog();
    _settings->isAdminLogin = _loginManager->get_isAdminLogin();
    // An admin login is one whose current credentials have no password hash. It skips this setup,
    // but not the payment.
    if (!_settings->isAdminLogin) _push->init();
    _payment->init();
    _postLoginComplete->dispatch();
}

void LoginCompleteCommand::showIncompatibilityDialog() {
    auto dialog = make<DialogData>(
        _gettext("World not compatible"),
        _gettext("This version of the app is not compatible with the selected world. This can result in "
                 "errors and cause the app to crash. To enjoy a better game experience, please connect "
                 "to a world with version %1s or higher.",
                 Config::MIN_REQUIRED_BACKEND_VERSION));
    dialog->isCancelShown = false;
    _showDialog->dispatch(dialog);
}

void InitialViewInitializedCommand::execute() {
    _apiService->doApiCall(ApiRequest("ApiGameLogin", "loginFinished").with("log_startup_time", false).inBackground());
    // Goes out with false too, so listeners have to look at the value.
    _giftAvailable->dispatch(_gifts->get_isGiftAvailable());
}

}  // namespace korvadia
