/*
 * Runs the application's window on SDL, with its OpenGL ES 3 context, input, clipboard and
 * remembered place. Events take two steps: take() moves them from SDL's queue into _events and
 * posts one deliver() for each, and handle() then turns those it knows into signals. watch()
 * stands beside this path and acts within SDL's own call, for what cannot wait. SDL counts the
 * window's size and the mouse in units of the desktop, while the signals carry pixels; scale()
 * converts between them.
 */
#include "device/SdlWindow.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <dlfcn.h>

#include <algorithm>
#include <fstream>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>

#include "core/Loop.h"
#include "device/DeviceProfile.h"

#undef None  // X11's headers take common words
#undef Bool
#undef Status
#undef True
#undef False
#undef Always
#undef Success

namespace korvadia {

namespace {

// Must be called right after the failing SDL call, as SDL keeps just the latest error text.
[[noreturn]] void windowFailed(const char* what) {
    throw std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

// Nothing checks the type: `Function` has to be the C signature of the driver's function of that
// name.
template <class Function>
Function* driverFunction(const char* name) {
    return reinterpret_cast<Function*>(SDL_GL_GetProcAddress(name));
}

Modifiers modifiersNow() {
    const int held = SDL_GetModState();
    return {(held & KMOD_SHIFT) != 0, (held & (KMOD_CTRL | KMOD_GUI)) != 0};
}

int keyCode(SDL_Keycode key) {
    switch (key) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return Key::Back;
        case SDLK_KP_ENTER:
            return Key::Return;
        case SDLK_PAGEUP:
            return Key::PageUp;
        case SDLK_PAGEDOWN:
            return Key::PageDown;
        case SDLK_END:
            return Key::End;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_UP:
            return Key::Up;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_DOWN:
            return Key::Down;
        case SDLK_DELETE:
            return Key::Delete;
        default:
            break;
    }
    // SDL's codes for character keys are their ASCII values, with letters in lower case: 'b' gives
    // 98 - 97 + 65 = 66. Keys without a character have codes far above 127 and give 0.
    if (key >= SDLK_a && key <= SDLK_z) return key - SDLK_a + 'A';
    return key < 128 ? key : 0;
}

// The size of a portrait window that leaves room for its title bar. On a narrow display the window is as narrow.
SDL_Rect fittingSize(bool isHeadless) {
    SDL_Rect desktop{0, 0, 640, 1024};
    if (!isHeadless) SDL_GetDisplayUsableBounds(0, &desktop);
    // A usable height of 768 leaves 720, and so a window of 480 by 720. Without a display, 1024 -
    // 48 = 976 is cut to 960, which gives 640 by 960.
    const int height = std::clamp(desktop.h - 48, 480, 960);
    return {0, 0, std::min(height * 2 / 3, desktop.w), height};
}

// The file descriptor that becomes readable when the desktop has something to tell; -1: there is none.
int displayDescriptor(SDL_Window* window) {
    SDL_SysWMinfo info;
    // SDL fills in the rest only if it finds the version that the caller was built with.
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info)) return -1;
#ifdef SDL_VIDEO_DRIVER_X11
    if (info.subsystem == SDL_SYSWM_X11) return ConnectionNumber(info.info.x11.display);
#endif
#ifdef SDL_VIDEO_DRIVER_WAYLAND
    if (info.subsystem == SDL_SYSWM_WAYLAND) {
        using GetDescriptor = int (*)(wl_display*);
        // RTLD_NOLOAD finds the library only if it is in the process already, as it is when SDL
        // uses Wayland. So the program need not be linked with it.
        void* const library = dlopen("libwayland-client.so.0", RTLD_LAZY | RTLD_NOLOAD);
        const auto get = library ? reinterpret_cast<GetDescriptor>(dlsym(library, "wl_display_get_fd")) : nullptr;
        return get ? get(info.info.wl.display) : -1;
    }
#endif
    return -1;
}

}  // namespace

