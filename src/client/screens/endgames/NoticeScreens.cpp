/*
 * Shows the notices that tell players of turns in the end game: domination, Olympus and world
 * wonders. A navigation target carries the notice's data; navigate stores it, refreshes the screen
 * and then hands over to the base class. Domination screens choose between local texts depending
 * on whose alliance is meant, while the others show the server's subject and message. A shared
 * mediator supplies the alliance and the last stand's length and follows tapped links, and two
 * screens extend it to do more on removal. The wiring joins each screen to its path and mediator.
 */
#include <algorithm>

#include "core/Loop.h"
#include "foundation/TextFieldTextRendererLinkClickHelper.h"
#include "foundation/texts/StringHelper.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/links/ViewstateNavigator.h"
#include "models/map/MapSignals.h"
#include "models/notices/NoticeNavigationTargets.h"
#include "models/olympus/OlympusTemples.h"
#include "models/world/DataWonders.h"
#include "server/GameWorldModel.h"
#include "server/api/EventTrackingModel.h"
#include "ui/Kit.h"
#include "ui/navigation/BaseImageTextScreen.h"

namespace korvadia {

namespace {

// The texts are kept untranslated here and translated when a screen asks for them, since these
// constants exist before any language can be applied. The views point at string literals, which
// live as long as the program.
struct DominationTexts {
    std::string_view title;
    // The placeholders %1s to %3s stand for the alliance, a number, and the alliance again.
    std::string_view ofOwnAlliance, ofAnother;
};

// clang-format off
constexpr DominationTexts ERA_STARTED{_id("Domination era!"),
    _id("The domination era has begun! Bring your alliance to power by conquering cities in domination islands. The world is in turmoil, will you be the ruler or the subject?"),
    _id("The domination era has begun! Bring your alliance to power by conquering cities in domination islands. The world is in turmoil, will you be the ruler or the subject?")};
constexpr DominationTexts VALUE_REACHED{_id("Domination reached!"),
    _id("Your alliance %1s has reached the domination objective. You can now start Last stand. Prepare for the last battle and do your best to secure your rule over the world!"),
    _id("%1s has reached the domination objective. They can now start Last stand, prepare to break their attempt if you don't want to become subjects to their rule!")};
constexpr DominationTexts LAST_STAND_STARTED{_id("Last stand has started!"),
    _id("%1s has started Last stand! You have %2s days until the world submits to your rule. Defend your cities and show the people of Greece your strength."),
    _id("%1s has started Last stand! You have %2s days to break their domination. Conquer their cities in domination islands to prevent them from winning.")};
// In the second text %1s occurs twice, so the same alliance link is shown in both places.
constexpr DominationTexts LAST_STAND_FAILED{_id("Last stand failed!"),
    _id("%1s has failed to hold Last stand! Gather your armies, conquer your enemies and start again. Don't let your enemies prevail."),
    _id("%1s has failed to hold Last stand! Unable to sustain the attacks of their enemies, %1s will have to restart their efforts to achieve World Domination.")};
// Here %2s is a share of cities, not a number of days, which is why this notice's screen overrides
// get_number.
constexpr DominationTexts WORLD_WON{_id("Domination Victors"),
    _id("%1s has been successful in dominating the world! With %2s% of the cities in domination islands, your alliance, was able to hold Last stand and proclaim yourselves the Domination Victors. The world is now in peace under your rule."),
    _id("%1s has been successful in dominating the world! With %2s% of the cities in domination islands, %3s, was able to hold Last stand and proclaim themselves the Domination Victors. The world is now in peace under their rule.")};
// clang-format on

}  // namespace

// Base of the notices that tell all players of a turn in the end game. A newer notice of the same kind replaces the
// older one.
class BaseNotificationScreen : public BaseImageTextScreen {
public:
    // Carries the link's action string unchanged. The mediator decides what it means, so the
    // screens need not know where links lead.
    static constexpr EventId<const std::string&> ALLIANCE_LINK_TRIGGERED{"ALLIANCE_LINK_TRIGGERED"};  // bubbles

