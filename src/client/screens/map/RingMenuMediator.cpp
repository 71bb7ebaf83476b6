/*
 * Connects the ring menu with the game's signals and models. A setup signal gives the map element,
 * from which the mediator gathers fresh details, a selection key and the buttons; other signals
 * open and close the view. A tapped button closes the menu and becomes a navigation object, except
 * for a temple's info, which has its own signal. The ids of the temple or own town in the menu are
 * kept, so that later updates and losses can be matched to it.
 */
#include "messages/LogErrorSignals.h"
#include "messages/SignalNavigation.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/gods/DataGods.h"
#include "models/gods/God.h"
#include "models/map/BaseTileElement.h"
#include "models/map/MapSignals.h"
#include "models/olympus/OlympusSignals.h"
#include "models/olympus/OlympusStatusModel.h"
#include "models/olympus/OlympusTemples.h"
#include "models/town/TownModel.h"
#include "screens/map/RingMenu.h"
#include "server/FeatureModel.h"
#include "ui/Kit.h"

namespace korvadia {

class RingMenuMediator : public Mediator {
    void onRegister() override {
        _setup->add(this, &RingMenuMediator::onSetupRingMenuHandler);
        _show->add(this, [this] { _view->open(); });
        _close->add(this, [this] { _view->close(); });
        _closedAfterBack->add(this, [this] { _view->setClosedAfterBackNavigation(); });
        _temples->get_updateSignal().add(this, &RingMenuMediator::updateTempleInfo);
        _towns->removeTownSignal.add(this, [this](const Ref<TownVo>& lost) {
            // The signal may come with null. `_ownTownId` is set only for a town of the player, so
            // the loss of another town leaves the menu open.
            if (lost && lost->id == _ownTownId && _view->get_visible()) _view->close();
        });
        _view->on(RingMenu::ACTION_TRIGGERED, this, &RingMenuMediator::onRingMenuButtonTapped);
    }

    // Sets up the menu for an element. Towns and temples have different ids; a village may have the same id as one of
    // them, so its id isn't looked up.
    void onSetupRingMenuHandler(const BaseTileElement& element) {
        const bool isCounted = element.itemType == element.TOWN || element.itemType == element.TEMPLE;
        const auto temple = isCounted ? _temples->getTempleById(element.id) : nullptr;
        const auto own = isCounted ? _towns->getTownById(element.id) : nullptr;
        _templeId = temple ? element.id : 0;
        _ownTownId = own ? element.id : 0;

        // A temple's details come from the temples model; other elements bring their own, which
        // may be null.
        const auto details = temple ? detailsOf(*temple) : element.get_typeDependentMapElementData();
        // the map may be some minutes old
        if (own && details) details->name = own->name;
        // `own` alone isn't enough, as the points exist only in the details of a town. For other
        // details the cast gives null.
        if (const auto town = as<TownDetailDataVo>(details); own && town) town->points = own->points;
        const bool isActive =
            element.itemType == element.TOWN && element.town && element.town->id == _towns->get_activeTownId();
        // For example, item type "town", relation "conquered" and the active town make
        // "townconqueredACTIVE". The factory compares these exact strings.
        const std::string key = element.itemType + element.relationStatus + (isActive ? "ACTIVE" : "");

        _view->targetElement = TargetElementVO::fromBaseTileElement(element);
        // Comes after the name was refreshed above, so that the screens opened from the menu show
        // the same name as the panel.
        if (details) _view->targetElement->name = details->name;
        _view->set_detailUiElementData(details);
        _view->set_selectedItemType(key);
        // The temple itself decides which list is used, not the key, because its buttons depend on
        // the state of Olympus and on the player's alliance.
        _view->set_ringMenuButtonVoList(
            temple ? RingMenuButtonFactory::getOlympusTempleButtonGroup(_olympus->areTemplesAttackable(),
                                                                        isTemplePortalActiveForPlayer(*temple))
                   : RingMenuButtonFactory::getRingMenuButtons(key, _features->isCitySkinsEnabled));
    }

    // The temple must be a portal, portals must be active, and the temple must belong to the
    // player's alliance. Membership is tested before the ids are compared, so a player without an
    // alliance gets no portal buttons.
    bool isTemplePortalActiveForPlayer(const TempleVO& temple) const {
        return temple.isPortal && _olympus->arePortalsActive() && _alliance->get_isInAlliance() &&
               temple.alliance_id == _alliance->get_allianceId();
    }