SdlWindow::SdlWindow(Loop& loop, Sleeper& sleeper, const WindowSettings& settings)
    : _loop(loop), _sleeper(sleeper), _title(settings.title), _placeFile(settings.placeFile) {
    // SDL wants to hear this before it starts when the program has a main function of its own.
    SDL_SetMainReady();
    // The hints come before the video starts, since SDL reads several of them only then. With "0"
    // here, SDL turns an interrupt or termination signal into SDL_QUIT.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, settings.takesSignals ? "0" : "1");
    // Without these two, one touch would arrive both as a finger and as a mouse, and a click
    // likewise.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    SDL_SetHint(SDL_HINT_OPENGL_ES_DRIVER, "1");  // else Windows may take the context from another library
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "Portrait PortraitUpsideDown");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");
    // SDL's video is never ended: graphics drivers do not survive being unloaded and loaded again.
    const bool isFirst = !SDL_WasInit(SDL_INIT_VIDEO);
    if (isFirst && SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) windowFailed("There is no display");
    // On a desktop SDL begins with text input switched on; here it waits for startText().
    SDL_StopTextInput();
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    _isHeadless = driver == "offscreen" || driver == "dummy";

    // These must be set before open(), because SDL reads them when it creates the window and the
    // context.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    for (const auto color : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE}) SDL_GL_SetAttribute(color, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    SDL_DisplayMode desktop{};
    SDL_GetDesktopDisplayMode(0, &desktop);
    // Mesa's software renderer wakes as many threads as there are cores for each frame, however small.
    const unsigned threads = desktop.w > 1920 ? 4 : 2;
    // The 0 keeps a value that is already in the environment. It has to be set before the driver
    // is loaded below. With 8 cores, a desktop 1920 wide gets 2 threads and a wider one 4.
    SDL_setenv("LP_NUM_THREADS", std::to_string(std::min(threads, std::thread::hardware_concurrency())).c_str(), 0);
    if (isFirst && SDL_GL_LoadLibrary(nullptr) != 0) windowFailed("OpenGL ES 3 is missing");
    const SDL_Rect fitting =
        settings.width > 0 ? SDL_Rect{0, 0, settings.width, settings.height} : fittingSize(_isHeadless);
    open(fitting.w, fitting.h);
    // in a smaller window, pages don't fit
    if (!_isHeadless) SDL_SetWindowMinimumSize(_window, fitting.w * 3 / 5, fitting.h * 3 / 5);
    // Comes after open(), so the centered window stays if there is no usable place.
    openWhereItWas();
    _descriptor = displayDescriptor(_window);
    _sleeper.add(this);
    // From here on SDL calls watch() with this object, so the destructor must take it off again.
    SDL_AddEventWatch(watch, this);

    auto& profile = DeviceProfile::current();
    // Filled in once: with the width set, a second window does not multiply the dpi again.
    if (profile.screenWidth == 0 && desktop.w > 0) {
        profile.screenWidth = desktop.w;
        profile.screenHeight = desktop.h;
        profile.dpi *= scale();
    }
    // Sent as an event, so that whoever connects to `resized` after this constructor still hears
    // of the first size.
    tellSize();
}

SdlWindow::~SdlWindow() {
    // Must come first, while there is still a window to ask.
    keepPlace();
    SDL_DelEventWatch(watch, this);
    _sleeper.remove(this);
    SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(_window);
    // SDL's video and its queue outlive this object; events left there would reach the next
    // window.
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
}

// Used for the first window and, without a display, for each new size. Throws if the window or its
// context cannot be had.
void SdlWindow::open(int width, int height) {
    const auto flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    const int place = SDL_WINDOWPOS_CENTERED;
    SDL_Window* const window = SDL_CreateWindow(_title.c_str(), place, place, width, height, flags);
    if (!window) windowFailed("The window cannot be opened");
    // The context is made once and moves to each later window, so textures and other objects in it
    // last.
    if (!_context) _context = SDL_GL_CreateContext(window);
    if (!_context || SDL_GL_MakeCurrent(window, _context) != 0) windowFailed("OpenGL ES 3 is missing");
    if (_window) {
        SDL_DestroyWindow(_window);
        SDL_FlushEvent(SDL_WINDOWEVENT);  // the end of the old window must not end the game
    }
    _window = window;
    // Acts on the current context, so it must come after SDL_GL_MakeCurrent. Without a display
    // there is no refresh to wait for.
    SDL_GL_SetSwapInterval(_isHeadless ? 0 : 1);
    _finish = driverFunction<void()>("glFinish");
}

// Opens the window where the player has left it, unless that display is gone.
void SdlWindow::openWhereItWas() {
    SDL_Rect place{}, display{}, seen{};
    bool isMaximized = false;
    // A missing or incomplete file fails the reading, and the window stays as it was opened.
    if (_isHeadless || !(std::ifstream(_placeFile) >> place.x >> place.y >> place.w >> place.h >> isMaximized)) return;
    for (int index = 0; index < SDL_GetNumVideoDisplays(); ++index) {
        SDL_GetDisplayUsableBounds(index, &display);
        // At least half of the width and of the height must be visible on one display: a window
        // 640 wide needs 320 of them there.
        if (!SDL_IntersectRect(&place, &display, &seen) || seen.w < place.w / 2 || seen.h < place.h / 2) continue;
        SDL_SetWindowSize(_window, place.w, place.h);
        SDL_SetWindowPosition(_window, place.x, place.y);
        // Comes after the size and position, so that leaving the maximized state has a normal
        // place to go back to.
        if (isMaximized) SDL_MaximizeWindow(_window);
        return;
    }
}

