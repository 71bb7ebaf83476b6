/*
 * Describes a defending unit and the unit that fights it best. CounterInfoDialogData finds the
 * defender by its id and makes the dialog, which then reads the defender back from the data while
 * it adds its components. Each of the two units gets a picture with a column of texts from
 * addUnit, and addDetails fills that column: function and defence for the defender, description
 * and attack for its counter.
 */
#include "screens/villages/CounterInfoDialog.h"

#include <algorithm>

#include "assets/BevelImage.h"
#include "models/units/UnitsHelper.h"
#include "ui/captions/ImageWithText.h"
#include "ui/dialogs/FlexibleDialog.h"
#include "ui/dialogs/FlexibleDialogMediator.h"
#include "ui/text/TitleWithOrnamentalLine.h"
#include "widgets/units/UnitImage.h"

namespace korvadia {

class CounterInfoDialog : public FlexibleDialog {
    void initialize() override {
        FlexibleDialog::initialize();
        // The dialog data switch off the cancel button, so the dialog shows its close button
        // instead.
        _closeButton->set_visible(true);
    }

    void addComponents() override {
        FlexibleDialog::addComponents();
        const UnitGroundVO& defender = *data<CounterInfoDialogData>().defender;
        auto& strengths = addUnit(defender);
        addDetails(strengths, UnitsHelper::getUnitFunctionDetails(defender.unitFunction));
        addDetails(strengths, UnitsHelper::getGroundUnitDefenseDetails(defender));

        const auto counter =
            as<UnitGroundVO>(UnitsHelper::getAnyUnitAsAUnitVo(CounterInfoDialogData::getCounterUnitId(defender.id)));
        // Without a ground unit to recommend, the dialog ends after the defender's strengths, and
        // no heading stands over an empty part.
        if (!counter) return;
        addAboveButtons(make<TitleWithOrnamentalLine>("TRAJAN HEADER_TEXT"))->set_text(_gettext("Best counter unit"));
        auto& advice = addUnit(*counter);
        advice.add<Label>(counter->description, "MULTILINE");
        addDetails(advice, UnitsHelper::getGroundUnitAttackDetails(*counter));
    }

    // Adds the unit's picture, and gives the column beside it for texts.
    LayoutGroup& addUnit(const AUnitVo& unit) {
        auto* const line = addAboveButtons(make<LayoutGroup>(row({.gap = scaled(20), .across = Align::start})));
        // The image gets its own unit, looked up by id, since only a plain reference is at hand
        // here. Its amount is hidden because the dialog is about a kind of unit and not about a
        // number of them.
        const auto image = make<UnitImage>(UnitsHelper::getAnyUnitAsAUnitVo(unit.id));
        image->hideAmount();
        auto* const frame = line->add<BevelImage>();
        frame->set_bevelTextureName(BevelImage::FLAT_FRAME);
        frame->set_scaledInnerDisplayObject(image, scaled(4));
        auto* const texts = line->add<LayoutGroup>(column({.gap = scaled(8), .across = Align::stretch}));
        // The texts take the width that the picture leaves, which gives the multiline labels a
        // width to wrap at.
        texts->anchor().percentWidth(100);
        return *texts;
    }

    static void addDetails(LayoutGroup& texts, const UnitsHelper::Details& details) {
        for (const auto& detail : details) {
            auto* const line = texts.add<LayoutGroup>(row({.gap = scaled(10), .across = Align::center}));
            line->add<AssetLoadedImage>(detail.textureId);
            // Some details consist of a picture and a title alone; an empty label would only add
            // another gap to the line.
            if (!detail.value.empty()) line->add<Label>(detail.value, "BOLD");
            line->add<Label>(detail.title, "MULTILINE")->anchor().percentWidth(100);
        }
    }
};

CounterInfoDialogData::CounterInfoDialogData(std::string_view defenderId)
    : DialogData(_gettext("Defending unit"), ""),
      defender(as<UnitGroundVO>(UnitsHelper::getAnyUnitAsAUnitVo(defenderId))) {
    isCancelShown = false;
}

Ref<LayoutableDialog> CounterInfoDialogData::createDialog() const { return make<CounterInfoDialog>(); }

std::string_view CounterInfoDialogData::getCounterUnitId(std::string_view defenderId) {
    // Each pair is a defender and its counter: "sword" gives "hoplite", "hoplite" gives "slinger",
    // and "slinger" is its own counter. A defender that isn't listed gives an empty id. The
    // returned view stays valid, as it points into a string literal.
    static constexpr std::pair<std::string_view, std::string_view> COUNTERS[]{
        {"archer", "rider"},  {"chariot", "hoplite"}, {"rider", "hoplite"},
        {"sword", "hoplite"}, {"hoplite", "slinger"}, {"slinger", "slinger"}};
    const auto* const found = std::ranges::find(COUNTERS, defenderId, [](auto& row) { return row.first; });
    return found == std::end(COUNTERS) ? "" : found->second;
}

void wireCounterInfoDialog(Wiring& wiring) {
    wiring.mediator<CounterInfoDialog, FlexibleDialogMediator, LayoutableDialog>();
}

}  // namespace korvadia
