/*
 * Builds an error panel from plain quads, text renderers and buttons, and reports which button was
 * pressed. show clears the layer, lays a shade over the stage, then stacks headline, body and
 * buttons in a column whose final height sizes and centres the panel. Each button carries its
 * target as its name, which onButtonTriggered reads back and sends on through the respond signal.
 * A press does not close the panel here; it stays until close or the next show.
 */
#include "dialogs/ErrorNotice.h"

#include "controls/Button.h"
#include "controls/Column.h"
#include "dialogs/ErrorTextLookupTable.h"
#include "foundation/KorvaDeviceCapabilities.h"
#include "server/ErrorSignals.h"
#include "stage/Image.h"
#include "stage/Stage.h"

namespace korvadia {

namespace {

constexpr Color PARCHMENT = 0xFFE4AC;
constexpr Color BRONZE = 0x6B431A;
constexpr Color NIGHT = 0x24160A;

std::string shown(const std::string& keyOrText, bool isTranslated) {
    return isTranslated ? keyOrText : ErrorTextLookupTable::getTranslatedText(keyOrText);
}

Ref<TextFormat> errorFormat(const char* font, double size, Color color) {
    auto format = make<TextFormat>();
    format->font = font;
    format->size = scaled(size);
    format->color = color;
    format->align = TextAlign::center;
    return format;
}

TextRenderer* addText(Container& panel, const std::string& words, Ref<TextFormat> format, double width) {
    auto* const text = panel.add<TextRenderer>(words);
    text->set_textFormat(std::move(format));
    text->set_isHTML(true);
    text->set_wordWrap(true);
    text->set_width(width);
    // Wrapping at the given width decides the height, so the text is measured here, before the
    // column places it.
    text->validate();
    return text;
}

}  // namespace

void ErrorNotice::show(const AError& error) {
    // Without this a second error would pile its shade and panel on those of the first.
    close();
    const double stageWidth = _layer.get_stage()->get_stageWidth();
    const double stageHeight = _layer.get_stage()->get_stageHeight();
    const double gap = scaled(20);
    const double width = stageWidth * 0.75;
    // On a stage 1000 wide with a gap of 20, the panel is 750 wide, its content 710, and it starts
    // at x = 125.
    const double inside = width - 2 * gap;

    _layer.add<Quad>(stageWidth, stageHeight, 0x000000)->set_alpha(0.3);
    auto* const panel = _layer.add<Container>();
    // Added first so that it lies behind the texts and buttons; its real height is known only when
    // the column is filled.
    auto* const background = panel->add<Quad>(width, 1, NIGHT);
    Column column(Rect{gap, gap, inside, stageHeight}, gap);
    const std::string headline = shown(error.headlineTextKey, error.isHeadlineTextTranslated);
    // An empty text gets no renderer, so it takes up no room in the column.
    if (!headline.empty()) column.centered(addText(*panel, headline, errorFormat("Trajan", 30, PARCHMENT), inside));
    const std::string body = shown(error.copytextKey, error.isCopyTextTranslated);
    if (!body.empty()) column.centered(addText(*panel, body, errorFormat("Calibri", 24, PARCHMENT), inside));
    for (const auto& data : error.buttonData) {
        auto* const button = panel->add<Button>(shown(data.labelKey, data.isTextTranslated), "");
        button->set_name(std::string(data.target));
        button->set_skin(make<Quad>(1, 1, BRONZE));
        button->set_labelFormat(errorFormat("Calibri", 24, PARCHMENT));
        button->resize(inside, scaled(60));
        button->on(TRIGGERED, this, &ErrorNotice::onButtonTriggered);
        column.centered(button);
    }
    background->set_height(column.get_y());
    panel->place((stageWidth - width) / 2, (stageHeight - column.get_y()) / 2);
}

void ErrorNotice::close() { _layer.removeChildren(true); }

void ErrorNotice::onButtonTriggered(Ref<Counted>, Event& event) {
    const std::string target = static_cast<Button&>(*event.current).get_name();  // the button goes meanwhile
    _respond.dispatch(target);
}

}  // namespace korvadia
