#pragma once

#include "core/Mediator.h"
#include "models/town/TownModel.h"

namespace korvadia {

// The mediator of a view that shows the active town's means of trade. It calls `showMeans` at first and after each
// change.
template <class Base = Mediator>
class TownMeansMediator : public Base {
public:
    void onRegister() override {
        Base::onRegister();
        _activeTownChanged->add(this, &TownMeansMediator::update);
        _towns->resourceUpdateSignal.add(this, &TownMeansMediator::update);
        _towns->get_updateSignal().add(this, [this](const TownUpdateData& change) {
            if (change.elementId == _towns->get_activeTownId()) update();
        });
        update();
    }

protected:
    virtual void showMeans(const TownVo&) {}

    Inject<TownModel> _towns;

private:
    void update() {
        if (const auto town = _towns->get_activeTown()) showMeans(*town);
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
};

}  // namespace korvadia
