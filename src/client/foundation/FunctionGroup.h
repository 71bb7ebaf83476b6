#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Callable.h"

namespace korvadia {

// Groups of functions that are run together. A function is in a group once; one whose object has ended is not called.
class FunctionGroup {
public:
    void registerFunctionForGroup(std::string_view groupId, Callable<> function);
    void removeFunctionFromGroup(std::string_view groupId, const Callable<>& function);

    // One that throws does not keep the others from running; the last error then goes to the caller.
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
