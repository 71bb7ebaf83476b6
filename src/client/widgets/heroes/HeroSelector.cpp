/*
 * Shows a town's hero with a check box, or the reasons why he can't go. reasons() decides
 * everything: an empty text means that the hero is available. set_playerHero() clears _isJudged,
 * and the next draw() runs showHero() once before the layout.
 */
#include "widgets/heroes/HeroSelector.h"

#include "core/Text.h"
#include "ui/choices/SelectAllUnitsCheckbox.h"
#include "widgets/heroes/HeroFrame.h"

namespace korvadia {

HeroSelector::HeroSelector() : LayoutGroup(column({.across = Align::center})) {
    add<Label>(_gettext("Select hero"), "TRAJAN YELLOW_TEXT");
    add<AssetLoadedScale3Image>("line_1")->anchor().percentWidth(90);
    auto* box = add<LayoutGroup>(column({.gap = scaled(10), .padding = scaled(20), .across = Align::center}));
    box->anchor().percentWidth(100);
    box->set_background(make<AssetLoadedScale9Image>("resources_background"));
    add<AssetLoadedScale3Image>("line_1")->anchor().percentWidth(90);

    _name = box->add<Label>("", "TRAJAN BEIGE_TEXT");
    auto* middle = box->add<LayoutGroup>(make<AnchorLayout>());
    middle->anchor().percentWidth(100);
    // The portrait is handed only the hero here. It gets the kinds of heroes and the time through
    // a mediator of its own.
    _portrait = middle->add<HeroFrame>();
    _portrait->anchor().centerX();
    _check = middle->add<SelectAllUnitsCheckbox>();
    _check->set_label("");
    _check->anchor().right(scaled(20), _portrait).centerY(0, _portrait);

    _assign = box->add<ButtonWithLabelCropper>(_gettext("Assign hero"), ButtonWithLabelCropper::DEFAULT_BLUE);
    _assign->on(TRIGGERED, this, [this] { bubble(SWITCH_TO_HERO_OVERVIEW); });
    _reasons = box->add<Label>("", "MULTILINE ALIGN_CENTER LIGHT_RED_TEXT");
    _reasons->anchor().percentWidth(100);
}

// Clearing the flag forces a new check even if the same record is passed again, as its contents
// may have changed.
void HeroSelector::set_playerHero(Ref<PlayerHeroData> hero) {
    _hero = std::move(hero);
    _isJudged = false;
    invalidate(DATA);
}

bool HeroSelector::get_isSelected() const { return _check->get_isSelected(); }

void HeroSelector::set_isSelected(bool isSelected) { _check->set_isSelected(isSelected); }

void HeroSelector::draw() {
    // draw() also runs for plain layout changes, and the flag keeps those from repeating the
    // check. showHero() comes before the layout, since it changes which parts take up room.
    if (!std::exchange(_isJudged, true)) showHero();
    LayoutGroup::draw();
}

void HeroSelector::showHero() {
    // end() stands both for no hero and for an unknown type, and leaves the name empty in either
    // case.
    const auto kind = _hero ? _staticHeroes.find(_hero->heroType) : _staticHeroes.end();
    const std::string why = reasons();
    _name->set_text(kind == _staticHeroes.end() ? "" : kind->second->name);
    _portrait->set_playerHeroData(_hero);
    // Only a hero who can't go loses the tick, so a hidden box is not left ticked by this check.
    if (!why.empty()) set_isSelected(false);
    _check->set_visible(why.empty());
    _reasons->set_text(why);
    // An invisible part would still take its place in the column, so the layout has to skip it as
    // well.
    _reasons->set_includeInLayout(!why.empty());
    _assign->set_visible(!_hero);
    _assign->set_includeInLayout(!_hero);
}

// Several reasons may apply at once and are joined line by line. A wounded hero who is also
// attacking gives two lines, and trimming removes the break after the last one. An arrival time
// other than 0 counts as still traveling.
std::string HeroSelector::reasons() const {
    if (!_hero) return _gettext("No hero has been assigned to selected city.");
    std::string all;
    if (_hero->isInjured(_now)) all += _gettext("This hero is wounded and cannot attack.") + "\n";
    if (_hero->get_isAssignedToCommand()) all += _gettext("This hero is already attacking.") + "\n";
    if (_hero->townArrivalAtSecs != 0) all += _gettext("This hero has been assigned and is still traveling. ");
    return trimmed(all);
}

}  // namespace korvadia
