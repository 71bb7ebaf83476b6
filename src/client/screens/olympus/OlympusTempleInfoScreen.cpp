/*
 * Shows one temple: its picture, its state, the units in it and the troop movements. The mediator
 * fills these parts from the temple info model and the list of temples when either reports a
 * change. Once a second it renews just the status text, which can hold running countdowns. That
 * text is chosen by rank in getStatus, with the helpers at the top building the lines on revolts.
 * Taps on links and movements come back as events, which the mediator turns into navigation or a
 * cancelled command.
 */
#include <algorithm>

#include "core/Mediator.h"
#include "foundation/TextFieldTextRendererLinkClickHelper.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringUtils.h"
#include "messages/LinkHeaderVO.h"
#include "messages/TextLink.h"
#include "messages/TextLinkFollowedSignal.h"
#include "messages/ViewStates.h"
#include "models/activities/ActivitiesCommandsModel.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/olympus/OlympusTempleInfoModel.h"
#include "models/olympus/OlympusTemples.h"
#include "screens/olympus/BaseOlympusTabScreen.h"
#include "screens/olympus/TempleBox.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "stage/Stage.h"
#include "ui/WidgetTools.h"
#include "ui/lists/BaseList.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"
#include "ui/text/TitleWithOrnamentalLine.h"
#include "ui/times/HeartbeatMediators.h"
#include "widgets/movements/MovementsListItemRenderer.h"
#include "widgets/support/DefendingUnits.h"

namespace korvadia {

// Gives the movement rows this screen's text styles, and a type of their own to which the wiring
// at the end can tie a mediator.
struct OlympusTempleInfoMovementItemRenderer : MovementsListItemRenderer {
    OlympusTempleInfoMovementItemRenderer()
        : MovementsListItemRenderer({.title = "NO_GLOW BOLD",
                                     .destination = "NO_GLOW BOLD",
                                     .time = "calibri-black-construction-time",
                                     .isIconFirst = true}) {}
};

namespace {

// A large temple whose god is known has a picture of its own: the god "zeus" gives
// "large_temple_illustration_zeus". Without a god it gets the same picture as a small temple.
std::string pictureOf(const TempleVO& temple) {
    if (temple.temple_size == TempleVO::LARGE && !temple.god.empty()) return "large_temple_illustration_" + temple.god;
    return temple.temple_size == TempleVO::OLYMPUS ? "olympus_preview" : "small_temple_illustration";
}

Markup allianceLink(int id, const std::string& name) {
    return TextLink::link(ViewStates::ALLIANCE_PROFILE, std::to_string(id), name);
}

// The line for all revolts of one kind. It names the revolt that begins or ends first.
struct RevoltTexts {
    // These two flags select the revolts of a line. The table below holds each combination once,
    // so a revolt counts towards exactly one line.
    bool isArising, isOwn;
    // The slots differ. In the text for several, %1s is the number and %2s the time. In the text
    // for one, %1s is the alliance and %2s the time, but for the own alliance the name is dropped
    // and %1s is the time.
    std::string_view one, several;
};
// The order of the rows is the order of the lines on the screen: revolts still to begin come
// before those running, and within each pair other alliances come before the own one.
constexpr RevoltTexts REVOLT_TEXTS[]{
    {true, false, _id("%1s's revolt will begin in %2s"),
     _id("There are %1s revolts started by other alliances and the earliest will begin in %2s.")},
    {true, true, _id("The revolt started by your alliance will begin in %1s"),
     _id("There are %1s revolts started by your alliances and the earliest will begin in %2s.")},
    {false, false, _id("%1s's revolt will end in %2s"),
     _id("There are %1s already running revolts started by other alliances and the earliest will end in %2s.")},
    {false, true, _id("The revolt started by your alliance will end in %1s"),
     _id("There are %1s already running revolts started by your alliances and the earliest will end in %2s.")},
};

// The list is taken by value, because the revolts of other kinds are erased from it. Take two
// matching revolts with times 1600 and 4600 and now at 1000: the first is next, 600 seconds
// remain, and the text for several is used with the number 2. If nothing matches, the result is
// empty and the caller leaves the line out.
Markup getRevoltText(const RevoltTexts& texts, std::vector<TempleRevoltVO> revolts, int now) {
    std::erase_if(revolts, [&](const TempleRevoltVO& revolt) {
        return revolt.isArising != texts.isArising || revolt.is_own_alliance != texts.isOwn;
    });
    if (revolts.empty()) return {};
    // min_element needs at least one revolt to point to, so the check for an empty list has to
    // come first.
    const TempleRevoltVO next = *std::ranges::min_element(revolts, {}, &TempleRevoltVO::getTime);
    const std::string time =
        StringUtils::unbroken(DateUtils::getDurationWithLabels(std::max(0, difference(next.getTime(), now))));
    if (revolts.size() > 1) return _markup(texts.several, revolts.size(), time);
    return texts.isOwn ? _markup(texts.one, time)
                       : _markup(texts.one, allianceLink(next.alliance_id, next.alliance_name), time);
}

}  // namespace

class OlympusTempleInfoScreen : public ScrollableOverlayFrameScreen {
public:
    static constexpr EventId<const std::string&> ALLIANCE_LINK_TRIGGERED{"ALLIANCE_LINK_TRIGGERED"};

