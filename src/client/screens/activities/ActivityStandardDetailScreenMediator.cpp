/*
 * Feeds the page of a movement and carries out what the player does there. The listed command is
 * shown as it is, or its details are requested first and the page is filled when they arrive. A
 * successful cast loads the page again, while a successful cancel, a missing command or the
 * arrival itself leads back to the overview. Each second the page gets the current favor. Spells
 * may pass through a question to the player before they are cast.
 */
#include "foundation/dates/TimerUtils.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/activities/CastPowersModel.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/gods/DataPowers.h"
#include "models/gods/GodsModel.h"
#include "models/reports/ReportNavigationTarget.h"
#include "models/town/TownModel.h"
#include "screens/activities/ActivityStandardDetailScreen.h"
#include "screens/activities/CommandDetailMediator.h"

namespace korvadia {

class ActivityStandardDetailScreenMediator : public CommandDetailMediator<ActivityStandardDetailScreen> {
    using Self = ActivityStandardDetailScreenMediator;

    // The handlers are in place before load is handed to waitFor, so an answer to the request
    // finds them listening.
    void open() override {
        hear(ActivitiesSignalMap::ON_COMMAND_DETAILS_AVAILABLE, &Self::onCommandDetailsAvailable);
        hear(ActivitiesSignalMap::ON_NO_COMMAND_DETAILS_AVAILABLE, &Self::onNoCommandDetailsAvailable);
        hear(ActivitiesSignalMap::ON_COMMAND_CANCEL_SUCCESS, &Self::leave);
        hear(ActivitiesSignalMap::ON_CAST_SPELL_SUCCESS, &Self::reload);
        _heartbeat->beatPerSecond->add(this, [this] { _view->set_favors(_gods->getFavorForAllGods()); });
        _view->cancelSignal.add(this, &Self::onCancelCommand);
        _view->castSpellSignal.add(this, &Self::onCastSpell);
        _view->goToReportSignal.add(this, &Self::onGotoReport);
        leaveOnceOver();
        waitFor([this] { load(); });
    }

    // Asks for details only where the command allows it; the answer then comes through one of the
    // two details signals. Otherwise the listed command is all there is to show, and only the
    // temples have to be looked up.
    void load() {
        if (_listed->canFetchAdditionalData) return _commands->getCommandDetails(_listed);
        addTempleInfoForCommands(*_listed);
        _view->set_commandWithoutDetails(_listed);
    }

    // Has to run before the command is given to the view, which reads both temples while it builds
    // the header. Town ids serve as temple ids here.
    void addTempleInfoForCommands(const IngameCommandData& command) {
        _view->originTempleVo = _temples->getTempleById(command.originTownID);
        _view->destinationTempleVo = _temples->getTempleById(command.destinationTownID);
    }

    void onCommandDetailsAvailable(Ref<IngameCommandData> command) {
        addTempleInfoForCommands(*command);
        // The casted spells are set before the command too, because the view searches them for the
        // active spell as soon as the command comes in.
        _view->castedPowers = _castPowers->getActivePowersForTown(_towns->get_activeTownId());
        _view->set_commandWithDetails(command);
    }

    // Leaving

    void leave() { _view->navigateBackToOverview(); }

    // Tells the player why the page closes and has the model update its commands, since the listed
    // one turned out to be gone.
    void onNoCommandDetailsAvailable() {
        _toast->dispatch(_gettext("This command no longer exists."), true);
        _bubble->forceUpdate();
        leave();
    }

    // Leaves the page at the command's arrival. The news can't tell of every arrival: they name only the active town's,
    // and only one of several at the same moment.
    void leaveOnceOver() {
        // finishAt is in seconds and the server time in milliseconds. With finishAt 1000 and a
        // server time of 940000, left is 60000, and the timer runs that long plus the additional
        // delay. A negative value means that the command had arrived before the page was opened;
        // no timer is started then, and the page stays.
        const double left = _listed->finishAt * 1000 - _heartbeat->get_currentServertime();
        if (left >= 0)
            _arrival.start(TimerUtils::getBoundsCheckedDelay(left + CommandsMenuBubbleModel::ADDITIONAL_DELAY_TIME));
    }

    void onCancelCommand(Ref<IngameCommandData> command) { _commands->cancelCommand(command); }

    // The type tells how to read link.data: as a town's id for the two city links, and as a
    // player's id for the rest.
    void openOtherLink(const LinkHeaderVO& link) override {
        const bool isTown = link.type == LinkHeader::ON_ATT_CITY_LINK_ITEM_TRIGGERED ||
                            link.type == LinkHeader::ON_DEF_CITY_LINK_ITEM_TRIGGERED;
        isTown ? _navigator->openTownProfileScreen(link.data) : _navigator->openPlayerProfileScreen(link.data);
    }

    void onGotoReport(Ref<ReportData> report) {
        _navigation->dispatch(ReportNavigationTarget::chain(ViewStates::REPORT_DETAIL, report));
    }

    // Spells

    void onCastSpell(Ref<IngameCommandData> command, Ref<Power> power) {
        // Bound once with its command and spell, so that both dialogs and the direct way lead to
        // the same call.
        const Callable<> cast(this, &Self::onCastSpellConfirm, command, power);
        // The limit is in seconds and is scaled to milliseconds. A limit of 500 becomes 500000,
        // and a server time of exactly 500000 already counts as too late. Other spells have no
        // such limit here.
        const bool isTooLate =
            power->powerType == DataPowers::POWER_TYPE_CAP_OF_INVISIBILITY &&
            command->capOfInvisibilityEffectiveUntilInSeconds * 1000 <= _heartbeat->get_currentServertime();
        // The first matching warning wins, so at most one dialog appears. A harmful spell on the
        // player's own command is asked about before the time limit is looked at; a harmful spell
        // on a foreign command isn't questioned for its harm.
        if (command->isOwnCommand && power->isNegative)
            _showDialog->dispatch(make<DialogData>(_gettext("Cast negative powers"),
                                                   _gettext("This divine power will damage your troops.") + " " +
                                                       _gettext("Are you sure you want to enact this Divine Power?"),
                                                   cast));
        else if (isTooLate)
            _showDialog->dispatch(make<DialogData>(
                _gettext("Wasting favor"),
                _gettext("Your troops have travelled too far already. They can't be affected by this spell anymore. "
                         "Are you sure you want to cast this spell?"),
                cast));
        else
            cast();
    }

    void onCastSpellConfirm(Ref<IngameCommandData> command, Ref<Power> power) {
        _commands->castSpellOnCommand(command, *power);
    }

    // Does nothing until leaveOnceOver starts it.
    Timer _arrival{this, &Self::leave};
    Inject<CastPowersModel> _castPowers;
    Inject<CommandsMenuBubbleModel> _bubble;
    Inject<GodsModel> _gods;
    Inject<NavigationSignal> _navigation;
    Inject<ShowDialogSignal> _showDialog;
    Inject<ToastNotificationSignal> _toast;
    Inject<TownModel> _towns;
};

void wireActivityStandardDetailScreen(Wiring& wiring) {
    wiring.holderScreen<ActivityStandardDetailScreen, ActivityStandardDetailScreenMediator>(
        ViewStates::ACTIVITIES, IngameCommandData::STANDARD_DETAIL_SCREEN);
}

}  // namespace korvadia
