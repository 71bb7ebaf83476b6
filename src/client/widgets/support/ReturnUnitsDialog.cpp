/*
 * Lets the player pick units of a group and send them home. The selection is held in the units'
 * own counts, from which the dialog works out the transport capacity in use. The mediator passes
 * the group to the temple's or the agora's model, depending on the dialog data, and closes the
 * dialog when a model reports success. When units have been loaded again, the dialog looks up its
 * group anew and updates the list and the capacity.
 */
#include "models/academy/Research.h"
#include "models/academy/ResearchesModel.h"
#include "models/agora/BuildingAgoraModel.h"
#include "models/olympus/OlympusTempleInfoModel.h"
#include "models/town/TownModel.h"
#include "stage/Stage.h"
#include "ui/Kit.h"
#include "ui/dialogs/LayoutableDialog.h"
#include "ui/dialogs/LayoutableDialogMediator.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/scroll/ScrollerGradients.h"
#include "ui/text/TitleWithOrnamentalLine.h"
#include "widgets/support/ReturnUnitsDialogData.h"
#include "widgets/trade/TransportCapacityDisplay.h"
#include "widgets/units/UnitList.h"
#include "widgets/units/UnitSelectors.h"

namespace korvadia {

class ReturnUnitsDialog : public LayoutableDialog {
public:
    static constexpr EventId<> SEND_HOME_BUTTON_EVENT{"SendHomeButtonTriggered"};  // bubbles

    SupportUnitsCollection& get_supportUnitsCollection() const { return *data().unitsCollection; }
    bool get_isTemple() const { return data().isTemple; }
    bool get_isAllUnitsSelected() const { return _unitList->get_isAllUnitsSelected(); }

    // The value is stored even if there is no capacity display, as get_maxCapacity reads it
    // whenever it is needed.
    void set_additionalTransportCapacity(int perBoat) {
        _additionalTransportCapacity = perBoat;
        if (_capacity) _capacity->set_maxCapacity(get_maxCapacity());
    }

    // Some of the units may have left, or others have come.
    void refresh() {
        const auto now = data().findGroup();
        // If the group is gone, the dialog keeps showing the old one; if it is the same object,
        // there is nothing to renew.
        if (!now || now == data().unitsCollection) return;
        // Must come before the capacity updates below, since they read the group through the
        // dialog data.
        data().unitsCollection = now;
        _unitList->refresh(now->units);
        // The extra room is unchanged; the call serves to recompute the maximum for the new units.
        set_additionalTransportCapacity(_additionalTransportCapacity);
        onSelectionUpdated();
    }

private:
    static constexpr int OUTER_DIALOG_PADDING = 50;

    ReturnUnitsDialogData& data() const { return static_cast<ReturnUnitsDialogData&>(*_dialogData); }