void SdlWindow::keepPlace() const {
    if (_isHeadless || _placeFile.empty()) return;
    const bool isMaximized = SDL_GetWindowFlags(_window) & SDL_WINDOW_MAXIMIZED;
    SDL_Rect place{};
    SDL_GetWindowPosition(_window, &place.x, &place.y);
    SDL_GetWindowSize(_window, &place.w, &place.h);
    // The order and the spaces must match what openWhereItWas() reads; the bool is written as 0 or
    // 1.
    std::ofstream(_placeFile) << place.x << ' ' << place.y << ' ' << place.w << ' ' << place.h << ' ' << isMaximized;
}

// In pixels, which on a dense display are more than the window's units.
int SdlWindow::width() const {
    int width = 0;
    SDL_GL_GetDrawableSize(_window, &width, nullptr);
    return width;
}

int SdlWindow::height() const {
    int height = 0;
    SDL_GL_GetDrawableSize(_window, nullptr, &height);
    return height;
}

double SdlWindow::scale() const {
    int units = 0;
    SDL_GetWindowSize(_window, &units, nullptr);
    // Pixels per unit: 1280 pixels over 640 units give 2. A window without width counts as 1,
    // which avoids a division by zero.
    return units > 0 ? width() / static_cast<double>(units) : 1;
}

void SdlWindow::resize(int width, int height) {
    // With a display, the system sends the event for the new size itself.
    if (!_isHeadless) return SDL_SetWindowSize(_window, width, height);
    open(width, height);  // an offscreen window can't change its size
    // Must follow open(), which throws away the window events in the queue when it replaces a
    // window.
    tellSize();
}

void SdlWindow::tellSize() {
    // Goes through SDL's queue like a real change, so `resized` is dispatched in a later turn of
    // the loop and not within the caller.
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = SDL_WINDOWEVENT_SIZE_CHANGED;
    SDL_PushEvent(&event);
}

double SdlWindow::refreshRate() const {
    SDL_DisplayMode mode{};
    const int display = SDL_GetWindowDisplayIndex(_window);
    // SDL gives 0 for an unknown rate; then 60 is assumed.
    return SDL_GetCurrentDisplayMode(display, &mode) == 0 && mode.refresh_rate > 0 ? mode.refresh_rate : 60;
}

void SdlWindow::swap() {
    SDL_GL_SwapWindow(_window);
    if (_isHeadless) _finish();  // waits for the frame, or frames would pile up
}

// Asked only with a software renderer. If it draws into several buffers in turn, it can tell how many frames old the
// next buffer's picture is; 1: it is the last frame.
bool SdlWindow::keepsFrame() const {
    if (_isHeadless) return true;
    constexpr int eglDraw = 0x3059, eglBufferAge = 0x313D;
    // Looked up once, at the first call that gets here.
    static const auto display = driverFunction<void*()>("eglGetCurrentDisplay");
    static const auto surface = driverFunction<void*(int)>("eglGetCurrentSurface");
    static const auto query = driverFunction<unsigned(void*, void*, int, int*)>("eglQuerySurface");
    if (!display || !surface || !query || !display()) return false;
    int age = 0;
    // A failed query counts as a kept frame, as the driver then tells of no buffers in turn. An
    // age of 0 means that the buffer's content is undefined, so it gives false.
    return !query(display(), surface(eglDraw), eglBufferAge, &age) || age == 1;
}

void SdlWindow::startText(const Rect& field) {
    const double factor = scale();
    // The field is in pixels and SDL wants units: at a scale of 2, an x of 300 becomes 150.
    const SDL_Rect place{static_cast<int>(field.x / factor), static_cast<int>(field.y / factor),
                         static_cast<int>(field.width / factor), static_cast<int>(field.height / factor)};
    SDL_SetTextInputRect(&place);
    // A repeated call moves the place of the input without starting it again.
    if (!std::exchange(_isEnteringText, true)) SDL_StartTextInput();
}

void SdlWindow::stopText() {
    if (std::exchange(_isEnteringText, false)) SDL_StopTextInput();
}