    static Ref<MapElementDetailDataVo> detailsOf(const TempleVO& temple) {
        const auto details = make<OlympusTempleDetailVo>();
        details->name = temple.get_name();
        // For an unknown god the field stays as it was made, and the panel leaves out lines with
        // empty text.
        if (const auto god = DataGods::getById(temple.god)) details->god = god->name;
        // A temple that no alliance holds is shown as belonging to Olympus.
        details->allianceName = temple.alliance_name.empty() ? _gettext("Olympus") : temple.alliance_name;
        return details;
    }

    void updateTempleInfo(const BaseUpdateData& update) {
        // Updates of other temples are ignored. Only the panel is renewed: the buttons stay as
        // they were at setup, even if the temple has changed hands.
        if (const auto temple = _temples->getTempleById(_templeId); temple && update.elementId == _templeId)
            _view->set_detailUiElementData(detailsOf(*temple));
    }

    void onRingMenuButtonTapped(const RingMenuButtonVo& action) {
        const int id = _view->targetElement->id;
        // Returns before `close`, so this action doesn't close the menu from here.
        if (action.path == &ViewStates::OLYMPUS_TEMPLE_INFO_SCREEN) return _openTemple->dispatch(id, false);

        // Closes the menu first, so it goes away even when no navigation can be made and the error
        // is logged instead.
        _view->close();
        if (const auto navigation = navigationOf(action)) return _navigation->dispatch(navigation);
        _log->logError(std::runtime_error("attempted access of an invalid town with ID"),
                       JsonValue::object().set("description", "selectedElement id " + std::to_string(id)));
    }

    // Null if the action needs a town of the player, and this isn't one any more.
    Ref<INavigationObject> navigationOf(const RingMenuButtonVo& action) const {
        // Without a path the action leads to a screen of a holder, and the element isn't looked up
        // again.
        if (!action.path) {
            const auto navigation = NavigationVO::getNavVo(action.viewStateId, action.deeplinkScreenId);
            const bool isThroughPortal = action.deeplinkScreenId.starts_with("portal");
            // The portal actions are aimed at Olympus, so the target takes its name but keeps the
            // temple's id. If there is no Olympus, the temple's name stays.
            if (const auto olympus = isThroughPortal ? _temples->getOlympus() : nullptr)
                _view->targetElement->name = olympus->get_name();
            navigation->deeplinkData = _view->targetElement;
            return navigation;
        }
        // Looked up at the time of the tap, as the town may have been lost since the setup.
        const auto town = _towns->getTownById(_view->targetElement->id);
        if (!town) return nullptr;
        // "Select city" makes the town active through a signal and names no view to go to.
        if (action.path == &ViewStates::MAP) return make<SignalNavigation<SetActiveTownSignal, Ref<TownVo>>>(town);
        // The active town needs no change, so the plain path to the city is enough. For another
        // town the signal below sets the active town as well.
        if (town->id == _towns->get_activeTownId()) return make<NavigationChain>(ViewStates::CITY);
        return make<SignalNavigation<SetActiveTownAndGotoOverviewSignal, Ref<TownVo>>>(town);
    }

    int _templeId = 0, _ownTownId = 0;  // the place for which the menu is set up; both 0: another element

    Inject<RingMenu> _view;
    Inject<AllianceModel> _alliance;
    Inject<ClosedAfterBackNavigationSignal> _closedAfterBack;
    Inject<CloseRingMenuSignal> _close;
    Inject<FeatureModel> _features;
    Inject<LogErrorSignals> _log;
    Inject<NavigationSignal> _navigation;
    Inject<OlympusStatusModel> _olympus;
    Inject<OlympusTempleInfoOpenSignal> _openTemple;
    Inject<OlympusTemples> _temples;
    Inject<SetupRingMenuSignal> _setup;
    Inject<ShowRingMenuSignal> _show;
    Inject<TownModel> _towns;
};

void wireRingMenu(Wiring& wiring) { wiring.hud<RingMenu, RingMenuMediator>(HudPlace::RING_MENU); }

}  // namespace korvadia
