#pragma once

#include "core/Census.h"
#include "core/Inject.h"
#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

class EventSource;

// Joins a view to models and signals while the view is in the display tree. The mediator reaches the view by an Inject
// field of the view's class, or of the type that the mediator's row in the MediatorMap names.
class Mediator : public Counted, public Listener {
public:
    Mediator() { ++Census::mediators; }
    ~Mediator() override { --Census::mediators; }

    virtual void preRegister() {}  // before the view's `initialize`
    virtual void onRegister() {}   // the view and all below it are ready
    virtual void onDispose() {}    // the view is taken apart; its children still exist
    virtual void preRemove() {}
    virtual void onRemove() {}  // the view has left, and can still be used

    EventSource& get_view() const { return *_view; }

private:
    friend class MediatorMap;
    EventSource* _view = nullptr;
    bool _isRegistered = false;
    bool _isDisposed = false;
};

}  // namespace korvadia
