/*
 * Registers the player's signal maps, models and utilities, and then enters some of the models in
 * two registries. InitialDataReceivers links a model to a part of the initial data, and
 * UpdatableModelHolder links it to the name of a record. A model that needs neither, such as
 * SupportToolModel, is just registered.
 */
#include "foundation/Wiring.h"

#include "models/alliance/AllianceModel.h"
#include "models/player/AwardsModel.h"
#include "models/player/ConfirmationPrompts.h"
#include "models/player/Drafts.h"
#include "models/player/KeptChoices.h"
#include "models/player/PlayerModel.h"
#include "models/player/PlayerProfileModel.h"
#include "models/player/PlayerRankingModel.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/player/SupportToolModel.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wirePlayer(Wiring& wiring) {
    wiring.signal<PlayerProfileSignalMap>();
    wiring.signal<PlayerRankingSignalMap>();
    wiring.signal<PlayerSettingsSignalMap>();

    wiring.model<AwardsModel>();
    wiring.model<KeptChoices>();
    wiring.model<PlayerModel>();
    wiring.model<PlayerProfileModel>();
    wiring.model<PlayerRankingModel>();
    wiring.model<PlayerSettingsModel>();
    wiring.model<SupportToolModel>();
    wiring.utility<ConfirmationPrompts>();
    wiring.utility<Drafts>();

    // AwardsModel has no entry here, though it is entered for updates below. PlayerSettingsModel
    // is the reverse case, with initial data but no record name.
    wiring.entry<InitialDataReceivers>([](InitialDataReceivers& receivers) {
        receivers.add<PlayerModel>(InitialDataReceivers::PLAYER);
        receivers.add<PlayerRankingModel>(InitialDataReceivers::PLAYER_RANKING);
        receivers.add<PlayerSettingsModel>(InitialDataReceivers::PLAYER_SETTINGS);
    });
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("PlayerAward", classOf<AwardsModel>);
        models.follow("Player", classOf<PlayerModel>);
        // AllianceModel is entered under the same name as PlayerModel, so the order of these two
        // lines matters. It is the one model here that this function doesn't register itself.
        models.follow("Player", classOf<AllianceModel>);  // after PlayerModel
        models.follow("PlayerRanking", classOf<PlayerRankingModel>);
    });
}

}  // namespace korvadia