    BaseNotificationScreen() {
        // The text has to accept touches, or the links in it could not be tapped.
        _textRenderer->set_touchable(true);
        _textRenderer->on(TextFieldTextRendererLinkClickHelper::LINK, this,
                          [this](const std::string& action) { bubble(ALLIANCE_LINK_TRIGGERED, action); });
    }

    // The order matters: the new target must be stored before refresh, because title, picture and
    // text are read from it. When a newer notice arrives on an open screen, this is the step that
    // swaps the content.
    void navigate(const Ref<NavigationChain>& chain) override {
        readNotice(*chain);
        refresh();
        BaseImageTextScreen::navigate(chain);
    }

    // Filled in by the mediator. Until then it is 0, which DominationNotice never takes for the
    // player's own alliance.
    int playerAllianceId = 0;
    int lastStandDuration = 0;  // days

private:
    // Each family of notices reads its own type of target here. An implementation must do no more
    // than store it, as navigate refreshes the screen right afterwards.
    virtual void readNotice(const NavigationChain& chain) = 0;

    TextFieldTextRendererLinkClickHelper _linkClickHelper{*_textRenderer};
};

class DominationNotice : public BaseNotificationScreen {
protected:
    // Only a reference to the texts is kept, so they must outlive the screen. The subclasses pass
    // constants of namespace scope, which do.
    DominationNotice(const DominationTexts& texts, const char* picture) : _texts(texts), _picture(picture) {}

    // The value for %2s. By default it is the length of the last stand in days; a subclass whose
    // text counts something else overrides it. The type is double so that both kinds of number
    // fit.
    virtual double get_number() const { return lastStandDuration; }

    // Starts as an empty target, so that the text methods have an object to read even before the
    // first navigation.
    Ref<DominationInfoNavigationTarget> _notice = make<DominationInfoNavigationTarget>();

private:
    void readNotice(const NavigationChain& chain) override {
        _notice = chain.targetAs<DominationInfoNavigationTarget>();
    }
    std::string getTitle() const override { return _gettext(_texts.title); }
    std::string getImageTextureName() const override { return _picture; }
    Markup getScreenText() const override {
        const int id = _notice->allianceId;
        // The link carries the alliance's id as its data and shows its name, so a tap can open the
        // profile of the right alliance.
        const Markup alliance = TextLink::link(ViewStates::ALLIANCE_PROFILE, std::to_string(id), _notice->allianceName);
        // Without the test for a positive id, a notice with id 0 would match a playerAllianceId
        // that is still 0. With notice 17 and player 17 the own text is used; with 17 and 23, or
        // with 0 and 0, the other one.
        const bool isOwn = id > 0 && id == playerAllianceId;
        // The alliance is passed twice because the third placeholder names it again. The arguments
        // are the same for all the texts, and a text without placeholders, such as that of the
        // era's start, makes no use of them.
        return _markup(isOwn ? _texts.ofOwnAlliance : _texts.ofAnother, alliance, get_number(), alliance);
    }

    const DominationTexts& _texts;
    const char* _picture;
};

struct DominationEraStartedInfoScreen : DominationNotice {
    DominationEraStartedInfoScreen() : DominationNotice(ERA_STARTED, "interstitial_domination_start") {}
};
struct DominationValueReachedScreen : DominationNotice {
    DominationValueReachedScreen() : DominationNotice(VALUE_REACHED, "interstitial_domination_start") {}
};
struct DominationLastStandStartedScreen : DominationNotice {
    DominationLastStandStartedScreen() : DominationNotice(LAST_STAND_STARTED, "interstitial_last_stand") {}
};
struct DominationLastStandFailedScreen : DominationNotice {
    DominationLastStandFailedScreen() : DominationNotice(LAST_STAND_FAILED, "interstitial_last_stand") {}
};
struct DominationWorldWonScreen : DominationNotice {
    DominationWorldWonScreen() : DominationNotice(WORLD_WON, "interstitial_domination_end") {}
    // The victory text tells the share of cities held at the end, so the number comes from the
    // notice and not from the world's settings.
    double get_number() const override { return _notice->finalDominationValue; }
};

// A notice whose title and text come from the server.
class NotificationScreenWithBackendText : public BaseNotificationScreen {
protected:
    NotificationScreenWithBackendText(const char* titleBar, const char* picture)
        : _titleBar(titleBar), _picture(picture) {}

