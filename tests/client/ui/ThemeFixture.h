/*
 * Gives the interface tests a stage with both themes on it and the means to let time pass and to
 * tap. The themes are members, so they are built after the stage of AssetsFixture and before the
 * constructor's body adds the fonts and an empty dictionary.
 */
#pragma once

#include "client/assets/AssetsFixture.h"
#include "foundation/Wiring.h"
#include "shell/Features.h"
#include "stage/Touch.h"
#include "support/TestFonts.h"
#include "ui/KorvaTheme.h"
#include "ui/forms/KorvaFormTheme.h"

namespace korvadia {

// A stage with the game's theme. Without atlases, its pictures are blocks of a single colour.
struct ThemeFixture : AssetsFixture {
    ThemeFixture() : AssetsFixture(640, 960) {
        addTestFonts();
        dictionary().initialize({});
    }
    void frame(double seconds = 0) {
        // The loop counts in milliseconds and the stage in seconds: 0.1 becomes 100. The clock
        // moves first, so the stage takes its step at the new time.
        loop.advance(seconds * 1000);
        stage.step(seconds);
    }
    void tap(DisplayObject& view) {
        // The touch goes through the stage, not straight to the view, so it needs the box in stage
        // coordinates. Began and ended share finger, place and time, which makes a tap without a
        // drag.
        const Rect box = view.boundsIn(nullptr);
        const Point middle{box.x + box.width / 2, box.y + box.height / 2};
        stage.touch(1, TouchPhase::began, middle, loop.processTime());
        stage.touch(1, TouchPhase::ended, middle, loop.processTime());
    }

    static Looks looksOfFeatures() {
        Context context;
        wireFeatures(context);
        return context.injector.get<Looks>();
    }

    KorvaTheme theme{stage, looksOfFeatures()};
    KorvaFormTheme formTheme{stage};
};

}  // namespace korvadia
