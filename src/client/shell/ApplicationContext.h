#pragma once

#include "core/Context.h"

namespace korvadia {

class ApplicationRoot;

// The one context of the application, with the root as its view.
class ApplicationContext : public Context {
public:
    explicit ApplicationContext(ApplicationRoot& contextView);
    ~ApplicationContext();

    void startup();

private:
    ApplicationRoot& _contextView;
};

}  // namespace korvadia
