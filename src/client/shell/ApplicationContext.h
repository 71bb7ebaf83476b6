#pragma once

#include "core/Callable.h"
#include "core/Context.h"

namespace korvadia {

class ApplicationRoot;

// The one context of the application, with the root as its view.
class ApplicationContext : public Context {
public:
    explicit ApplicationContext(ApplicationRoot& contextView);
    ~ApplicationContext();

    void startup();

    static inline Callable<Context&> onWired;  // tests and tools join in here, before anything runs

private:
    ApplicationRoot& _contextView;
};

}  // namespace korvadia
