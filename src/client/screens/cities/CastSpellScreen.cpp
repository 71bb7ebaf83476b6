/*
 * Lets the player pick a spell from a shelf, see its effect and price, and cast it. New data reach
 * refreshData, which fills the shelf if it is empty, chooses between the hint and the spells, and
 * ends in showSelectedSpell. A change of selection on the shelf leads to that same method. The
 * shelf's items stay as they were made, so selectedSpell looks up the current record of the chosen
 * one in the latest offer before it is shown or cast.
 */
#include "screens/cities/CastSpellScreen.h"

#include "foundation/texts/StringHelper.h"
#include "models/gods/AvailablePowerData.h"
#include "models/gods/DataGods.h"
#include "models/gods/DataPowers.h"
#include "models/temple/NavigateToTempleSignal.h"
#include "models/units/DataUnits.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/tabs/SnapShelf.h"
#include "widgets/promotion/PromotionFrame.h"

namespace korvadia {

// A spell's stone on the shelf. A tap bubbles as TRIGGERED, with the item.
class SpellItem : public BaseSnapElement {
public:
    explicit SpellItem(Ref<Power> power) : BaseSnapElement(make<AnchorLayout>()), powerVO(std::move(power)) {
        add<AssetLoadedImage>(powerVO->get_stoneTextureId());
        auto* const button = add<Button>("invisibleButton");
        button->set_name(powerVO->powerType);
        button->anchor().fill();
        // The button fills the element and takes the tap; the event sent on carries this item, so
        // a listener gets at powerVO directly.
        button->on(TRIGGERED, this, [this] { bubble(TRIGGERED, this); });
    }

    const Ref<Power> powerVO;
};

// The effect and the price of a spell.
class SpellInfo : public LayoutGroup {
public:
    SpellInfo() : LayoutGroup(column({.gap = scaled(6), .across = Align::stretch})) {
        _name->set_horizontalAlign(Align::center);
    }

    // Called again for each selection, so every line must be set or hidden here, or it would keep
    // the previous spell's value.
    void show(const Power& spell, const AvailablePowerData& offer) {
        const auto god = DataGods::getById(spell.godType);
        _name->set_text(spell.get_name());
        _description->set_markup(spell.get_descriptionText());
        _effect->set_markup(spell.get_effects());
        showPopulation(spell);
        _costs->set_text(_gettext("Costs (%1s):", god ? god->name : ""));

        // Needed and present favor stand side by side: 150 needed with 200 present gives "150/200"
        // in yellow, while 120 present gives "150/120" in bright red. Equal amounts count as
        // enough, as in lackOfFavor.
        const int present = offer.favorMap.getFavorForGod(spell.godType);
        const std::string favor = std::to_string(spell.favor) + "/" + std::to_string(present);
        _favor->set_markup(spell.favor <= present ? StringHelper::toFontColorYellow(favor)
                                                  : StringHelper::toFontColorBrightRed(favor));
        const auto fury = offer.furyDataMap.find(spell.powerType);
        // The parent is the row that addLine made, so hiding it takes the icon away together with
        // the number.
        setShown(*_fury->get_parent(), fury != offer.furyDataMap.end());
        if (fury != offer.furyDataMap.end()) _fury->set_text(furyText(fury->second));
    }

private:
    // A cost of 0 is left out of the text. With percentage 10 and cost 45 both figures appear;
    // with cost 0 only the 10 does.
    static std::string furyText(const AvailablePowerData::FuryCost& fury) {
        return fury.cost > 0 ? _gettext("%1s% of current Fury (%2s Fury)", fury.percentage, fury.cost)
                             : _gettext("%1s% of current Fury", fury.percentage);
    }

