/*
 * Shows the line on registration and again at each change of the active town. The target is read
 * anew in show(), but setting it triggers nothing by itself, so it has to be there before one of
 * these two moments.
 */
#include "core/Mediator.h"
#include "models/town/TownModel.h"
#include "widgets/holder/WayLine.h"

namespace korvadia {

class WayLineMediator : public Mediator {
    void onRegister() override {
        _activeTownChanged->add(this, &WayLineMediator::show);
        show();
    }

    void show() {
        const auto sender = _towns->getTownById(_towns->get_activeTownId());
        const auto& target = _line->target;
        const bool isWay = sender && target && !target->name.empty() && target->id != sender->id;
        setShown(*_line, isWay);
        if (isWay) _line->set_text(sender->name + " → " + target->name);
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<TownModel> _towns;
    Inject<WayLine> _line;
};

void wireWayLine(Wiring& wiring) { wiring.mediator<WayLine, WayLineMediator>(); }

}  // namespace korvadia
