/*
 * Fills, opens and closes a small panel for one building: its name, its level with an arrow, and a
 * row of up to three round buttons. The data is kept in _info, which the button handlers read when
 * they raise their events. One number, _sunk, says how far the panel lies below its parent's lower
 * edge, and its position and visibility both follow from it. Taps stay off from closing until a
 * timer has run out after the next opening.
 */
#include "screens/town/BuildingOverlayMenu.h"

#include "foundation/TouchHelper.h"
#include "models/buildings/DataBuildings.h"
#include "screens/town/TownEvents.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/WidgetTools.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {

namespace {

// In design pixels. The menu's lower rim stays below the window's edge.
constexpr int MENU_WIDTH = 340, MENU_HEIGHT = 226, MENU_RIM = 16;
constexpr int CHOICE_WIDTH = 104, CHOICE_FACE = 84, CHOICE_ICON = 52;

}  // namespace

// A round button with an icon, above its label. The most important one has another colour.
class BuildingOverlayMenu::Choice : public Button {
public:
    explicit Choice(const char* icon) {
        resize(scaled(CHOICE_WIDTH), scaled(CHOICE_FACE + 32));
        set_align(Align::center, Align::start);
        set_iconSide(IconSide::top);
        set_gap(0);
        set_padding(0);
        set_labelFactory([] { return make<Label>("", "BOLD SIZE_20_TEXT BEIGE_TEXT NO_GLOW"); });
        showFace(icon, false);
    }

    void showFace(const std::string& icon, bool standsOut) {
        // The right-hand _face is read inside the comparison, after the exchange, so this compares
        // the old face with the new one.
        if (std::exchange(_face, {icon, standsOut}) == _face) return;
        const std::string round = standsOut ? "building_menu_button_lit" : "ringmenu_button";
        set_icon(face(round, icon));
        set_icon(ButtonState::down, face(round + "_down", icon));
    }

private:
    static Ref<Container> face(const std::string& round, const std::string& icon) {
        const auto face = make<Container>();
        const int side = scaled(CHOICE_FACE), inner = scaled(CHOICE_ICON);
        face->add<AssetLoadedImage>(round)->resize(side, side);
        auto* const sign = face->add<AssetLoadedImage>(icon);
        sign->resize(inner, inner);
        sign->place(centredIn(side, inner), centredIn(side, inner));
        return face;
    }

    std::pair<std::string, bool> _face;
};

BuildingOverlayMenu::BuildingOverlayMenu() : LayoutGroup(make<AnchorLayout>()) {
    resize(scaled(MENU_WIDTH), scaled(MENU_HEIGHT));
    anchor().centerX();
    set_background(ground("building_menu_background"));
    allow(Flaw::cut);

    _name = add<Label>("", "TRAJAN SINGLELINE ALIGN_CENTER YELLOW_TEXT NO_GLOW");
    _name->anchor().top(scaled(18)).sides(scaled(14));
    auto* const status = add<LayoutGroup>(row({.gap = scaled(6), .across = Align::center}));
    status->anchor().centerX().top(scaled(50));
    status->set_height(scaled(32));
    _level = status->add<Label>("", "BEIGE_TEXT NO_GLOW");
    _arrow = status->add<AssetLoadedImage>("green_arrow");
    _arrow->resize(_arrow->get_width() * 0.8, _arrow->get_height() * 0.8);

    _choices = add<LayoutGroup>(row());
    // Of these 22 pixels 16 lie below the window's edge when the menu is open, so the buttons end
    // 6 above it.
    _choices->anchor().centerX().bottom(scaled(MENU_RIM + 6));
    _infoButton = addChoice("ringmenu_icon_info", &BuildingOverlayMenu::onInfo);
    _infoButton->set_label(_gettext("Info"));
    _construction = addChoice("building_menu_build", &BuildingOverlayMenu::onConstruction);
    _enter = addChoice("ringmenu_icon_city", &BuildingOverlayMenu::onEnter);
    _enter->set_label(_gettext("Enter"));

    // Sunk by its whole height the menu is invisible, so its size has to be set before this.
    set_sunk(get_height());
    set_touchable(false);
}

BuildingOverlayMenu::Choice* BuildingOverlayMenu::addChoice(const char* icon, void (BuildingOverlayMenu::*onTap)()) {
    auto* const choice = _choices->add<Choice>(icon);
    choice->on(TRIGGERED, this, onTap);
    return choice;
}

void BuildingOverlayMenu::initialize() {
    registerForGuidance(*_construction, GuideViewNames::BUILDING_MENU_CONSTRUCTION_BUTTON);
}

// The menu's content

bool BuildingOverlayMenu::isEmptySpot() const {
    // A special building at level 0 with an upgradeStatus of 1 doesn't count as empty, so its
    // construction button passes on its id.
    return DataBuildings::isSpecialBuilding(_info.buildingType) && _info.buildingLevel == 0 && _info.upgradeStatus == 0;
}

