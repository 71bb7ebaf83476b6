#pragma once

#include "foundation/FunctionGroup.h"

namespace korvadia {

// Clears what singletons remember of a world: each registers once, and its function is called at every logout from a
// world. The functions are called in no particular order.
class ResetManager : public FunctionGroup {
public:
    static constexpr std::string_view WORLD_LOGOUT_RESET = "CleanupManager.WORLD_LOGOUT_RESET";

    template <class T, class Base>
    void registerForWorldLogoutReset(T* object, void (Base::*reset)()) {
        registerFunctionForGroup(WORLD_LOGOUT_RESET, {object, reset});
    }
    template <class T, class Base>
    void removeFromWorldLogoutReset(T* object, void (Base::*reset)()) {
        removeFunctionFromGroup(WORLD_LOGOUT_RESET, {object, reset});
    }
    void executeWorldLogoutReset() { executeFunctionGroup(WORLD_LOGOUT_RESET); }
};

}  // namespace korvadia
