#pragma once

#include <vector>

#include "core/Injector.h"
#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

class StaticDataModel;

// The models that are filled at every login into a world and then stay as they are.
class StaticModelHolder : public Listener {
public:
    void add(ClassOf<StaticDataModel> model) { _models.push_back(model); }

    void initialize(Json initialData);
    void injected(Injector& injector) { _injector = &injector; }

private:
    Injector* _injector = nullptr;
    std::vector<ClassOf<StaticDataModel>> _models;
};

}  // namespace korvadia
