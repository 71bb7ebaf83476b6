#pragma once

#include "stage/Container.h"

namespace korvadia {

class Image;
class Quad;

// The logo on white, from the first frame on.
class SplashScreen : public Container {
public:
    SplashScreen();
    void resize();

private:
    Quad* _background;
    Image* _logo;
};

}  // namespace korvadia
