/*
 * Registers the server side of the client with the wiring: which signals exist, which command
 * answers which signal, and which classes can be injected as services, utilities, managers and
 * models. The two entries at the end hand over lists. The first names the receivers of the initial
 * data, each with its key, and the second fills one of those receivers, the holder of updatable
 * models, with models of its own. Nothing is loaded or started in the function itself.
 */
#include "foundation/Wiring.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "server/FeatureBlockedModel.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"
#include "server/MaintenanceModel.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/api/ApiCall.h"
#include "server/api/ApiCommands.h"
#include "server/api/BackgroundCalls.h"
#include "server/api/EventTrackingModel.h"
#include "server/api/JsonHttpService.h"
#include "server/api/NetworkConnectivityModel.h"
#include "server/api/ProfilingService.h"
#include "server/api/ServerMaintenanceManager.h"
#include "server/errors/AppActivityLogModel.h"
#include "server/errors/DebugModel.h"
#include "server/errors/ErrorCommands.h"
#include "server/errors/ErrorLogCommands.h"
#include "server/errors/ErrorLogModel.h"
#include "server/errors/ErrorManager.h"
#include "server/sync/BackboneParser.h"
#include "server/sync/BaseUpdatableCollection.h"
#include "server/sync/CheckedOrders.h"
#include "server/sync/FailedOrders.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/NotificationPollingService.h"
#include "server/sync/NotificationVO.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/sync/StaticModelHolder.h"
#include "server/sync/UpdatableModelHolder.h"
#include "server/sync/UpdateService.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "server/time/TimableController.h"

namespace korvadia {

void wireServer(Wiring& wiring) {
    // These signals have no command here. Classes that need them inject them and add their own
    // listeners, as TimableController does with the heartbeat.
    wiring.signal<HeartbeatSignal>();
    wiring.signal<HeartbeatByMinuteSignal>();
    wiring.signal<MassNotificationSignal>();
    wiring.signal<ReadAgainSignal>();
    wiring.signal<SpecialNotificationSignal>();
    wiring.signalPerField<CollectionUpdateSignal>();

    // Each line ties a signal to the command that answers it. The signals named in this block have
    // no line of their own in the block above.
    wiring.command<LogErrorSignal, LogErrorCommand>();
    wiring.command<LogMessageSignal, LogMessageCommand>();
    wiring.command<LogUncaughtErrorEventSignal, LogUncaughtErrorEventCommand>();
    wiring.command<AppActivityLogSignal, AppActivityLogCommand>();
    wiring.command<ConnectedToInternetSignal, HandleCachedErrorsCommand>();
    wiring.command<ErrorSignal, HandleErrorCommand>();
    wiring.command<ErrorNotificationRespondSignal, HandleErrorRespondCommand>();
    wiring.command<HideErrorSignal, HideErrorCommand>();
    wiring.command<CriticalErrorSignal, ShowErrorDialogCommand>();
    wiring.command<ApiCallRequestedSignal, OnApiCallRequestedCommand>();
    wiring.command<ApiCallRespondedSignal, OnApiCallRespondedCommand>();
    wiring.command<CheckResponseForUpdateDataSignal, CheckResponseForUpdateDataCommand>();
    wiring.command<TriggerFetchNotificationSignal, TriggerFetchNotificationCommand>();
    // Three signals share this command: the plain request, the arrival of a trade, and the
    // server's new day, which is raised one minute after the day has begun.
    wiring.command<DoDummyFetchSignal, DoDummyFetchCommand>();
    wiring.command<TradeScreenTradeArrivedSignal, DoDummyFetchCommand>();
    wiring.command<LocalMidnightSignal, DoDummyFetchCommand>();
    wiring.command<TrackJsonEventSignal, TrackJsonEventCommand>();

    wiring.service<APIService>();
    wiring.service<BackgroundCalls>();
    wiring.service<JsonHttpService>();
    wiring.service<NotificationPollingService>();
    wiring.service<ProfilingService>();
    // The controller injects HeartbeatSignal and NotificationPollingService, so it depends on both
    // being wired in this function. The models built on TimableModel inject the controller in
    // turn.
    wiring.service<TimableController>();
    wiring.service<UpdateService>();
    wiring.utility<BackboneParser>();
    wiring.utility<Session>();
    wiring.utility<LogErrorSignals>();
    wiring.utility<RavenClient>();
    // Being wired doesn't make it ready: Bootstrap hands it the error panel and the web view
    // through ini() before the loading starts.
    wiring.manager<ErrorManager>();
    wiring.manager<InitialDataReceivers>();
    wiring.manager<ServerMaintenanceManager>();
    wiring.manager<StaticModelHolder>();
    wiring.manager<UpdatableModelHolder>();
    wiring.model<AppActivityLogModel>();
    wiring.model<DebugModel>();
    wiring.model<ErrorLogModel>();
    wiring.model<EventTrackingModel>();
    wiring.model<CheckedOrders>();
    wiring.model<FailedOrders>();
    wiring.model<FeatureBlockedModel>();
    wiring.model<FeatureModel>();
    wiring.model<GameWorldModel>();
    // Needed in two roles: as a receiver of initial data, which sets up the clock, and by
    // ManageAppActivityCommand, which lets the beat rest in the background.
    wiring.model<HeartbeatModel>();
    wiring.model<MaintenanceModel>();
    // Bootstrap initializes this model only after the download step, and goes on to the login when
    // the model calls back.
    wiring.model<NetworkConnectivityModel>();
    wiring.model<RemoteNotificationModel>();

    // The receivers are given by type, together with a key constant of InitialDataReceivers. A
    // model that is wired above but not added here gets no initial data by this list.
    wiring.entry<InitialDataReceivers>([](InitialDataReceivers& receivers) {
        receivers.add<ErrorLogModel>(InitialDataReceivers::ERROR_LOG);
        receivers.add<AppActivityLogModel>(InitialDataReceivers::ACTIVITY_LOG);
        receivers.add<HeartbeatModel>(InitialDataReceivers::CLOCK);
        receivers.add<FeatureModel>(InitialDataReceivers::FEATURES);
        receivers.add<GameWorldModel>(InitialDataReceivers::GAME_WORLD);
        // This receiver stands for a whole group: the models that it serves are added in the entry
        // below.
        receivers.add<UpdatableModelHolder>(InitialDataReceivers::UPDATABLE_MODELS);
        receivers.add<StaticModelHolder>(InitialDataReceivers::STATIC_MODELS);
    });
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        // The texts are keys of their own and don't follow the class names: "FeatureBlock" belongs
        // to FeatureBlockedModel. Renaming a class must leave its text as it is.
        models.add("FeatureBlock", classOf<FeatureBlockedModel>);
        models.add("Maintenance", classOf<MaintenanceModel>);
    });
}

}  // namespace korvadia
