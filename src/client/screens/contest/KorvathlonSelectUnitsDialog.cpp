/*
 * Lets the player pick one kind of unit and an amount of it for the training. Each change of the
 * choice is written into the dialog's data at once and announced by `chosen`; the mediator answers
 * with the points and the duration for that choice. In the other direction, news about the units
 * or the first registration lead to set_units, which renews the list and then runs through the
 * same steps as a choice by the player. That way the data, the confirm button and the shown
 * figures stay in step.
 */
#include "screens/contest/KorvathlonSelectUnitsDialog.h"

#include "foundation/dates/DateUtils.h"
#include "models/contest/KorvathlonModel.h"
#include "models/town/TownModel.h"
#include "models/units/UnitsModel.h"
#include "ui/WidgetTools.h"
#include "ui/dialogs/FlexibleDialog.h"
#include "ui/dialogs/FlexibleDialogMediator.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseList.h"
#include "widgets/amounts/AmountPicker.h"
#include "widgets/units/UnitImage.h"

namespace korvadia {

KorvathlonSelectUnitsDialogData::KorvathlonSelectUnitsDialogData() : DialogData(_gettext("Select units"), "") {
    confirmText = _gettext("Train");
}

class KorvathlonUnitListItemRenderer : public BaseSingleSelectItemRenderer<AUnitVo> {
public:
    KorvathlonUnitListItemRenderer() : BaseSingleSelectItemRenderer(row({.padding = scaled(5)})) {
        _picture = add<UnitImage>();
        // The picture takes no touches itself, so a tap goes to the row, which handles the
        // selection.
        _picture->set_touchable(false);
    }

private:
    void show(const AUnitVo&) override { _picture->set_unitData(get_item()); }

    UnitImage* _picture;
};

class KorvathlonSelectUnitsDialog : public FlexibleDialog {
public:
    Signal<> chosen;  // the player has chosen another unit or amount

    // Keeps the player's choice as far as the units are still there. When the chosen units are gone, nothing else is
    // selected: trained units don't come back, so the player has to choose them.
    void set_units(const UnitsModel::Units& units) {
        // Has to be read before the refresh, as it is compared with the selection afterwards.
        const auto before = get_unit();
        _units->refresh(units);
        // Preselects the first unit only when the list was empty before, as it is at the start. If
        // the chosen unit vanishes while others remain, _hasChoice is still true, so nothing is
        // selected and the amount becomes 0.
        if (!_hasChoice && !units.empty()) _units->set_selectedIndex(0);
        _hasChoice = !units.empty();
        const auto now = get_unit();
        // Compares ids, since a refreshed list may hold new objects for the same unit. For the
        // same unit only the limit of the picker changes; going through onUnitChosen would set the
        // player's amount back to 1.
        if (now && before && now->id == before->id) {
            _amount->offerUpTo(now->total);
            onAmountChosen();
        } else {
            onUnitChosen();
        }
        setShown(*_choice, !units.empty());
        setShown(*_noUnits, units.empty());
    }
    Ref<AUnitVo> get_unit() const { return as<AUnitVo>(_units->get_selectedItem()); }
    // Without a unit the amount is 0, whatever the picker says.
    int get_amount() const { return get_unit() ? _amount->get_amount() : 0; }