    // Only the two power types named here can show a population; for others, or when the unit is
    // unknown, the line is hidden.
    void showPopulation(const Power& spell) {
        const bool bringsPeople = spell.powerType == DataPowers::POWER_TYPE_PATRONESS ||
                                  spell.powerType == DataPowers::POWER_TYPE_DIVINE_SIGN;
        const Json values = spell.descriptions.get_metaDefaults();
        const auto unit = bringsPeople ? DataUnits::getUnitByID(values["type"].text()) : nullptr;
        setShown(*_population, unit != nullptr);
        if (!unit) return;
        // The product is formed as a double, so a large amount cannot overflow an int before
        // boundedInt turns it into one. An amount of 5 with a unit population of 3 gives 15.
        const int people = boundedInt(double(values["amount"].integer()) * unit->population);
        _population->set_text(_gettext("Population: %1s", people));
    }

    LayoutGroup* addLine() {
        return add<LayoutGroup>(row({.gap = scaled(8), .along = Align::center, .across = Align::center}));
    }
    static TextRenderer* addPrice(LayoutGroup* line, const char* icon) {
        auto* const price = line->add(glowText(TextFormatPool::getCalibriBoldText()));
        line->add<AssetLoadedImage>(icon);
        return price;
    }

    // Members are initialized in the order of their declaration, and each adds itself to the
    // layout as it is made, so this order is also the order on the screen. _favorLine must stay
    // above _costs and _favor, which are put into it.
    TitleWithLine* _name = add<TitleWithLine>();
    Label* _description = add<Label>("", "BEIGE_TEXT MULTILINE ALIGN_CENTER");
    Label* _effect = add<Label>("", "BEIGE_TEXT MULTILINE ALIGN_CENTER");
    Label* _population = add<Label>("", "BEIGE_TEXT ALIGN_CENTER");
    LayoutGroup* _favorLine = addLine();
    Label* _costs = _favorLine->add<Label>("", "YELLOW_TEXT TRAJAN");
    TextRenderer* _favor = addPrice(_favorLine, "favor_small");
    TextRenderer* _fury = addPrice(addLine(), "fury_small");
};

CastSpellScreen::CastSpellScreen() : ActionScreen(_gettext("Cast")) {
    addHint();
    _spells = _parts->add<LayoutGroup>(column({.gap = scaled(8), .across = Align::stretch}));
    _title = _spells->add<TitleWithLine>();
    _title->set_horizontalAlign(Align::center);
    _shelf = _spells->add<SnapShelf>("image_advisor_seperator");
    // The handler writes to _info, which is made just below, so nothing may be selected before the
    // constructor is done.
    _shelf->strip->on(BaseSnapToElementScroller::SELECTED_ELEMENT, this, &CastSpellScreen::showSelectedSpell);
    _info = _spells->add<SpellInfo>();
    _bottom->add<PromotionFrame>("priest")->anchor().percentWidth(100);
    // Parts and ribbon stay hidden until refreshData has an offer to show.
    _parts->set_visible(false);
    _ribbon->set_visible(false);
}

void CastSpellScreen::addHint() {
    _hint = _parts->add<LayoutGroup>(column({.gap = scaled(12), .across = Align::center}));
    _hintText = _hint->add<Label>("", "YELLOW_TEXT MULTILINE ALIGN_CENTER");
    _hintText->anchor().percentWidth(100);
    _templeButton = _hint->add<KorvaButton>("", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _templeButton->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
    // _hasTemple is read at the moment of the tap, so the way taken matches the latest state and
    // not that of construction.
    _templeButton->on(TRIGGERED, this, [this] {
        raise(TEMPLE_BUTTON_TRIGGERED,
              _hasTemple ? NavigateToTempleSignal::OPEN_TEMPLE : NavigateToTempleSignal::OPEN_CONSTRUCTION);
    });
}

// Dereferences the data without a check, so it may be called only once the screen has been given
// an offer.
const AvailablePowerData& CastSpellScreen::offer() const { return *_data.object<AvailablePowerData>(); }

// Gives the spell's latest record, whose price may have changed.
Ref<Power> CastSpellScreen::selectedSpell() const {
    // Needs a selected element, so callers must make sure that the shelf is not empty. The cast
    // relies on fillShelf, which puts nothing but SpellItems on the shelf.
    const Ref<Power>& shelved = static_cast<SpellItem*>(_shelf->strip->get_selectedElement())->powerVO;
    const Ref<Power> newest = offer().getPower(shelved->powerType);
    return newest ? newest : shelved;
}

void CastSpellScreen::refreshData() {
    if (_shelf->strip->get_numElements() == 0) fillShelf();
    // Hint and spells do not exclude each other. Without a temple but with spells on the shelf,
    // both show: the hint with its button, and the shelf under the title for other cities. With
    // temple and god but an empty shelf, only the hint shows, without the button.
    const bool hasSpells = _shelf->strip->get_numElements() > 0, isWorshipping = _hasTemple && _hasGod;
    setShown(*_hint, !isWorshipping || !hasSpells);
    setShown(*_templeButton, !isWorshipping);
    _hintText->set_text(hint());
    _templeButton->set_label(_hasTemple ? _gettext("Temple") : _gettext("Build"));
    _title->set_text(isWorshipping ? _ngettext("Select spell", "Select spells", 1)
                                   : _gettext("Spells from other cities"));
    setShown(*_spells, hasSpells);
    setShown(*_ribbon, hasSpells);
    _parts->set_visible(true);
    if (hasSpells) showSelectedSpell();
}

// The first answer is seen only with an empty shelf, since refreshData hides the hint when a
// worshipping town has spells. The other texts depend on the amount in the whole offer, not on the
// number of stones on the shelf.
std::string CastSpellScreen::hint() const {
    if (_hasTemple && _hasGod) return _gettext("None of your spells can be cast on this city.");
    const bool isEmpty = offer().get_availablePowerAmount() == 0;
    if (_hasTemple)
        return isEmpty ? _gettext("You need to select a god before you can cast a spell.")
                       : _gettext("You are not worshiping a god in this city yet.");
    return isEmpty ? _gettext("You need to build a temple in this city to worship a god and be able to cast spells.")
                   : _gettext("You need to build a temple in this city to worship a god.");
}

void CastSpellScreen::fillShelf() {
    for (const Ref<Power>& power : offer().powers)
        if (power->get_isTownSpell()) _shelf->addItem(make<SpellItem>(power));
    // The first stone is selected at once, because showSelectedSpell needs a selection as soon as
    // the shelf has spells.
    if (_shelf->strip->get_numElements() > 0) _shelf->strip->updateSelectedElement(*_shelf->strip->elementAt(0), 0);
}

void CastSpellScreen::showSelectedSpell() {
    const Ref<Power> spell = selectedSpell();
    _info->show(*spell, offer());
    _bottomButton->set_visible(!spell->passive);
    // A passive spell has no button, so its lack of favor is not reported as an obstacle either.
    set_obstacle(spell->passive ? "" : lackOfFavor(*spell));
}

// An empty string means that there is enough favor. A spell that needs 200 passes with exactly 200
// and yields the message with 199.
std::string CastSpellScreen::lackOfFavor(const Power& spell) const {
    const auto god = DataGods::getById(spell.godType);
    if (spell.favor <= offer().favorMap.getFavorForGod(spell.godType)) return {};
    return _ngettext("In order to enact this Divine Power, you need %s favor with %1s.",
                     "In order to enact this Divine Power, you need %s favor with %1s.", spell.favor,
                     god ? god->name : "");
}

void CastSpellScreen::onBottomButtonTriggered() {
    // The mediator replaces the target in this record before it casts, so what counts from here is
    // the power type.
    raise(CAST_SPELL_BUTTON_TRIGGERED, CastPowerDataVo{offer().targetCityId, selectedSpell()->powerType});
}

void CastSpellSingleScreen::setPaddings() {
    // The inherited paddings come first, as they could otherwise overwrite the top value set next.
    CastSpellScreen::setPaddings();
    BG_PADDING_TOP = OverlayFrameOffsets::getAdjustedTopOffset(158);
}

}  // namespace korvadia
