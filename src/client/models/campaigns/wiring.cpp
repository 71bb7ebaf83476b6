/*
 * Registers the campaign model and its signal map, and binds moments of play to searches for an
 * offer. Each binding names its display points as template arguments, from which ShowAt makes a
 * separate command type that passes them to showFirst.
 */
#include "foundation/Wiring.h"

#include <algorithm>

#include "messages/CrmSignals.h"
#include "models/account/LoginCompletion.h"
#include "models/campaigns/CrmModel.h"
#include "models/campaigns/ShowCrmInterstitialCommand.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

namespace {

// Lets a string literal be a template argument by copying its characters into the object. The size
// is deduced and counts the closing zero, so "login" gives 6.
template <std::size_t size>
struct DisplayPoint {
    constexpr DisplayPoint(const char (&name)[size]) { std::copy_n(name, size, this->name); }
    char name[size];
};

template <DisplayPoint... points>
struct ShowAt : ShowCrmInterstitialCommand {
    void execute() { showFirst({points.name...}); }
};

}  // namespace

void wireCampaigns(Wiring& wiring) {
    wiring.signal<CrmCampaignsSignalMap>();
    wiring.model<CrmModel>();
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("CrmCampaign", classOf<CrmModel>); });

    wiring.command<PostLoginCompleteSignal, ShowAt<"login", "anytime">>();
    // The order matters: showFirst stops at the first point that yields a campaign with a picture,
    // so an "anytime" campaign goes before an "enter_island" one of higher priority.
    wiring.command<NavigatingToMapSignal, ShowAt<"anytime", "enter_island", "enter_world">>();
    wiring.command<NavigatingToTownSignal, ShowAt<"anytime", "enter_city">>();
    wiring.command<QuestListScreenOpenedSignal, ShowAt<"anytime", "enter_questlog">>();
    wiring.command<EnterInventorySignal, ShowAt<"enter_inventory">>();
    wiring.command<LeaveInventorySignal, ShowAt<"leave_inventory">>();
    wiring.command<EnterAcademySignal, ShowAt<"enter_academy">>();
    wiring.command<LeaveAcademySignal, ShowAt<"leave_academy">>();
    wiring.command<EnterBarracksSignal, ShowAt<"enter_barracks">>();
    wiring.command<LeaveBarracksSignal, ShowAt<"leave_barracks">>();
    wiring.command<EnterDocksSignal, ShowAt<"enter_docks">>();
    wiring.command<LeaveDocksSignal, ShowAt<"leave_docks">>();
    wiring.command<EnterSenateSignal, ShowAt<"enter_senate">>();
    wiring.command<LeaveSenateSignal, ShowAt<"leave_senate">>();
}

}  // namespace korvadia
