/*
 * Maps the subjects of the server's changes to model and receiver classes, and looks the instances
 * up in the injector at each use. `injected` must therefore run before everything but the two
 * methods that add. Login data and resets reach the models only, not the receivers.
 */
#include "server/UpdatableModelHolder.h"

#include <algorithm>

#include "server/UpdatableModel.h"
#include "shell/ResetManager.h"

namespace korvadia {

void UpdatableModelHolder::injected(Injector& injector, ResetManager& resets) {
    _injector = &injector;
    resets.registerForWorldLogoutReset(this, &UpdatableModelHolder::reset);
}

void UpdatableModelHolder::add(std::string_view subject, ClassOf<UpdatableModel> model) {
    // A second model for the same subject replaces the first.
    _models.insert_or_assign(std::string(subject), model);
}

UpdatableModel* UpdatableModelHolder::find(std::string_view subject) const {
    // `std::less<>` lets the map be searched by a string_view, without building a string.
    const auto found = _models.find(subject);
    return found == _models.end() ? nullptr : &_injector->get(found->second);
}

void UpdatableModelHolder::addReceiver(std::string_view subject, ClassOf<BackboneReceiver> receiver) {
    // Unlike models, several receivers can share a subject; they are found in the order in which
    // they were added.
    _receivers.emplace(subject, receiver);
}

std::vector<BackboneReceiver*> UpdatableModelHolder::findReceivers(std::string_view subject) const {
    std::vector<BackboneReceiver*> found;
    for (auto [at, end] = _receivers.equal_range(subject); at != end; ++at)
        found.push_back(&_injector->get(at->second));
    return found;
}

bool UpdatableModelHolder::isKnownUnimplemented(std::string_view subject) {
    constexpr std::string_view subjects[] = {"Militia",    "AlliancePact", "TownGroupTown", "IslandQuestPlayerRelation",
                                             "KorvaScore", "Support"};
    return std::find(std::begin(subjects), std::end(subjects), subject) != std::end(subjects);
}

void UpdatableModelHolder::initialize(Json initialData) {
    for (const auto& [subject, model] : _models) _injector->get(model).initialize(initialData);
}

void UpdatableModelHolder::reset() {
    for (const auto& [subject, model] : _models) _injector->get(model).reset();
}

}  // namespace korvadia
