/*
 * Implements a Window that remembers its size and otherwise ignores what it is told. It can be
 * used as it is where nothing is drawn, or as the base of a window that overrides swap().
 */
#pragma once

#include "device/Window.h"

namespace korvadia {

// A window without any events of its own.
class StillWindow : public Window {
public:
    StillWindow(int width, int height) : _width(width), _height(height) {}

    int width() const override { return _width; }
    int height() const override { return _height; }
    // Only the numbers change; a subclass with a real surface keeps that surface's size.
    void resize(int width, int height) override {
        _width = width;
        _height = height;
    }
    bool isHeadless() const override { return true; }
    double refreshRate() const override { return 60; }
    void swap() override {}
    using Window::set_active;
    void startText(const Rect&) override {}
    void stopText() override {}
    // Stays empty even after set_clipboard(), which drops its text.
    std::string clipboard() const override { return {}; }
    void set_clipboard(const std::string&) override {}
    bool openOutside(const std::string&) override { return false; }

private:
    int _width, _height;
};

}  // namespace korvadia
