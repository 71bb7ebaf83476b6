/*
 * Declares the view of a single town and the ways that lead on from it. Data come in as the town's
 * record plus separate setters for the reservation and for what the player may do. Navigation goes
 * out through signals, changes to a reservation through events.
 */
#pragma once

#include "foundation/Coordinates.h"
#include "models/cities/CityInfoVo.h"
#include "ui/Kit.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {

class BaseList;
class LinkItem;

// A town's owner, place and reservation, and the player's last attacks on it. Its data are a `CityInfoVo`.
class CityInfoScreen : public BaseScreen {
public:
    static constexpr EventId<> ADD_RESERVATION{"ADD_RESERVATION"};
    // this event and the next carry the reservation's id
    static constexpr EventId<int> ASSIGN_RESERVATION{"ASSIGN_RESERVATION"};
    static constexpr EventId<int> DELETE_RESERVATION{"DELETE_RESERVATION"};

    CityInfoScreen();

    void set_reservationData(std::optional<TownReservationData> data) {
        change(_reservationData, std::move(data), DATA);
    }
    void set_isPossibleToReserve(bool isPossible) { change(_isPossibleToReserve, isPossible, DATA); }
    void set_isPossibleToRename(bool isPossible) { change(_isPossibleToRename, isPossible, DATA); }
    // A record alone does not mean that the town is reserved: in state ADDED it exists but is
    // still free to be assigned.
    bool get_isCityReserved() const { return _reservationData && !get_isCityReservationAdded(); }
    bool get_isCityReservationAdded() const {
        return _reservationData && _reservationData->state == TownReservationData::ADDED;
    }

    Signal<int> changeToProfileScreenSignal, changeToAllianceProfileSignal, switchToIslandInfoScreenSignal;
    Signal<Ref<ReportData>> changeToReportScreenSignal;
    Signal<const Coordinates&> jumpToCoordinatesSignal;
    Signal<int> renameTownSignal;

private:
    void addRows();
    void addButtons();
    void addAttacks();
    void initializeComponents() override { addPromotionFrame("curator"); }
    void refreshData() override;
    void showReservation();
    void refreshLayout() override;
    void onReservationButtonTriggered();
    // Valid only once data are set. The handlers that use it belong to parts that stay hidden
    // until then.
    const CityInfoVo& town() const { return *_data.object<CityInfoVo>(); }

    // Empty when there is no record, so it must be tested before each access.
    std::optional<TownReservationData> _reservationData;
    bool _isPossibleToReserve = false, _isPossibleToRename = false;

    // Assigned while the constructor runs; _parts comes first, as the others are built inside it.
    LayoutGroup* _parts;
    AssetLoadedImage* _flag;
    LinkItem *_name, *_points, *_player, *_alliance, *_island, *_ocean, *_reservation;
    Button *_toCity, *_rename, *_reserve;
    Label* _noAttacks;
    BaseList* _attacks;
};

}  // namespace korvadia
