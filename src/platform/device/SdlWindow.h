#pragma once

#include <deque>
#include <vector>

#include "device/Sleeper.h"
#include "device/Window.h"

struct SDL_Window;
union SDL_Event;

namespace korvadia {

struct WindowSettings {
    std::string title = "Korvadia";
    int width = 0;  // on a desktop; 0: as the screen allows
    int height = 0;
    std::string placeFile;      // remembers the window's place; none: the window opens in the middle each time
    bool takesSignals = false;  // SIGTERM and SIGINT close it as its button does
};

// A window made by SDL: on a screen or, with SDL's "offscreen" driver, without one.
class SdlWindow : public Window, public Listener, Awaited {
public:
    SdlWindow(Loop& loop, Sleeper& sleeper, const WindowSettings& settings = {});
    ~SdlWindow() override;

    int width() const override;
    int height() const override;
    void resize(int width, int height) override;
    bool isHeadless() const override { return _isHeadless; }
    double refreshRate() const override;
    void swap() override;
    bool keepsFrame() const override;
    using Window::set_active;  // for tests and tools that play the system's part

    void startText(const Rect& field) override;
    void stopText() override;
    std::string clipboard() const override;
    void set_clipboard(const std::string& text) override;

private:
    bool openOutside(const std::string& url) override;
    bool take() override;
    int descriptor() const override { return _descriptor; }
    double patience() const override;

    void open(int width, int height);
    void tellSize();
    void openWhereItWas();
    void keepPlace() const;
    void deliver();
    void handle(const SDL_Event& event);
    void handleWindow(int kind);
    void handleMouse(PointerEvent::Phase phase, int x, int y, unsigned time);
    void handleFinger(const SDL_Event& event);
    void handleKey(const SDL_Event& event);
    void cancelPointers();
    void point(PointerEvent event);
    double scale() const;  // pixels of the window for each unit of the desktop
    double when(unsigned time) const;
    static int watch(void* window, SDL_Event* event);

    Loop& _loop;
    Sleeper& _sleeper;
    std::string _title, _placeFile;
    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    void (*_finish)() = nullptr;
    std::deque<SDL_Event> _events;
    // the system's id of each finger; the game's id is the place here + 1. -1: free
    std::vector<std::int64_t> _fingers;
    std::vector<PointerEvent> _down;
    int _descriptor = -1;
    bool _isHeadless = false;
    bool _isEnteringText = false;
    bool _isBackPrevented = false;
};

}  // namespace korvadia
