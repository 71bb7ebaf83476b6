#pragma once

#include <SDL.h>

#include <stdexcept>

#include "support/StillWindow.h"

namespace korvadia {

// An invisible window with a real GL context.
class OffscreenWindow : public StillWindow {
public:
    OffscreenWindow(int width, int height) : StillWindow(width, height) {
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        if (!SDL_WasInit(SDL_INIT_VIDEO) && (SDL_InitSubSystem(SDL_INIT_VIDEO) || SDL_GL_LoadLibrary(nullptr)))
            throw std::runtime_error(SDL_GetError());
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        _window = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
        if (!_window) throw std::runtime_error(SDL_GetError());
        renew();
    }
    ~OffscreenWindow() override {
        SDL_GL_DeleteContext(_context);
        SDL_DestroyWindow(_window);  // the video driver stays loaded: unloading it leaks memory, and loading takes long
    }
    // Loses everything in the GPU, as when the system takes it away.
    void loseContext() {
        SDL_GL_DeleteContext(_context);
        renew();
        contextLost.dispatch();
    }

    void swap() override { SDL_GL_SwapWindow(_window); }

private:
    void renew() {
        _context = SDL_GL_CreateContext(_window);
        if (!_context) throw std::runtime_error(SDL_GetError());
    }
    SDL_Window* _window;
    SDL_GLContext _context;
};

}  // namespace korvadia
