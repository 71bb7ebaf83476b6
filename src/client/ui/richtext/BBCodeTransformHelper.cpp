/*
 * Replaces codes in a text by links, icons and blocks. The input first loses its private-use
 * characters, so a mark in the result comes from this code and not from the writer. Then
 * replaceCodes() finds each code, and markupOf() checks it against the table of kinds and picks a
 * block, a link with an icon or a plain link; a code that fails a check stays as it was typed. The
 * cleaning of profile texts shares the search, but not the table.
 */
#include "ui/richtext/BBCodeTransformHelper.h"

#include <algorithm>
#include <map>

#include "core/Pattern.h"
#include "core/Text.h"
#include "messages/TextLink.h"
#include "messages/ViewStates.h"
#include "ui/Kit.h"

namespace korvadia {

namespace {

using Marks = BBCodeTransformHelper;

constexpr std::pair<Marks::Identifier, const char*> BB_ICON_TEXTURE_NAMES[]{
    {Marks::CITY_ICON_IDENTIFIER, "message_city"},
    {Marks::PLAYER_ICON_IDENTIFIER, "message_player"},
    {Marks::ALLIANCE_ICON_IDENTIFIER, "message_alliance"},
    {Marks::INVALID_ALLIANCE_ICON_IDENTIFIER, "alliance_deleted"},
    {Marks::ISLAND_ICON_IDENTIFIER, "message_island"},
    {Marks::TEMPLE_ICON_IDENTIFIER, "message_temple"}};

// One row of the table of codes. A height of 0 means a link within the line, any other height a
// block. An empty mark means a link without an icon.
struct CodeKind {
    std::string_view name, action;
    Marks::Identifier mark = {};
    const char* value = ID;  // a pattern for the text between the tags
    bool hasLabel = true, isOfGameOnly = false;
    double height = 0;  // of a block

