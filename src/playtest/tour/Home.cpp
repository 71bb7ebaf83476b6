/*
 * Brings the player back to town or map step by step and checks that nothing is left over. Each
 * round waits for rest, asks what is in the way and, if something is, takes one step back before
 * looking again. Once the way is clear, the HUD is compared with the set remembered in this
 * object, so one Home has to serve a whole game.
 */
#include "playtest/tour/Home.h"

#include <stdexcept>

#include "core/ClassName.h"
#include "messages/ViewStates.h"
#include "playtest/Places.h"
#include "playtest/Player.h"
#include "ui/frames/StageShade.h"

namespace korvadia {

namespace {

constexpr int DEEPEST = 6;  // the largest number of steps back

bool isTownOrMap(const ScreenRow& row) {
    return row.key == ScreenRow::Key(ViewStates::CITY) || row.key == ScreenRow::Key(ViewStates::MAP);
}

}  // namespace

void Home::goThere() {
    for (int steps = 0;; ++steps) {
        if (!_player.rest()) throw std::runtime_error("the frame rate does not come to rest");
        const std::string obstacle = whatIsInTheWay();
        if (obstacle.empty()) return checkHud();
        // Looking comes before counting, so the sixth step back can still succeed: the seventh
        // look decides.
        if (steps == DEEPEST || !_player.isInWorld())
            throw std::runtime_error("the back key does not lead to town or map: " + obstacle);
        stepBack();
    }
}

// The back key does nothing on a pop-up screen, so this closes it.
void Home::stepBack() {
    for (auto& [row, view] : screensIn(_player.look()))
        if (row->key.kind == ScreenRow::POP_UP_SCREEN)
            return _game.inTurn([&] { _game.get<NavigationSignal>().to(ViewStates::CLOSE_POP_UP_SCREEN); });
    _player.key("back");
}

std::string Home::whatIsInTheWay() const {
    if (_player.isKeptWaiting()) return "the loading indicator stays";
    const Sight sight = _player.look();
    if (sight.find<StageShade>()) return "a shade stays";
    // Stays null if neither town nor map is among the screens, even if nothing else is found.
    const DisplayObject* ground = nullptr;
    for (auto& [row, view] : screensIn(sight)) {
        if (isTownOrMap(*row))
            ground = view;
        else if (row->key.kind != ScreenRow::HUD_ELEMENT)
            return std::string(classNameOf(*view)) + " stays";
    }
    if (!ground) return "neither is there";
    Stage& stage = _game.get_stage();
    const DisplayObject* const touched = stage.hitTest(stage.localBounds().center());
    const bool isVeiled = touched && touched->get_allowed() & Flaw::unreachable;  // by a toast, which goes by itself
    // Touching the stage itself means that no object lies at its centre.
    return touched == &stage || isVeiled || isIn(touched, ground)
               ? ""
               : std::string(classNameOf(*touched)) + " lies over it";
}

void Home::checkHud() {
    std::set<std::string> shown;
    for (auto& [row, view] : screensIn(_player.look()))
        if (row->key.kind == ScreenRow::HUD_ELEMENT) shown.emplace(classNameOf(*view));
    // The first arrival sets the standard. If it showed A and B, then A, B and C pass later, but A
    // alone throws.
    if (_hud.empty()) _hud = shown;
    for (auto& element : _hud)
        if (!shown.contains(element)) throw std::runtime_error(element + " has not come back");
}

}  // namespace korvadia
