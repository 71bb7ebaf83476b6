#pragma once

#include "models/town/TownModel.h"
#include "widgets/holder/TargetMediator.h"

namespace korvadia {

// The mediator of an ActionScreen that sends troops or a spy to a town. If `obstacle` gives a reason why nothing can be
// sent, the screen shows that, and asks the server nothing.
template <class View>
class TownSendingMediator : public TargetMediator<View> {
protected:
    virtual void fetch(int targetId) = 0;
    virtual std::string obstacle() const {
        return this->get_targetId() == _towns->get_activeTownId() ? _gettext("A city cannot be its own target.") : "";
    }
    void judgeAnew() {
        if (obstacle() != _obstacle) this->readAnew();
    }

    Inject<TownModel> _towns;

private:
    void request() final {
        _obstacle = obstacle();
        this->_view->showInstead(_obstacle);
        if (_obstacle.empty()) fetch(this->get_targetId());
    }

    std::string _obstacle;
};

}  // namespace korvadia
