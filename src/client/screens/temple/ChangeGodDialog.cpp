/*
 * Asks the player to confirm a change of god and lists the mythical units that would be lost. The
 * dialog first shows its text without units, and the mediator then fills them in through
 * setMyths(). Units outside are first counted from what the units model knows, then replaced by
 * the agora's answer when it arrives. A later update of the units model puts the model's own
 * numbers back and stops listening for that answer.
 */
#include "screens/temple/ChangeGodDialog.h"

#include "messages/ShowDialogSignal.h"
#include "messages/SoundSignal.h"
#include "models/agora/BuildingAgoraModel.h"
#include "models/town/TownModel.h"
#include "models/units/UnitsHelper.h"
#include "models/units/UnitsModel.h"
#include "ui/WaitingMediator.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/dialogs/LayoutableDialogMediator.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

Ref<LayoutableDialog> ChangeGodDialogData::createDialog() const { return make<ChangeGodDialog>(); }

void ChangeGodDialog::createComponents() {
    LayoutableDialog::createComponents();
    auto* const parts = add<LayoutGroup>(column({.gap = scaled(BASE_GAP), .across = Align::stretch}));
    parts->anchor().top(scaled(BASE_PADDING)).sides(scaled(BASE_PADDING)).bottom(scaled(BASE_PADDING));
    parts->add<TitleWithOrnamentalLine>("TRAJAN HEADER_TEXT")->set_text(_dialogData->headline);
    parts->addChild(_body);
    _description = _body->add<Label>("", "ALIGN_CENTER MULTILINE");
    _myths = _body->add<LayoutGroup>(column({.gap = scaled(BASE_GAP), .across = Align::center}));
    // Gives the dialog its text and hides the unit part until the mediator knows the units.
    // Without a current god this stays the final state.
    setMyths({}, {});

    auto* const buttons = parts->add<LayoutGroup>(row({.gap = scaled(BASE_GAP), .along = Align::center}));
    auto* const cancel =
        buttons->add<KorvaButton>(_gettext("Cancel"), KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON);
    auto* const ok = buttons->add<KorvaButton>(_gettext("OK"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    // OK carries the dialog's data, which onOkClicked() sends on with the response. Cancel needs
    // none, as it only closes the dialog.
    ok->set_customTriggered(OK, _dialogData);
    cancel->set_customTriggered(CANCEL);
    for (auto* const button : {ok, cancel}) button->set_width(scaled(200));
}

// May be called as often as the numbers change: the text is built anew from the copytext and the
// pictures are removed first, so nothing piles up. If only units outside are lost, the warning
// appears with the "Outside:" group alone.
void ChangeGodDialog::setMyths(const Units& inTown, const Units& outside) {
    const bool losesUnits = !inTown.empty() || !outside.empty();
    std::string text = _dialogData->copytext;
    if (getDialogData().hasGod)
        text += "\n" + _gettext("When you switch gods you lose all favor with your current god.");
    if (losesUnits) text += "\n\n" + _gettext("Additionaly, these mythical units will be lost:");
    _description->set_text(text);

    setShown(*_myths, losesUnits);
    _myths->removeChildren(true);
    addMyths(_gettext("In the city:"), inTown);
    addMyths(_gettext("Outside:"), outside);
}

void ChangeGodDialog::addMyths(const std::string& title, const Units& units) {
    // Without units there is no heading either.
    if (units.empty()) return;
    _myths->add<Label>(title, "ALIGN_CENTER BOLD");
    auto* const pictures = _myths->add<LayoutGroup>(row(scaled(BASE_GAP)));
    for (const auto& unit : units) {
        auto* const picture = pictures->add<ImageWithBorder>(unit->textureId);
        picture->set_amountText(std::to_string(unit->total));
        picture->set_amountTextPaddingRight(scaled(6));
        picture->set_amountTextPaddingBottom(scaled(1));
    }
}

class ChangeGodDialogMediator : public WaitingMediator<LayoutableDialogMediator> {
    using Self = ChangeGodDialogMediator;

    void onRegister() override {
        WaitingMediator::onRegister();
        _view->on(ChangeGodDialog::OK, this, &Self::onOkClicked);
        _view->on(ChangeGodDialog::CANCEL, this, &Self::close);
        // Without a god there are no units or favor to lose, so nothing is loaded. The buttons are
        // connected above this line, since they must work in either case.
        if (!dialog().getDialogData().hasGod) return;
        showKnownMyths();
        _units->get_updateSignal().add(this, [this] {
            _agora->agoraSignalMap->remove(AgoraSignalMap::OUTSIDE_UNITS_LOADED, this);  // a late answer is older
            showKnownMyths();
        });
        // The listener is added before the loading starts, so that even a quick answer finds it.
        _agora->agoraSignalMap->add(AgoraSignalMap::OUTSIDE_UNITS_LOADED, this, &Self::onOutsideUnitsLoaded);
        waitFor([this] { _agora->loadOutsideData(); });
    }

    // The units outside as the news tell them: the answer may be lost, and units come and go after it.
    void showKnownMyths() {
        // Adds up the groups by unit, and a unit that is new to the tally starts at 0. The sum is
        // formed as a double, because two groups of 2,000,000,000 make 4,000,000,000, which is too
        // much for a 32-bit int, before boundedInt() turns it back.
        UnitCounts tally;
        for (const auto& [id, group] : _units->getUnitsAwayFromTownStationed(_towns->get_activeTownId()))
            for (const auto& [unit, count] : group->counts) tally[unit] = boundedInt(double(tally[unit]) + count);
        showMyths(tally);
    }

    // Counts like showKnownMyths(), but from the agora's groups, whose units carry their own id
    // and total.
    void onOutsideUnitsLoaded() {
        UnitCounts tally;
        for (const auto& group : _agora->get_outsideUnits())
            for (const auto& unit : group->units) tally[unit->id] = boundedInt(double(tally[unit->id]) + unit->total);
        showMyths(tally);
    }

    // Only the units outside are passed in. Those in town are read anew on each call, so they are
    // current whichever source the others come from. Both pass through the same filter, which
    // keeps units of the town's present god and drops empty ones. Without an active town the
    // dialog stays as it is.
    void showMyths(const UnitCounts& outside) {
        const auto town = _towns->get_activeTown();
        if (!town) return;
        const auto mythsAmong = [&](const UnitCounts& counts) {
            return UnitsHelper::filterEmptyUnits(UnitsHelper::filterUnitsByGodType(
                UnitsHelper::getSortedUnitVectorFromDictionary(counts), town->godType));
        };
        dialog().setMyths(mythsAmong(_units->getUnitsOfTownInTown(town->id).value_or(UnitCounts())),
                          mythsAmong(outside));
    }

    // The god isn't changed here: the confirmation goes out with the dialog's data, and whoever
    // listens to the response acts on it.
    void onOkClicked(Ref<DialogData> data) {
        _sound->dispatch({SoundNames::CONFIRM});
        _respond->dispatch(DialogRespondSignal::CONFIRM, data);
    }

    // The cast holds because this mediator is wired to ChangeGodDialog alone, while the base class
    // knows its view only as a general dialog.
    ChangeGodDialog& dialog() { return static_cast<ChangeGodDialog&>(*_view); }

    Inject<BuildingAgoraModel> _agora;
    Inject<DialogRespondSignal> _respond;
    Inject<SoundSignal> _sound;
    Inject<TownModel> _towns;
    Inject<UnitsModel> _units;
};

void wireChangeGodDialog(Wiring& wiring) {
    wiring.mediator<ChangeGodDialog, ChangeGodDialogMediator, LayoutableDialog>();
}

}  // namespace korvadia
