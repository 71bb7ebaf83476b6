#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/Injector.h"
#include "core/Signal.h"

namespace korvadia {

class ResetManager;
class StaticDataModel;
class UpdatableModel;

// The models that follow the server, by the subject of their changes. A feature names its own when it is wired:
// `add<BuildingsModel>("Buildings")`. They are filled at every world login and reset at every logout from it.
class UpdatableModelHolder : public Listener {
public:
    template <class Model>
    void add(std::string_view subject) {
        _models.insert_or_assign(std::string(subject),
                                 [](Injector& injector) -> UpdatableModel& { return injector.get<Model>(); });
    }
    UpdatableModel* find(std::string_view subject) const;
    // Subjects that the server reports and nobody here needs.
    static bool isKnownUnimplemented(std::string_view subject);

    void initialize(Json initialData);
    void postConstruct();

private:
    void reset();

    Inject<Injector> _injector;
    Inject<ResetManager> _resetManager;
    std::map<std::string, UpdatableModel& (*)(Injector&), std::less<>> _models;
};

}  // namespace korvadia
