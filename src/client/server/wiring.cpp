#include "core/Wiring.h"
#include "server/APIService.h"
#include "server/ApiCall.h"
#include "server/ApiCommands.h"
#include "server/AppActivityLogModel.h"
#include "server/BackboneParser.h"
#include "server/BaseUpdatableCollection.h"
#include "server/DebugModel.h"
#include "server/ErrorCommands.h"
#include "server/ErrorLogCommands.h"
#include "server/ErrorLogModel.h"
#include "server/ErrorManager.h"
#include "server/ErrorSignals.h"
#include "server/EventTrackingModel.h"
#include "server/FeatureBlockedModel.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"
#include "server/HandleSystemMessageCommand.h"
#include "server/HeartbeatModel.h"
#include "server/HeartbeatSignal.h"
#include "server/InitialDataReceivers.h"
#include "server/JsonHttpService.h"
#include "server/LogErrorSignals.h"
#include "server/MaintenanceModel.h"
#include "server/NetworkConnectivityModel.h"
#include "server/NotificationPollingService.h"
#include "server/NotificationVO.h"
#include "server/ProfilingService.h"
#include "server/RemoteNotificationModel.h"
#include "server/SentryDebugUi.h"
#include "server/ServerMaintenanceManager.h"
#include "server/StaticModelHolder.h"
#include "server/TimableController.h"
#include "server/UpdatableModel.h"
#include "server/UpdatableModelHolder.h"
#include "server/UpdateService.h"
#include "shell/ResetManager.h"

namespace korvadia {

void wireServer(Wiring& wiring) {
    wiring.signal<HeartbeatSignal>();
    wiring.signal<HeartbeatByMinuteSignal>();
    wiring.signal<MassNotificationSignal>();
    wiring.signal<SpecialNotificationSignal>();
    wiring.signalPerField<CollectionUpdateSignal>();

    wiring.command<LogErrorSignal, LogErrorCommand>();
    wiring.command<LogMessageSignal, LogMessageCommand>();
    wiring.command<LogUncaughtErrorEventSignal, LogUncaughtErrorEventCommand>();
    wiring.command<AppActivityLogSignal, AppActivityLogCommand>();
    wiring.command<ConnectedToInternetSignal, HandleCachedErrorsCommand>();
    wiring.command<ErrorSignal, HandleErrorCommand>();
    wiring.command<ErrorNotificationRespondSignal, HandleErrorRespondCommand>();
    wiring.command<HideErrorSignal, HideErrorCommand>();
    wiring.command<CriticalErrorSignal, ShowErrorDialogCommand>();
    wiring.command<HandleSystemMessageSignal, HandleSystemMessageCommand>();
    wiring.command<ApiCallRequestedSignal, OnApiCallRequestedCommand>();
    wiring.command<ApiCallRespondedSignal, OnApiCallRespondedCommand>();
    wiring.command<CheckResponseForUpdateDataSignal, CheckResponseForUpdateDataCommand>();
    wiring.command<TriggerFetchNotificationSignal, TriggerFetchNotificationCommand>();
    wiring.command<DoDummyFetchSignal, DoDummyFetchCommand>();
    wiring.command<TradeScreenTradeArrivedSignal, DoDummyFetchCommand>();
    wiring.command<LocalMidnightSignal, DoDummyFetchCommand>();
    wiring.command<TrackJsonEventSignal, TrackJsonEventCommand>();

    wiring.service<APIService>();
    wiring.service<JsonHttpService>();
    wiring.service<NotificationPollingService>();
    wiring.service<ProfilingService>();
    wiring.service<TimableController>();
    wiring.service<UpdateService>();
    wiring.utility<BackboneParser>();
    wiring.utility<LogErrorSignals>();
    wiring.utility<RavenClient>();
    wiring.manager<ErrorManager>();
    wiring.manager<InitialDataReceivers>();
    wiring.manager<ResetManager>();
    wiring.manager<ServerMaintenanceManager>();
    wiring.manager<StaticModelHolder>();
    wiring.manager<UpdatableModelHolder>();
    wiring.model<AppActivityLogModel>();
    wiring.model<DebugModel>();
    wiring.model<ErrorLogModel>();
    wiring.model<EventTrackingModel>();
    wiring.model<FeatureBlockedModel>();
    wiring.model<FeatureModel>();
    wiring.model<GameWorldModel>();
    wiring.model<HeartbeatModel>();
    wiring.model<MaintenanceModel>();
    wiring.model<NetworkConnectivityModel>();
    wiring.model<RemoteNotificationModel>();

    wiring.mediator<SentryDebugUi, SentryDebugUiMediator>();

    wiring.entry<InitialDataReceivers>([](InitialDataReceivers& receivers) {
        receivers.add<ErrorLogModel>(InitialDataReceivers::ERROR_LOG);
        receivers.add<AppActivityLogModel>(InitialDataReceivers::ACTIVITY_LOG);
        receivers.add<HeartbeatModel>(InitialDataReceivers::CLOCK);
        receivers.add<FeatureModel>(InitialDataReceivers::FEATURES);
        receivers.add<GameWorldModel>(InitialDataReceivers::GAME_WORLD);
        receivers.add<UpdatableModelHolder>(InitialDataReceivers::UPDATABLE_MODELS);
        receivers.add<StaticModelHolder>(InitialDataReceivers::STATIC_MODELS);
    });
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("FeatureBlock", classOf<FeatureBlockedModel>);
        models.add("Maintenance", classOf<MaintenanceModel>);
    });
}

}  // namespace korvadia