std::string SdlWindow::clipboard() const {
    // SDL hands over a copy that the caller has to free with SDL_free.
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void SdlWindow::set_clipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

// Without a display nothing is opened, and the answer is still true.
bool SdlWindow::openOutside(const std::string& url) { return _isHeadless || SDL_OpenURL(url.c_str()) == 0; }

// While a text is entered, the loop asks often: input methods send over a connection that wakes nobody.
double SdlWindow::patience() const {
    if (_isHeadless) return -1;
    // With no descriptor nothing wakes the loop for the desktop's events, so it has to ask by
    // itself. Text entry is looked at first, so it gives 20 in that case too.
    return _isEnteringText ? 20 : _descriptor < 0 ? 10 : -1;
}

bool SdlWindow::take() {
    SDL_Event event;
    const auto before = _events.size();
    while (SDL_PollEvent(&event)) {
        _events.push_back(event);
        // One post for each event keeps the two queues in step: deliver() may rely on finding an
        // event, and other tasks get their turn in between.
        _loop.post(Callable<>(this, &SdlWindow::deliver));
    }
    return _events.size() > before;
}

void SdlWindow::deliver() {
    const SDL_Event event = _events.front();
    // Removed before it is handled, so an exception from a listener does not leave the event at
    // the front for the next deliver().
    _events.pop_front();
    handle(event);
}

// Runs within the system's own call, as the system may suspend the app as soon as that returns.
int SdlWindow::watch(void* window, SDL_Event* event) {
    // SDL calls this while an event is being added to its queue. The same event comes to handle()
    // later, which has no case for the types acted on here.
    auto& self = *static_cast<SdlWindow*>(window);
    try {
        if (event->type == SDL_APP_WILLENTERBACKGROUND || event->type == SDL_APP_TERMINATING) self.set_active(false);
        // Tasks that wait for their turn may use the GPU. Android tells of the loss on the loop's thread.
        if (event->type == SDL_RENDER_DEVICE_RESET) self.contextLost.dispatch();
    } catch (...) {
        // An exception must not pass through SDL's C code, so it is carried over to the loop and
        // thrown there.
        self._loop.post([error = std::current_exception()] { std::rethrow_exception(error); });
    }
    // SDL ignores the result of a watch.
    return 0;
}

void SdlWindow::handle(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            return closing.dispatch();
        case SDL_APP_DIDENTERFOREGROUND:
            return set_active(true);
        case SDL_WINDOWEVENT:
            return handleWindow(event.window.event);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return handleKey(event);
        case SDL_TEXTINPUT:
            return text.dispatch({event.text.text});
        case SDL_TEXTEDITING: {
            const auto& edit = event.edit;
            return text.dispatch({edit.text, true, edit.start, edit.length});
        }
        case SDL_TEXTEDITING_EXT: {
            const auto& edit = event.editExt;
            // Unlike the short form, this event owns its text, and the receiver has to free it.
            const std::unique_ptr<char, void (*)(void*)> composed(edit.text, SDL_free);
            return text.dispatch({composed.get(), true, edit.start, edit.length});
        }
        case SDL_MOUSEWHEEL: {
            const double factor = scale();
            // With reversed ("natural") scrolling SDL delivers the values turned round; the sign
            // turns them back.
            const float sign = event.wheel.direction == SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
            return wheel.dispatch({static_cast<float>(event.wheel.mouseX * factor),
                                   static_cast<float>(event.wheel.mouseY * factor), sign * event.wheel.preciseX,
                                   sign * event.wheel.preciseY, modifiersNow()});
        }
        case SDL_MOUSEMOTION: {
            // Only the left button makes a drag; moving with another one held counts as hovering.
            const bool isHeld = (event.motion.state & SDL_BUTTON_LMASK) != 0;
            return handleMouse(isHeld ? PointerEvent::Moved : PointerEvent::Hovered, event.motion.x, event.motion.y,
                               event.motion.timestamp);
        }
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) return;
            return handleMouse(event.type == SDL_MOUSEBUTTONDOWN ? PointerEvent::Began : PointerEvent::Ended,
                               event.button.x, event.button.y, event.button.timestamp);
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            return handleFinger(event);
        default:
            return;
    }
}

void SdlWindow::handleWindow(int kind) {
    switch (kind) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            return resized.dispatch();
        case SDL_WINDOWEVENT_EXPOSED:
            return exposed.dispatch();
        case SDL_WINDOWEVENT_HIDDEN:
        case SDL_WINDOWEVENT_MINIMIZED:
            return set_active(false);
        case SDL_WINDOWEVENT_SHOWN:
        case SDL_WINDOWEVENT_RESTORED:
            return set_active(true);
        case SDL_WINDOWEVENT_FOCUS_LOST:
            // The release may go to another window, so whatever is held ends here instead of
            // staying down.
            return cancelPointers();
        default:
            return;
    }
}

