#pragma once

#include <vector>

#include "core/Callable.h"

namespace korvadia {

namespace Key {
inline constexpr int Backspace = 8;
inline constexpr int Tab = 9;
inline constexpr int Return = 13;
inline constexpr int Space = 32;
inline constexpr int PageUp = 33;
inline constexpr int PageDown = 34;
inline constexpr int End = 35;
inline constexpr int Home = 36;
inline constexpr int Left = 37;
inline constexpr int Up = 38;
inline constexpr int Right = 39;
inline constexpr int Down = 40;
inline constexpr int Delete = 46;
inline constexpr int Back = 0x01000016;  // of an Android device; Escape on a desktop
}  // namespace Key

// The modifier keys that are held down during an event.
struct Modifiers {
    bool shift = false;
    bool control = false;  // or the command key of an Apple keyboard
};

struct KeyEvent {
    int code = 0;  // one of Key, or the key's character in ASCII, a letter as a capital
    bool isDown = false;
    bool isRepeated = false;
    Modifiers modifiers;

    bool isDefaultPrevented = false;
    bool isStopped = false;
    void preventDefault() { isDefaultPrevented = true; }
    void stopAtOnce() { isStopped = true; }
};

// The listeners of a key: by descending priority, those of equal priority in the order of adding.
class KeyListeners {
public:
    template <class T, class Handler>
    void add(T* listener, Handler handler, int priority = 0) {
        insert({listener, std::move(handler)}, priority);
    }
    template <class T, class Base>
    void remove(T* listener, void (Base::*handler)(KeyEvent&)) {
        erase({listener, handler});
    }
    void dispatch(KeyEvent& event);

private:
    struct Entry {
        Callable<KeyEvent&> call;
        int priority;
    };
    void insert(Callable<KeyEvent&> call, int priority);
    void erase(const Callable<KeyEvent&>& call);
    std::vector<Entry> _entries;
};

}  // namespace korvadia