    void showTraining(double points, double seconds) {
        _points->set_text(_gettext("Training points: %1s", TextValue(points).text));
        _time->set_text(_gettext("Duration: %1s", DateUtils::convertSecondsToFormattedString(seconds)));
    }

private:
    // Creates the widgets that the other methods use without a check, so set_units and
    // showTraining may be called only after this has run.
    void addComponents() override {
        FlexibleDialog::addComponents();
        _noUnits = addAboveButtons(make<Label>(_gettext("This city has no units that could train the athlete."),
                                               Label::MULTILINE_CENTERED_STYLE));
        _choice = addAboveButtons(make<LayoutGroup>(column({.gap = scaled(15), .across = Align::center})));
        _units = _choice->add<BaseList>();
        _units->set_rowClass<KorvathlonUnitListItemRenderer>();
        _units->set_layout(tiles({.gap = scaled(5), .align = Align::center}));
        _units->anchor().percentWidth(100);
        _units->on(CHANGE, this, &KorvathlonSelectUnitsDialog::onUnitChosen);

        auto* const training = _choice->add<LayoutGroup>(row({.gap = scaled(15), .across = Align::center}));
        _picture = training->add<UnitImage>();
        auto* const figures = training->add<LayoutGroup>(column({.gap = scaled(5)}));
        _points = figures->add<Label>("", "BOLD");
        _time = figures->add<Label>();
        _amount = _choice->add<AmountPicker>(AmountPicker::DIALOG_WIDTH);
        _choice
            ->add<Label>(_gettext("Units that train the athlete don't come back."), "RED_TEXT MULTILINE ALIGN_CENTER")
            ->anchor()
            .percentWidth(100);
        _amount->on(CHANGE, this, [this] { onAmountChosen(); });
    }

    void onUnitChosen() {
        const auto unit = get_unit();
        _picture->set_unitData(unit);
        _picture->hideAmount();
        // A new unit starts with an amount of 1, and the limit is set afterwards for that unit.
        // With no unit the limit is 0.
        _amount->set_choice(1);
        _amount->offerUpTo(unit ? unit->total : 0);
        onAmountChosen();
    }
    // Stores the choice in the dialog's data, where the callback finds it. No unit gives an empty
    // type and the amount 0, which also locks the confirm button.
    void onAmountChosen() {
        auto& choice = data<KorvathlonSelectUnitsDialogData>();
        choice.unitType = get_unit() ? get_unit()->id : "";
        choice.amount = get_amount();
        _confirmButton->set_isEnabled(choice.amount > 0);
        chosen.dispatch();
    }

    bool _hasChoice = false;
    BaseList* _units = nullptr;
    LayoutGroup* _choice = nullptr;
    UnitImage* _picture = nullptr;
    Label *_noUnits = nullptr, *_points = nullptr, *_time = nullptr;
    AmountPicker* _amount = nullptr;
};

class KorvathlonSelectUnitsDialogMediator : public FlexibleDialogMediator {
    using Self = KorvathlonSelectUnitsDialogMediator;

    void onRegister() override {
        FlexibleDialogMediator::onRegister();
        // Connected before showUnits, because set_units already dispatches `chosen`; otherwise the
        // first figures would be missing.
        dialog().chosen.add(this, &Self::showTraining);
        _units->get_updateSignal().add(this, &Self::showUnits);
        showUnits();
    }

    void showUnits() {
        // Without a town there is no active town to dereference, and the list stays as it is.
        if (_towns->get_hasTowns()) dialog().set_units(_units->getUnitsForAttackSpotInTown(*_towns->get_activeTown()));
    }
    void showTraining() {
        const auto unit = dialog().get_unit();
        const auto training = _contest->getTrainingData(unit ? unit->id : "");
        const double amount = dialog().get_amount();
        // The training data are per unit: at 2.5 points and 30 seconds each, 4 units give 10
        // points and 120 seconds.
        dialog().showTraining(amount * training.points, amount * training.seconds);
    }

    // The cast holds because this mediator is wired to this dialog class alone.
    KorvathlonSelectUnitsDialog& dialog() const { return static_cast<KorvathlonSelectUnitsDialog&>(*_view); }

    Inject<KorvathlonModel> _contest;
    Inject<TownModel> _towns;
    Inject<UnitsModel> _units;
};

void wireKorvathlonSelectUnitsDialog(Wiring& wiring) {
    wiring.mediator<KorvathlonSelectUnitsDialog, KorvathlonSelectUnitsDialogMediator, LayoutableDialog>();
}

Ref<LayoutableDialog> KorvathlonSelectUnitsDialogData::createDialog() const {
    return make<KorvathlonSelectUnitsDialog>();
}

}  // namespace korvadia
