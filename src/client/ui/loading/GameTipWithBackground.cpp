/*
 * Shows a single tip on a framed ground and leaves it unchanged afterwards. The clock picks it
 * when the view is initialized, so views made within the same second show the same tip.
 */
#include "ui/loading/GameTipWithBackground.h"

#include <iterator>

#include "core/Loop.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "ui/frames/Scale9ImageWithFrame.h"
#include "ui/text/Label.h"

namespace korvadia {

namespace {

// The texts stand here as ids and are translated in initialize, when one is shown. The choice goes
// by std::size, so a tip can be added without touching other code.
constexpr std::string_view TIPS[]{
    _id("Silver coins never come back from the cave: they pay your spies."),
    _id("A full warehouse wastes what your town produces. Build before it overflows."),
    _id("The farm feeds everybody. Without free population nobody joins your army."),
    _id("The gods reward those who worship them. Each has powers of his own."),
    _id("Villages on your island pay tribute. Ask for little and often."),
    _id("The academy turns knowledge into better ships, walls and harvests."),
    _id("Alone you are a town. In an alliance you are an empire."),
};

}  // namespace

GameTipWithBackground::GameTipWithBackground() : LayoutGroup(make<AnchorLayout>()) {}

void GameTipWithBackground::initialize() {
    set_background(ground("new_dialog_bg", "frame"));
    // Second 100 gives 100 % 7 = 2, the third tip, and the next second gives the fourth.
    const auto second = Loop::current().wallTime() / 1000;
    auto* const tip =
        add<Label>(_gettext(TIPS[second % std::size(TIPS)]), "CALIBRI MULTILINE ALIGN_CENTER MEDIUM_TEXT");
    tip->anchor().sides(scaled(40)).top(scaled(118)).bottom(scaled(68));
}

}  // namespace korvadia
