/*
 * Draws a hero's portrait, or an empty or locked slot. Changed data leads to a redraw, in which
 * draw() lets showHero() choose textures, texts and visibility, then places the marks by the sizes
 * of the parts and takes the frame's size. The injury overlay exists only while a wound is shown.
 */
#include "widgets/heroes/HeroFrame.h"

#include <cmath>

#include "assets/TextureIdDictionary.h"
#include "ui/WidgetTools.h"
#include "widgets/heroes/InjuryOverlay.h"

namespace korvadia {

// Runs with each heartbeat, so it asks for a redraw only when the first time arrives or when the
// wound on show has healed. That redraw removes _injury, which ends the second condition.
void HeroFrame::set_currentServerTimeMillis(double now) {
    const bool isFirst = std::isnan(std::exchange(_now, now)), isCured = _injury && _hero && !_hero->isInjured(now);
    if (isFirst || isCured) invalidate(DATA);
}

// A hero type "x" gives "hero_frame_x" if the dictionary knows that texture, and otherwise
// "hero_frame_unknown".
std::string HeroFrame::get_frameIconTextureId() const {
    const std::string own = "hero_frame_" + (_hero ? _hero->heroType : "");
    return TextureIdDictionary::knows(own) ? own : "hero_frame_unknown";
}

void HeroFrame::draw() {
    if (isInvalid(DATA)) showHero();
    placeMarks();
    takeSize(_frame->get_width(), _frame->get_height());
}

void HeroFrame::showHero() {
    const bool hasHero(_hero), isInjured = hasHero && _hero->isInjured(_now);
    _frame->set_textureName(hasHero ? "hero_frame" : "hero_frame_locked");
    _picture->set_textureName(hasHero         ? get_frameIconTextureId()
                              : _isClosedSlot ? "hero_frame_lock"
                                              : "hero_frame_blank");
    _level->set_text(hasHero ? _gettext("Level %1s", _hero->level) : "");
    _band->set_visible(hasHero && !isInjured);
    _badge->set_visible(hasHero);
    _category->set_visible(hasHero);
    showInjury(isInjured);
    // The rest reads the hero's type. Without a hero, the category is hidden already.
    if (!hasHero) return;
    const auto kind = _staticHeroes.find(_hero->heroType);
    // A type missing from _staticHeroes counts as no war hero and gets the scroll.
    const bool isWarHero = kind != _staticHeroes.end() && kind->second->get_isWarHero();
    _category->set_textureName(isWarHero ? "icon_sword" : "icon_scroll");
}

void HeroFrame::showInjury(bool isInjured) {
    if (!isInjured) {
        // The pointer is cleared along with the removal, since set_currentServerTimeMillis() takes
        // a set _injury to mean that a wound is on show.
        if (_injury) std::exchange(_injury, nullptr)->removeFromParent(true);
        return;
    }
    // Placed directly above the picture, so that the frame, the level and the badge stay on top of
    // the tint.
    if (!_injury) setChildIndex(_injury = add<InjuryOverlay>(), childIndex(_picture) + 1);
    _injury->set_curedAt(_hero->curedAtInSeconds);
    // Without meta data the duration is 0, and the overlay then shows its icon without a tint.
    _injury->set_cureDuration(_metaData ? _metaData->fullCureDuration : 0);
    const double inset = scaled(TEXT_OFFSET);
    _injury->place(inset, inset);
    _injury->resize(_picture->get_width() - 2 * inset, _picture->get_height() - 2 * inset);
}

void HeroFrame::placeMarks() {
    const double width = _picture->get_width(), height = _picture->get_height();
    _badge->place(width - _badge->get_width() - scaled(ICON_OFFSET), centredIn(height, _badge->get_height()));
    _category->place(_badge->get_x() + centredIn(_badge->get_width(), _category->get_width()),
                     _badge->get_y() + centredIn(_badge->get_height(), _category->get_height()));

    // between the frame's corners, above its edge
    const double inset = scaled(TEXT_OFFSET);
    // Validated first, because the new text's width and height are needed for placing.
    _level->validate();
    _level->place(centredIn(width, _level->get_width()), toInt(height - 2 * inset - _level->get_height()));
    _band->set_alpha(0.5);
    // The band runs from the level's top to one inset above the bottom. With a height of 100, an
    // inset of 7 and a level 20 high, the level is at 100 - 14 - 20 = 66 and the band is 100 - 7 -
    // 66 = 27 high.
    _band->place(inset, _level->get_y());
    _band->resize(width - 2 * inset, height - inset - _level->get_y());
}

}  // namespace korvadia