    std::string getTitle() const override { return _notice->subject; }
    // The message is taken as finished markup, so its tags work as tags and are not shown as
    // letters. Links in it get their look first and report taps through the base class like those
    // of the domination notices.
    Markup getScreenText() const override { return Markup::written(TextLink::withLook(_notice->message)); }
    std::string getImageTextureName() const override { return _picture; }

    // An empty target stands in until readNotice replaces it, so the getters above never meet an
    // unset pointer before the first navigation.
    Ref<MassNotificationNavigationTarget> _notice = make<MassNotificationNavigationTarget>();

private:
    void readNotice(const NavigationChain& chain) override {
        _notice = chain.targetAs<MassNotificationNavigationTarget>();
    }
    std::string getTitleBarTextureName() const override { return _titleBar; }

    // Plain pointers that are not copied. Callers must pass strings that last, as the subclasses
    // do with their literals.
    const char *_titleBar, *_picture;
};

// Gives the Olympus notices their common purple title bar. The subclasses differ in their picture
// alone, but each needs its own type because the wiring ties a path to a type.
struct OlympusBaseNotificationScreen : NotificationScreenWithBackendText {
    explicit OlympusBaseNotificationScreen(const char* picture)
        : NotificationScreenWithBackendText("overlay_title_bar_purple", picture) {}
};
struct OlympusSmallTemplesSpawnedScreen : OlympusBaseNotificationScreen {
    OlympusSmallTemplesSpawnedScreen() : OlympusBaseNotificationScreen("state_notifications_small_temples") {}
};
struct OlympusLargeTemplesSpawnedScreen : OlympusBaseNotificationScreen {
    OlympusLargeTemplesSpawnedScreen() : OlympusBaseNotificationScreen("state_notifications_large_temples") {}
};
struct OlympusMainTemplesSpawnedScreen : OlympusBaseNotificationScreen {
    OlympusMainTemplesSpawnedScreen() : OlympusBaseNotificationScreen("state_notifications_olympus_spawned") {}
};
struct OlympusMainTemplesJumpedScreen : OlympusBaseNotificationScreen {
    OlympusMainTemplesJumpedScreen() : OlympusBaseNotificationScreen("state_notifications_olympus_moved") {}
};
// Shares its picture with the notice of the main temples' arrival. They remain separate types so
// that each has its own path.
struct OlympusPostTemplesSpawnedScreen : OlympusBaseNotificationScreen {
    OlympusPostTemplesSpawnedScreen() : OlympusBaseNotificationScreen("state_notifications_olympus_spawned") {}
};
struct OlympusMainTempleConqueredScreen : OlympusBaseNotificationScreen {
    OlympusMainTempleConqueredScreen() : OlympusBaseNotificationScreen("state_notifications_olympus_conquered") {}
};
struct OlympusWorldWonScreen : OlympusBaseNotificationScreen {
    OlympusWorldWonScreen() : OlympusBaseNotificationScreen("state_notifications_olympus_world_won") {}
};

// The counterpart for world wonders, with a green title bar. Screens derived directly from it show
// the server's message alone; those that also need a heading derive from
// NamedWWNotificationScreen.
struct WWBaseNotificationScreen : NotificationScreenWithBackendText {
    explicit WWBaseNotificationScreen(const char* picture)
        : NotificationScreenWithBackendText("overlay_title_bar_green", picture) {}
};
struct WWEraStartedScreen : WWBaseNotificationScreen {
    WWEraStartedScreen() : WWBaseNotificationScreen("ww_popup_UI_general_illustration_mobile") {}
};
struct WWGameWonScreen : WWBaseNotificationScreen {
    WWGameWonScreen() : WWBaseNotificationScreen("ww_popup_UI_won_illustration_mobile") {}
};
struct WWAllBuildScreen : WWBaseNotificationScreen {
    WWAllBuildScreen() : WWBaseNotificationScreen("ww_popup_UI_won_illustration_mobile") {}
};
struct WWWorldEndsScreen : WWBaseNotificationScreen {
    WWWorldEndsScreen() : WWBaseNotificationScreen("ww_popup_UI_general_illustration_mobile") {}
};

class NamedWWNotificationScreen : public WWBaseNotificationScreen {
protected:
    using WWBaseNotificationScreen::WWBaseNotificationScreen;

