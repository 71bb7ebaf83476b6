/*
 * Shows who owns a town, where it lies, whether it is reserved and which attacks were made on it.
 * The constructor builds rows, buttons and the list of attacks once and hides them; refreshData
 * then fills them from the town's record and makes them visible. Taps leave the screen as signals
 * or, for reservations, as events, with ids read from the data at that moment. The reservation is
 * kept apart from the town's record, and showReservation turns its state into the row's text and
 * the button's label.
 */
#include "screens/cities/CityInfoScreen.h"

#include <map>

#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/frames/Scale3TiledImageContainer.h"
#include "ui/lists/BaseList.h"
#include "widgets/links/LinkItem.h"
#include "widgets/reports/ReportItemRenderer.h"

namespace korvadia {

// Unscaled sizes. The gap is used both for the row of buttons and for the width left beside the
// first one, so the two places must share it.
static constexpr int BUTTON_GAP = 20, SIDE_MARGIN = 30;
// Looked up with at, which throws for a missing key, so each relation that a town can have needs
// an entry. The keys are views and do not own their text.
static const std::map<std::string_view, std::string> FLAGS_BY_RELATION{
    {CityInfoVo::CONQUERED, "banner_own_yellow"}, {CityInfoVo::ALLIANCE, "banner_alliance_blue"},
    {CityInfoVo::PARTNER, "banner_pact_green"},   {CityInfoVo::ENEMY, "banner_enemy_red"},
    {CityInfoVo::GHOST, "banner_torn"},           {CityInfoVo::UNCONQUERED, "banner_neutral_orange"}};

struct AttacklogItemRenderer : ReportItemRenderer {
    AttacklogItemRenderer() { set_isUsingBrightTextColors(true); }
};

CityInfoScreen::CityInfoScreen()
    : _parts(_contentContainer->add<LayoutGroup>(column({.gap = scaled(24), .across = Align::stretch}))) {
    _contentContainer->set_layout(column({.padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
    // Being hidden also marks that no data have come yet; refreshData relies on this for the
    // banner.
    _parts->set_visible(false);
    addRows();
    addButtons();
    addAttacks();
}

void CityInfoScreen::addRows() {
    auto* const top = _parts->add<LayoutGroup>(row(scaled(20)));
    auto* const banner = top->add<LayoutGroup>(make<AnchorLayout>());
    banner->add<ImageWithBorder>("banner_bg");
    _flag = banner->add<AssetLoadedImage>("");
    _flag->anchor().center();

    auto* const rows = top->add<LayoutGroup>(column({.across = Align::stretch}));
    rows->anchor().percentWidth(100);
    // A row without a handler starts disabled, which keeps its empty callable from being called.
    // Only rows that were given one may be enabled later, as refreshData and showReservation do
    // with player, alliance and reservation.
    const auto addRow = [&](std::string icon, std::string description, Callable<> onTap = {}) {
        auto* const item = rows->add<LinkItem>();
        item->set_iconTextureId(std::move(icon));
        item->set_descText(std::move(description));
        item->set_firstGap(scaledDown(10));
        item->set_secondGap(scaledDown(10));
        item->setPaddings({scaled(3), 0});
        item->set_isEnabled(bool(onTap));
        item->on(TRIGGERED, this, [onTap] { onTap(); });
        return item;
    };
    _name = addRow("city_info_city", _gettext("Name:"));
    _points = addRow("city_info_rank", _gettext("Points:"));
    // The description is left empty because refreshData chooses it: it differs for abandoned
    // towns.
    _player = addRow("city_info_player", "", {this, [this] { changeToProfileScreenSignal.dispatch(town().playerId); }});
    _alliance = addRow("city_info_alliance", _gettext("Alliance:"),
                       {this, [this] { changeToAllianceProfileSignal.dispatch(town().allianceId); }});
    _island = addRow("city_info_island", _gettext("Island:"),
                     {this, [this] { switchToIslandInfoScreenSignal.dispatch(town().islandId); }});
    _ocean = addRow("city_info_ocean", _gettext("Ocean:"));
    _reservation = addRow("city_reservation", _gettext("Reservation:"),
                          {this, [this] {
                               // The reservation is optional and is read only at the tap, so its
                               // presence is checked again here.
                               if (_reservationData) changeToProfileScreenSignal.dispatch(_reservationData->playerId);
                           }});
}

void CityInfoScreen::addButtons() {
    auto* const band = _parts->add<LayoutGroup>(make<AnchorLayout>());
    band->add<Scale3TiledImageContainer>()->anchor().percentWidth(100).center();
    auto* const buttons = band->add<LayoutGroup>(row({.gap = scaled(BUTTON_GAP), .across = Align::center}));
    buttons->anchor().center();
    _toCity = buttons->add<ButtonWithLabelCropper>(_gettext("To city"), ButtonWithLabelCropper::DEFAULT_BLUE);
    _rename = buttons->add<ButtonWithLabelCropper>(_gettext("Rename"), ButtonWithLabelCropper::DEFAULT_BLUE);
    _reserve = buttons->add<ButtonWithLabelCropper>(ButtonWithLabelCropper::DEFAULT_BLUE);
    // Only the lower bound and the height are fixed here; the upper bound depends on the screen's
    // width and is set in refreshLayout.
    for (auto* const button : {_toCity, _rename, _reserve}) {
        button->set_minWidth(scaled(KorvaButton::MEDIUM_WIDTH));
        button->set_height(scaled(KorvaButton::BIG_HEIGHT));
    }
    _toCity->on(TRIGGERED, this,
                [this] { jumpToCoordinatesSignal.dispatch(Coordinates{town().absolutePosX, town().absolutePosY}); });
    _rename->on(TRIGGERED, this, [this] { renameTownSignal.dispatch(town().townId); });
    _reserve->on(TRIGGERED, this, &CityInfoScreen::onReservationButtonTriggered);
}

void CityInfoScreen::addAttacks() {
    _parts->add<SectionHeading>(_gettext("Attacks"));
    _noAttacks = _parts->add<Label>("", "CALIBRI BEIGE_TEXT MULTILINE ALIGN_CENTER");
    _attacks = _parts->add<BaseList>();
    _attacks->set_rowClass<AttacklogItemRenderer>();
    _attacks->on(AttacklogItemRenderer::TAPPED, this,
                 [this](Ref<ReportData> report) { changeToReportScreenSignal.dispatch(report); });
}

void CityInfoScreen::refreshData() {
    const CityInfoVo& city = town();
    const bool isAbandoned = city.relationshipStatus == CityInfoVo::GHOST;
    // Must come before the parts are shown: they are hidden only at the first data, so the banner
    // is chosen once, and later refreshes leave it alone.
    if (!_parts->get_visible()) showPicture(*_flag, FLAGS_BY_RELATION.at(city.relationshipStatus));
    _parts->set_visible(true);

    _name->set_valueText(city.name);
    _points->set_valueText(std::to_string(city.points));
    _player->set_descText(isAbandoned ? _gettext("Abandoned city") : _gettext("Player:"));
    _player->set_valueText(city.owner);
    // An abandoned town has no player whose profile could be opened, so the tap is switched off;
    // the alliance row does the same when there is no alliance.
    _player->set_isEnabled(!isAbandoned);
    _alliance->set_descText(city.allianceName.empty() ? _gettext("No alliance") : _gettext("Alliance:"));
    _alliance->set_valueText(city.allianceName);
    _alliance->set_isEnabled(!city.allianceName.empty());
    _island->set_valueText(std::to_string(city.islandId));
    // Ocean 45 with the island at 451 and 552 reads "45 (451,552)".
    _ocean->set_valueText(std::to_string(city.oceanId) + " (" + std::to_string(city.islandPosX) + "," +
                          std::to_string(city.islandPosY) + ")");
    showReservation();
    setShown(*_rename, _isPossibleToRename);

    _attacks->refresh(city.attackLog);
    setShown(*_noAttacks, city.attackLog.empty());
    // The text is set even while the label is hidden. It tells an empty log from one that is empty
    // because the administrator is lacking.
    _noAttacks->set_text(city.hasAdvisor
                             ? _gettext("No reports available")
                             : _gettext("An administrator allows you to see your most recent attacks here."));
}

// Without a record the row is hidden and the button offers to reserve. A record in state ADDED
// shows the row as released, and the button still offers to reserve. In other states the holder's
// name appears; the button then deletes the player's own reservation and is hidden for someone
// else's.
void CityInfoScreen::showReservation() {
    const bool isReserved = get_isCityReserved();
    // isReserved comes first because it implies a record; without it the optional would be read
    // while empty.
    const bool isAnothers = isReserved && _reservationData->reservationType != TownReservationData::OWN;
    setShown(*_reserve, _isPossibleToReserve && !isAnothers);
    _reserve->set_label(isReserved ? _gettext("Delete reservation") : _gettext("Reserve"));
    setShown(*_reservation, _reservationData.has_value());
    _reservation->set_isEnabled(isReserved);
    _reservation->set_valueText(isReserved ? _reservationData->playerName : _gettext("Released"));
}

void CityInfoScreen::refreshLayout() {
    BaseScreen::refreshLayout();
    // What is left for a second button: the width less the first button, the gap and both margins,
    // the last two making 20 + 2 * 30 = 80 before scaling. Rename and reserve may each take all of
    // it, cut to a whole number.
    const double beside = _visibleRect.width - scaled(KorvaButton::MEDIUM_WIDTH + BUTTON_GAP + 2 * SIDE_MARGIN);
    _toCity->set_maxWidth(scaled(KorvaButton::MEDIUM_WIDTH));
    for (auto* const button : {_rename, _reserve}) button->set_maxWidth(std::trunc(beside));
}

// The record decides among three events: none at all adds a reservation, one in state ADDED is
// assigned, and one in another state is deleted. The first has no id to carry.
void CityInfoScreen::onReservationButtonTriggered() {
    if (_reservationData)
        raise(get_isCityReserved() ? DELETE_RESERVATION : ASSIGN_RESERVATION, _reservationData->id);
    else
        raise(ADD_RESERVATION);
}

}  // namespace korvadia
