/*
 * Shows a spell as a head row with picture and name, and its texts below. The public constructors
 * delegate to the private one, which builds the head. If favors are given, the cost goes under the
 * name and a button into the head; set_favors() then enables or disables that button. A tap on it
 * bubbles CAST with the power, and the casting itself is left to whoever listens.
 */
#include "screens/activities/CommandSpellContainer.h"

#include "models/gods/God.h"
#include "models/gods/Power.h"
#include "ui/buttons/ButtonWithLabelCropper.h"
#include "ui/captions/ImageWithText.h"

namespace korvadia {

CommandSpellContainer::CommandSpellContainer(const std::string& textureId, const std::string& name)
    : LayoutGroup(column({.gap = scaled(10), .padding = {scaled(12), 0, 0, 0}, .across = Align::stretch})),
      _head(add<LayoutGroup>(row({.gap = scaled(14), .across = Align::center}))) {
    _head->add<AssetLoadedImage>(textureId);
    _titles = _head->add<LayoutGroup>(column({.across = Align::stretch}));
    _titles->anchor().percentWidth(100);
    _titles->add(glowText(TextFormatPool::getDefaultText(), name))->set_wordWrap(true);
}

// For an id without a known power: the id itself takes the place of the name.
CommandSpellContainer::CommandSpellContainer(const std::string& unknownPowerId)
    : CommandSpellContainer("unknown", unknownPowerId) {}

CommandSpellContainer::CommandSpellContainer(Ref<Power> power, const Favors* favors)
    : CommandSpellContainer(power->get_isSpell() ? power->get_stoneTextureId() : power->get_textureId(),
                            power->get_name()) {
    for (const Markup& text : {power->get_descriptionText(), power->get_effects()}) {
        // An empty text would still add a label, and with it another gap in the column.
        if (text.empty()) continue;
        auto* const line = add(glowText(TextFormatPool::getCalibriDefaultText()));
        line->set_markup(text);
        line->set_wordWrap(true);
    }
    if (!favors) return;
    addOffer(power);
    set_favors(*favors);
}

// Sets _offered and _cast, which set_favors() uses without a check. That is why the constructor
// calls this first, and why set_favors() is only for a spell made with favors.
void CommandSpellContainer::addOffer(Ref<Power> power) {
    _titles
        ->add<ImageWithText>("icon_advisor_bonus_priest_favor_small", _ngettext("%s favor", "%s favor", power->favor),
                             TextFormatPool::getDefaultText())
        ->set_gap(scaled(6));
    _offered = power;
    _cast = _head->add<ButtonWithLabelCropper>(_gettext("Cast"), ButtonWithLabelCropper::DEFAULT_BLUE);
    _cast->set_name("Cast." + power->powerType);
    _cast->resize(scaled(170), scaled(63));
    _cast->on(TRIGGERED, this, [this, power] { bubble(CAST, power); });
}

void CommandSpellContainer::set_favors(const Favors& favors) {
    // Having exactly the cost is enough: a power that costs 200 is enabled at 200 favor and
    // disabled at 199. Only the favor of the power's own god counts.
    _cast->set_isEnabled(_offered->favor <= favors.getFavorForGod(_offered->godType));
}

void CommandSpellContainer::addLine() { add<AssetLoadedScale3Image>("subscreen_h_line")->set_alpha(0.8); }

}  // namespace korvadia
