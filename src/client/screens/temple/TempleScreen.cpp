/*
 * Shows the world's gods in a strip and the selected one in a display below. showTemple takes in a
 * snapshot of the data, rebuilds the strip only if the list has changed, and replaces the display
 * only if the god or its status has. Taps in the strip end in switchGod, while the display's
 * buttons leave the screen as signals. Sizes are settled later in refreshLayout, which the other
 * methods request with invalidate.
 */
#include "screens/temple/TempleScreen.h"

#include <algorithm>

#include "core/Text.h"
#include "foundation/CtraceHelper.h"
#include "screens/temple/GodSelection.h"
#include "screens/temple/TempleHolder.h"
#include "ui/WidgetTools.h"
#include "ui/scroll/GlazeGradients.h"
#include "ui/scroll/KorvaScrollContainer.h"

namespace korvadia {

TempleScreen::TempleScreen() {
    _contentContainer->set_layout(column({.across = Align::stretch}));
    _strip = _contentContainer->add<KorvaScrollContainer>(row({.padding = {0, scaled(10)}, .along = Align::center}));
    _strip->set_verticalScrollPolicy(Scroller::Policy::off);
    _strip->set_scrollBars(Scroller::Bars::none);
    _strip->set_gradients(make<GlazeGradients>());
    _line = _contentContainer->add<AssetLoadedScale3Image>("subscreen_h_line");
    _noGods = _contentContainer->add<Label>(_gettext("There are no gods in this world."),
                                            "TRAJAN MULTILINE ALIGN_CENTER YELLOW_TEXT");

    on(GodSelection::SELECTED, this, &TempleScreen::switchGod);
    on(GodDisplay::WORSHIP, this, [this](Ref<God> god) { templeChangeGodSignal.dispatch(god); });
    on(GodDisplay::INFO, this,
       [this](Ref<God> god) { onChangeScreenSignal.dispatch(TempleHolder::DETAIL, {{"selectedGod", god}}); });
}

void TempleScreen::showTemple(const TempleData& temple) {
    // Without building info the temple counts as present, so the info is there whenever the next
    // step dereferences it.
    const bool hasTemple = temple.templeLevel > 0 || !temple.buildingInfo;
    // Acts only when the state flips. As _hasTemple starts as true, a town with a temple needs no
    // call at first.
    if (std::exchange(_hasTemple, hasTemple) != hasTemple)
        hasTemple ? hideBuildingInfo() : showBuildingInfo(*temple.buildingInfo);

    // Must come before listGods, which sorts by the worshipped god.
    _worshippedGod = temple.currentlyWorshippedGod;
    listGods(temple);
    setShown(*_noGods, _gods.empty());
    _line->set_visible(!_gods.empty());
    if (_gods.empty()) return;
    if (!_selectedGod || temple.forceGodSelectionUpdate) {
        // If no god has the requested id, the first one is taken, which is the worshipped god if
        // the strip contains it.
        const auto selected = std::ranges::find(_gods, temple.selectedGod, &God::type);
        _selectedGod = selected == _gods.end() ? _gods.front() : *selected;
        _isSelectionNew = true;
        invalidate(SIZE);
    }
    showSelectedGod();
}

// The god of the town comes first, the others follow by name.
void TempleScreen::listGods(const TempleData& temple) {
    std::vector<Ref<God>> gods;
    for (const auto& [id, god] : temple.availableGods) gods.push_back(god);
    std::ranges::stable_sort(gods, [](auto& a, auto& b) { return compareTexts(a->name, b->name) < 0; });
    // The stable partition moves the worshipped god to the front without disturbing the order by
    // name.
    std::ranges::stable_partition(gods, [this](auto& god) { return god->typeEquals(*_worshippedGod); });
    // An unchanged list keeps its widgets and the strip's scroll position, which matters because
    // updates come often.
    if (gods == _gods) return;

    _gods = std::move(gods);
    // These pointers refer to children of the strip, so they are dropped before the children are
    // removed.
    _selections.clear();
    _strip->removeChildren(true);
    for (const auto& god : _gods) _selections.push_back(_strip->add<GodSelection>(god));
    _strip->set_horizontalScrollPosition(0);
    invalidate(SIZE);
}

// In a broad window all gods are visible at once, as small heads without names.
void TempleScreen::spreadGods() {
    // Heads are used from a ratio of 3:4 upwards, for example 900 by 1200, and only for six gods
    // or more.
    const bool isClose = get_width() * 4 >= get_height() * 3 && _selections.size() > 5;
    // At a scale of 1, a visible width of 720 and seven gods give each head (720 - 20) / 7 = 100.
    // With no gods the result isn't used.
    const double room = std::trunc((_visibleRect.width - scaled(20)) / double(_selections.size()));
    for (auto* const selection : _selections) isClose ? selection->showHead(room) : selection->showWhole();
    _strip->set_height(scaled(_gods.empty() ? 16 : isClose ? 112 : 156));
}

void TempleScreen::switchGod(const std::string& godType) {
    const auto god = std::ranges::find(_gods, godType, [](auto& god) { return god->type; });
    if (god == _gods.end())
        return CtraceHelper::addTrace("WARNING! God with id " + godType + " does not exist. Aborting selection!");
    // A tap on the god already shown ends here, so it bubbles no event.
    if (*god == _selectedGod) return;
    bubble(GOD_UI_SWITCHED, godType);
    _selectedGod = *god;
    showSelectedGod();
}

void TempleScreen::showSelectedGod() {
    for (auto* const selection : _selections) {
        selection->showSelector(selection->get_god() == _selectedGod);
        selection->showWorshipGlow(selection->get_god()->typeEquals(*_worshippedGod));
    }
    const GodDisplayStatus status = getDisplayStatus(*_selectedGod);
    // If god and status still match, only the figures change. A display's buttons depend on its
    // status, so any other case needs a new display.
    if (_display && _display->shows(_selectedGod, status)) return _display->update();
    if (_display) _display->removeFromParent(true);
    _display = _contentContainer->add<GodDisplay>(_selectedGod, status);
    invalidate(SIZE);
}

GodDisplayStatus TempleScreen::getDisplayStatus(const God& god) const {
    // This test comes first because the empty check below tells only whether the town has some
    // god, not which one.
    if (_worshippedGod->typeEquals(god)) return GodDisplayStatus::ACTIVE;
    return _worshippedGod->isEmpty() ? GodDisplayStatus::WORSHIP : GodDisplayStatus::CHANGE;
}

void TempleScreen::tickFavor() {
    if (_display) _display->update();
}

void TempleScreen::refreshLayout() {
    BaseScreen::refreshLayout();
    // Sets the strip's height, which the display's room below depends on.
    spreadGods();
    if (_display) _display->fitInto(std::trunc(_visibleRect.height - _strip->get_height() - _line->get_height()));
    // Resetting the flag makes the strip scroll once per new selection. Later layouts leave the
    // player's own scrolling alone.
    if (std::exchange(_isSelectionNew, false)) bringSelectedGodIntoView();
}

void TempleScreen::bringSelectedGodIntoView() {
    // The children need their final positions before the strip can scroll to one of them.
    _contentContainer->validate();
    for (auto* const selection : _selections)
        if (selection->get_god() == _selectedGod) _strip->scrollToChildPosition(*selection, 0, 0, 0);
}

}  // namespace korvadia