    // Puts the notice's title in bold above the message. The subject still fills the title bar, so
    // the two are separate texts. Calling the base version keeps the look of the links in the
    // message.
    Markup getScreenText() const override {
        return StringHelper::toBold(_notice->title) + Markup::written("<br/><br/>") +
               WWBaseNotificationScreen::getScreenText();
    }
};
struct WWStageDestroyedScreen : NamedWWNotificationScreen {
    WWStageDestroyedScreen() : NamedWWNotificationScreen("ww_popup_UI_battle_illustration_mobile") {}
};
struct WWStageIncreasedScreen : NamedWWNotificationScreen {
    WWStageIncreasedScreen() : NamedWWNotificationScreen("ww_popup_UI_construction_illustration_mobile") {}
};
class WWCompletedScreen : public NamedWWNotificationScreen {
public:
    // No fixed picture is given, because getImageTextureName is overridden below and works it out
    // from the notice.
    WWCompletedScreen() : NamedWWNotificationScreen("") {}

private:
    std::string getImageTextureName() const override {
        // The count serves as a test for membership. A subType found in the list is turned into a
        // texture name by putting "finished_" before it; an unknown one yields an empty name, so
        // no texture is asked for that was never named after a wonder.
        return std::ranges::count(DataWonders::sortedWonderIdList, _notice->subType) ? "finished_" + _notice->subType
                                                                                     : "";
    }
};

// Works with any notice through the common base class, which is why the view is injected as
// BaseNotificationScreen. A subclass that overrides onRegister must call this version, or links do
// nothing and the alliance stays unknown.
class BaseNotificationScreenMediator : public Mediator {
protected:
    void onRegister() override {
        _view->playerAllianceId = _alliance->get_allianceId();
        _view->lastStandDuration = _gameWorld->lastStandDurationDays;
        _view->on(BaseNotificationScreen::ALLIANCE_LINK_TRIGGERED, this, [this](const std::string& action) {
            // The chain is read at the moment of the tap, not at registration, since a newer
            // notice may have brought another one in the meantime.
            _links->performActionFrom(action, _view->get_navigationChain());
        });
    }

private:
    Inject<AllianceModel> _alliance;
    Inject<BaseNotificationScreen> _view;
    Inject<GameWorldModel> _gameWorld;
    Inject<HtmlTextLinkHelper> _links;
};

// Adds a tracking event when the notice goes away. The links and the alliance still work, as
// onRegister is inherited unchanged.
class DominationEraStartedInfoScreenMediator : public BaseNotificationScreenMediator {
    // Sent on each removal, whether the player closed the notice or something else replaced it.
    void onRemove() override {
        JsonTrackingEvent closed("popup");
        closed.data.set("name", "domination_era_started");
        closed.data.set("action", "close");
        _track->dispatch(closed);
    }

    Inject<TrackJsonEventSignal> _track;
};

// When the player closes this notice, the map opens at Olympus's new place. If a link or another notice has replaced
// it, nothing follows.
class OlympusMainTempleJumpedScreenMediator : public BaseNotificationScreenMediator {
    void onRegister() override {
        BaseNotificationScreenMediator::onRegister();
        // Notes only that the notice was closed by going back. The map is not opened yet, because
        // this screen is still there; onRemove does that.
        _closed->add(this, [this] { _isClosed = true; });
    }
    // The posted task runs when this mediator may already be gone. It therefore takes a plain
    // pointer to the navigator and a copy of the coordinates, and must not use this or its
    // members. Without a known Olympus there is no place to open, so nothing is posted.
    void onRemove() override {
        const auto olympus = _temples->getOlympus();
        if (!_isClosed || !olympus) return;
        // a turn later, when the navigation back has ended
        Loop::current().post([navigator = &*_navigator, place = olympus->coords] { navigator->openMap(place); });
    }