    void addComponents() override {
        LayoutableDialog::addComponents();
        const auto& group = get_supportUnitsCollection();
        // A unit's count may still hold an earlier selection, while the dialog is to start with
        // none.
        for (const auto& unit : group.units) unit->count = 0;

        auto* parts = add<LayoutGroup>(column({.gap = scaled(20), .across = Align::stretch}));
        const int padding = scaled(OUTER_DIALOG_PADDING);
        parts->anchor().top(padding).sides(padding).bottom(padding);
        // The parts were added after the close button and would otherwise lie over it.
        setChildIndex(_closeButton.get(), numChildren() - 1);
        auto* title = parts->add<TitleWithOrnamentalLine>("TRAJAN HEADER_TEXT");
        title->set_text(get_isTemple() ? _gettext("Troops from %1s", group.homeTownName)
                                       : _gettext("Troops in %1s", group.homeTownName));
        title->set_isOrnamentPointingUp(true);
        // Without transports the display stays null, which the methods that update it check for.
        if (group.get_hasTransports()) {
            _capacity = parts->add<TransportCapacityDisplay>();
            _capacity->set_maxCapacity(get_maxCapacity());
        }
        addUnitList(*parts);
        auto* button = parts->add<LayoutGroup>(column({.across = Align::center}))
                           ->add<KorvaButton>(_gettext("Send home"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_width(scaled(KorvaButton::BIG_WIDTH));
        button->set_name("send");
        button->set_customTriggered(SEND_HOME_BUTTON_EVENT);
    }

    // Confirming takes the same way as a tap on the button, through the same event.
    bool confirm() override {
        bubble(SEND_HOME_BUTTON_EVENT);
        return true;
    }

    void addUnitList(LayoutGroup& parts) {
        _unitList = parts.add<UnitList>();
        _unitList->set_isUnitSelectable(true);
        _unitList->set_unitsList(get_supportUnitsCollection().units);
        _unitList->get_scroller().set_gradients(make<SimpleScrollerGradients>());
        // At most two fifths of the stage, rounded up: a height of 801 gives 321. Longer lists
        // scroll.
        _unitList->get_scroller().set_maxHeight(std::ceil(Stage::current().get_stageHeight() * 0.4));
        _unitList->on(BaseUnitSelector::SELECTION_UPDATED, this, &ReturnUnitsDialog::onSelectionUpdated);
    }

    // Units other than transports give 0, so the callers can sum over the whole group. A boat of
    // capacity 20 with 6 extra gives 26.
    double roomOn(const Ref<AUnitVo>& unit) const {
        return unit->get_isTransport() ? double(as<UnitNavalVo>(unit)->capacity) + _additionalTransportCapacity : 0;
    }

    // The maximum covers the larger of the room on all boats and the need of all soldiers who
    // cannot fly. Two boats with room for 26 give 52; with 40 soldiers of population 1 it stays
    // 52, with 60 it becomes 60, so that the need still fits the scale.
    int get_maxCapacity() const {
        double room = 0, people = 0;
        for (const auto& unit : get_supportUnitsCollection().units) {
            room += roomOn(unit) * unit->total;
            if (const auto soldier = as<UnitGroundVO>(unit); soldier && !soldier->isFlying)
                people += double(unit->population) * unit->total;
        }
        return boundedInt(std::max(room, people));
    }

    // Here the selected counts matter, not the totals: one selected boat out of two with room for
    // 26 makes 26 available.
    void onSelectionUpdated() {
        if (!_capacity) return;
        double available = 0, used = 0;
        for (const auto& unit : get_supportUnitsCollection().units) {
            available += roomOn(unit) * unit->count;
            used += unit->get_requiredCapacity();
        }
        _capacity->set_availableCapacity(boundedInt(available));
        _capacity->set_usedCapacity(boundedInt(used));
    }

    int _additionalTransportCapacity = 0;
    TransportCapacityDisplay* _capacity = nullptr;
    UnitList* _unitList = nullptr;
};

Ref<LayoutableDialog> ReturnUnitsDialogData::createDialog() const { return make<ReturnUnitsDialog>(); }

class ReturnUnitsDialogMediator : public LayoutableDialogMediator {
    // Extra room for each transport boat once the research is done.
    static constexpr int ROOM_OF_BERTHS = 6;

    void onRegister() override {
        LayoutableDialogMediator::onRegister();
        _view->on(ReturnUnitsDialog::SEND_HOME_BUTTON_EVENT, this,
                  &ReturnUnitsDialogMediator::onSendHomeButtonTriggered);
        _agora->agoraSignalMap->add(AgoraSignalMap::SEND_BACK_SUCCESS, this, [this] { close(); });
        _temple->sentBackSignal.add(this, [this] { close(); });
        // Loading may concern other groups too; refresh does nothing if this one is still the same
        // object.
        _agora->agoraSignalMap->add(AgoraSignalMap::OUTSIDE_UNITS_LOADED, this, [this] { dialog().refresh(); });
        _temple->readSuccessSignal.add(this, [this] { dialog().refresh(); });
        // The research counts for the active town, and a temple gets no extra room.
        const bool hasBerths = _researches->isResearchedInTown(Research::BERTH, _towns->get_activeTownId());
        dialog().set_additionalTransportCapacity(hasBerths && !dialog().get_isTemple() ? ROOM_OF_BERTHS : 0);
    }

    void onSendHomeButtonTriggered() { dialog().get_isTemple() ? sendHomeBy(*_temple) : sendHomeBy(*_agora); }

    // Works for both models, as each offers sendBack and sendBackPart for a group.
    template <class Model>
    void sendHomeBy(Model& model) {
        // Both calls get the same group. For a part, the selected numbers are in the counts of its
        // units.
        if (dialog().get_isAllUnitsSelected())
            model.sendBack(dialog().get_supportUnitsCollection());
        else
            model.sendBackPart(dialog().get_supportUnitsCollection());
    }

    ReturnUnitsDialog& dialog() const { return static_cast<ReturnUnitsDialog&>(*_view); }

    Inject<BuildingAgoraModel> _agora;
    Inject<OlympusTempleInfoModel> _temple;
    Inject<ResearchesModel> _researches;
    Inject<TownModel> _towns;
};

void wireReturnUnitsDialog(Wiring& wiring) {
    wiring.mediator<ReturnUnitsDialog, ReturnUnitsDialogMediator, LayoutableDialog>();
}

}  // namespace korvadia
