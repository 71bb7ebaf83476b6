#pragma once

#include <initializer_list>

#include "core/CommandMap.h"
#include "core/MediatorMap.h"

namespace korvadia {

class Wiring;

// The long-lived objects of an application and what joins them. Commands and mediators can have any of its parts
// injected.
class Context {
public:
    Context();

    // Runs the features' wiring functions and applies what they ask for.
    void wire(std::initializer_list<void (*)(Wiring&)> features);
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
