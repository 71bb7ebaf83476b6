/*
 * Draws the round header buttons for rank, hero and god, with their number plates and progress
 * rings. The base class builds the bracket, the picture and the plate round one common centre and
 * mirrors them for the right side, and subclasses add rings and overlays at chosen depths. Their
 * show functions take the model's data, or null when there is none, and set every part from it.
 * Rings and plates store a value first and do their layout later in draw().
 */
#include "screens/hud/HeaderButtons.h"

#include "assets/TextureIdDictionary.h"
#include "foundation/ImageUtils.h"
#include "foundation/texts/StringCropper.h"
#include "models/gods/DataGods.h"
#include "models/gods/God.h"
#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/PlayerHeroData.h"
#include "stage/Bitmap.h"
#include "stage/GlowFilter.h"
#include "ui/WidgetTools.h"
#include "widgets/heroes/InjuryOverlay.h"

namespace korvadia {

namespace {

// In design pixels, from the top and the outer edge.
constexpr int BUTTON_OFFSET_VERTICAL = 22, BUTTON_OFFSET_HORIZONTAL = 28, TEXT_BOX_OFFSET_VERTICAL = 124;
// The rings have their gap at the window's edge.
constexpr int CIRCULAR_DISPLAY_START_ANGLE_LEFT = 210, CIRCULAR_DISPLAY_START_ANGLE_RIGHT = 30;

// Truncates to whole pixels: a view 33 wide, centred on 50, is placed at 33 and not at 33.5.
void centreOn(DisplayObject& view, Point centre) {
    view.place(std::trunc(centre.x - view.get_width() / 2), std::trunc(centre.y - view.get_height() / 2));
}

}  // namespace

// A ring reaches beyond the picture, so it must let taps through.
CircularDisplay::CircularDisplay(const Look& look) : _look(look) { set_touchable(false); }

void CircularDisplay::show(int value, int maximum) {
    // 50 of 200 gives an arc of 75 degrees. A maximum of 0 gives no arc instead of a division by
    // zero. The product is made in double, so large values don't overflow.
    change(_arc, maximum > 0 ? toInt(std::clamp(double(FULL_ARC) * value / maximum, 0.0, 360.0)) : 0);
}

void CircularDisplay::draw() {
    if (!isInvalid(DATA)) return;
    // The arc is part of the generated image, so a change needs a new image in place of the old
    // one.
    removeChildren(true);
    if (_arc == 0) return;
    const GradientStop color[]{{_look.color}};
    auto* const sector = add(ContainerUtils::createCircleImage(_look.radius, _look.startAngle, _arc, color));
    // Moves the middle of the disc onto the view's origin, so that the owner can place the ring by
    // its centre.
    sector->place(-_look.radius, -_look.radius);
    sector->set_filter(make<GlowFilter>(_look.glow, _look.glowStrength, _look.glowStrength));
}

NumberPlate::NumberPlate(const std::string& rimColor) {
    const auto* const plate = add<AssetLoadedImage>("main_header_button_number_background");
    resize(plate->get_width(), plate->get_height());
    auto* const rim = add<AssetLoadedImage>("main_menu_appendix_numcontainer_" + rimColor);
    centreOn(*rim, {get_width() / 2, get_height() / 2});
    _number = add<GlowTextFieldTextRenderer>();
    _number->set_glowAmount(0);
    // A plate without a number stays hidden; show() makes it visible.
    set_visible(false);
}

void NumberPlate::show(int number, bool isFull) {
    using Pool = TextFormatPool;
    set_visible(true);
    _number->set_textFormat(Pool::getDefaultText(TextAlign::center, isFull ? Pool::RED : Pool::YELLOW));
    _number->set_text(std::to_string(number));
    // A new number has another width, so draw() has to crop and centre it again.
    invalidate(DATA);
}

void NumberPlate::draw() {
    StringCropper::crop(*_number, get_width() - scaled(20), {StringCropper::ANY, StringCropper::ANY, 1});
    // Centring needs the size of the cropped text, so the order is crop, validate, centre.
    _number->validate();
    centreOn(*_number, {get_width() / 2, get_height() / 2});
}

BaseHeaderButton::BaseHeaderButton(Side side, const std::string& textBoxColorGlow) : _side(side) {
    auto* const bracket = add<AssetLoadedImage>("main_header_button_background");
    resize(bracket->get_width(), bracket->get_height());
    bracket->set_touchable(false);
    if (side == RIGHT) {
        // A negative scale draws the bracket leftwards from its x, so x moves to the right edge.
        bracket->set_scaleX(-bracket->get_scaleX());
        bracket->set_x(get_width());
    }

    auto* const button = add<Button>();
    const auto picture = make<AssetLoadedImage>("headerbutton_blank");
    _button = button, _picture = picture.get();
    button->set_icon(picture);
    button->set_pressedOffset({0, scaled(2)});
    button->resize(picture->get_width(), picture->get_height());
    button->on(TRIGGERED, this, [this] { raise(TRIGGERED, nullptr); });
    const double fromEdge = scaledDown(BUTTON_OFFSET_HORIZONTAL) + picture->get_width() / 2;
    // Measured from the outer edge. With a control 200 wide, a picture 100 wide and an offset of
    // 28, the centre lies at 78 on the left side and at 122 on the right.
    _centre = {std::trunc(side == LEFT ? fromEdge : get_width() - fromEdge),
               std::trunc(scaledDown(BUTTON_OFFSET_VERTICAL) + picture->get_height() / 2)};
    centreOn(*button, _centre);
    // Wider than the picture, and as tall as the whole control, so that a tap on the plate, which
    // takes no touches itself, counts for the button.
    button->set_hitArea(Rect{-scaled(12), -scaled(6), button->get_width() + scaled(24), get_height()});
    addAround("main_menu_appendix_center_cover");

    _plate = add<NumberPlate>(textBoxColorGlow);
    _plate->set_touchable(false);
    _plate->place(std::trunc(_centre.x - _plate->get_width() / 2), scaledDown(TEXT_BOX_OFFSET_VERTICAL));
}

const std::string& BaseHeaderButton::get_picture() const { return _picture->get_textureName(); }
void BaseHeaderButton::set_picture(const std::string& name) {
    if (name != get_picture()) _picture->set_textureName(name);
}

DisplayObject* BaseHeaderButton::addAround(const char* picture) {
    const auto image = make<AssetLoadedImage>(picture);
    image->set_touchable(false);
    centreOn(*image, _centre);
    // Taking the button's own index pushes the button one step forward, so of several parts the
    // first one added lies furthest back.
    addChildAt(image, childIndex(_button));
    return image.get();
}

CircularDisplay* BaseHeaderButton::addRing(int beyondPicture, Color color, Color glow, double glowStrength) {
    const auto ring = make<CircularDisplay>(
        CircularDisplay::Look{toInt(_picture->get_width() / 2) + scaled(beyondPicture),
                              _side == LEFT ? CIRCULAR_DISPLAY_START_ANGLE_LEFT : CIRCULAR_DISPLAY_START_ANGLE_RIGHT,
                              color, glow, glowStrength});
    ring->place(_centre.x, _centre.y);
    addChildAt(ring, childIndex(_button));
    return ring.get();
}

HeroHeaderButton::HeroHeaderButton()
    : BaseHeaderButton(LEFT, "none"),
      _experience(addRing(2, 0x8FB54A, 0xA4CC6A, 0.5)),
      _injury(add<MaskedInjuryOverlay>()) {
    // The overlay was added last and would cover the plate. Taking the plate's index puts it
    // behind the number but still in front of the picture.
    setChildIndex(_injury, childIndex(_plate));
    _injury->set_overlayOffsetHorizontal(toInt(_button->get_x()));
    _injury->set_overlayOffsetVertical(toInt(_button->get_y()));
    _injury->set_visible(false);
}

void HeroHeaderButton::show(const PlayerHeroData* hero, const HeroesMetaModelData* meta, double serverTimeMs) {
    // Without the hero or the meta data neither the level progress nor the cure can be shown, so
    // both have to be there.
    const bool isKnown = hero && meta;
    _plate->set_visible(isKnown);
    _injury->set_visible(isKnown && hero->isInjured(serverTimeMs));
    if (!isKnown) {
        // A maximum of 0 clears the arc of the hero shown before.
        _experience->show(0, 0);
        return set_picture("headerbutton_blank");
    }
    const std::string portrait = "headerbutton_" + hero->heroType;
    // A hero type without a texture gets the unknown portrait instead of a missing picture.
    set_picture(TextureIdDictionary::knows(portrait) ? portrait : "headerbutton_unknown");
    _plate->show(hero->level);
    // The next level is computed in double and then bounded, so the highest int can't overflow.
    _experience->show(hero->experiencePoints, meta->getRequiredExperienceForLevel(boundedInt(hero->level + 1.0)));

    // The cure's data is only needed for a wounded hero. For the others the overlay is already
    // hidden.
    if (!_injury->get_visible()) return;
    _injury->set_objectToPlaceOverlayOn(*_picture);
    _injury->set_curedAt(hero->curedAtInSeconds);
    _injury->set_fullCureDuration(meta->fullCureDuration);
    _injury->onHeartbeat(serverTimeMs);
}

GodHeaderButton::GodHeaderButton() : BaseHeaderButton(RIGHT, "blue") {
    // The order of these calls is the depth: the rim lies at the back, then the wide fury ring,
    // then the narrower favor ring. The other way round, the fury's disc would cover the favor.
    _furyRim = addAround("main_menu_appendix_bevel_bevel");
    _fury = addRing(8, 0xE04A2A, 0xFF5A30, 1);
    _favor = addRing(2, 0x8FD0E2, 0xB8E6F2, 0.5);
    _furyPlate = add<NumberPlate>("red");
    _furyPlate->set_touchable(false);
    set_god(nullptr);
}

void GodHeaderButton::set_god(const God* god) {
    const bool hasGod = god && !god->isEmpty(), hasFury = hasGod && DataGods::hasFury(god->type);
    const auto fill = [](NumberPlate& plate, CircularDisplay& ring, int amount, int most) {
        // The number turns red when the amount reaches its limit. A limit of 0 doesn't count as
        // reached.
        plate.show(amount, most > 0 && amount >= most);
        ring.show(amount, most);
    };
    set_picture("headerbutton_god_" + (hasGod ? god->type : "blank"));
    if (hasGod) fill(*_plate, *_favor, god->get_favor(), God::maxFavor);
    if (hasFury) fill(*_furyPlate, *_fury, god->fury, God::maxFury);
    // Comes after the filling, since show() makes a plate visible. Parts that were not filled may
    // still hold the last god's values, so they must be hidden here.
    for (auto* part : std::initializer_list<DisplayObject*>{_plate, _favor}) part->set_visible(hasGod);
    for (auto* part : std::initializer_list<DisplayObject*>{_furyRim, _fury, _furyPlate}) part->set_visible(hasFury);

    const double width = _plate->get_width();
    // Two plates share the space when there is fury. At scale 1, with a control 200 wide and
    // plates of 60, favor stands at 138 and fury at 82, overlapping by 4. Without fury, the favor
    // plate is centred under the picture.
    _plate->set_x(hasFury ? get_width() - width - scaled(2) : std::trunc(_centre.x - width / 2));
    _furyPlate->place(_plate->get_x() - width + scaled(4), _plate->get_y());
}

}  // namespace korvadia