double SdlWindow::when(unsigned time) const {
    const double now = _loop.processTime();
    // Takes the event's age from the loop's time: at 5000, with SDL's ticks at 1200 and the event
    // at 1190, it gives 4990. The subtraction is unsigned, so it also holds when the ticks wrap
    // round. A driven loop has a time of its own, to which SDL's ticks do not relate.
    return _loop.isDriven() ? now : now - static_cast<double>(SDL_GetTicks() - time);
}

void SdlWindow::handleMouse(PointerEvent::Phase phase, int x, int y, unsigned time) {
    const double factor = scale();
    // The mouse is pointer 0; fingers count from 1.
    point({0, phase, static_cast<float>(x * factor), static_cast<float>(y * factor), when(time), modifiersNow()});
}

void SdlWindow::handleFinger(const SDL_Event& event) {
    const auto& finger = event.tfinger;
    // Touchpads also report fingers, but as indirect devices; those already move the mouse.
    if (SDL_GetTouchDeviceType(finger.touchId) != SDL_TOUCH_DEVICE_DIRECT) return;
    const bool isNew = event.type == SDL_FINGERDOWN;
    // A finger keeps its slot while it is down, and the slot's index gives its pointer id. Lifting
    // it leaves -1, which the next new finger takes: with two down as 1 and 2, if the first lifts,
    // the next to come is 1 again.
    auto slot = std::ranges::find(_fingers, isNew ? -1 : finger.fingerId);
    if (slot == _fingers.end()) {
        // A finger whose start was not seen has no slot, so its moves and its end are dropped.
        if (!isNew) return;
        slot = _fingers.insert(slot, -1);
    }
    *slot = event.type == SDL_FINGERUP ? -1 : finger.fingerId;
    const auto phase = isNew                        ? PointerEvent::Began
                       : event.type == SDL_FINGERUP ? PointerEvent::Ended
                                                    : PointerEvent::Moved;
    // SDL gives a finger's place as a share of the window: 0.5 in a width of 1080 pixels is 540.
    point({static_cast<int>(slot - _fingers.begin()) + 1, phase, finger.x * static_cast<float>(width()),
           finger.y * static_cast<float>(height()), when(finger.timestamp), modifiersNow()});
}

void SdlWindow::point(PointerEvent event) {
    // _down holds the latest event of each pointer that is down, which also gives cancelPointers()
    // the last position. After a cancel, a mouse still held is no longer in it: its moves become
    // Hovered and its release is dropped, so listeners get no Moved or Ended without a Began.
    const auto known = std::ranges::find(_down, event.id, &PointerEvent::id);
    if (event.phase == PointerEvent::Moved && known == _down.end()) event.phase = PointerEvent::Hovered;
    if (event.phase == PointerEvent::Ended && known == _down.end()) return;
    if (event.phase == PointerEvent::Began)
        _down.push_back(event);
    else if (event.phase == PointerEvent::Moved)
        *known = event;
    else if (known != _down.end())
        _down.erase(known);
    // Comes after the update of _down, so a listener that leads to cancelPointers() finds the
    // present state.
    pointer.dispatch(event);
}

void SdlWindow::cancelPointers() {
    // The list is emptied before the first dispatch, so a listener that comes back here cancels
    // nothing twice.
    for (auto& event : std::exchange(_down, {})) {
        event.phase = PointerEvent::Cancelled;
        pointer.dispatch(event);
    }
}

void SdlWindow::handleKey(const SDL_Event& event) {
    const bool isDown = event.type == SDL_KEYDOWN;
    KeyEvent key{keyCode(event.key.keysym.sym), isDown, event.key.repeat != 0, modifiersNow()};
    (isDown ? keyDown : keyUp).dispatch(key);
    if (key.code != Key::Back) return;
    // A press sets this anew, and the release keeps what the press decided. So a listener that
    // prevents either of the two keeps Back from closing the application on Android; elsewhere,
    // the key does nothing beyond its events.
    _isBackPrevented = key.isDefaultPrevented || (!isDown && _isBackPrevented);
    const bool isAndroid = DeviceProfile::current().manufacturer.find("Android") != std::string::npos;
    if (!isDown && isAndroid && !_isBackPrevented) closing.dispatch();
}

}  // namespace korvadia
