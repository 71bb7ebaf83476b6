/*
 * Hands the server's changes to the models that follow their subject, and fills models with the
 * initial data. `_bySubject` decides who hears of a change, and `_models` who is filled here. A
 * model entered by `follow` alone is in the first but not in the second, so something else has to
 * fill it.
 */
#include "server/sync/UpdatableModelHolder.h"

#include <algorithm>

#include "server/api/ProfilingService.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

void UpdatableModelHolder::add(std::string_view subject, ClassOf<UpdatableModel> model) {
    follow(subject, model);
    // A model may be entered for several subjects. It then gets the changes of each, but stands in
    // `_models` once, so that `initialize` doesn't fill it twice.
    const auto isSame = [&](auto& known) { return known.maker == model.maker; };
    if (std::none_of(_models.begin(), _models.end(), isSame)) _models.push_back(model);
}

bool UpdatableModelHolder::update(std::string_view subject, Json record) const {
    // `std::less<>` allows the search by `string_view`, without building a string.
    const auto [begin, end] = _bySubject.equal_range(subject);
    for (auto at = begin; at != end; ++at) _injector->get(at->second).update(record);
    return begin != end;
}

bool UpdatableModelHolder::deleteModel(std::string_view subject, Json deletion) const {
    const auto [begin, end] = _bySubject.equal_range(subject);
    for (auto at = begin; at != end; ++at) _injector->get(at->second).deleteModel(deletion);
    return begin != end;
}

bool UpdatableModelHolder::isKnownUnimplemented(std::string_view subject) {
    constexpr std::string_view subjects[] = {"Militia",    "AlliancePact", "TownGroupTown", "IslandQuestPlayerRelation",
                                             "KorvaScore", "Support"};
    return std::find(std::begin(subjects), std::end(subjects), subject) != std::end(subjects);
}

void UpdatableModelHolder::initialize(Json initialData) {
    auto& profiling = _injector->get<ProfilingService>();
    for (const auto model : _models) {
        _injector->get(model).initialize(initialData);
        profiling.logProfilerEvent("GameInitializer", model.maker->type->name);
    }
}

}  // namespace korvadia
