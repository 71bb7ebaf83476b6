#pragma once

#include <string>

#include "core/Rect.h"
#include "core/Signal.h"
#include "device/Keys.h"
#include "device/Latest.h"

namespace korvadia {

// A finger, or the mouse with its button held. Places are in pixels of the window.
struct PointerEvent {
    enum Phase { Began, Moved, Ended, Cancelled, Hovered };  // Hovered: the mouse without a button

    int id = 0;  // of the finger while it touches; the mouse is 0
    Phase phase = Began;
    float x = 0;
    float y = 0;
    double time = 0;  // ms, as Loop::processTime
    Modifiers modifiers;
};

struct WheelEvent {
    float x = 0;
    float y = 0;
    float deltaX = 0;  // in notches, to the right and upward
    float deltaY = 0;
    Modifiers modifiers;
};

struct TextEvent {
    std::string text;  // UTF-8
    // The text is still being composed: shown in the field, but not yet part of its value.
    bool isComposing = false;
    int selectionStart = 0;  // within the composed text, in characters
    int selectionLength = 0;
};

// The window, with its OpenGL ES 3 context, and all that the player does in it. Events come in a turn of the loop; a
// test may dispatch them itself.
class Window : public Latest<Window> {
public:
    virtual ~Window() = default;

    // In pixels.
    virtual int width() const = 0;
    virtual int height() const = 0;
    virtual void resize(int width, int height) = 0;  // on a desktop
    virtual bool isHeadless() const = 0;
    virtual double refreshRate() const = 0;  // frames that the display shows in a second

    // Shows the frame that was drawn. The context stays current on the loop's thread.
    virtual void swap() = 0;
    virtual bool keepsFrame() const { return isHeadless(); }  // whether the next frame is drawn over the last one

    // Whether the game is in front of the player. `deactivated` tells that it is hidden or that another app is in
    // front; its listeners run to the end before the system suspends the app.
    bool isActive() const { return _isActive; }
    Signal<> activated;
    Signal<> deactivated;

    Signal<> resized;
    Signal<> exposed;      // the frame has to be drawn again
    Signal<> contextLost;  // the GPU's memory is empty
    Signal<> closing;      // the player closes the window, or nobody prevented an Android back key's default

    Signal<const PointerEvent&> pointer;
    Signal<const WheelEvent&> wheel;
    Signal<const TextEvent&> text;
    KeyListeners keyDown;
    KeyListeners keyUp;

    // Text events come only between startText and stopText. Systems show their keyboard and word proposals next to the
    // rectangle.
    virtual void startText(const Rect& field) = 0;
    virtual void stopText() = 0;

    virtual std::string clipboard() const = 0;
    virtual void set_clipboard(const std::string& text) = 0;

    // Opens the address in the system's browser or store. False: such an address may not be opened, or no program opens
    // it.
    bool openAddress(const std::string& url);
    Signal<const std::string&> addressOpened;

protected:
    void set_active(bool active);
    virtual bool openOutside(const std::string& url) = 0;

private:
    bool _isActive = true;
};

}  // namespace korvadia
