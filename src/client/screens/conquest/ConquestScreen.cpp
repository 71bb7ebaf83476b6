/*
 * Shows a siege with its two parties, its end, the troops in the town and those on their way, and
 * a button that publishes or unpublishes it. The view only arranges the parts and raises events,
 * while the mediator fills it from the model's last conquest data. It is filled at registration,
 * on navigation, after a new read and at local midnight. Navigation, a new read and a change of
 * the takeovers also lead to the check whether the siege is over, which leaves the screen.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/ErrorSignals.h"
#include "messages/ViewStates.h"
#include "models/conquest/ConquestModel.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/map/TakeoversModel.h"
#include "screens/conquest/AttackSupportComponent.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WidgetTools.h"
#include "ui/boxes/HintTextDisplay.h"
#include "ui/buttons/KorvaButtonWithBgAndSubtitle.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "widgets/links/SourceAndTarget.h"
#include "widgets/units/UnitContainer.h"

namespace korvadia {

class ConquestScreen : public ScrollableOverlayFrameScreen {
public:
    static constexpr EventId<> SHARE_TRIGGERED{"SHARED_TRIGGERED"};

    ConquestScreen() {
        set_title(_gettext("Conquest"));
        _scrollContainer->set_layout(column({.gap = scaled(12), .padding = {scaled(20)}, .across = Align::center}));
        _parties = addWide<SourceAndTarget>();
        _parties->set_iconTextureId("icon_report_conquered_town");
        addOrnament();

        _siegeEnd = _scrollContainer->add<HintTextDisplay>();
        _siegeEnd->anchor().percentWidth(90);
        _siegeEnd->set_titleText(_gettext("Siege ends:"));
        _siegeEnd->setHintStyle("ALIGN_CENTER MULTILINE");
        addOrnament();

        addWide<Label>(_gettext("All troops in the besieged city"), "BOLD ALIGN_CENTER MULTILINE NO_GLOW");
        _units = addWide<UnitContainer>();
        _movements = addWide<AttackSupportComponent>();
        _share = addWide<KorvaButtonWithBgAndSubtitle>(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON +
                                                       std::string(" ICON_PUBLISH_REPORT"));
        _share->set_name("Conquest.share");
        // The tap goes out under an event of its own, since the mediator takes the view's
        // TRIGGERED for a tap on a link.
        _share->on(TRIGGERED, this, [this] { raise(SHARE_TRIGGERED); });
        // Hidden until showConquest has found data and knows whether the conquest is shared.
        setShown(*_share, false);
        addOrnament();
    }

    void set_srcHeaderData(LinkHeader::Records links) { _parties->set_source(std::move(links)); }
    void set_targetHeaderData(LinkHeader::Records links) { _parties->set_target(std::move(links)); }
    void set_conquestData(const ConquestDataVo& conquest) {
        _siegeEnd->set_hintText(DateUtils::getColloquialDate(conquest.conquestFinishedAt, true));
        _units->updateData(conquest.conquerorUnits);
    }
    void setParsedMovements(IngameCommands movements) { _movements->setParsedMovements(std::move(movements)); }
    // The argument works in reverse: true hides the button, because a shared conquest can't be
    // published from here.
    void setShareButtonVisible(bool sharedConquest) { setShown(*_share, !sharedConquest); }
    void setShareButtonText(std::string text) { _share->set_subtitleText(std::move(text)); }

private:
    template <class View, class... Values>
    View* addWide(Values&&... values) {
        // The column centres its children, so a view that is to fill the width has to ask for it.
        // The siege's end takes 90 percent and is therefore added without this helper.
        auto* view = _scrollContainer->add<View>(std::forward<Values>(values)...);
        view->anchor().percentWidth(100);
        return view;
    }

    void addOrnament() { addWide<AssetLoadedScale3Image>("ornament_scale_double3"); }

    SourceAndTarget* _parties;
    HintTextDisplay* _siegeEnd;
    UnitContainer* _units;
    AttackSupportComponent* _movements;
    KorvaButtonWithBgAndSubtitle* _share;
};

class ConquestScreenMediator : public Mediator {
    void onRegister() override {
        showConquest();
        // the siege may have ended while another page covered this one
        _view->on(ConquestScreen::NAVIGATE, this, &ConquestScreenMediator::showAnew);
        _view->on(TRIGGERED, this, &ConquestScreenMediator::follow);
        _view->on(ConquestScreen::SHARE_TRIGGERED, this, &ConquestScreenMediator::togglePublished);
        // Both signals lead to the same method, which asks the model for the state instead of
        // deriving it from the signal.
        _conquest->publishSignal.add(this, &ConquestScreenMediator::showPublished);
        _conquest->unPublishSignal.add(this, &ConquestScreenMediator::showPublished);
        _readAgain->add(this, &ConquestScreenMediator::readAgain);
        _takeovers->get_updateSignal().add(this, &ConquestScreenMediator::leaveOnceOver);
        // The end of the siege is written as a colloquial date, so the texts are made again when
        // the local day changes.
        _midnight->add(this, &ConquestScreenMediator::showConquest);
    }

    void showConquest() {
        const auto conquest = _conquest->get_lastConquestData();
        // Without data the view keeps what it shows; on the first call that is the empty frame
        // from the constructor.
        if (!conquest) return;
        _view->set_srcHeaderData(_conquest->getSourceHeaderData());
        _view->set_targetHeaderData(_conquest->getTargetHeaderData());
        _view->set_conquestData(*conquest);
        _view->setParsedMovements(
            IngameCommandData::parseList(conquest->movements, _heartbeat->get_currentServertime()));
        _view->setShareButtonVisible(_conquest->sharedConquest);
        showPublished();
    }

    void readAgain() {
        const auto conquest = _conquest->get_lastConquestData();
        // A shared conquest keeps the data it was opened with. For another one the model reads the
        // town's siege again and then calls showAnew, which first fills the view and then decides
        // whether to leave.
        if (conquest && !_conquest->sharedConquest)
            _conquest->getAllData(conquest->town->id, {this, &ConquestScreenMediator::showAnew});
    }

    void showAnew() {
        showConquest();
        leaveOnceOver();
    }

    // An ended siege is read without values.
    void leaveOnceOver() {
        const auto conquest = _conquest->get_lastConquestData();
        if (!conquest || _conquest->sharedConquest) return;
        // The takeovers are asked for the town and the end time together, not for the town alone.
        const bool isUnderWay = _takeovers->isUnderWay(conquest->town->id, toInt(conquest->conquestFinishedAt));
        // Remembers on the conquest data that the takeovers have listed this siege at least once.
        // A siege that isn't listed yet must not pass for an ended one: not listed at first, the
        // screen stays; listed, isTold becomes true and it still stays; no longer listed, it
        // closes. A conquerorUnitsId of 0 closes it whatever isTold says.
        conquest->isTold |= isUnderWay;
        if (conquest->conquerorUnitsId == 0 || (conquest->isTold && !isUnderWay))
            _navigate->to(ViewStates::BACK, _view->get_navigationChain()->get_viewstateId());
    }

    void showPublished() {
        // The text names what the next tap does, not the present state. togglePublished asks the
        // same isPublished, so text and action agree as long as this runs after each change.
        _view->setShareButtonText(_conquest->isPublished() ? _gettext("Unpublish") : _gettext("Publish"));
    }

    void togglePublished() {
        const int id = _conquest->get_lastConquestData()->conquerorUnitsId;
        if (_conquest->isPublished())
            _conquest->unpublish(id);
        else
            _conquest->publish(id);
    }

    void follow(Ref<Counted> tapped) {
        // The cast is the filter: a tap that carries something other than a link header is ignored
        // here.
        if (const auto link = as<LinkHeaderVO>(tapped)) _links->open(*link, _view->get_navigationChain());
    }

    Inject<ConquestScreen> _view;
    Inject<ConquestModel> _conquest;
    Inject<HeartbeatModel> _heartbeat;
    Inject<HtmlTextLinkHelper> _links;
    Inject<LocalMidnightSignal> _midnight;
    Inject<NavigationSignal> _navigate;
    Inject<ReadAgainSignal> _readAgain;
    Inject<TakeoversModel> _takeovers;
};

void wireConquestScreen(Wiring& wiring) {
    wiring.screen<ConquestScreen, ConquestScreenMediator>(ViewStates::CONQUEST_SCREEN);
}

}  // namespace korvadia
