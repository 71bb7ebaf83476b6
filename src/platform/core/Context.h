#pragma once

#include <initializer_list>

#include "core/CommandMap.h"
#include "core/MediatorMap.h"

namespace korvadia {

class Wiring;  // the application's own kind of BasicWiring

// The long-lived objects of an application and what joins them. Commands and mediators can have the injector and both
// maps injected.
class Context {
public:
    Context();

    // Runs the features' wiring functions and applies what they ask for.
    template <class Rows = Wiring>
    void wire(std::initializer_list<std::type_identity_t<void (*)(Rows&)>> features) {
        Rows rows;
        for (auto* wireFeature : features) wireFeature(rows);
        rows.apply(*this);
    }
    // Announces once that everything is wired.
    void completeStartup();

    Injector injector;
    CommandMap commands{injector};
    MediatorMap mediators{injector};
    Signal<> startupComplete;

private:
    bool _isComplete = false;
};

}  // namespace korvadia
