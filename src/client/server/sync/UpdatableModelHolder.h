#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/Injector.h"
#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

class UpdatableModel;

// The models that follow the server's changes, by the subjects of the changes. A feature enters its models when it is
// wired: `add("Buildings", classOf<BuildingsModel>)`. They are filled at every login into a world and reset at every
// logout.
class UpdatableModelHolder : public Listener {
public:
    void add(std::string_view subject, ClassOf<UpdatableModel> model);
    // For a model that has its own place in `InitialDataReceivers`. Models with the same subject are told in the order
    // in which they were entered.
    void follow(std::string_view subject, ClassOf<UpdatableModel> model) { _bySubject.emplace(subject, model); }

    // False: no model follows this subject.
    bool update(std::string_view subject, Json record) const;
    bool deleteModel(std::string_view subject, Json deletion) const;
    // Whether the server reports this subject although the client has no use for it.
    static bool isKnownUnimplemented(std::string_view subject);

    void initialize(Json initialData);
    void injected(Injector& injector) { _injector = &injector; }

private:
    Injector* _injector = nullptr;
    std::vector<ClassOf<UpdatableModel>> _models;
    std::multimap<std::string, ClassOf<UpdatableModel>, std::less<>> _bySubject;
};

}  // namespace korvadia
