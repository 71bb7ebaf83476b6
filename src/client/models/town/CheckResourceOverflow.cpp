/*
 * Works out what a town would lose if resources were added to it, and asks the player before that
 * happens. execute gets the loss from lossOf and either runs the data's callback at once or shows
 * an OverflowQuestion that holds the same data. A "Yes" stores the shown loss in that data and
 * dispatches the check again, so the decision is made anew against what was accepted.
 * warningOfLoss does a similar sum for refunds, but only returns text.
 */
#include "models/town/CheckResourceOverflow.h"

#include <algorithm>

#include "core/Number.h"
#include "foundation/texts/Underscore.h"
#include "messages/ShowDialogSignal.h"
#include "models/gods/GodsModel.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/quests/QuestModel.h"
#include "models/quests/QuestReward.h"
#include "models/town/ResourceDialogData.h"
#include "models/town/TownModel.h"
#include "models/trade/TradesModel.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

namespace {

// The part of `added` that is lost. A stock that is already above the limit isn't lost by this.
int lost(int current, int added, int limit) {
    // The stock is cut to the limit first: with a limit of 1000, 950 plus 100 loses 50, and 1200
    // plus 100 loses the added 100, not 300. The sum is a long long, so large amounts can't
    // overflow it.
    return static_cast<int>(std::max<long long>(0, static_cast<long long>(std::min(current, limit)) + added - limit));
}

// Whether something is lost of which `accepted` has nothing. Amounts grow while the player reads, so they don't count.
bool exceeds(const ResourcesVo& loss, const ResourcesVo& accepted) {
    // With 50 wood accepted, a loss of 70 wood gives false, but a loss of 1 iron gives true if no
    // iron was accepted.
    return (loss.get_wood() > 0 && accepted.get_wood() == 0) || (loss.get_stone() > 0 && accepted.get_stone() == 0) ||
           (loss.get_iron() > 0 && accepted.get_iron() == 0) || (loss.favor > 0 && accepted.favor == 0);
}

// The player may answer much later, when other resources would be lost, too. So "Yes" checks once more.
struct OverflowQuestion : ResourceDialogData {
    using ResourceDialogData::ResourceDialogData;
    void confirm() const override {
        // Has to be set before the dispatch, because the next check reads it from this same
        // object.
        data->acceptedLoss = resources;
        check->dispatch(data);
    }
    Ref<CheckResourceOverflowData> data;
    // Not owned, so the signal has to outlive the dialog.
    CheckResourceOverflowSignal* check;
};

// The same limit holds for each of the three. Favor has its own maximum, so lossOf adds it
// afterwards.
Ref<ResourcesVo> lostOf(const ResourcesVo& added, const ResourcesVo& stock, int limit) {
    return make<ResourcesVo>(lost(stock.get_wood(), added.get_wood(), limit),
                             lost(stock.get_stone(), added.get_stone(), limit),
                             lost(stock.get_iron(), added.get_iron(), limit));
}

// Favor is tested first, so the text for trades appears only if no favor is lost.
std::string textFor(bool losesResources, bool losesFavor, bool isFromTrade) {
    if (losesResources && losesFavor)
        return _gettext(
            "Unfortunately your capacity is insufficient to store that amount of favor and resources. Continuing now "
            "will result in a loss of some:");
    if (losesFavor)
        return _gettext(
            "Unfortunately, your maximum capacity is insufficient to have so much favor in your temple. Use your "
            "Divine "
            "Powers before claiming this reward. If you continue now you will lose some of the favor:");
    if (isFromTrade)
        return _gettext(
            "Sorry, but you don't have enough free warehouse capacity. Spend some resources or increase your warehouse "
            "capacity before making this trade. If you continue now, you will lose the following resources:");
    return _gettext(
        "Sorry, but you don't have enough free warehouse capacity. Spend some resources or increase your warehouse "
        "capacity before accepting the reward. If you continue now, you will lose the following resources:");
}

}  // namespace

