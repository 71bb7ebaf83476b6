#pragma once

#include <memory>

#include "core/Timer.h"
#include "stage/Container.h"
#include "ui/notices/KeyBarrier.h"

namespace korvadia {

class ApplicationContext;

// The layers of everything that the game shows, from back to front.
class ApplicationRoot : public Container {
public:
    ApplicationRoot();
    ~ApplicationRoot() override;

    // Opens the texts, and wires the application.
    void setContext();
    void endContext();
    ApplicationContext& get_context() { return *_context; }

    // While an order is under way, touches reach nothing but an error's notice, and a tap shows the loading indicator.
    // Touches that have begun are cancelled.
    void set_isWaiting(bool isWaiting);
    void ignoreFirstSecond();  // of what the player has not asked for
    DisplayObject* hitTest(Point local, bool forTouch) override;

    // Whether the loading indicator lies behind the dialog: a dialog that opens while a page waits can be used at once.
    void set_isDialogInFront(bool isInFront);
    bool get_isDialogInFront() const;

    // Two layers for screens that follow one another. The active one lies in front.
    Container* get_activeOverlayContainer() const { return _activeOverlayContainer; }
    Container* get_inactiveOverlayContainer() const { return _inactiveOverlayContainer; }
    void switchDynamicOverlayContainer();

    Container* const backgroundContainer;
    Container* const mainUIContainer;
    Container* const foregroundContainer;

private:
    Container* _inactiveOverlayContainer;
    Container* _activeOverlayContainer;

public:
    Container* const ringMenuContainer;
    Container* const tutorialGuideContainer;
    Container* const popUpScreenContainer;
    Container* const dialogContainer;
    Container* const animationContainer;
    Container* const loadingCircleContainer;
    Container* const errorUisContainer;
    Container* const attackInfoContainer;

private:
    std::unique_ptr<ApplicationContext> _context;
    KeyBarrier _wait, _firstSecond;
    Timer _firstSecondOver{&_firstSecond, &KeyBarrier::lower};
};

}  // namespace korvadia
