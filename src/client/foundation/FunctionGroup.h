#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Callable.h"

namespace korvadia {

// Groups of functions that are run together. A group holds each function once, and skips those whose object has ended.
class FunctionGroup {
public:
    void registerFunctionForGroup(std::string_view groupId, Callable<> function);
    void removeFunctionFromGroup(std::string_view groupId, const Callable<>& function);

    // Runs them all, also if one throws; the last error is thrown at the end.
    void executeFunctionGroup(std::string_view groupId);
    void executeAllFunctionGroups();

private:
    struct Group {
        std::string id;
        std::vector<Callable<>> functions;
    };
    Group* find(std::string_view groupId);

    std::vector<Group> _groups;
};

}  // namespace korvadia