Ref<CheckResourceOverflowData> CheckResourceOverflowData::forTrade(std::string_view goods, int amount,
                                                                   Callable<> trade) {
    // At most one of the three amounts is set: 300 of Resource::STONE become (0, 300, 0). Other
    // goods give three zeros, so the check finds no loss and the trade goes ahead.
    const auto amountOf = [&](std::string_view resource) { return resource == goods ? amount : 0; };
    auto check = make<CheckResourceOverflowData>(
        make<ResourcesVo>(amountOf(Resource::WOOD), amountOf(Resource::STONE), amountOf(Resource::IRON)),
        std::move(trade));
    check->isFromTrade = true;
    return check;
}

// Each sentence starts with a space, so that the result can be appended to a question. It is empty
// if nothing would be lost, and without a town only favor is checked.
std::string warningOfLoss(const Ref<TownVo>& town, const ResourcesVo& refund, int favor) {
    std::string warning;
    if (town && !lostOf(refund, *town->resources, town->storage)->equals(ResourcesVo()))
        warning += " " + _gettext("What does not fit into the warehouse is lost.");
    // Compares with the room that is left: with a maximum of 500 and 480 in stock, a refund of 30
    // favor exceeds the 20 that fit.
    if (refund.favor > difference(God::maxFavor, favor))
        warning += " " + _gettext("Favor above %1s is lost.", God::maxFavor);
    return warning;
}

Ref<ResourcesVo> CheckResourceOverflowCommand::lossOf(const CheckResourceOverflowData& data) {
    // Only a town that is named by its id is updated here; the active one is read as it stands.
    if (data.townId) _towns->updateAllTownResources(_heartbeat->get_currentServertime());
    const auto town = data.townId ? _towns->getTownById(data.townId) : _towns->get_activeTown();
    // An unknown town counts as no loss, so execute runs the action without a question.
    if (!town) return make<ResourcesVo>();
    const ResourcesVo& added = *data.resourcesToAdd;
    const auto stock = data.isFromTrade ? _trades->getExpectedStock(*town) : town->resources;
    auto loss = lostOf(added, *stock, town->storage);
    const auto favor = as<GodBoundFavorVo>(data.resourcesToAdd);
    // Favor that is bound to a god is measured against that god's stock, other favor against that
    // of the town's god.
    const std::string& god = favor && favor->god ? favor->god->type : town->godType;
    _gods->favorTick(_heartbeat->get_currentServertime(), town->godType);
    // Added up as a double, so that a huge reward can't overflow an int. With a maximum of 500,
    // 450 plus 100 loses 50.
    loss->favor = boundedInt(std::max(0.0, double(_gods->getFavorFor(god)) + added.favor - God::maxFavor));
    return loss;
}

void CheckResourceOverflowCommand::execute(const Ref<CheckResourceOverflowData>& data) {
    const bool isAsked = _settings->get_confirmationPromptSettings().isShowingResourceOverflowPrompt &&
                         !_quests->get_isTutorialGuidanceActive();
    // If the prompt is off, a tutorial is guiding the player or nothing can be lost, the loss
    // stays empty and the action runs at once.
    const auto loss = isAsked && data->resourcesToAdd ? lossOf(*data) : make<ResourcesVo>();
    if (!exceeds(*loss, *data->acceptedLoss)) {
        data->callback();
        return;
    }

    // equals ignores favor. If it finds no loss here, favor must be what is lost, since exceeds
    // was true.
    const bool losesResources = !loss->equals(ResourcesVo());
    auto dialog = make<OverflowQuestion>(losesResources ? _gettext("Waste resources?") : _gettext("Waste favor?"),
                                         textFor(losesResources, loss->favor > 0, data->isFromTrade), loss);
    dialog->isDisplayingEmptyResources = false;
    dialog->buttonDescriptionText =
        data->isFromTrade ? _gettext("Continue trade anyway?") : _gettext("Collect reward anyway?");
    dialog->confirmText = _gettext("Yes");
    dialog->cancelText = _gettext("No");
    dialog->data = data;
    dialog->check = &*_check;
    dialog->callback = data->callback;
    dialog->cancelCallback = data->cancelCallback;
    _showDialog->dispatch(dialog);
}

}  // namespace korvadia
