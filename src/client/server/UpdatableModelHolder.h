#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/Injector.h"
#include "core/Json.h"

namespace korvadia {

class BackboneReceiver;
class ResetManager;
class UpdatableModel;

// The models that follow the server, by the subject of their changes. A feature names its own when it is wired:
// `add("Buildings", classOf<BuildingsModel>)`. They are filled at every login into a world and reset at every logout.
class UpdatableModelHolder : public Listener {
public:
    void add(std::string_view subject, ClassOf<UpdatableModel> model);
    UpdatableModel* find(std::string_view subject) const;

    // Subjects without records of their own.
    void addReceiver(std::string_view subject, ClassOf<BackboneReceiver> receiver);
    std::vector<BackboneReceiver*> findReceivers(std::string_view subject) const;

    // The server reports them, and nobody here needs them.
    static bool isKnownUnimplemented(std::string_view subject);

    void initialize(Json initialData);
    void reset();
    void injected(Injector& injector, ResetManager& resets);

private:
    Injector* _injector = nullptr;
    std::map<std::string, ClassOf<UpdatableModel>, std::less<>> _models;
    std::multimap<std::string, ClassOf<BackboneReceiver>, std::less<>> _receivers;
};

}  // namespace korvadia
