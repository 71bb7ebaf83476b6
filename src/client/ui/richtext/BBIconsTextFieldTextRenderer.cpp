/*
 * Lays icons, buttons and panels over the room that marks keep free in a text. Once the label has
 * drawn its text, drawText() looks for marks in the plain text, turns their byte offsets into
 * character indexes and asks the text field where those characters lie. Icons are reused from one
 * text to the next, whereas buttons and panels are thrown away and made anew. The panel functions
 * sit in one table for all instances, so a kind has to be entered before a text that needs it is
 * drawn.
 */
#include "ui/richtext/BBIconsTextFieldTextRenderer.h"

#include <map>

#include "core/Text.h"
#include "foundation/TextFieldTextRendererLinkClickHelper.h"
#include "ui/Kit.h"
#include "ui/buttons/LinkButton.h"

namespace korvadia {

namespace {

using Bb = BBCodeTransformHelper;

// The marks take three bytes in UTF-8, the first of them 0xEE: U+E000 is EE 80 80. That byte
// cannot occur inside another character, so searching for it finds only beginnings.
constexpr std::size_t MARK_BYTES = 3;

auto& panelFactories() {
    // The keys are views, so identifiers must outlive the table, as the constants do.
    static std::map<Bb::Identifier, BBIconsTextFieldTextRenderer::PanelFactory> factories;
    return factories;
}

bool isLinkButton(Bb::Identifier identifier) {
    return identifier == Bb::REPORT_LINK_BUTTON_IDENTIFIER || identifier == Bb::CONQUEST_LINK_BUTTON_IDENTIFIER;
}

}  // namespace

// Ten digits may exceed an int, so they are read as a double before being bounded. An empty
// payload reads as 0.
int BBBlockVo::get_id() const { return boundedInt(std::strtod(payload.c_str(), nullptr)); }
std::string BBBlockVo::get_score() const { return payload.substr(0, payload.find(',')); }

std::string BBBlockVo::get_playerName() const {
    const std::size_t comma = payload.find(',');
    // Without a second comma the length is computed from npos and stays huge, so substr() takes
    // the rest: "1200,Leonidas" gives "Leonidas".
    return comma == payload.npos ? "" : payload.substr(comma + 1, payload.find(',', comma + 1) - comma - 1);
}

void BBIconsTextFieldTextRenderer::enterPanel(Identifier identifier, PanelFactory factory) {
    panelFactories()[identifier] = factory;
}

BBIconsTextFieldTextRenderer::BBIconsTextFieldTextRenderer(const Markup& text, std::string styleName)
    : Label("", std::move(styleName)) {
    set_markup(text);
    set_isQuickHitArea(false);
}

void BBIconsTextFieldTextRenderer::set_linkButtonStyles(std::string styles) {
    // Both alignments go, wherever they stand, because makeLinkButton() adds the one that suits
    // the text.
    for (const std::string_view alignment : {LinkButton::LEFT_ALIGNED, LinkButton::RIGHT_ALIGNED})
        for (auto at = styles.find(alignment); at != styles.npos; at = styles.find(alignment, at))
            styles.erase(at, alignment.size());
    change(_linkButtonStyles, std::move(styles), STYLES);
}

DisplayObject* BBIconsTextFieldTextRenderer::hitTest(Point local, bool forTouch) {
    return localBounds().contains(local) ? Label::hitTest(local, forTouch) : nullptr;
}

void BBIconsTextFieldTextRenderer::drawText() {
    Label::drawText();
    // The list is emptied first, so it keeps no pointers to overlays that are gone.
    for (auto* overlay : std::exchange(_overlays, {})) overlay->removeFromParent(true);
    _iconsInUse = 0;

    const std::string text = get_textField().get_plainText();
    const auto lengthOf = [&](std::size_t from, std::size_t to) {
        return static_cast<int>(textLength(std::string_view(text).substr(from, to - from)));
    };
    std::size_t counted = 0, end = 0;
    int index = 0;
    for (auto at = text.find('\xEE'); at != text.npos; at = text.find('\xEE', at + 1)) {
        // Counts just the characters since the last mark, so the whole text is measured only once.
        index += lengthOf(std::exchange(counted, at), at);
        const Identifier identifier = std::string_view(text).substr(at, MARK_BYTES);
        if (const std::string texture = Bb::textureOf(identifier); !texture.empty()) addIcon(texture, index + 1);
        if (!isLinkButton(identifier) && !panelFactories().contains(identifier)) continue;
        // Once no end marker is left, `end` stays npos, which is greater than any position, and
        // the search is not repeated.
        if (end <= at) end = text.find(Bb::VERTICAL_GAP_END_MARKER, at);
        // With the mark at index 10 and one character of link, this passes 11 and 12: the link and
        // the end marker.
        if (end != text.npos) addBlock(identifier, index + 1, index + lengthOf(at, end));
    }
    for (; _icons.size() > _iconsInUse; _icons.pop_back()) _icons.back()->removeFromParent(true);
}

void BBIconsTextFieldTextRenderer::addIcon(const std::string& texture, int placeholder) {
    const auto box = get_textField().get_characterBox(placeholder);
    if (!box) return;
    if (_iconsInUse == _icons.size()) _icons.push_back(add<AssetLoadedImage>(texture));
    AssetLoadedImage& icon = *_icons[_iconsInUse++];
    icon.set_textureName(texture);
    icon.readjustSize();
    icon.place(box->x, box->bottom() - icon.get_height());
}

void BBIconsTextFieldTextRenderer::addBlock(Identifier identifier, int begin, int end) {
    const Text& field = get_textField();
    const auto first = field.get_characterBox(begin), last = field.get_characterBox(end);
    if (!first || !last || begin >= end) return;
    const auto format = field.get_formatOf(begin, end);
    if (format->url.empty()) return;
    const bool isButton = isLinkButton(identifier), isScore = identifier == Bb::KORVADIA_SCORE_IDENTIFIER;
    // Only kinds with a function get here from drawText(), so the lookup does not insert an empty
    // one.
    const auto overlay = isButton ? makeLinkButton(identifier, *format) : panelFactories()[identifier]({format->url});
    if (!overlay) return;
    const double margin = isScore ? scaled(40) : 0;
    overlay->place(margin, first->y + (isButton || isScore ? 0 : scaled(10)));
    overlay->resize(std::max(0.0, get_width() - 2 * margin), last->bottom() - first->y);
    _overlays.push_back(add(overlay));
}

// Puts the button at the end of the line that the text leaves free.
Ref<DisplayObject> BBIconsTextFieldTextRenderer::makeLinkButton(Identifier identifier, const TextFormat& format) {
    const auto button = make<LinkButton>(_linkButtonStyles);
    button->addStyle(format.align == TextAlign::left ? LinkButton::RIGHT_ALIGNED : LinkButton::LEFT_ALIGNED);
    button->url = format.url;
    button->set_label(identifier == Bb::REPORT_LINK_BUTTON_IDENTIFIER ? _gettext("Show Report")
                                                                      : _gettext("Show Conquest"));
    // The address is copied, as the format belongs to addBlock() and is gone by the time of a tap.
    button->on(TRIGGERED, this, [this, url = format.url] { raise(TextFieldTextRendererLinkClickHelper::LINK, url); });
    return button;
}

// Screens give these buttons a name that asks for nothing beyond the usual look.
void wireRichText(Wiring& wiring) {
    wiring.looks([](Theme& theme) { theme.set<LinkButton>("report_link_button_style", [](LinkButton&) {}); });
}

}  // namespace korvadia
