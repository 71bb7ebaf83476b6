/*
 * Shows another player's profile, with buttons to write to the player or invite them, and their
 * towns. Up to five towns are listed in the profile itself; with more, a link opens a second
 * screen that gets the same profile object and lists them all. Both screens use the same row
 * class, and both mediators open a town's profile when a row is tapped. Which player is shown
 * comes from the navigation's data or else from the profile model, and the mediator writes that id
 * back to the model before each request.
 */
#include "core/Mediator.h"
#include "foundation/texts/StringHelper.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "models/mail/MessagesModel.h"
#include "screens/profile/ProfileScreen.h"
#include "ui/WidgetTools.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "widgets/holder/BaseDetailScreen.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/ListScreen.h"
#include "widgets/links/LinkItem.h"

namespace korvadia {

namespace {

// These names must be the same in the holder, the wiring and the dispatch that opens the list, so
// they are defined once.
constexpr const char *PROFILE = "PlayerProfileScreen", *CITY_LIST = "PlayerProfileCityListScreen";

}  // namespace

// The profile of another player.
class PlayerProfileHolder : public BaseScreenHolder {
    void preinitialize() override {
        _headerTitle = _gettext("Player profile");
        addScreenWithoutTabbarButton(PROFILE);
        addDetailScreen(CITY_LIST, PROFILE);
    }
};

// A town of that player, with a mark if the viewer's alliance has reserved it.
class OtherProfileTownItemRenderer : public AbstractItemRenderer<CityInfoVo> {
public:
    OtherProfileTownItemRenderer() : AbstractItemRenderer(column({.across = Align::stretch})) {
        _link->set_iconTextureId("settlement_info_button_icon");
        _link->set_firstGap(scaled(12));
        _link->on(TRIGGERED, this, &OtherProfileTownItemRenderer::onButtonTriggeredHandler);
    }

private:
    // Sets every property that depends on the town on each call, so a row that is given another
    // town keeps nothing of the previous one, such as its reservation mark.
    void show(const CityInfoVo& town) override {
        set_name("town." + town.name);
        const bool isReserved = town.reservationData.has_value();
        _link->set_additionalIconTextureId(isReserved ? "city_reservation" : "");
        // The last padding shrinks from 58 to 4 if the town is reserved, which leaves the room to
        // the additional icon.
        _link->setPaddings({scaled(6), 0, scaled(6), scaled(isReserved ? 4 : 58)});
        _link->set_descText(Markup(town.name) + "\n" +
                            StringHelper::toFontColorBeige(_ngettext("%s point", "%s points", town.points)));
        // Draws a line below each row but the last: of five rows, index 4 gives 5 < 5 and gets
        // none. The cast requires that the row's owner is a `List`.
        _link->set_hasLine(get_index() + 1 < static_cast<List*>(get_owner())->get_dataProvider()->get_length());
    }

    LinkItem* _link = add<LinkItem>();
};

class PlayerProfileScreen : public ProfileScreen {
public:
    static constexpr EventId<const std::string&> SEND_MESSAGE{"PlayerProfileEventMap.SEND_MESSAGE"};
    static constexpr EventId<const std::string&> INVITE_TO_ALLIANCE{"PlayerProfileEventMap.INVITE_TO_ALLIANCE"};