    static constexpr const char *ID = "\\d{1,10}", *PUBLIC_ID = "[\\w-]{1,100}";
};

constexpr double BUTTON = 64, PANEL = 100;

// Rows with an empty action put the bare value into the payload instead of a link target, and the
// panels read it from there.
constexpr CodeKind CODE_KINDS[]{
    {"player", ViewStates::PLAYER_PROFILE, Marks::PLAYER_ICON_IDENTIFIER},
    {"ally", ViewStates::ALLIANCE_PROFILE, Marks::ALLIANCE_ICON_IDENTIFIER},
    {"town", ViewStates::CITY_DETAIL, Marks::CITY_ICON_IDENTIFIER},
    {"temple", TextLink::TEMPLE_SCREEN, Marks::TEMPLE_ICON_IDENTIFIER},
    {"island", ViewStates::ISLAND_INFO, Marks::ISLAND_ICON_IDENTIFIER},
    {"wonder", ViewStates::WONDERS},
    {"map", ViewStates::MAP.back(), {}, "\\d{1,10},\\d{1,10}"},
    {"url", TextLink::EXTERNAL_LINK, {}, "https?://\\S+", true, true},
    {"report", TextLink::REPORT_OVERLAY, Marks::REPORT_LINK_BUTTON_IDENTIFIER, CodeKind::PUBLIC_ID, false, false,
     BUTTON},
    {"conquest", TextLink::CONQUEST_OVERLAY, Marks::CONQUEST_LINK_BUTTON_IDENTIFIER, CodeKind::PUBLIC_ID, false, false,
     BUTTON},
    {"score", "", Marks::KORVADIA_SCORE_IDENTIFIER, CodeKind::ID, true, true, PANEL},
    {"invitation", "", Marks::INVITATION_IDENTIFIER, CodeKind::ID, false, true, PANEL},
    {"own_invitation", "", Marks::OWN_INVITATION_IDENTIFIER, CodeKind::ID, false, true, PANEL},
    {"application", "", Marks::APPLICATION_IDENTIFIER, CodeKind::ID, false, true, PANEL},
    {"own_application", "", Marks::OWN_APPLICATION_IDENTIFIER, CodeKind::ID, false, true, PANEL}};

// Holds views into the searched text, so it must not be kept after the replacing function returns.
struct Code {
    std::string_view source, kind, label, value;
    bool beginsLine, endsLine;
};

// Replaces each code by the function's result. A label may contain brackets.
template <class Text, class Replace>
Text replaceCodes(std::string_view text, Replace replace) {
    // The groups are name, label and value: "[town=Sparta]12[/town]" gives town, Sparta and 12.
    // The label cannot run across another opening of the same code, so an unclosed "[town=a]" does
    // not swallow the code after it. The value holds no brackets, so of nested values the
    // innermost code matches first.
    static const Pattern code("\\[(\\w+)(?:=((?:(?!\\[\\1=)[^\\n]){1,200}?))?\\]([^\\[\\]]*)\\[/\\1\\]");
    Text replaced;
    std::size_t end = 0;
    for (const auto& match : code.matches(text)) {
        const std::size_t begin = match[0].data() - text.data();
        replaced += text.substr(end, begin - end);
        end = begin + match[0].size();
        // The tests for the ends of the text come first, as they keep both index accesses within
        // it.
        replaced += replace(Code{match[0], match[1], match[2], match[3], begin == 0 || text[begin - 1] == '\n',
                                 end == text.size() || text[end] == '\n'});
    }
    return replaced += text.substr(end);
}

std::string withoutMarks(std::string_view text) {
    static const Pattern marks("[\\x{E000}-\\x{F8FF}]");
    return marks.replace(text, "");
}

// A block divides its height by this to get a font size: 64 pixels give 52.46, which inFontSize()
// rounds up to 53, so the room is not too low.
constexpr double LINE_TO_SIZE = 1.22;  // of Calibri

Markup inFontSize(double size, const Markup& text) {
    return Markup::written("<font face=\"Calibri\" size=\"" + std::to_string(toInt(std::ceil(size))) + "\">" +
                           text.get_source() + "</font>");
}

// The markup of a block, on a line of its own.
Markup blockOf(const CodeKind& kind, const Code& code) {
    std::string payload(code.value);
    if (!kind.action.empty()) payload = TextLink::target(kind.action, payload);
    // The value 1200 with the label Leonidas becomes "1200,Leonidas", which BBBlockVo takes apart
    // again.
    if (!code.label.empty()) payload += "," + std::string(code.label);
    const Markup block = Marks::block(kind.mark, payload, scaled(kind.height));
    return (code.beginsLine ? "" : "\n") + block + (code.endsLine ? "" : "\n");
}

bool isWhole(std::string_view pattern, std::string_view value) {
    // The keys are views, so patterns must live as long as the program, as the literals in the
    // table do. A pattern with alternatives needs a group around them, or the anchors would each
    // bind only one branch.
    static std::map<std::string_view, Pattern> compiled;
    return compiled.try_emplace(pattern, "^" + std::string(pattern) + "\\z").first->second.isIn(value);
}

Markup markupOf(const Code& code, bool isOfGame) {
    const auto kind = std::ranges::find(CODE_KINDS, code.kind, &CodeKind::name);
    // The comparison of hasLabel is true when a needed label is missing or an unwanted one is
    // given, so "[town]12[/town]" stays as typed.
    if (kind == std::end(CODE_KINDS) || kind->hasLabel == code.label.empty() || (kind->isOfGameOnly && !isOfGame) ||
        !isWhole(kind->value, code.value))
        return code.source;
    if (kind->height) return blockOf(*kind, code);
    if (kind->name == "ally" && code.value == "0")
        return Marks::icon(Marks::INVALID_ALLIANCE_ICON_IDENTIFIER) + code.label;
    const Markup link = TextLink::link(kind->action, code.value, code.label);
    return kind->mark.empty() ? link : Marks::icon(kind->mark) + link;
}

}  // namespace

Markup BBCodeTransformHelper::transform(std::string_view text, bool isOfGame) {
    return replaceCodes<Markup>(withoutMarks(text), [=](const Code& code) { return markupOf(code, isOfGame); });
}

std::string BBCodeTransformHelper::cleanProfileText(std::string_view text) {
    std::string clean = withoutMarks(text);
    // Each pass takes off one level: "[b][i]x[/i][/b]" becomes "[b]x[/b]", then "x". Names outside
    // the table are removed as well.
    for (int depth = 0; depth < 3; ++depth)  // codes may stand within others
        clean = replaceCodes<std::string>(
            clean, [](const Code& code) { return code.label.empty() ? code.value : code.label; });
    return trimmed(clean);
}

std::string BBCodeTransformHelper::textureOf(Identifier icon) {
    for (auto& [identifier, texture] : BB_ICON_TEXTURE_NAMES)
        if (identifier == icon) return texture;
    return {};
}

// The icon's room is an em space, which is as wide as the font is large. A small gap follows, and the next word stays
// on the same line.
Markup BBCodeTransformHelper::icon(Identifier identifier) {
    const double width = make<AssetLoadedImage>(textureOf(identifier))->get_width();
    return identifier + inFontSize(width, "\u2003") + "\u2060\u202F";
}

Markup BBCodeTransformHelper::block(Identifier identifier, std::string_view payload, double height) {
    // The no-break space gives the link a character, from whose format the text renderer reads the
    // payload.
    const Markup link = Markup::written("<a href=\"" + Markup(payload).get_source() + "\">\u00A0</a>");
    return inFontSize(height / LINE_TO_SIZE, identifier + link + VERTICAL_GAP_END_MARKER);
}

}  // namespace korvadia
