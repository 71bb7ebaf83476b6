/*
 * Stacks a framed field with a banner above a line for errors, which stands outside the frame. The
 * error text and the field's highlight are set in one call, so they change together.
 */
#include "widgets/boxes/BanneredTextInputUi.h"

#include "ui/Kit.h"
#include "ui/forms/KorvaFormTheme.h"

namespace korvadia {

BanneredTextInputUi::BanneredTextInputUi() : LayoutGroup(column({.gap = scaled(4), .across = Align::stretch})) {
    auto* const frame = add<LayoutGroup>(column({.across = Align::stretch}));
    frame->set_background(ground("bg_resources"));

    auto* const banner = frame->add<LayoutGroup>(make<AnchorLayout>());
    banner->add<AssetLoadedScale3Image>("text_banner_blue")->anchor().sides(0);
    _bannerText = banner->add<Label>("", "CALIBRI BOLD YELLOW_TEXT SMALL_GLOW BLACK_GLOW SINGLELINE ALIGN_CENTER");
    _bannerText->anchor().sides(scaled(40)).centerY(-scaled(4));

    // In the order top, right, bottom, left.
    const Insets inset{scaled(8), scaled(45), scaled(22), scaled(45)};
    auto* const inner = frame->add<LayoutGroup>(column({.padding = inset, .across = Align::stretch}));
    _input = inner->add<FormStageText>(KorvaFormTheme::TEXTINPUT_SLIM_BLACK_PAPER_STYLE);
    _input->set_height(scaled(76));  // room for an icon
    _input->set_prompt(_gettext("Enter here ..."));

    _errorLine = add<Label>("", "RED_TEXT SMALL_TEXT NO_GLOW MULTILINE ALIGN_CENTER");
    // Puts the blank in from the start, so that the first error does not push the layout down.
    set_errorText("");
}

void BanneredTextInputUi::initialize() {
    LayoutGroup::initialize();
    // Requested once the base class has been initialised, not in the constructor.
    _input->awaitTyping();
}

void BanneredTextInputUi::set_bannerText(std::string text) { _bannerText->set_text(std::move(text)); }

void BanneredTextInputUi::set_errorText(const Markup& text) {
    _errorLine->set_markup(text.empty() ? " " : text);  // the line keeps its height
    // An empty text is the way to clear an error, as it also takes the highlight off the field.
    text.empty() ? _input->hideErrorHighlight() : _input->showErrorHighlight();
}

}  // namespace korvadia