    PlayerProfileScreen() {
        addRank();
        addText();
        auto* const buttons = addCentred<LayoutGroup>(*_parts, column({.gap = scaled(12), .across = Align::stretch}));
        // Used only within the constructor, so it may capture by reference. The handler inside
        // outlives it and therefore copies `event`.
        const auto addButton = [&](const char* name, std::string label, EventId<const std::string&> event) {
            auto* const button =
                buttons->add<KorvaButton>(std::move(label), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
            button->set_name(name);
            // The name is read from `_profile` at the tap, not when the button is made, as there
            // is no profile yet in the constructor.
            button->on(TRIGGERED, this, [=, this] { raise(event, _profile->playerName); });
            return button;
        };
        addButton("write", _gettext("Send message"), SEND_MESSAGE);
        _invite = addButton("invite", _gettext("Send alliance invitation"), INVITE_TO_ALLIANCE);
        addAllianceAndCities(_gettext("This player is not in an alliance"));
        _townList = _towns->add<BaseList>();
        _townList->set_rowClass<OtherProfileTownItemRenderer>();
        // The constructor adds both the list and this link to the towns' group, and `refreshData`
        // shows one of them.
        _toTownList = addLink(*_towns, "settlement_info_button_icon", _gettext("City list"),
                              {this, [this] { onChangeScreenSignal.dispatch(CITY_LIST, {{"data", _profile}}); }});
        _toTownList->set_name("towns");
    }

    // Only stores the value. It takes effect at the next `refreshData`, so it has to be set before
    // the profile arrives.
    void set_canInvite(bool canInvite) { _canInvite = canInvite; }

private:
    // The greatest number of towns listed in the profile: five are listed here, six are replaced
    // by the link.
    static constexpr int DISPLAYED_CITIES = 5;

    void refreshData() override {
        ProfileScreen::refreshData();
        if (!_profile) return;
        // The invitation needs both the right to invite and a player who isn't in the viewer's
        // alliance already.
        setShown(*_invite, _canInvite && !_profile->isInOwnAlliance());
        const bool isListed = _profile->get_cityCount() <= DISPLAYED_CITIES;
        setShown(*_townList, isListed);
        setShown(*_toTownList, !isListed);
        // Without a list here the rows are emptied, so that none remain from a profile shown
        // before.
        _townList->refresh(isListed ? _profile->townInfoList : std::vector<Ref<CityInfoVo>>());
    }

    bool _canInvite = false;
    KorvaButton* _invite;
    BaseList* _townList;
    LinkItem* _toTownList;
};

class PlayerProfileScreenMediator : public ProfileMediator<PlayerProfileScreen> {
    void onRegister() override {
        // Comes before the base registration, since the view doesn't refresh itself when this
        // value changes.
        _view->set_canInvite(_alliance->get_rights().invite);
        _view->on(PlayerProfileScreen::SEND_MESSAGE, this, [this](const std::string& name) {
            _messages->startNew(name);
            // The player's id goes along with the way back, so that the profile can be found again
            // after the message.
            _navigate->to(ViewStates::COMPOSE_SCREEN, make<NavigationVO>(ViewStates::PLAYER_PROFILE, get_playerId()));
        });
        _view->on(PlayerProfileScreen::INVITE_TO_ALLIANCE, this,
                  [this](const std::string& name) { _alliance->invitePlayer(name); });
        _view->on(OtherProfileTownItemRenderer::TAPPED, this,
                  [this](Ref<CityInfoVo> town) { _navigator->openTownProfileScreen(town->townId); });
        _signals->add(PlayerProfileSignalMap::ON_PROFILE_REFUSED, this, [this] {
            // Leaves only if there is nothing to show. If a reload is refused, the profile already
            // on the screen stays.
            if (_view->get_data().isNone()) _navigate->to(ViewStates::BACK, std::string(ViewStates::PLAYER_PROFILE));
        });
        ProfileMediator::onRegister();
    }

    // The navigation keeps the player's id, so that going back from another profile shows this player again.
    int get_playerId() const override {
        const Value playerId = _view->get_deeplinkData();
        // The model's active player is only the fallback. The id is looked up on each call, so the
        // filters in `ProfileMediator` follow the view's current data.
        return playerId.isNone() ? _profiles->activePlayerId : playerId.as<int>();
    }
    void request() override {
        // `getProfileData` takes no argument, so the id has to be in the model before the call.
        _profiles->activePlayerId = get_playerId();
        _profiles->getProfileData();
    }
    void showProfile(const Ref<PlayerProfileData>& profile) override {
        ProfileMediator::showProfile(profile);
        // Reservations concern the viewer's alliance, so they are requested only if there is one,
        // and only after the profile itself has been shown.
        if (_alliance->get_isInAlliance()) _profiles->getReservedTowns();
    }

    Inject<AllianceModel> _alliance;
    Inject<MessagesModel> _messages;
    Inject<NavigationSignal> _navigate;
};

// The whole list of a player's towns, if these are too many for the profile.
class PlayerProfileListDetailScreen : public ListScreen<BaseDetailScreen> {
public:
    PlayerProfileListDetailScreen() {
        isReopened = true;
        _list->set_rowClass<OtherProfileTownItemRenderer>();
        _list->set_layout(column({.padding = {0, scaled(30), scaled(20), scaled(30)}, .across = Align::stretch}));
    }

private:
    void refreshData() override {
        // The data is the profile passed on by the profile screen, so the list can be filled
        // without a request of its own.
        const auto profile = _data.object<PlayerProfileData>();
        if (!profile) return;
        set_titleText(_gettext("%1s's cities", profile->playerName));
        _list->refresh(profile->townInfoList);
    }
};

class PlayerProfileListDetailMediator : public Mediator {
    void onRegister() override {
        _view->on(OtherProfileTownItemRenderer::TAPPED, this,
                  [this](Ref<CityInfoVo> town) { _navigator->openTownProfileScreen(town->townId); });
        _signals->add(PlayerProfileSignalMap::ON_PROFILE_ADDITION, this, [this](const Ref<PlayerProfileData>& profile) {
            // Compares with the profile listed here, so additions to other profiles don't replace
            // it. Setting the same profile again lets the rows take up what was added.
            if (_view->get_data().object<PlayerProfileData>() == profile) _view->set_data(profile);
        });
    }

    Inject<PlayerProfileListDetailScreen> _view;
    Inject<PlayerProfileSignalMap> _signals;
    Inject<ViewstateNavigator> _navigator;
};

void wirePlayerProfileScreen(Wiring& wiring) {
    wiring.holder<PlayerProfileHolder>(ViewStates::PLAYER_PROFILE);
    wiring.holderScreen<PlayerProfileScreen, PlayerProfileScreenMediator>(ViewStates::PLAYER_PROFILE, PROFILE);
    wiring.holderScreen<PlayerProfileListDetailScreen, PlayerProfileListDetailMediator>(ViewStates::PLAYER_PROFILE,
                                                                                        CITY_LIST);
}

}  // namespace korvadia
