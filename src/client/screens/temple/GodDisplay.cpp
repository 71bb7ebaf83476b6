/*
 * Stacks a god's portrait, the favor and fury box and a line of actions, and fits the stack into a
 * given height. The status picks the second action once, in the constructor, so another status
 * needs a new GodDisplay. Later calls of update only pass the god's current figures on to the box.
 */
#include "screens/temple/GodDisplay.h"

#include "models/gods/DataGods.h"
#include "screens/temple/FavorFuryBox.h"
#include "screens/temple/GodPortrait.h"

namespace korvadia {

namespace {

constexpr int DISPLAY_GAP = 12, ACTION_WIDTH = 260, ACTION_HEIGHT = 68;

}  // namespace

// The portrait and the box are added in the initializers, which run in the order of the members'
// declaration. This puts the portrait above the box, and the actions follow below.
GodDisplay::GodDisplay(Ref<God> god, GodDisplayStatus status)
    : LayoutGroup(column({.gap = scaled(DISPLAY_GAP), .along = Align::center, .across = Align::center})),
      _god(god),
      _status(status),
      _portrait(add<GodPortrait>(*god)),
      _box(add<FavorFuryBox>(DataGods::hasFury(god->type))) {
    auto& actions = *add<LayoutGroup>(row({.gap = scaled(20), .across = Align::center}));
    addButton(actions, "details", _gettext("Details"), KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON, INFO);
    if (status == GodDisplayStatus::ACTIVE)
        actions.add<Label>(_gettext("Worshipped in this city"), "TRAJAN YELLOW_TEXT ALIGN_CENTER MULTILINE")
            ->set_width(scaled(ACTION_WIDTH));
    else
        addButton(actions, "worship",
                  status == GodDisplayStatus::WORSHIP ? _gettext("Worship") : _gettext("Change god"),
                  KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON, WORSHIP);
    update();
}

void GodDisplay::addButton(LayoutGroup& line, const char* name, const std::string& label, const char* style,
                           EventId<Ref<God>> event) {
    auto* const button = line.add<KorvaButton>(label, style);
    button->set_name(name);
    button->resize(scaled(ACTION_WIDTH), scaled(ACTION_HEIGHT));
    // The button sends the god along with the event, so a listener needn't know which display was
    // pressed.
    button->set_customTriggered(event, _god);
}

void GodDisplay::update() {
    _box->updateFavorFury(_god->get_favor(), God::maxFavor, _god->maxFavorDate, _god->fury, God::maxFury);
}

void GodDisplay::fitInto(double room) {
    set_minHeight(room);
    // The fixed parts take 160 + 68 + 4 * 12 = 276 units before scaling. Three children have only
    // two gaps between them, so the other two gaps stay free around the stack.
    _portrait->fitInto(room - scaled(FavorFuryBox::FIXED_HEIGHT + ACTION_HEIGHT + 4 * DISPLAY_GAP));
}

}  // namespace korvadia