void BuildingOverlayMenu::updateLevelAndUpgradeStatus(const BuildingInfoData& info) {
    _info = info;
    const bool isBuilt = info.buildingLevel > 0;
    _name->set_text(info.buildingName);
    _level->set_text(isBuilt ? _gettext("Level %1s", info.buildingLevel) : _gettext("Not built"));
    _arrow->set_textureName(info.upgradeStatus < 0 ? "red_arrow" : "green_arrow");
    _arrow->set_visible(info.upgradeStatus != 0);
    _arrow->set_includeInLayout(info.upgradeStatus != 0);

    setShown(*_infoButton, !isEmptySpot());
    setShown(*_enter, isBuilt);
    setShown(*_construction, info.buildingType != DataBuildings::PLACE);
    _construction->set_label(!isBuilt               ? _gettext("Build")
                             : info.canJustDemolish ? _gettext("Demolish")
                                                    : _gettext("Verb, upgrade the building|Upgrade"));
    setBuildingUpgradeStatus(info.canUpgrade);
}

// Can be called alone when just this flag changes. It affects only the colour: without it the
// button still takes taps and raises its event.
void BuildingOverlayMenu::setBuildingUpgradeStatus(bool canUpgrade) {
    _info.canUpgrade = canUpgrade;
    _construction->showFace(_info.canJustDemolish ? "building_menu_demolish" : "building_menu_build",
                            canUpgrade && !_info.canJustDemolish);
}

void BuildingOverlayMenu::onInfo() { raise(BuildingOverlayNavigationConstants::BUILDING_INFO, _info.buildingType); }
void BuildingOverlayMenu::onEnter() { raise(BuildingOverlayNavigationConstants::SELECT_BUILDING, _info.buildingType); }

void BuildingOverlayMenu::onConstruction() {
    using Wish = BuildingOverlayNavigationConstants;
    // On an empty spot no building has been chosen yet, so the event tells the side instead of an
    // id.
    if (!isEmptySpot()) return raise(Wish::BUILDING_CONSTRUCTION, _info.buildingType);
    raise(DataBuildings::isLeftSpecialBuilding(_info.buildingType) ? Wish::SPECIAL_BUILDING_LEFT_INFO
                                                                   : Wish::SPECIAL_BUILDING_RIGHT_INFO);
}

// Opening and closing

// When the menu opens, it ignores taps for a moment: it may have come up under the finger in the middle of a double
// tap.
void BuildingOverlayMenu::setBuildingInformation(const BuildingInfoData& info) {
    // If the menu is already open, this just swaps the content, without a new slide or pause for
    // taps.
    updateLevelAndUpgradeStatus(info);
    if (!std::exchange(_isOpen, true)) {
        _secondTap.start(ATouchHelper::DOUBLE_TAP_TIMEOUT);
        // A closed menu of height 226 jumps to 180.8. One that is still closing, say at 100, turns
        // round from there.
        set_sunk(std::min(_sunk, get_height() * 0.8));  // so that the menu is visible in the very next frame
        slideTo(scaled(MENU_RIM));
    }
}

// Taps end at once, while the menu is still sliding out. If the timer of a recent opening is still
// running, it finds _isOpen false and leaves them off.
void BuildingOverlayMenu::reset() {
    if (!std::exchange(_isOpen, false)) return;
    set_touchable(false);
    slideTo(get_height());
}

void BuildingOverlayMenu::slideTo(double sunk) {
    AnimationClock& clock = Stage::current().clock();
    // An older slide would go on writing _sunk against the new one. The new one starts from the
    // current _sunk, so a change of direction doesn't jump.
    clock.removeAll(this);
    const auto slide = make<Tween>(this, 0.25, ease::cubicOut);
    slide->to(&BuildingOverlayMenu::get_sunk, &BuildingOverlayMenu::set_sunk, sunk);
    clock.add(slide);
}

// _sunk keeps its fraction; only the anchor is rounded, so the menu moves by whole pixels. At the
// full height, where reset ends, it becomes invisible.
void BuildingOverlayMenu::set_sunk(double pixels) {
    _sunk = pixels;
    anchor().bottom(-std::round(pixels));
    set_visible(pixels < get_height());
}

// The place of the construction button when the menu has come to rest, even if it is still moving.
std::optional<Rect> BuildingOverlayMenu::get_highlightRectangle() const {
    Rect button = _construction->boundsIn(nullptr);
    // Subtracts the distance from the resting place. In a parent 800 high, a menu of height 226
    // with a rim of 16 rests at y 590, which gives 0; fully sunk, at y 800, it gives 210.
    button.y -= get_y() + get_height() - scaled(MENU_RIM) - (get_parent() ? get_parent()->get_height() : 0);
    return button;
}

}  // namespace korvadia