    OlympusTempleInfoScreen() {
        set_title(_gettext("Olympus"));
        _scrollContainer->set_layout(
            column({.gap = scaled(10), .padding = {scaled(30), scaled(20)}, .across = Align::stretch}));
        _temple = addPart<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
        // The frame stays while the picture in it is replaced by showFromTop.
        _frame = addCentred<LayoutGroup>(*_temple, column({.padding = scaled(5)}));
        _frame->set_background(ground("light_bg"));
        _templeBox = _temple->add<TempleBox>();

        _status = addPart<LayoutGroup>(column({.gap = scaled(5), .across = Align::stretch}));
        _status->add<TitleWithOrnamentalLine>()->set_text(_gettext("Temple info"));
        _statusText = _status->add<Label>("", "ALIGN_CENTER MULTILINE");
        // The text can contain links to alliances, so the label has to take touches.
        _statusText->set_touchable(true);
        // The helper needs the label, which doesn't exist until the constructor's body runs. That
        // is why the member is an optional and is filled here.
        _linkClickHelper.emplace(*_statusText);
        _statusText->on(TextFieldTextRendererLinkClickHelper::LINK, this,
                        [this](const std::string& target) { raise(ALLIANCE_LINK_TRIGGERED, target); });

        _units = addPart<LayoutGroup>(column({.across = Align::stretch}));
        addPart<TitleWithOrnamentalLine>()->set_text(_gettext("Troop movements"));
        _movements = addPart<BaseList>();
        _movements->set_rowClass<OlympusTempleInfoMovementItemRenderer>();
        // The list may take up to 70 percent of the stage's height, cut to a whole number: a
        // height of 1001 gives 700.
        _movements->set_maxHeight(std::trunc(Stage::current().get_stageHeight() * 0.7));
        _noMovements =
            addPart<Label>(_gettext("There are no troop movements at this time."), Label::MULTILINE_CENTERED_STYLE);
    }

    void setTemple(const Ref<TempleVO>& temple) {  // null: hides the temple, and leaves what happens there
        setShown(*_temple, bool(temple));
        if (!temple) return;
        // A new picture and a jump to the top come just with another temple, so an update of the
        // same one leaves the player's scroll position alone. _templeId starts at 0, so the first
        // temple counts as another one unless its id is 0.
        if (std::exchange(_templeId, temple->id) != temple->id) showFromTop(pictureOf(*temple));
        _templeBox->set_temple(*temple, false);
    }

    // The part is built anew on each call, so the old content must go first or it would pile up.
    // The collection must not be null, as it is asked at once whether it contains units.
    void setSupportingUnits(const Ref<SupportUnitsCollection>& units) {
        _units->removeChildren(true);
        if (units->get_isContainingUnits())
            _units->add<DefendingUnits>(units);
        else
            _units->add<Label>(_gettext("There are no units in this temple."), Label::MULTILINE_CENTERED_STYLE);
    }

    // Either the list or the notice is shown, never both; the title above them stays in both
    // cases.
    void setCommands(const IngameCommands& movements) {
        _movements->refresh(movements);
        setShown(*_movements, !movements.empty());
        setShown(*_noMovements, movements.empty());
    }

    void setTempleStatus(const Markup& text) {  // an empty text takes no room
        _statusText->set_markup(text);
        // The title "Temple info" sits in the same group, so it disappears together with the text.
        setShown(*_status, !text.empty());
    }

private:
    // _picture points to a child of the frame, so it has to be set again as soon as the old
    // children are removed.
    void showFromTop(const std::string& pictureName) {
        _frame->removeChildren(true);
        _picture = _frame->add<AssetLoadedImage>(pictureName);
        // The new picture has not been fitted yet; this asks for a layout, in which refreshLayout
        // does so.
        invalidate(SIZE);
        _scrollContainer->set_verticalScrollPosition(0);
    }
    void refreshLayout() override {
        // There is no picture until the first temple is set, and a layout may come before that.
        if (_picture) fitPicture(*_picture, get_width() - scaled(50));
    }
    template <class View, class... Values>
    View* addPart(Values&&... values) {
        return _scrollContainer->add<View>(std::forward<Values>(values)...);
    }

