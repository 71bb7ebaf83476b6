#pragma once

#include "foundation/FunctionGroup.h"

namespace korvadia {

// Singletons outlive a world, their state does not: each registers here, once, what clears it at every world logout.
// No order among them.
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
