#pragma once

#include "controls/Theme.h"

namespace korvadia {

// The looks of text fields and check boxes in forms.
class KorvaFormTheme : public Theme {
public:
    static inline int DEFAULT_GAP = 20;  // in pixels, once the theme has been made
    static constexpr int PADDING_BOTTOM = 75;

    static constexpr const char* TEXTINPUT_DEFAULT = "com.dravenholt.korvadia.mvcs.view.themes.textinput.default";
    static constexpr const char* TEXTINPUT_TRANSPARENT =
        "com.dravenholt.korvadia.mvcs.view.themes.textinput.transparent";
    static constexpr const char* TEXTINPUT_BLACK_PAPER_STYLE =
        "com.dravenholt.korvadia.mvcs.view.themes.textinput.black";
    static constexpr const char* TEXTINPUT_SLIM_BLACK_PAPER_STYLE =
        "com.dravenholt.korvadia.mvcs.view.themes.textinput.slimblack";
    static constexpr const char* TEXTINPUT_COMPOSE_SCREEN_PAPER_STYLE =
        "com.dravenholt.korvadia.mvcs.view.themes.textinput.composescreenblack";
    static constexpr const char* FORM_CHECK_CALIBRI = "FORM_CHECK_CALIBRI";              // on dark screens
    static constexpr const char* FORM_CHECK_CALIBRI_SMALL = "FORM_CHECK_CALIBRI_SMALL";  // on paper

    explicit KorvaFormTheme(DisplayObject& root);

private:
    void initialize();
};

}  // namespace korvadia