    int _templeId = 0;
    LayoutGroup *_temple, *_frame, *_status, *_units;
    AssetLoadedImage* _picture = nullptr;
    TempleBox* _templeBox;
    Label *_statusText, *_noMovements;
    BaseList* _movements;
    std::optional<TextFieldTextRendererLinkClickHelper> _linkClickHelper;
};

class OlympusTempleInfoScreenMediator : public Mediator {
    void onRegister() override {
        _info->readSuccessSignal.add(this, &OlympusTempleInfoScreenMediator::setData);
        _temples->get_updateSignal().add(this, &OlympusTempleInfoScreenMediator::setData);
        _view->on(TRIGGERED, this, [this](Ref<Counted> tapped) {
            // What was tapped can be of several types. Anything but a LinkHeaderVO is ignored
            // here.
            if (const auto link = as<LinkHeaderVO>(tapped)) _links->open(*link, _view->get_navigationChain());
        });
        _view->on(OlympusTempleInfoScreen::ALLIANCE_LINK_TRIGGERED, this, [this](const std::string& target) {
            _links->performActionFrom(target, _view->get_navigationChain());
        });
        _view->on(MovementsListItemRenderer::TAPPED, this, [this](Ref<IngameCommandData> command) {
            command->parentScreenId.clear();  // so that the back button leads here
            _navigation->to(ViewStates::COMMAND_DETAIL, command);
            _followed->dispatch(_view->get_navigationChain());
        });
        _view->on(MovementsListItemRenderer::CANCEL, this,
                  [this](Ref<IngameCommandData> command) { _commands->cancelCommand(command); });
        // The beat renews the status alone. A full setData would also rebuild the units and
        // refresh the movements every second.
        _heartbeat->beatPerSecond->add(this, &OlympusTempleInfoScreenMediator::showStatus);
        setData();
    }

    void showStatus() { _view->setTempleStatus(getStatus()); }
    void setData() {
        // Null is allowed here: setTemple then hides the temple, while the units and movements are
        // still filled in below.
        _view->setTemple(_temples->getTempleById(_info->templeId));
        // Only the first collection is shown, so defendingUnits must hold at least one entry by
        // the time this runs.
        _view->setSupportingUnits(_info->defendingUnits.front());
        _view->setCommands(_info->movements);
        showStatus();
    }

    // The most important state of the temple: revolts, else a siege, else a protection.
    Markup getStatus() const {
        Markup revolts;
        for (const RevoltTexts& texts : REVOLT_TEXTS) {
            const Markup text = getRevoltText(texts, _info->revolts, _heartbeat->get_currentServertimeInSec());
            // The line break goes in front of a line, and just when there is one before it. If the
            // first and third kinds have revolts, the result is their two lines with a single
            // break between them.
            if (!text.empty()) revolts += (revolts.empty() ? "" : "\n") + text;
        }
        if (!revolts.empty()) return revolts;
        // A siege is reported only if no revolt gave a line, even when both are going on.
        if (_info->isUnderSiege())
            return _markup("A conquest has begun! %1s is holding a siege on this temple. Siege ends: %2s",
                           allianceLink(_info->takeover_alliance_id, _info->takeover_alliance_name),
                           DateUtils::getColloquialDate(_info->takeover_end));
        // Without a protection the result is empty, and setTempleStatus hides the part. The line
        // below uses the temple without a check, so it relies on isProtected being false for an id
        // that getTempleById doesn't find.
        if (!_temples->isProtected(_info->templeId)) return {};
        return _gettext("This temple is under protection until: %1s",
                        DateUtils::getColloquialDate(_temples->getTempleById(_info->templeId)->temple_protection_ends));
    }

    Inject<OlympusTempleInfoScreen> _view;
    Inject<ActivitiesCommandsModel> _commands;
    Inject<HeartbeatModel> _heartbeat;
    Inject<HtmlTextLinkHelper> _links;
    Inject<NavigationSignal> _navigation;
    Inject<OlympusTempleInfoModel> _info;
    Inject<OlympusTemples> _temples;
    Inject<TextLinkFollowedSignal> _followed;
};

void wireOlympusTempleInfoScreen(Wiring& wiring) {
    wiring.screen<OlympusTempleInfoScreen, OlympusTempleInfoScreenMediator>(ViewStates::OLYMPUS_TEMPLE_INFO_SCREEN /
                                                                            "OlympusTempleInfoScreen");
    // The movement rows get a heartbeat mediator, tied to them by the type declared at the top. If
    // you use another row class in this list, change this line with it.
    wiring.mediator<OlympusTempleInfoMovementItemRenderer, ExtendedHeartbeatMediator, IHeartbeatClient>();
}

}  // namespace korvadia
