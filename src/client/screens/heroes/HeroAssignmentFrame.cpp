/*
 * Shows where a hero belongs, where it is going and which order is possible now. The setters store
 * the hero, the meta data and the time, and `draw` calls `showHero` when the data is invalid,
 * which fills in the texts and decides which parts appear. A tap looks at the hero's state again
 * and bubbles one of three events with the hero, so carrying out the order is left to whoever
 * listens further up.
 */
#include "screens/heroes/HeroAssignmentFrame.h"

#include "ui/WidgetTools.h"
#include "ui/bars/CountdownBars.h"
#include "ui/captions/ImageWithText.h"
#include "widgets/heroes/HeroViewMediator.h"

namespace korvadia {

HeroAssignmentFrame::HeroAssignmentFrame(bool isInRow)
    : LayoutGroup(column({.gap = scaled(12), .across = isInRow ? Align::stretch : Align::center})), _isInRow(isInRow) {
    _name = add<Label>("", "TRAJAN BEIGE_TEXT MULTILINE");
    _home = addPlace("hero_assigned_city_icon");
    _progressTitle = add<Label>(_gettext("Assignment progress"), "TRAJAN YELLOW_TEXT MULTILINE ALIGN_CENTER");
    _journey = add<ProgressBarWithHeartbeat>("blue_progressbar");
    _journey->anchor().percentWidth(100);
    _ornament = add<AssetLoadedImage>("subscreen_ornament_1");
    _target = addPlace("hero_attacked_city_icon");
    _assign = addButton(_gettext("Assign"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _unassign = addButton(_gettext("Unassign"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _cancel = addButton(_gettext("a hero's journey|Cancel"), KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON);
}

ImageWithText* HeroAssignmentFrame::addPlace(const char* icon) {
    auto* const place = add<ImageWithText>(icon, "", TextFormatPool::getCalibriDefaultText());
    place->set_gap(scaled(8));
    // Only the frame in a row stretches its children, and there long town names wrap.
    place->set_wordWrap(_isInRow);
    return place;
}

KorvaButton* HeroAssignmentFrame::addButton(const std::string& label, const char* style) {
    auto* const button = add<KorvaButton>(label, style);
    button->resize(scaled(KorvaButton::DEFAULT_WIDTH), scaled(64));
    button->on(TRIGGERED, this, &HeroAssignmentFrame::onTap);
    return button;
}

void HeroAssignmentFrame::set_currentServerTimeMillis(double now) {
    // `std::exchange` stores the new time and returns the old one, so the state at both times can
    // be compared. Only a change between travelling and not travelling calls for a new drawing:
    // when the hero arrives between two calls, Cancel has to give way to Unassign.
    const double before = std::exchange(_now, now);
    if (_hero && _hero->isTravellingToCity(before) != _hero->isTravellingToCity(now)) invalidate(DATA);
}

void HeroAssignmentFrame::draw() {
    // Comes before the base class draws, so that the layout works with the new texts and
    // visibilities.
    if (isInvalid(DATA)) showHero();
    LayoutGroup::draw();
}

void HeroAssignmentFrame::showHero() {
    set_visible(bool(_hero));
    // Everything below reads the hero, so without one the frame is just hidden.
    if (!_hero) return;
    const bool hasHome = !_hero->get_isUnassigned(), attacks = _hero->get_isAssignedToCommand(),
               travels = hasHome && _hero->isTravellingToCity(_now);
    const auto kind = _staticHeroes.find(_hero->heroType);
    // A type without a static hero is shown by the type itself.
    _name->set_text(kind == _staticHeroes.end() ? _hero->heroType : kind->second->name);
    _home->set_text(_hero->originTownName);
    _target->set_text(_isInRow ? _hero->targetTownName : _gettext("Attack on %1s", _hero->targetTownName));
    _journey->set_totalDuration(_metaData ? _metaData->travelTimeToTown : 0);
    _journey->set_finishTime(travels ? _hero->townArrivalAtSecs : ProgressBarWithHeartbeat::NONE);

    setShown(*_name, _isInRow);
    setShown(*_home, hasHome);
    setShown(*_progressTitle, travels && !_isInRow);
    setShown(*_journey, travels);
    setShown(*_ornament, travels && !_isInRow);
    setShown(*_target, attacks);
    // At most one button is shown: Assign without a home town, Unassign for a hero at rest in it,
    // Cancel on the way there. A hero with a home town who attacks has none of them.
    setShown(*_assign, !hasHome);
    setShown(*_unassign, hasHome && !travels && !attacks);
    setShown(*_cancel, travels && !attacks);
}

void HeroAssignmentFrame::onTap() {
    // The order of the tests matters, as a hero on the way can already be assigned to the town.
    // Testing the town first would raise UNASSIGN_HERO for a journey. If no test holds, the tap
    // raises nothing.
    if (_hero->get_isUnassigned())
        bubble(ASSIGN_HERO, _hero);
    else if (_hero->isTravellingToCity(_now))
        bubble(CANCEL_ASSIGNMENT, _hero);
    else if (_hero->get_isAssignedToTown())
        bubble(UNASSIGN_HERO, _hero);
}

class HeroAssignmentFrameMediator : public HeroViewMediator<HeroAssignmentFrame> {
    void preRegister() override {
        HeroViewMediator::preRegister();
        // `showHero` takes the total duration of the journey from this data and uses 0 as long as
        // there is none.
        _view->set_heroesMetaData(_meta->get_heroesMetaModelData());
    }

    Inject<HeroesMetaModel> _meta;
};

void wireHeroAssignmentFrame(Wiring& wiring) { wiring.mediator<HeroAssignmentFrame, HeroAssignmentFrameMediator>(); }

}  // namespace korvadia
