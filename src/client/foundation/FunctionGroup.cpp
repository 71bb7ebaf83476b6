/*
 * Keeps callbacks in named groups and runs a group in the order of registration. Groups are
 * created on first registration and are not erased, even when their last function goes. Functions
 * may register or remove others while they run, so the loops work on copies.
 */
#include "foundation/FunctionGroup.h"

#include <algorithm>
#include <exception>

namespace korvadia {

FunctionGroup::Group* FunctionGroup::find(std::string_view groupId) {
    const auto found = std::find_if(_groups.begin(), _groups.end(), [&](auto& group) { return group.id == groupId; });
    return found == _groups.end() ? nullptr : &*found;
}

void FunctionGroup::registerFunctionForGroup(std::string_view groupId, Callable<> function) {
    if (!find(groupId)) _groups.push_back({std::string(groupId), {}});
    // Looked up again, because adding a group may have moved the others.
    auto& functions = find(groupId)->functions;
    // Callbacks that have become empty are dropped here, so the list doesn't fill up with them.
    std::erase_if(functions, [](auto& known) { return !known; });
    if (std::find(functions.begin(), functions.end(), function) == functions.end()) functions.push_back(function);
}

void FunctionGroup::removeFunctionFromGroup(std::string_view groupId, const Callable<>& function) {
    if (auto* group = find(groupId)) std::erase(group->functions, function);
}

void FunctionGroup::executeFunctionGroup(std::string_view groupId) {
    const auto* group = find(groupId);
    if (!group) return;
    std::exception_ptr lastError;
    // The copy fixes what this run covers: a function added meanwhile waits for the next run.
    for (const auto& function : std::vector(group->functions)) {
        group = find(groupId);  // the functions may change the groups
        // An earlier function of this run may have removed this one.
        if (std::find(group->functions.begin(), group->functions.end(), function) == group->functions.end()) continue;
        try {
            function();
        } catch (const std::exception&) {
            // A later error replaces an earlier one, and the remaining functions still run.
            lastError = std::current_exception();
        }
    }
    if (lastError) std::rethrow_exception(lastError);
}

void FunctionGroup::executeAllFunctionGroups() {
    // The ids are copied, since a function that registers a new group would invalidate the
    // iteration over the groups.
    std::vector<std::string> ids;
    for (const auto& group : _groups) ids.push_back(group.id);
    for (const auto& id : ids) executeFunctionGroup(id);
}

}  // namespace korvadia