    bool _isClosed = false;
    Inject<ClosedAfterBackNavigationSignal> _closed;
    Inject<OlympusTemples> _temples;
    Inject<ViewstateNavigator> _navigator;
};

// Registers one notice. View is the screen's type and MediatorClass may be left out unless the
// notice needs behaviour of its own.
template <class View, class MediatorClass = BaseNotificationScreenMediator>
void enterNotice(Wiring& wiring, const NavigationPath& path) {
    wiring.screen<View>(path);
    // The third type makes the view available as BaseNotificationScreen, the type under which the
    // shared mediator injects it. Under its own type alone it would not be found.
    wiring.mediator<View, MediatorClass, BaseNotificationScreen>();
}

void wireNoticeScreens(Wiring& wiring) {
    using Views = ViewStates;
    enterNotice<DominationEraStartedInfoScreen, DominationEraStartedInfoScreenMediator>(
        wiring, Views::DOMINATION_ERA_STARTED_SCREEN);
    enterNotice<DominationValueReachedScreen>(wiring, Views::DOMINATION_VALUE_REACHED_SCREEN);
    enterNotice<DominationLastStandStartedScreen>(wiring, Views::DOMINATION_LAST_STAND_STARTED_SCREEN);
    enterNotice<DominationLastStandFailedScreen>(wiring, Views::DOMINATION_LAST_STAND_FAILED_SCREEN);
    enterNotice<DominationWorldWonScreen>(wiring, Views::DOMINATION_WORLD_WON_SCREEN);
    enterNotice<OlympusSmallTemplesSpawnedScreen>(wiring, Views::OLYMPUS_SMALL_TEMPLES_SPAWNED_SCREEN);
    enterNotice<OlympusLargeTemplesSpawnedScreen>(wiring, Views::OLYMPUS_LARGE_TEMPLES_SPAWNED_SCREEN);
    enterNotice<OlympusMainTemplesSpawnedScreen>(wiring, Views::OLYMPUS_MAIN_TEMPLE_SPAWNED_SCREEN);
    // Needs its own mediator for opening the map after closing; the other Olympus notices use the
    // shared one.
    enterNotice<OlympusMainTemplesJumpedScreen, OlympusMainTempleJumpedScreenMediator>(
        wiring, Views::OLYMPUS_MAIN_TEMPLE_JUMPED_SCREEN);
    enterNotice<OlympusPostTemplesSpawnedScreen>(wiring, Views::OLYMPUS_POST_TEMPLES_SPAWNED_SCREEN);
    enterNotice<OlympusMainTempleConqueredScreen>(wiring, Views::OLYMPUS_MAIN_TEMPLE_CONQUERED);
    enterNotice<OlympusWorldWonScreen>(wiring, Views::OLYMPUS_WORLD_WON);
    enterNotice<WWEraStartedScreen>(wiring, Views::WW_ERA_STARTED_SCREEN);
    enterNotice<WWCompletedScreen>(wiring, Views::WW_COMPLETED_SCREEN);
    enterNotice<WWStageDestroyedScreen>(wiring, Views::WW_STAGE_DESTROYED_SCREEN);
    enterNotice<WWStageIncreasedScreen>(wiring, Views::WW_STAGE_INCREASED_SCREEN);
    enterNotice<WWGameWonScreen>(wiring, Views::WW_GAME_WON_SCREEN);
    enterNotice<WWAllBuildScreen>(wiring, Views::WW_ALL_BUILD_SCREEN);
    enterNotice<WWWorldEndsScreen>(wiring, Views::WW_WORLD_ENDS_SCREEN);
}

}  // namespace korvadia
