#pragma once

#include <stdexcept>

namespace korvadia {

// Base of a service of the device. Of several objects the latest is the current one.
template <class T>
class Latest {
public:
    Latest(const Latest&) = delete;
    Latest& operator=(const Latest&) = delete;
    static T& current() {
        if (!_latest) throw std::logic_error("A service of the device is used before it is made");
        return static_cast<T&>(*_latest);
    }

protected:
    Latest() : _older(_latest) { _latest = this; }
    ~Latest() {
        Latest** at = &_latest;
        while (*at != this) at = &(*at)->_older;
        *at = _older;
    }

private:
    Latest* _older;
    inline static Latest* _latest = nullptr;
};

}  // namespace korvadia
