#pragma once

#include "controls/Control.h"
#include "models/account/LoginNavigationTarget.h"

namespace korvadia {

class LoadingScreen;
class OrnamentedPaperFrame;

// The way into the game: one form at a time, on paper before the loading screen's picture.
class LoginScreen : public Control {
public:
    static constexpr const char* SCREEN_ID = "LoginScreen";

    const Ref<LoginNavigationTarget>& get_navigationTarget() const { return _navigationTarget; }
    void set_navigationTarget(Ref<NavigationTarget> target) { _navigationTarget = as<LoginNavigationTarget>(target); }
    void setProperty(std::string_view name, const Value& value) override;

    // None: the player waits.
    void showForm(Ref<Control> form, bool hasBackButton);

protected:
    void initialize() override;
    void draw() override;

private:
    Ref<LoginNavigationTarget> _navigationTarget;
    LoadingScreen* _backdrop = nullptr;
    OrnamentedPaperFrame* _frame = nullptr;
};

}  // namespace korvadia
