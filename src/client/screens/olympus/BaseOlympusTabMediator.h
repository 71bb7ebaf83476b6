#pragma once

#include <span>

#include "core/Mediator.h"
#include "models/olympus/OlympusStatusModel.h"
#include "models/olympus/OlympusTemples.h"
#include "screens/olympus/BaseOlympusTabScreen.h"

namespace korvadia {

class GameWorldModel;
class HeartbeatModel;

// The texts of a tab at one stage of the Olympus contest.
struct OlympusStagePage {
    // a countdown to the next stage, or the number of large temples that are held
    enum Box { NO_BOX, COUNTDOWN, CAPTURES };

    std::string_view stage;
    Box box = NO_BOX;
    std::string_view headline;
    std::string_view text;  // empty: the text tells who has won
};

// Fills the head of a tab, and updates it when the contest or a temple has changed.
class BaseOlympusTabMediator : public Mediator {
protected:
    using Pages = std::span<const OlympusStagePage>;
    explicit BaseOlympusTabMediator(Pages pages) : _pages(pages) {}

    void onRegister() override;
    virtual void setData();

    Inject<OlympusStatusModel> _status;
    Inject<OlympusTemples> _temples;

private:
    void showBox(OlympusStagePage::Box box);
    void showTimeLeft();
    std::string getWinnerText() const;
    BaseOlympusTabScreen& commonView() const { return static_cast<BaseOlympusTabScreen&>(get_view()); }

    const Pages _pages;
    OlympusStagePage::Box _box = OlympusStagePage::NO_BOX;

    Inject<GameWorldModel> _gameWorld;
    Inject<HeartbeatModel> _heartbeat;
};

}  // namespace korvadia
