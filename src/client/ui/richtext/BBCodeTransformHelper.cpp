#include "ui/richtext/BBCodeTransformHelper.h"

#include "stage/Markup.h"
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

constexpr double LINE_TO_SIZE = 1.22;  // of Calibri

Markup inFontSize(double size, const Markup& text) {
    return Markup::written("<font face=\"Calibri\" size=\"" + std::to_string(toInt(std::ceil(size))) + "\">" +
                           text.get_source() + "</font>");
}

}  // namespace

std::string BBCodeTransformHelper::textureOf(Identifier icon) {
    for (auto& [identifier, texture] : BB_ICON_TEXTURE_NAMES)
        if (identifier == icon) return texture;
    return {};
}

// An em space is as wide as its font is large; the word joiner keeps it on the line of what follows.
Markup BBCodeTransformHelper::icon(Identifier identifier) {
    const double width = make<AssetLoadedImage>(textureOf(identifier))->get_width();
    return identifier + inFontSize(width, "\u2003") + "\u2060";
}

Markup BBCodeTransformHelper::block(Identifier identifier, std::string_view payload, double height) {
    const Markup link = Markup::written("<a href=\"" + Markup(payload).get_source() + "\">\u00A0</a>");
    return inFontSize(height / LINE_TO_SIZE, identifier + link + VERTICAL_GAP_END_MARKER);
}

}  // namespace korvadia
