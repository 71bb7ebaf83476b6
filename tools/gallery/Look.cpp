/*
 * Gives the game's controls their pictures, colours and fonts. applyTo() registers one function
 * for each control type and style name in a Theme; such a function receives a control and sets its
 * skins, distances and text formats. The functions capture nothing and reach the scale and the
 * fonts through Look::current(), so a Look has to exist before they run.
 */
#include "Look.h"

#include "controls/GroupedList.h"
#include "controls/LayoutGroup.h"
#include "controls/List.h"
#include "controls/PageDots.h"
#include "controls/ProgressBar.h"
#include "controls/ScrollBar.h"
#include "controls/Slider.h"
#include "controls/TextInput.h"
#include "controls/ToggleButton.h"

namespace korvadia {

namespace {

Look& look() { return Look::current(); }

// A button's face with its border, as one picture for any size.
Ref<DisplayObject> face(const std::string& background, const char* border = "BORDER_GOLD_THIN") {
    // The parts are added in order, so the border lies above the background. Both fill the group
    // and stretch with it.
    auto group = make<LayoutGroup>(make<AnchorLayout>());
    for (const std::string& name : {background, std::string(border)}) {
        auto part = pictures().scale9(name);
        part->anchor().fill();
        group->addChild(part);
    }
    return group;
}

// A disabled button keeps its colour, but its letters are half transparent.
void setLetters(Button& button, Color color, double size) {
    button.set_labelFormat(look().text("Trajan", size, color));
    button.set_labelAlpha(ButtonState::disabled, 0.5);
}

// The number chooses the name in the list below, from 0 for brown to 4 for green. As a template
// parameter it leaves a function that takes just the button, the form that the theme is given.
template <int background>
void faceButton(Button& button) {
    static constexpr const char* names[]{"BACKGROUND_BROWN", "BACKGROUND_BLUE", "BACKGROUND_RED", "BACKGROUND_GOLD",
                                         "BACKGROUND_GREEN"};
    const std::string name = names[background];
    button.set_skin(face(name));
    button.set_skin(ButtonState::down, face(name + "_down"));
    // All the colours share this disabled face, faded to 0.55.
    auto disabled = face("BACKGROUND_RESOURCE_BUTTON_down", "BORDER_GOLD_THIN");
    disabled->set_alpha(0.55);
    button.set_skin(ButtonState::disabled, disabled);
    button.set_padding({px(8), px(22)});
    button.set_gap(px(10));
    button.set_pressedOffset({0, px(2)});
    // Number 3, the gold background, gets letters in `glaze`; the others get `bone`.
    setLetters(button, background == 3 ? paint::glaze : paint::bone, 24);
}

void roundButton(Button& button) {
    button.set_skin(pictures().image("BUTTON_CLOSE"));
    button.set_skin(ButtonState::down, pictures().image("BUTTON_CLOSE_down"));
    // Sets the least touch area apart from the picture, so that a small button can still be hit.
    button.set_minTouchSize(px(96), px(96));
}

void tabButton(ToggleButton& button) {
    button.set_skin(pictures().scale9("TAB_BUTTON_HORIZONTAL"));
    button.set_skin(ButtonState::selected, pictures().scale9("TAB_BUTTON_HORIZONTAL_down"));
    button.set_align(Align::center);
    button.set_iconSide(Button::IconSide::top);
    button.set_padding({px(10), px(4), px(2), px(4)});
    setLetters(button, paint::bone, 15);
}

// The last two pictures may be null; then no icon is set for that state, and of the disabled look
// only the faded label is set here.
void checkBox(ToggleButton& button, const char* off, const char* on, const char* offDisabled, const char* onDisabled) {
    button.set_icon(pictures().image(off));
    button.set_icon(ButtonState::selected, pictures().image(on));
    if (offDisabled) button.set_icon(ButtonState::disabled, pictures().image(offDisabled));
    if (onDisabled) button.set_icon(ButtonState::selectedDisabled, pictures().image(onDisabled));
    button.set_gap(px(12));
    button.set_labelFormat(look().text("Calibri", 24, paint::glaze));
    button.set_labelAlpha(ButtonState::disabled, 0.45);
}

void slider(Slider& slider) {
    slider.set_track(pictures().scale3("main_slider_background"));
    slider.set_thumb(pictures().image("main_slider_thumb_button"));
    slider.set_pressedThumb(pictures().image("main_slider_thumb_down_button"));
    slider.set_thumbTouchSize(px(100), px(100));
}

// The number chooses the fill from the list; background and padding are the same for all four.
template <int color>
void progressBar(ProgressBar& bar) {
    static constexpr const char* fills[]{"progressbar_fill_blue", "progressbar_fill_green", "progressbar_fill_red",
                                         "progressbar_fill_orange"};
    bar.set_background(pictures().scale9("progressbar_background"));
    bar.set_fill(pictures().scale9(fills[color]));
    bar.set_padding(px(4));
}

void verticalBar(ProgressBar& bar) {
    bar.set_background(pictures().scale9("progressbar_vertical_background"));
    bar.set_fill(pictures().scale9("progressbar_vertical_fill"));
    bar.set_padding(px(4));
}

void pageDots(PageDots& dots) {
    // Gives a factory rather than a picture, so that a new image can be made for each dot. The
    // lambda keeps only the pointer to the name, which is fine for string literals.
    const auto symbol = [](const char* name) {
        return Factory<DisplayObject>([name] { return Ref<DisplayObject>(pictures().image(name)); });
    };
    dots.set_symbols(symbol("page_indicator"), symbol("page_indicator_active"));
    dots.set_gap(px(10));
}

void textInput(TextInput& input) {
    input.set_background(pictures().scale9("main_text_input_background"));
    // The focused background repeats the normal one and lays a frame over it, because it's set as
    // a background of its own.
    auto focused = make<LayoutGroup>(make<AnchorLayout>());
    for (const char* name : {"main_text_input_background", "frame"}) {
        auto part = pictures().scale9(name);
        part->anchor().fill();
        focused->addChild(part);
    }
    input.set_focusedBackground(focused);
    // A separate picture, so that fading it leaves the normal background as it is.
    auto disabled = pictures().scale9("main_text_input_background");
    disabled->set_alpha(0.4);
    input.set_disabledBackground(disabled);
    input.set_padding({px(10), px(16)});
    input.set_textFormat(look().text("Calibri", 24, paint::glaze));
    input.set_promptFormat(look().text("Calibri", 24, 0xa08a72));
    input.set_selectionColor(0xe9c48f);
}

void scrollBar(ScrollBar& bar) {
    // Only vertical bars get a thumb picture; a horizontal one just gets the minimum length.
    if (bar.get_isVertical()) bar.set_thumb(pictures().scale9("scrollbar_thumb"));
    bar.set_minThumbLength(px(36));
}

}  // namespace

Look::Look(const std::string& assets, const std::string& density, double scale)
    : pictures(assets + "/image/" + density), _scale(scale) {
    // The latest Look built becomes the current one, which the styling functions use.
    _current = this;
}

Ref<const TextFormat> Look::text(const char* font, double size, Color color, bool isBold, TextAlign align) const {
    auto format = make<TextFormat>();
    format->font = font;
    // Scaled sizes are rounded down to whole numbers: 15 at a scale of 1.5 is 22.5 and becomes 22.
    format->size = std::floor(size * _scale);
    format->color = color;
    format->bold = isBold;
    format->align = align;
    return format;
}

void Look::applyTo(Theme& theme) const {
    // A style without a name is the default for its type.
    theme.set<Button>(faceButton<0>);
    theme.set<Button>("other", faceButton<1>);
    theme.set<Button>("danger", faceButton<2>);
    theme.set<Button>("gold", faceButton<3>);
    theme.set<Button>("free", faceButton<4>);
    theme.set<Button>("close", roundButton);
    theme.set<Radio>("tab", [](Radio& radio) { tabButton(radio); });
    // Starts from the blue button and adds a skin for the selected state, so changes to
    // faceButton() show here, too.
    theme.set<ToggleButton>([](ToggleButton& button) {
        faceButton<1>(button);
        button.set_skin(ButtonState::selected, face("BACKGROUND_POSITIVE_BLUE", "BORDER_GOLD_BROAD"));
    });
    theme.set<CheckBox>(
        [](CheckBox& box) { checkBox(box, "checkbox_01", "checkbox_02", "checkbox_03", "checkbox_04"); });
    // Radio buttons pass null for the disabled pictures, unlike check boxes.
    theme.set<Radio>(
        [](Radio& radio) { checkBox(radio, "radio_button_inactive", "radio_button_active", nullptr, nullptr); });
    theme.set<Slider>(slider);
    theme.set<ProgressBar>(progressBar<0>);
    theme.set<ProgressBar>("green", progressBar<1>);
    theme.set<ProgressBar>("red", progressBar<2>);
    theme.set<ProgressBar>("orange", progressBar<3>);
    theme.set<ProgressBar>("vertical", verticalBar);
    theme.set<PageDots>(pageDots);
    theme.set<TextInput>(textInput);
    theme.set<ScrollBar>(scrollBar);
    theme.set<TextRenderer>([](TextRenderer& text) {
        // The default style keeps a format that the text already has; the named styles below
        // replace it.
        if (!text.get_textFormat()) text.set_textFormat(look().text("Calibri", 22, paint::glaze));
    });
    theme.set<TextRenderer>("title", [](TextRenderer& text) {
        text.set_textFormat(look().text("Trajan", 30, paint::gold));
        text.set_glow({paint::glaze, look().px(4)});
    });
    theme.set<TextRenderer>("headline",
                            [](TextRenderer& text) { text.set_textFormat(look().text("Trajan", 22, paint::rust)); });
    theme.set<TextRenderer>("small",
                            [](TextRenderer& text) { text.set_textFormat(look().text("Calibri", 18, 0x6b5240)); });
    theme.set<TextRenderer>(
        "bold", [](TextRenderer& text) { text.set_textFormat(look().text("Calibri", 23, paint::glaze, true)); });
}

}  // namespace korvadia
