#pragma once

#include "controls/Control.h"
#include "models/account/LoginNavigationTarget.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class LoadingScreen;
class OrnamentedPaperFrame;

// The way into the game: one form at a time, on paper before the loading screen's picture.
class LoginScreen : public Control, public INavigationScreen {
public:
    static constexpr EventId<const LoginNavigationTarget&> NAVIGATE{"navigate"};

    void navigate(const Ref<NavigationChain>& chain) override;

    // None: the player waits.
    void showForm(Ref<Control> form, bool hasBackButton);

protected:
    void initialize() override;
    void draw() override;

private:
    LoadingScreen* _backdrop = nullptr;
    OrnamentedPaperFrame* _frame = nullptr;
};

}  // namespace korvadia
